#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

using Instance = ZORRoyalGardenEventInstance;

constexpr const char* MULTI_RESTORE_KEY = "royalGarden";

}  // namespace

int32_t ZORRoyalGardenEventsManager::GetNumGardensCompleted() const {
  const auto event = activeEvent();
  return SumPastEvents([](const ZOREventArchive& past) { return past.rewardsStatus->GetCurrentRewardStatusValue(); }) +
         (event ? event->rewardsStatus()->GetCurrentRewardStatusValue() : 0);
}

void ZORRoyalGardenEventsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  const auto event = activeEvent();
  if (!event) return;
  argParameters["parameter_royal_garden_start_date"] = engine::Format("{0:yyyy-MM-dd}", event->GetEventStartTime());
  argParameters["parameter_royal_garden_tier"] = event->currentTierIndex() + 1;
  argParameters["stat_royal_garden_currency_used"] = event->GetTotalUsedWateringCans();
  argParameters["stat_royal_garden_currency_earned"] = event->GetTotalNumWateringCansAwarded();
}

bool ZORRoyalGardenEventsManager::HandleRestoreParameters(
    const engine::Dictionary<std::string, std::string>& argParameters) {
  return RestorePastEvents(argParameters, MULTI_RESTORE_KEY,
                           [](ZOREventInstance& event) { static_cast<Instance&>(event).CompleteAllGardens(); });
}

// --- What another device has ---

void ZORRoyalGardenEventsManager::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  const auto screen = GetGameScreen();
  if (screen) screen->FinishAnimations();  // the animations show the garden as it was before the merge
  const bool isLookingBack = screen && screen->IsLookingBack();
  ZORSupplyEventManagerBase::MergeNewDataFromCloud(newData, previousData);
  if (screen) screen->OnDataSyncedFromCloud(isLookingBack);
}

void ZORRoyalGardenEventsManager::ShowCloudSavePopup() {
  ZORCloudSavePrompts::ShowRoyalGardenEventsCloudSaveReminderPopup();
}

}  // namespace ZOR
