#pragma once

#include <memory>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZOREventDefinitionSO;
class ZOREventRewardsStatus;
class ZOREventsRewardCollectionRewardBase;

// What the player has won in one event. The event uses the same rewardsStatus. So when the player looks at a badge
// here, the badge is no longer new in the event, either.
struct ZOREventsRewardCollectionData {
  engine::Ref<ZOREventDefinitionSO> eventDefinition;
  std::shared_ptr<ZOREventRewardsStatus> rewardsStatus;
  engine::DateTime startTime;
  engine::DateTime endTime;
  // The template that shows the reward. Without a template the reward is shown as a badge.
  engine::Ref<ZOREventsRewardCollectionRewardBase> rewardTemplate;

  // The day on which the player won the reward. If that day isn't known, the first day of the event.
  engine::DateTime GetDay() const;
  // Puts the newest reward first. When a reward's day isn't known, the starts of the events are compared.
  static void Sort(std::vector<ZOREventsRewardCollectionData>& rewards);
};

}  // namespace ZOR
