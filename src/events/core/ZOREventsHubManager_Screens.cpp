#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "services/network/ZORConversionValueAnalytics.h"

namespace ZOR {
namespace {

// Of what is on now and of all that is over.
template <class Work>
void ForEachReward(const std::vector<ZOREventsHubManager::Manager>& managers, Work work) {
  for (const auto& manager : managers) {
    if (manager->activeEvent()) work(*manager->activeEvent()->rewardsStatus());
    for (const auto& archive : manager->eventArchiveCollection().GetEventArchives()) work(*archive->rewardsStatus);
  }
}

}  // namespace

// The hub stands in no scene of the game yet: its screen, its button and the badges' room are still to be made, and
// until then there is nothing to show.

void ZOREventsHubManager::HandleEventsHubEventsUpdated() {
  UpdatePlayfieldButton();
}

void ZOREventsHubManager::ShowEventsHub() {}

void ZOREventsHubManager::DismissEventsHub(bool animated) {}

bool ZOREventsHubManager::IsEventsHubDisplayed() const {
  return false;
}

void ZOREventsHubManager::ShowEventsRewardCollection() {}

void ZOREventsHubManager::UpdatePlayfieldButton() {}

bool ZOREventsHubManager::ShouldShowPlayfieldButton() const {
  return false;
}

std::shared_ptr<engine::Texture> ZOREventsHubManager::GetPlayfieldButtonIcon() const {
  return nullptr;
}

void ZOREventsHubManager::RefreshPlayfieldButtonBadge() {}

void ZOREventsHubManager::LogRewardEarnedAnalytics() const {
  int32_t badges = 0;
  ForEachReward(_eventManagers,
                [&badges](const ZOREventRewardsStatus& status) { badges += status.GetCurrentRewardStatusValue(); });
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::EventsBadgeEarned, badges);
}

bool ZOREventsHubManager::ShouldBadgeRewardCollection() const {
  bool isAnyNew = false;
  ForEachReward(_eventManagers,
                [&isAnyNew](const ZOREventRewardsStatus& status) { isAnyNew |= status.IsNewlyEarned(); });
  return isAnyNew;
}

}  // namespace ZOR
