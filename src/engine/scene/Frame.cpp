#include "engine/scene/Frame.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/audio/Audio.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/WorkQueue.h"
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Routines.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/KeyShortcut.h"
#include "engine/ui/PointerSystem.h"

namespace engine {

namespace {

PerGame<WorkQueue> FromOtherThreads;
PerGame<bool> Paused;

}  // namespace

void Frame::Run(double seconds) {
  World& world = World::Get();
  Clock::Advance(seconds);
  FromOtherThreads->RunAll();
  Guard("Input", Input::Step);
  Guard("Touches", PointerSystem::Step);
  world.RunStarts();
  world.RunFrame();
  // Runs after RunFrame, so that input fields first read the text that was typed before the key
  Guard("Keys", KeyShortcut::Step);
  Routines::Step();
  ClipPlayer::StepAll(Clock::deltaTime());
  Animator::StepAll(Clock::deltaTime());
  Audio::Step(seconds);
  world.RunLateFrame();
  Guard("Layout", Canvas::ForceUpdateCanvases);
  Guard("Canvases", Canvas::DrawChanges);
  Guard("Drawing", Graphics::DrawFrame);
  Routines::EndOfFrame();
  Leftovers::Free();
}

void Frame::OnMainThread(Callback<> work) {
  FromOtherThreads->Add(std::move(work));
  Window::Wake();
}

void Frame::Pause(bool paused) {
  if (*Paused == paused) return;
  *Paused = paused;
  Clock::LookForZone();
  Audio::Pause(paused);
  World::Get().Notify("OnPause", [paused](Component& component) { component.OnPause(paused); });
  if (paused) Preferences::Save();
}

void Frame::Focus(bool focused) {
  Clock::LookForZone();
  World::Get().Notify("OnFocus", [focused](Component& component) { component.OnFocus(focused); });
}

void Frame::LowMemory() {
  World::Get().Notify("OnLowMemory", [](Component& component) { component.OnLowMemory(); });
  Guard("OnLowMemory", [] { onLowMemory().Trigger(); });
}

CallbackList<>& Frame::onLowMemory() {
  static PerGame<CallbackList<>> listeners;
  return *listeners;
}

void Frame::Quit() {
  World::Get().Notify("OnQuit", [](Component& component) { component.OnQuit(); });
  Preferences::Save();
}

bool Frame::isPaused() {
  return *Paused;
}

}  // namespace engine
