#pragma once

#include "events/core/ZOREventsRewardCollectionReward.h"

namespace engine {
class Image;
}

namespace ZOR {

// The pictures for a certain number of souvenirs.
struct ZORTravelSouvenirRewardCollectionRewardSet {
  engine::Ref<engine::SceneObject> container;
  std::vector<engine::Ref<engine::Image>> rewardImagesList;

  void Fields(engine::FieldVisitor& fields);
};

// The souvenirs of one journey, shown among all rewards of the player.
class ZORTravelSouvenirRewardCollectionReward final : public ZOREventsRewardCollectionRewardBase {
 public:
  void Init(const ZOREventsRewardCollectionData& argRewardData) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::SceneObject> newlyEarnedIndicator;
  // The pictures for one souvenir, for two souvenirs, and so on.
  std::vector<ZORTravelSouvenirRewardCollectionRewardSet> rewardContainersList;
};

}  // namespace ZOR
