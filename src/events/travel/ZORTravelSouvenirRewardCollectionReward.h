#pragma once

#include "events/core/ZOREventsRewardCollectionReward.h"

namespace engine {
class Image;
}

namespace ZOR {

// The pictures for a number of souvenirs.
struct ZORTravelSouvenirRewardCollectionRewardSet {
  engine::Ref<engine::SceneObject> container;
  std::vector<engine::Ref<engine::Image>> rewardImagesList;

  void Fields(engine::FieldVisitor& fields);
};

// What the player brought home from one journey, among all rewards.
class ZORTravelSouvenirRewardCollectionReward final : public ZOREventsRewardCollectionRewardBase {
 public:
  void Init(const ZOREventsRewardCollectionData& argRewardData) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::SceneObject> newlyEarnedIndicator;
  std::vector<ZORTravelSouvenirRewardCollectionRewardSet> rewardContainersList;  // for one souvenir, two, and so on
};

}  // namespace ZOR
