#pragma once

#include "events/minigames/ZORMiniGameBase.h"

namespace ZOR {

class ZORRoyalGardenScreen;

// The garden as a small game that covers the table. This class opens and closes the garden's screen and passes touches
// on to it. The event keeps the progress.
class ZORRoyalGardenMiniGame final : public ZORMiniGameBase {
 public:
  engine::Ref<ZORRoyalGardenScreen> GetGameScreen() const { return gameScreen; }
  // Slides the garden's screen out. Deactivate follows at the end.
  void Dismiss();

  void Activate(engine::Callback<> argOnGameComplete) override;
  void Deactivate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  bool HasGameInProgress() const override { return IsActive(); }
  bool ShouldHideGameplayFolder() const override { return false; }  // the garden slides over the cards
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
