#pragma once

#include "events/core/ZOREventsRewardCollectionReward.h"

namespace ZOR {

class ZOREventHubPuzzleWidget;

// The pictures that the player finished in one event, among all rewards.
class ZORJigsawRewardCollectionPuzzleReward final : public ZOREventsRewardCollectionRewardBase {
 public:
  void Init(const ZOREventsRewardCollectionData& argRewardData) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZOREventHubPuzzleWidget> puzzleWidget;
};

}  // namespace ZOR
