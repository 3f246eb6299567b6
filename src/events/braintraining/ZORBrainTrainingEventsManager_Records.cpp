#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "care/ZORNotificationManager.h"
#include "events/braintraining/ZORBrainTrainingEventRewardsStatus.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/braintraining/ZORBrainTrainingMemory.h"
#include "foundation/ZORDateTime.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Status = ZORBrainTrainingEventRewardsStatus;

constexpr const char* MULTI_RESTORE_KEY = "brain";
constexpr const char* NOTIFICATION_FLAG = "isBrainTrainingEventReminder";
constexpr int32_t DEFAULT_NOTIFICATION_HOUR = 12;

}  // namespace

int32_t ZORBrainTrainingEventsManager::GetNumMiniGamesCompleted() const {
  const auto event = activeEvent();
  return SumPastEvents([](const ZOREventArchive& past) {
           return static_cast<const Status&>(*past.rewardsStatus).miniGamesCompleted();
         }) +
         (event ? event->brainTrainingRewards().miniGamesCompleted() : 0);
}

// --- What analytics hear ---

void ZORBrainTrainingEventsManager::PopulatePlayerData(ZORTypedEventParameters& argParameters) const {
  const auto event = activeEvent();
  if (!event) return;
  ZORTypedEventParameters& data = argParameters;
  if (IsMiniGameActive() || IsPlayingEventDeal()) {
    data.Add("parameter_current_event", "BrainTrainingEvent");
    data.Add("parameter_current_event_type", "BrainTrainingEvent");
    data.Add("parameter_current_event_week", engine::Format("Week {0}", GetCurrentWeekIndex()));
    data.Add("parameter_shuffle", "BrainTrainingEvent");
  }
  data["parameter_brain_training_event_card_point_earned"] = event->GetTotalPointsEarned(Side::CardGame);
  data["parameter_brain_training_event_mini_game_point_earned"] = event->GetTotalPointsEarned(Side::MiniGame);
  data["parameter_brain_training_event_card_point_needed"] = event->GetTotalPointsNeeded(Side::CardGame);
  data["parameter_brain_training_event_mini_game_point_needed"] = event->GetTotalPointsNeeded(Side::MiniGame);
  data["parameter_brain_training_event_badge_tier"] = event->rewardsStatus()->GetCurrentRewardStatusValue();
  data["parameter_brain_training_event_start_day_of_week"] =
      static_cast<int32_t>(event->GetEventStartTime().dayOfWeek());
  data["parameter_brain_training_event_num_of_days"] = static_cast<int32_t>(event->GetEventDuration().totalDays());
  data["stat_total_brain_training_events_completed"] = eventArchiveCollection().GetTotalNumCompletedEvents();
  data["stat_brain_training_badges "] = GetNumRewardsEarned();  // the analytics service expects the space at the end
  data["stat_total_brain_training_event_deals_completed"] = GetNumMiniGamesCompleted();
}

// --- What customer support gives back ---

// Restores past events with their highest badge.
bool ZORBrainTrainingEventsManager::HandleRestoreParameters(
    const engine::Dictionary<std::string, std::string>& argParameters) {
  return RestorePastEvents(argParameters, MULTI_RESTORE_KEY, [this](ZOREventInstance& event) {
    const auto& week = static_cast<ZORBrainTrainingEventInstance&>(event);
    Status& status = week.brainTrainingRewards();
    status.SetCurrentRewardStatusValue(static_cast<int32_t>(ZORBrainTrainingEventInstance::MAX_TIER));
    status.miniGamesCompleted(week.GetTotalPointsNeeded(Side::MiniGame) / memory->GetMaxPointsPerMiniGame());
  });
}

// --- Reminders ---

void ZORBrainTrainingEventsManager::RegisterForReminderLinks() {
  ZORLinkManager::RegisterLinkHandler(
      this, LinkType::Notification, NOTIFICATION_FLAG,
      HandlingContext::InterruptStartupPrompts | HandlingContext::ViewDismissed | HandlingContext::LinkReceived,
      LinkUsageLimit::Unlimited);
}

// Announces the next event on its first day, if the player has seen the introduction to Brain Training.
std::vector<ZORNotification> ZORBrainTrainingEventsManager::GetLocalNotificationsToSchedule() {
  const auto notifications = ZORNotificationManager::instance();
  const Event& event = upcomingEvent();
  if (!notifications->localNotificationsEnabled() || !event || !hasViewedFTUEOverlay) return {};
  const engine::DateTime fireTime = event->GetEventStartTime().date().AddHours(DEFAULT_NOTIFICATION_HOUR);
  if (fireTime < ZORDateTime::Now()) return {};
  return {{.requestCode = static_cast<int32_t>(ZORNotificationManager::brainTrainEventRequestCodes[0]),
           .notificationChannelID = ZORNotificationManager::NOTIFICATION_CHANNEL_ID_BRAIN_TRAIN_EVENT,
           .title = ZORLocalization::Get(LocKey::ZOR::BRAIN_TRAIN_EVENT_NOTIFICATION_TITLE),
           .body = ZORLocalization::Get(LocKey::ZOR::BRAIN_TRAIN_EVENT_NOTIFICATION_BODY,
                                        ZORGameManagerBase::instance()->GetAppTitle()),
           .fireDate = fireTime,
           .iconName = notifications->DefaultSmallIconName(),
           .largeIconName = notifications->DefaultIconName(),
           .userInfo = {{NOTIFICATION_FLAG, true}}}};
}

}  // namespace ZOR
