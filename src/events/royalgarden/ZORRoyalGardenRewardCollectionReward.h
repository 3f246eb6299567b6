#pragma once

#include "events/core/ZOREventsRewardCollectionReward.h"

namespace ZOR {

class ZORRoyalGardenFlowerComposition;

// The flower pot of a past garden event, on the screen with all rewards.
class ZORRoyalGardenRewardCollectionReward final : public ZOREventsRewardCollectionRewardBase {
 public:
  void Init(const ZOREventsRewardCollectionData& argRewardData) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORRoyalGardenFlowerComposition> flowerComposition;
  engine::Ref<engine::SceneObject> newlyEarnedIndicator;
};

}  // namespace ZOR
