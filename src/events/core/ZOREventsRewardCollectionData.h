#pragma once

#include <memory>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Ref.h"

namespace ZOR {

class ZOREventDefinitionSO;
class ZOREventRewardsStatus;
class ZOREventsRewardCollectionRewardBase;

// What the player has won in one event, that is on or over. The status is the event's own, so what is looked at here is
// no longer new there.
struct ZOREventsRewardCollectionData {
  engine::Ref<ZOREventDefinitionSO> eventDefinition;
  std::shared_ptr<ZOREventRewardsStatus> rewardsStatus;
  engine::DateTime startTime;
  engine::DateTime endTime;
  // How it is shown; without one it is a badge.
  engine::Ref<ZOREventsRewardCollectionRewardBase> rewardTemplate;

  // The day on which the player won the reward, or the first day of its event where that isn't known.
  engine::DateTime GetDay() const;
  // The newest reward comes first. Where one of two days isn't known, the days of their events decide.
  static void Sort(std::vector<ZOREventsRewardCollectionData>& rewards);
};

}  // namespace ZOR
