#include "events/minigames/ZORMiniGameManager.h"

#include "app/ZORGameManagerBase.h"
#include "engine/render/Camera.h"
#include "engine/ui/PointerSystem.h"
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
  // First, since the game asks for the table's banner on its way out.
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
  if (!TakesTouches()) return;
  // What the last click or a turn has laid under the finger isn't meant: a watering can would be gone.
  const auto pointers = engine::PointerSystem::current();
  const glm::vec2 place(ZORGameManagerBase::instance()->gameCamera->WorldToScreenPoint(touchWorldCoord));
  if (pointers && pointers->IsTooEarly(place)) return;
  activeGame->OnTouchStarted(touchWorldCoord);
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
