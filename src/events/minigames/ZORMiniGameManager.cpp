#include "events/minigames/ZORMiniGameManager.h"

#include "events/minigames/ZORMiniGameBase.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMiniGameManager)

void ZORMiniGameManager::ActivateGame(engine::Ref<ZORMiniGameBase> argMiniGame, engine::Callback<> argOnGameComplete) {
  argMiniGame->Activate(std::move(argOnGameComplete));
  activeGame = argMiniGame;
}

void ZORMiniGameManager::DeactivateGame(engine::Ref<ZORMiniGameBase> argMiniGame) {
  if (argMiniGame != activeGame) {
    ZORLogger::LogError("Attempting to deactivate a mini game that is not currently active");
  }
  // Clears activeGame first, since Deactivate brings back the table's banner ad. The ad only shows while no small game
  // is active.
  activeGame = nullptr;
  argMiniGame->Deactivate();
}

void ZORMiniGameManager::DoUpdate(ZORTimeVals argTimeVals) {
  if (activeGame) activeGame->DoUpdate(argTimeVals);
}

// --- Touches and the screen ---

bool ZORMiniGameManager::TakesTouches() const {
  if (!activeGame) return false;
  const auto screen = activeGame->GetScreen();
  return !screen || ZAVUIManagerBase::instance()->GetTopmostUI() == screen;
}

void ZORMiniGameManager::OnTouchStarted(glm::vec3 touchWorldCoord) {
  if (TakesTouches()) activeGame->OnTouchStarted(touchWorldCoord);
}

void ZORMiniGameManager::OnTouchEnded(glm::vec3 touchWorldCoord) {
  if (TakesTouches()) activeGame->OnTouchEnded(touchWorldCoord);
}

void ZORMiniGameManager::HandleScreenSizeChanged() {
  if (activeGame) activeGame->HandleScreenSizeChanged();
}

void ZORMiniGameManager::UpdateCanvasScalers() {
  if (activeGame) activeGame->UpdateCanvasScalers();
}

}  // namespace ZOR
