#include "app/ZORGameManagerBase.h"
#include "engine/core/Culture.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/jigsaw/ZORJigsawEventDefinition.h"
#include "events/jigsaw/ZORJigsawEventRewardsStatus.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawScreenController.h"
#include "foundation/ZORTimerManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

using Instance = ZORJigsawEventInstance;
using Keys = ZORAnalyticsKeys;

constexpr const char* MULTI_RESTORE_KEY = "jigsaw";

}  // namespace

// --- Figures of all events ---

int32_t ZORJigsawEventsManager::GetTotalNumPiecesCollected() const {
  const auto event = activeEvent();
  const auto countPieces = [](const ZOREventArchive& past) {
    return static_cast<const ZORJigsawEventRewardsStatus&>(*past.rewardsStatus).GetTotalNumPiecesCollected();
  };
  return SumPastEvents(countPieces) + (event ? event->GetTotalCompletedPieces() : 0);
}

int32_t ZORJigsawEventsManager::GetTotalNumPiecesEarned() const {
  const auto event = activeEvent();
  return GetTotalNumPiecesCollected() + (event ? event->GetNumPiecesNotPlaced() : 0);
}

int32_t ZORJigsawEventsManager::GetNumPuzzlesCompleted() const {
  const auto event = activeEvent();
  return SumPastEvents([](const ZOREventArchive& past) { return past.rewardsStatus->GetCurrentRewardStatusValue(); }) +
         (event ? event->rewardsStatus()->GetCurrentRewardStatusValue() : 0);
}

// --- What analytics hear ---

ZOREventParameters ZORJigsawEventsManager::CreateJigsawAnalyticsParams() const {
  const auto event = activeEvent();
  if (!event) return {};
  const int32_t placed = event->GetTotalCompletedPieces();
  return {{Keys::JIGSAW_PARAM_PUZZLE_ID, std::to_string(event->eventDefinitionId())},
          {Keys::JIGSAW_PARAM_PIECES_REQUIRED, std::to_string(event->GetTotalNumberOfPieces())},
          {Keys::JIGSAW_PARAM_PIECES_EARNED_IN_EVENT, std::to_string(placed + event->GetTotalPendingAwardedPieces())},
          {Keys::JIGSAW_PARAM_CURRENT_JIGSAW_EVENT, event->eventDefinition()->GetEventName().GetEnglish()},
          {Keys::JIGSAW_PARAM_PUZZLE_PIECES_PLACED, std::to_string(std::max(placed, 1))}};
}

void ZORJigsawEventsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  argParameters.Add("stat_total_jigsaw_events_completed", eventArchiveCollection().GetTotalNumCompletedEvents());
  argParameters.Add("stat_total_jigsaw_puzzle_pieces_earned", GetTotalNumPiecesEarned());
  argParameters.Add("stat_total_jigsaw_puzzle_pieces_placed", GetTotalNumPiecesCollected());
  argParameters.Add("isAutoPlacementToggledOn", IsAutoPlacementEnabled());
  const auto event = activeEvent();
  if (!event) return;
  argParameters.Add(Keys::JIGSAW_PARAM_EVENT_TIER, event->rewardsStatus()->GetCurrentRewardStatusValue());
  argParameters["parameter_jigsaw_event_start_date"] =
      engine::Format(ZORLocalization::currentCulture(), "{0:d}", event->GetEventStartTime());
  argParameters["stat_jigsaw_event_currency_used"] = event->GetTotalCompletedPieces();
  argParameters["stat_jigsaw_event_currency_earned"] = event->GetTotalNumPiecesAwarded();
  argParameters["setting_jigsaw_event_popup"] = GetEventPopupSetting();
}

// --- What customer support gives back ---

// Restores past events with all their puzzles finished.
bool ZORJigsawEventsManager::HandleRestoreParameters(
    const engine::Dictionary<std::string, std::string>& argParameters) {
  return RestorePastEvents(argParameters, MULTI_RESTORE_KEY, [this](ZOREventInstance& event) {
    static_cast<Instance&>(event).CompleteAllPuzzles(GetPuzzleDataForNextEvent(*event.eventDefinition()));
  });
}

// --- What another device has ---

void ZORJigsawEventsManager::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  ZORSupplyEventManagerBase::MergeNewDataFromCloud(newData, previousData);
  if (!jigsawController) return;
  // The board's screen may be in the middle of a step, so it shows the new data in the next frame.
  ZORTimerManager::instance()->StartFrameTimer(
      1, {jigsawController, &ZORJigsawScreenController::OnPiecesSyncedMergedFromCloud});
}

void ZORJigsawEventsManager::MergeExpiredEvent(ZOREventInstance& cloud) {
  static_cast<Instance&>(cloud).PlaceAllPieces();
  ZOREventManagerBase::MergeExpiredEvent(cloud);
}

void ZORJigsawEventsManager::ShowCloudSavePopup() {
  ZORCloudSavePrompts::ShowJigsawEventsCloudSaveReminderPopup();
}

}  // namespace ZOR
