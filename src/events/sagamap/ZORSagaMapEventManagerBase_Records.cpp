#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/core/Culture.h"
#include "events/core/ZOREventDefinition.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "goals/ZORObjectiveGoal.h"
#include "services/ads/ZORAdManager.h"

namespace ZOR {

using Manager = ZORSagaMapEventManagerBase;

int32_t Manager::GetNumDealsCompleted() const {
  const auto event = activeEvent();
  return eventArchiveCollection().GetTotalProgress() + (event ? event->GetEventProgress() : 0);
}

int32_t Manager::GetNumRewardsEarned() const {
  const auto event = activeEvent();
  return eventArchiveCollection().GetNumRewardsEarned() + (event && event->rewardsStatus()->IsRewardEarned() ? 1 : 0);
}

// The one that was just won, or the one that is played.
int32_t Manager::GetEventDealNumberForAnalytics() const {
  const auto goal = currentDealObjective() ? currentDealObjective()->backingGoal() : nullptr;
  return highestUnlockedLevel() - (goal && goal->IsAwarded() ? 1 : 0);
}

void Manager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  const auto event = activeEvent();
  if (!event) return;
  ZORTypedEventParameters& data = argParameters;
  if (IsPlayingEventDeal()) {
    const int32_t barrier = event->blockerDefinition().blockerLevel();
    const int32_t reachable = barrier < 0 ? event->GetNumberOfLevelsInEvent() + 1 : barrier;
    data.Add("parameter_current_event", event->eventDefinition()->GetEventName().GetEnglish() + "-" +
                                            std::to_string(event->GetEventStartTime().year()));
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
    data.Add("parameter_objective_event_deals_available", reachable - event->highestUnlockedLevel());
  }
  const std::string& kind = words().statistics;
  data["parameter_" + kind + "_event_start_date"] = engine::Format("{0:d}", event->GetEventStartTime());
  data["stat_total_" + kind + "_events_completed"] = eventArchiveCollection().GetTotalNumCompletedEvents();
  data["stat_" + kind + "_badges"] = GetNumRewardsEarned();
  data["stat_total_" + kind + "_deals_completed"] = GetNumDealsCompleted();
  const bool areEventsOn = ZORGameManagerBase::instance()->baseSettings().eventsEnabled;
  const bool areUnwanted = eventPopupSuppression().DoNotShowEventPromptsChecked();
  data["setting_" + kind + "_event_popup"] = !areEventsOn ? "Null" : areUnwanted ? "Off" : "On";
}

// With all levels and all badges.
bool Manager::HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) {
  return RestorePastEvents(argParameters, words().restoreKey, [](ZOREventInstance& event) {
    const auto& badges = static_cast<ZORSagaMapEventInstance&>(event).badgeLevels();
    event.SetEventProgress(event.GetNumberOfLevelsInEvent());
    event.rewardsStatus()->SetCurrentRewardStatusValue(static_cast<int32_t>(badges.size()));
  });
}

}  // namespace ZOR
