#include "app/ZORThreadManager.h"

#include <atomic>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/WorkQueue.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

engine::PerGame<engine::WorkQueue> OnZorUpdate;
engine::PerGame<engine::WorkQueue> OnEngineUpdate;
std::atomic<std::thread::id> MainThread;

void Execute(engine::WorkQueue& queue, engine::Callback<> action) {
  if (std::this_thread::get_id() == MainThread.load()) {
    action();
  } else {
    queue.Add(std::move(action));
  }
}

// Runs all work in the queue, even work that is added meanwhile.
void Drain(engine::WorkQueue& queue, const char* failure) {
  bool isEmpty = false;
  while (!isEmpty) {
    try {
      isEmpty = !queue.RunNext();
    } catch (...) {
      ZORLogger::LogErrorFormat(failure, engine::Describe(std::current_exception()));
    }
  }
}

}  // namespace

ENGINE_COMPONENT(ZORThreadManager)

void ZORThreadManager::OnWake() {
  ZORSingletonManagerBehaviour::OnWake();
  MainThread = std::this_thread::get_id();
}

void ZORThreadManager::ExecuteOnMainThread(engine::Callback<> action) {
  Execute(*OnZorUpdate, std::move(action));
}

void ZORThreadManager::ExecuteOnNextDoUpdateRegardlessOfCurrentThread(engine::Callback<> action) {
  OnZorUpdate->Add(std::move(action));
}

void ZORThreadManager::ExecuteOnMainThreadThroughEngineUpdateLoop(engine::Callback<> action) {
  Execute(*OnEngineUpdate, std::move(action));
}

void ZORThreadManager::DoUpdate(ZORTimeVals) {
  Drain(*OnZorUpdate, "Error when executing ZOR.DoUpdate callback. Reason:\n{0}");
}

void ZORThreadManager::OnFrame() {
  Drain(*OnEngineUpdate, "Error when executing Engine.Update callback. Reason:\n{0}");
}

}  // namespace ZOR
