#include "app/ZORGameManagerBase.h"
#include "engine/core/Culture.h"
#include "engine/core/LimitedSum.h"
#include "events/core/ZOREventDefinition.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "goals/ZORObjectiveGoal.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

// Completes an event that customer support gives back, with all levels and badges.
void ZORSagaMapEventManagerBase::CompleteEvent(ZOREventInstance& event) {
  const auto& badges = static_cast<ZORSagaMapEventInstance&>(event).badgeLevels();
  event.SetEventProgress(event.GetNumberOfLevelsInEvent());
  event.rewardsStatus()->SetCurrentRewardStatusValue(static_cast<int32_t>(badges.size()));
}

int32_t ZORSagaMapEventManagerBase::GetNumDealsCompleted() const {
  const auto event = activeEvent();
  return engine::LimitedSum(SumPastEvents([](const ZOREventArchive& past) { return past.eventProgress; }),
                            event ? event->GetEventProgress() : 0);
}

std::string ZORSagaMapEventManagerBase::GetEventNameForAnalytics() const {
  const auto event = activeEvent();
  return event->eventDefinition()->GetEventName().GetEnglish() + "-" +
         std::to_string(event->GetEventStartTime().year());
}

int32_t ZORSagaMapEventManagerBase::GetNumDealsAvailable() const {
  const auto event = activeEvent();
  const int32_t barrier = event->blockerDefinition().blockerLevel();
  return (barrier < 0 ? event->GetNumberOfLevelsInEvent() + 1 : barrier) - event->highestUnlockedLevel();
}

int32_t ZORSagaMapEventManagerBase::GetEventDealNumberForAnalytics() const {
  const auto goal = currentDealObjective() ? currentDealObjective()->backingGoal() : nullptr;
  return highestUnlockedLevel() - (goal && goal->IsAwarded() ? 1 : 0);
}

ZORTypedEventParameters ZORSagaMapEventManagerBase::GetRVTreasureData() const {
  if (!activeEvent()) return {};
  return {{"parameter_current_event", GetEventNameForAnalytics()},
          {"parameter_current_event_type", words().eventType},
          {"parameter_objective_event_deal_number", GetEventDealNumberForAnalytics()}};
}

void ZORSagaMapEventManagerBase::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  const auto event = activeEvent();
  if (!event) return;
  ZORTypedEventParameters& data = argParameters;
  if (IsPlayingEventDeal()) {
    data.Add("parameter_current_event", GetEventNameForAnalytics());
    data.Add("parameter_current_event_type", words().eventType);
    data.Add("parameter_objective_event_deal_number", GetEventDealNumberForAnalytics());
    if (const auto ads = ZORAdManager::instance()) {
      data.Add("parameter_rv_watched_current_session", ads->rvsWatchedInCurrentSession());
    }
    data.Add("parameter_event_start_day_of_week", static_cast<int32_t>(event->GetEventStartTime().dayOfWeek()));
    data["parameter_deal_objective_type"] = "Null";
    data.Add("parameter_current_event_week", engine::Format("Week {0}", GetCurrentWeekIndex()));
    data.Add("parameter_num_objectives_in_event", event->GetNumberOfLevelsInEvent());
    data["parameter_deal_objective_details"] = "Null";
    data.Add("parameter_objective_event_deals_available", GetNumDealsAvailable());
  }
  const std::string& kind = words().statistics;
  data["parameter_" + kind + "_event_start_date"] =
      engine::Format(ZORLocalization::currentCulture(), "{0:d}", event->GetEventStartTime());
  data["stat_total_" + kind + "_events_completed"] = eventArchiveCollection().GetTotalNumCompletedEvents();
  data["stat_" + kind + "_badges"] = GetNumRewardsEarned();
  data["stat_total_" + kind + "_deals_completed"] = GetNumDealsCompleted();
  data["setting_" + kind + "_event_popup"] = GetEventPopupSetting();
}

bool ZORSagaMapEventManagerBase::HandleRestoreParameters(
    const engine::Dictionary<std::string, std::string>& argParameters) {
  return RestorePastEvents(argParameters, words().restoreKey, CompleteEvent);
}

}  // namespace ZOR
