#pragma once

#include "events/minigames/ZORMiniGameBase.h"

namespace ZOR {

class ZORRoyalGardenScreen;

// The garden as a small game over the table. The event keeps all that lasts; this opens and closes the screen, and
// hands it the touches.
class ZORRoyalGardenMiniGame final : public ZORMiniGameBase {
 public:
  engine::Ref<ZORRoyalGardenScreen> GetGameScreen() const { return gameScreen; }
  // Slides it out, then deactivates it.
  void Dismiss();

  void Activate(engine::Callback<> argOnGameComplete) override;
  void Deactivate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  bool HasGameInProgress() const override { return IsActive(); }
  std::string GetMiniGameTypeName() const override { return "RoyalGarden"; }
  engine::Ref<ZAVIPresentableUIView> GetScreen() const override;
  engine::Ref<engine::Camera> GetMainCamera() const override;
  void OnTouchStarted(glm::vec3 touchWorldCoord) override;
  void OnTouchEnded(glm::vec3 touchWorldCoord) override;
  void HandleScreenSizeChanged() override;

 private:
  engine::Ref<ZORRoyalGardenScreen> gameScreen;
};

}  // namespace ZOR
