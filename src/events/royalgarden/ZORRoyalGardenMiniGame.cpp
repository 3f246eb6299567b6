#include "events/royalgarden/ZORRoyalGardenMiniGame.h"

#include "app/ZORGameManagerBase.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "events/royalgarden/ZORRoyalGardenUIController.h"

namespace ZOR {
namespace {

glm::vec2 OnScreen(glm::vec3 tablePoint) {
  return glm::vec2(ZORGameManagerBase::instance()->gameCamera->WorldToScreenPoint(tablePoint));
}

}  // namespace

void ZORRoyalGardenMiniGame::Activate(engine::Callback<> argOnGameComplete) {
  ZORMiniGameBase::Activate(std::move(argOnGameComplete));
  const auto& path = ZORRoyalGardenEventsManager::instance()->royalGardenDefinition().royalGardenScreenPrefab();
  gameScreen = engine::Instantiate(path.LoadFromResources<ZORRoyalGardenScreen>());
  gameScreen->ShowRoyalGardenScreen();
}

void ZORRoyalGardenMiniGame::Dismiss() {
  if (gameScreen) gameScreen->Dismiss();
}

void ZORRoyalGardenMiniGame::Deactivate() {
  if (gameScreen) gameScreen->object()->Destroy();
  gameScreen = nullptr;
  ZORMiniGameBase::Deactivate();
}

void ZORRoyalGardenMiniGame::DoUpdate(ZORTimeVals argTimeVals) {
  ZORMiniGameBase::DoUpdate(argTimeVals);
  if (gameScreen) gameScreen->DoUpdate();
}

engine::Ref<ZAVIPresentableUIView> ZORRoyalGardenMiniGame::GetScreen() const {
  return gameScreen ? gameScreen->GetTopmostView() : nullptr;
}

engine::Ref<engine::Camera> ZORRoyalGardenMiniGame::GetMainCamera() const {
  return gameScreen ? gameScreen->screenCamera() : nullptr;
}

void ZORRoyalGardenMiniGame::OnTouchStarted(glm::vec3 touchWorldCoord) {
  if (gameScreen) gameScreen->OnTouchStarted(OnScreen(touchWorldCoord));
}

void ZORRoyalGardenMiniGame::OnTouchEnded(glm::vec3) {
  if (gameScreen) gameScreen->OnTouchEnded();
}

void ZORRoyalGardenMiniGame::HandleScreenSizeChanged() {
  if (gameScreen) gameScreen->UpdateLayout();
}

}  // namespace ZOR
