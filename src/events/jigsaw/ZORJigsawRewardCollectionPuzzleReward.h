#pragma once

#include "events/core/ZOREventsRewardCollectionReward.h"

namespace ZOR {

class ZOREventHubPuzzleWidget;

// Shows the pictures that the player finished in one event, on the screen with all rewards.
class ZORJigsawRewardCollectionPuzzleReward final : public ZOREventsRewardCollectionRewardBase {
 public:
  void Init(const ZOREventsRewardCollectionData& argRewardData) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZOREventHubPuzzleWidget> puzzleWidget;
};

}  // namespace ZOR
