#include "engine/scene/Routines.h"

#include <vector>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/scene/FrameWait.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// A routine that was started. `frames` holds its coroutine and the coroutines that it waits for, the innermost last.
// Their memory is freed at the end of the frame, since one of them may still be running.
struct RoutineState final : Object {
  ~RoutineState() override {
    while (!frames.empty()) {
      frames.back().destroy();
      frames.pop_back();
    }
  }

  // A routine that is running right now goes on to its next wait.
  void Stop() { MarkGone(); }

  uint64_t owner = 0;
  std::vector<std::coroutine_handle<>> frames;
  std::exception_ptr failure;
  Wait wait;
  int64_t waitsSince = 0;
  double until = 0.0;
};

namespace {

std::vector<std::shared_ptr<RoutineState>>& Running() {
  static std::vector<std::shared_ptr<RoutineState>> running;
  return running;
}

// Runs the routine up to its next wait. False when it has ended.
bool Resume(const std::shared_ptr<RoutineState>& state) {
  while (!state->frames.empty()) {
    const size_t depth = state->frames.size();
    const std::coroutine_handle<> frame = state->frames.back();
    frame.resume();
    if (!state->isLiving()) return false;
    if (state->frames.size() > depth) continue;  // the routine waits for another routine, which starts at once
    if (!frame.done()) return true;
    frame.destroy();
    state->frames.pop_back();
    if (state->failure) {
      LogException("Routine", state->failure);
      return false;
    }
  }
  return false;
}

template <class Which>
void StopThose(Which which) {
  for (std::shared_ptr<RoutineState>& state : Running()) {
    if (!state || !which(*state)) continue;
    state->Stop();
    state = nullptr;  // ResumeThose removes the empty place later
  }
}

bool IsDue(const RoutineState& state) {
  if (Clock::frameCount() <= state.waitsSince) return false;
  switch (state.wait.until) {
    case Wait::Until::NextFrame:
      return true;
    case Wait::Until::GameTime:
      return Clock::time() >= state.until;
    case Wait::Until::Condition:
      return state.wait.condition();
    case Wait::Until::EndOfFrame:
      return false;
  }
  return false;
}

void LimitWait(const RoutineState& state) {
  switch (state.wait.until) {
    case Wait::Until::GameTime:
      return FrameWait::AtMost((state.until - Clock::time()) / std::max(Clock::timeScale(), 0.01f));
    case Wait::Until::Condition:
      return FrameWait::AtMost(FrameWait::kLongestStep);
    case Wait::Until::NextFrame:
    case Wait::Until::EndOfFrame:
      return FrameWait::AtMost(0.0);
  }
}

template <class Due>
void ResumeThose(Due due) {
  std::vector<std::shared_ptr<RoutineState>>& running = Running();
  // Leaves out routines that start during this loop. These are added at the end, and have run to their first wait
  // already.
  const size_t count = running.size();
  for (size_t i = 0; i < count && i < running.size(); ++i) {
    const std::shared_ptr<RoutineState> state = running[i];
    if (!state) continue;
    bool goesOn = true;
    if (!Guard("Routine", [&] { goesOn = !due(*state) || Resume(state); })) goesOn = false;
    if (!goesOn && i < running.size() && running[i] == state) running[i] = nullptr;
  }
  std::erase(running, nullptr);
}

}  // namespace

Routine::~Routine() {
  if (_frame) _frame.destroy();
}

bool RoutineHandle::isRunning() const {
  return static_cast<bool>(_state);
}

void RoutineHandle::Stop() {
  StopThose([this](const RoutineState& state) { return _state == &state; });
}

RoutineHandle Routines::Start(Component& owner, Routine routine) {
  if (!owner.object()->isActiveInTree()) {
    LogError("A routine can't start on '" + owner.name() + "', which is inactive");
    return {};
  }
  const auto state = Make<RoutineState>();
  state->owner = owner.instanceId();
  const std::coroutine_handle<Routine::promise_type> frame = std::exchange(routine._frame, nullptr);
  frame.promise().state = state.get();
  state->frames.push_back(frame);
  Running().push_back(state);
  if (!Resume(state)) StopThose([&state](const RoutineState& one) { return &one == state.get(); });
  return RoutineHandle(state.get());
}

void Routines::StopAll(const Component& owner) {
  StopThose([&owner](const RoutineState& state) { return state.owner == owner.instanceId(); });
}

void Routines::StopEverything() {
  StopThose([](const RoutineState&) { return true; });
}

void Routines::Step() {
  if (Running().empty()) return;
  ResumeThose([](const RoutineState& state) { return IsDue(state); });
}

void Routines::EndOfFrame() {
  if (Running().empty()) return;
  ResumeThose([](const RoutineState& state) { return state.wait.until == Wait::Until::EndOfFrame; });
  for (const std::shared_ptr<RoutineState>& state : Running()) {
    if (state) LimitWait(*state);
  }
}

void Routine::promise_type::unhandled_exception() {
  state->failure = std::current_exception();
}

std::suspend_always Routine::promise_type::await_transform(Wait wait) {
  state->wait = std::move(wait);
  state->waitsSince = Clock::frameCount();
  if (state->wait.until == Wait::Until::GameTime) state->until = Clock::time() + state->wait.seconds;
  return {};
}

std::suspend_always Routine::promise_type::await_transform(Routine inner) {
  const std::coroutine_handle<promise_type> frame = std::exchange(inner._frame, nullptr);
  frame.promise().state = state;
  state->frames.push_back(frame);
  return {};
}

}  // namespace engine
