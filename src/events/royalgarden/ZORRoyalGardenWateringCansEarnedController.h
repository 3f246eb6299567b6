#pragma once

#include <cstdint>
#include <vector>

#include "events/core/ZORSupplyEarnedScreen.h"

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

// Shows the watering cans that a win has brought. They fly to the events' button one after the other, and then the same
// number of extra cans follows.
class ZORRoyalGardenWateringCansEarnedController final
    : public ZORSupplyEarnedScreen<ZORRoyalGardenWateringCansEarnedElements> {
 public:
  void Configure(engine::Callback<> argCallback);

  void ViewWillBeShown() override;
  void ViewWasShown() override;
  bool HandleBackButtonPressed() override { return true; }  // otherwise the key would act on the table

 protected:
  void ShowState(ZORRoyalGardenWateringCansEarnedElements& layout) override;
  float ShowAllCollected() override;

 private:
  void FlyCans(int32_t count, const engine::Callback<>& onAllLanded);
  void OnCanLanded(engine::Callback<> onPulsed);
  void FlyBonusCans();

  int32_t numberOfAwardedWateringCans = 0;  // without the extra cans
  int32_t bonusWateringCans = 0;
  int32_t wateringCanCount = 0;  // the number of cans that have landed
};

}  // namespace ZOR
