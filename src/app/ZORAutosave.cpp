#include "app/ZORAutosave.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/device/Input.h"
#include "engine/scene/FrameWait.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAutosave)

namespace {

constexpr float QUIET_SECONDS = 1.0f;
constexpr float MOST_SECONDS = 2.0f;

bool IsPlayerActive() {
  using engine::Input;
  return Input::touchCount() > 0 || !Input::keysTyped().empty() || !Input::textTyped().empty();
}

}  // namespace

void ZORAutosave::DoUpdate(ZORTimeVals timeVals) {
  const bool isWinPending = ZORGameLogic::instance()->IsWaitingOnAnimationForGameWon();
  if (isWinPending && !hasSavedWin) Save(Mode::AtOnce);
  hasSavedWin = isWinPending;

  secondsSinceFirstTouch += timeVals.deltaRealTime();
  secondsSinceLastTouch += timeVals.deltaRealTime();
  if (IsPlayerActive()) {
    if (!hasNews) secondsSinceFirstTouch = 0.0f;
    secondsSinceLastTouch = 0.0f;
    hasNews = true;
  }
  if (!hasNews) return;
  const float remaining = std::min(QUIET_SECONDS - secondsSinceLastTouch, MOST_SECONDS - secondsSinceFirstTouch);
  if (remaining > 0.0f) return engine::FrameWait::AtMost(remaining);
  Save(Mode::InBackground);
}

void ZORAutosave::Save(Mode newMode) {
  hasNews = false;
  mode = newMode;
  ZORGameManagerBase::instance()->SavePreferences({.force = true});
  mode = Mode::None;
}

bool ZORAutosave::IsSaving() {
  const auto autosave = instance();
  return autosave && autosave->mode != Mode::None;
}

bool ZORAutosave::IsInBackground() {
  const auto autosave = instance();
  return autosave && autosave->mode == Mode::InBackground;
}

}  // namespace ZOR
