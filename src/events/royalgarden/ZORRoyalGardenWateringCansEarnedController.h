#pragma once

#include <cstdint>
#include <vector>

#include "tween/ZORRunningTweens.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class CanvasGroup;
class RectTransform;
}  // namespace engine

namespace ZOR {

class ZORRoyalGardenWateringCansEarnedElements final : public ZORMultiLayoutElementBase {
 public:
  std::vector<engine::Ref<engine::RectTransform>> wateringCanObjects;  // in the order in which they fly
  engine::Ref<engine::SceneObject> cansEarnedText;
  engine::Ref<engine::CanvasGroup> doubleText;

  void Fields(engine::FieldVisitor& fields) override;
};

// The cans that a win has brought fly to the events' button, whose number counts them; then as many again. The player
// only watches.
class ZORRoyalGardenWateringCansEarnedController final
    : public ZORMultiLayoutScreen<ZORRoyalGardenWateringCansEarnedElements> {
 public:
  // The callback has to dismiss the popup; it runs once.
  void Configure(engine::Callback<> argCallback);
  bool isTransitioning() const { return _isTransitioning; }

  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWasShown() override;
  void ViewWillBeDismissed() override;
  bool HandleBackButtonPressed() override { return true; }  // or it would reach the deal below

 protected:
  void ShowState(ZORRoyalGardenWateringCansEarnedElements& layout) override;

 private:
  void FlyCans(int32_t count, const engine::Callback<>& onAllLanded);
  void OnCanLanded(engine::Callback<> onPulsed);
  void FlyBonusCans();
  void OnCollectedFinished();

  engine::Callback<> viewDismissCallback;
  ZORRunningTweens running;
  int32_t numberOfAwardedWateringCans = 0;  // without the bonus
  int32_t bonusWateringCans = 0;
  int32_t wateringCanCount = 0;  // landed
  bool _isTransitioning = false;
};

}  // namespace ZOR
