#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

using Manager = ZORRoyalGardenEventsManager;
using Instance = ZORRoyalGardenEventInstance;

constexpr const char* MULTI_RESTORE_KEY = "royalGarden";

}  // namespace

int32_t Manager::GetNumGardensCompleted() const {
  const auto event = activeEvent();
  int32_t gardens = event ? event->rewardsStatus()->GetCurrentRewardStatusValue() : 0;
  for (const auto& archive : eventArchiveCollection().GetEventArchives()) {
    gardens += archive->rewardsStatus->GetCurrentRewardStatusValue();
  }
  return gardens;
}

void Manager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  const auto event = activeEvent();
  if (!event) return;
  argParameters["parameter_royal_garden_start_date"] = engine::Format("{0:yyyy-MM-dd}", event->GetEventStartTime());
  argParameters["parameter_royal_garden_tier"] = event->currentTierIndex() + 1;
  argParameters["stat_royal_garden_currency_used"] = event->GetTotalUsedWateringCans();
  argParameters["stat_royal_garden_currency_earned"] = event->GetTotalNumWateringCansAwarded();
}

bool Manager::HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) {
  return RestorePastEvents(argParameters, MULTI_RESTORE_KEY,
                           [](ZOREventInstance& event) { static_cast<Instance&>(event).CompleteAllGardens(); });
}

// --- What another device has ---

void Manager::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  const auto screen = GetGameScreen();
  if (screen) screen->FinishAnimations();  // they belong to the garden as it was
  MergeFlags(newData);
  ZORSupplyEventManagerBase::MergeNewDataFromCloud(newData, previousData);
  if (screen) screen->OnDataSyncedFromCloud();
}

void Manager::ShowCloudSavePopup() {
  ZORCloudSavePrompts::ShowRoyalGardenEventsCloudSaveReminderPopup();
}

}  // namespace ZOR
