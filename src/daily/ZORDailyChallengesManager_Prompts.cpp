#include <algorithm>
#include <iterator>

#include "account/ZORCloudSaveClientKSCloud.h"
#include "cards/ZORDealBase.h"
#include "care/ZORNotificationManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/Numbers.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORCloudSavePrompts.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Trigger = ZORDailyChallengeStuckPrompt::Trigger;

constexpr int32_t NUM_REPLAYS_FOR_STUCK_PROMPT = 2;
constexpr int32_t NOTIFICATION_DAYS[] = {1, 2, 3, 7, 30};
constexpr int32_t NUM_CONSECUTIVE_FAILED_HINTS_FOR_STUCK_PROMPT = 3;

}  // namespace

// --- Stuck players ---

bool ZORDailyChallengesManager::AttemptToShowStuckPromptOnDeal() {
  const auto deal = CurrentChallenge();
  return deal && _currentDailyChallengeIsReplay && !_archives->HasChallengeBeenCompleted(deal->date()) &&
         _archives->GetNumTimesDealAttempted(deal->date(), true) >= NUM_REPLAYS_FOR_STUCK_PROMPT &&
         !ZORGameLogic::instance()->IsGameBeingReplayed() && stuckPrompt.AttemptToShow(Trigger::Replay);
}

void ZORDailyChallengesManager::OnHintOrAutoHintTriggered(bool argAutoHint) {
  if (!CurrentChallenge()) return;
  const auto hints = ZORGameLogic::instance()->hintManagerBase();
  if (hints->numUsefulMoves() == 0) {
    CheckForStuckPrompt(argAutoHint);
  } else if (!argAutoHint) {
    numConsecutiveFailedHints = 0;
  }
}

void ZORDailyChallengesManager::CheckForStuckPrompt(bool argAutoHint) {
  const bool hasShown = stuckPrompt.AttemptToShow(Trigger::Hint);
  if (argAutoHint) return;
  engine::CountUp(numConsecutiveFailedHints);
  if (!hasShown && numConsecutiveFailedHints == NUM_CONSECUTIVE_FAILED_HINTS_FOR_STUCK_PROMPT) {
    stuckPrompt.AttemptToShow(Trigger::HintOverride);
  }
}

// --- Crowns that could be better ---

bool ZORDailyChallengesManager::AttemptToShowLateCrownPrompt(engine::DateTime argDate) {
  using enum LocKey::ZOR;
  if (IsCompletedOnTime(_archives->GetStatusForDay(argDate))) return false;
  return ShowCrownPromptOnce(needsToSeeNonJeweledPrompt,
                             {.title = JEWELED_CROWN_PROMPT_TITLE,
                              .text = GetDailyChallengeNonJeweledCrownBodyText(),
                              .image = "Message Box Images/Img_Popup_Icon_MessageBox_DCC_Royal",
                              .button1 = {JEWELED_CROWN_PROMPT_DISMISS_BUTTON}});
}

bool ZORDailyChallengesManager::AttemptToShowNonPerfectCrownPrompt(engine::DateTime argDate) {
  using enum LocKey::ZOR;
  static const ZORPrompt kPrompt{.title = DAILY_CHALLENGE_PERFECT_POPUP_TITLE,
                                 .text = DAILY_CHALLENGE_PERFECT_POPUP_BODY,
                                 .image = "Message Box Images/img_messagebox_icon_purple_crowns",
                                 .button1 = {JEWELED_CROWN_PROMPT_DISMISS_BUTTON}};
  if (!doesGameSupportPerfectGames() || IsCompletedPerfectly(_archives->GetStatusForDay(argDate))) return false;
  return ShowCrownPromptOnce(needsToShowNonPerfectPrompt, kPrompt);
}

bool ZORDailyChallengesManager::ShowCrownPromptOnce(bool& isNeeded, const ZORPrompt& prompt) {
  if (!isNeeded) return false;
  isNeeded = false;
  ZAVUIManagerBase::instance()->ShowPrompt(prompt);
  _notificationPrompt->ForbidPromptUntilDate(ZORDateTime::Now().AddDays(1));
  return true;
}

// --- Words that a game may replace ---

LocString ZORDailyChallengesManager::GetDailyChallengeIntroPromptBodyText() const {
  return LocKey::ZOR::DAILY_CHALLENGE_INTRO_BODY;
}
LocString ZORDailyChallengesManager::GetDailyChallengeNotificationPromptBodyText() const {
  return LocKey::ZOR::DAILY_CHALLENGE_NOTIFICATION_PROMPT_TEXT;
}
LocString ZORDailyChallengesManager::GetDailyChallengeNonJeweledCrownBodyText() const {
  return LocKey::ZOR::JEWELED_CROWN_PROMPT_TEXT;
}
LocString ZORDailyChallengesManager::GetDailyChallengeExpirationPromptTitle() const {
  return LocKey::ZOR::DAILY_CHALLENGES_EXPIRATION_HEADER;
}
LocString ZORDailyChallengesManager::GetDailyChallengeExpirationPromptBodyText() const {
  return LocKey::ZOR::DAILY_CHALLENGES_EXPIRATION_MESSAGE;
}

// --- Saving in the cloud ---

bool ZORDailyChallengesManager::AttemptToShowDCCloudSavePopup(const ZORDailyChallengeResults& argResults) {
  if (!ZORCloudSaveClientKSCloud::MayInvitePlayer()) return false;
  const bool isForCrown = !hasSeenCloudSavePromptForJeweledCrown && IsCompletedOnTime(argResults.crownEarned);
  const bool isForTrophy = !hasSeenCloudSavePromptForTrophy && argResults.DidEarnTrophy();
  if (!isForCrown && !isForTrophy) return false;
  (isForCrown ? hasSeenCloudSavePromptForJeweledCrown : hasSeenCloudSavePromptForTrophy) = true;
  ZORCloudSavePrompts::ShowDCCloudSaveReminderPopup();
  return true;
}

// --- Reminders ---

void ZORDailyChallengesManager::EnableNotifications(engine::Callback<bool> onRequestProcessed) {
  ZORNotificationManager::instance()->RegisterForLocalNotifications({this, [this, onRequestProcessed](bool isAllowed) {
                                                                       if (isAllowed) EnableNotificationsAnyway();
                                                                       onRequestProcessed(isAllowed);
                                                                     }});
}

void ZORDailyChallengesManager::EnableNotificationsAnyway() {
  if (_notificationsEnabled) return;
  _notificationsEnabled = true;
  RefreshNotifications();
}

void ZORDailyChallengesManager::DisableNotifications() {
  if (!_notificationsEnabled) return;
  _notificationsEnabled = false;
  RefreshNotifications();
}

void ZORDailyChallengesManager::VerifyNotificationsEligibility() {
  if (!ZORNotificationManager::instance()->localNotificationsEnabled()) DisableNotifications();
}

void ZORDailyChallengesManager::RefreshNotifications() {
  notificationsScheduledDate = ZORDateTime::Today();
  ZORNotificationManager::instance()->RefreshLocalNotifications();
}

std::vector<ZORNotification> ZORDailyChallengesManager::GetLocalNotificationsToSchedule() {
  std::vector<ZORNotification> reminders;
  if (!_notificationsEnabled) return reminders;
  const auto& codes = ZORNotificationManager::dailyChallengeRequestCodes;
  for (size_t i = 0; i < std::size(NOTIFICATION_DAYS); ++i) {
    const engine::DateTime time = GetNotificationTimeForDate(notificationsScheduledDate.AddDays(NOTIFICATION_DAYS[i]));
    if (time < ZORDateTime::Now() || _archives->HasChallengeBeenCompleted(time.date())) continue;
    reminders.push_back(ScheduleNotification(time, static_cast<int32_t>(codes[i]), NOTIFICATION_DAYS[i]));
  }
  return reminders;
}

ZORNotification ZORDailyChallengesManager::ScheduleNotification(engine::DateTime argTime, int32_t argRequestCode,
                                                                int32_t argNotificationDay) const {
  return {.requestCode = argRequestCode,
          .notificationChannelID = ZORNotificationManager::NOTIFICATION_CHANNEL_ID_DAILY_CHALLENGE,
          .title = ZORLocalization::Get(LocKey::ZOR::DAILY_CHALLENGE_NOTIFICATION_TITLE),
          .body = ZORLocalization::Get(LocKey::ZOR::DAILY_CHALLENGE_NOTIFICATION_BODY),
          .fireDate = argTime,
          .iconName = ZORNotificationManager::instance()->DefaultSmallIconName(),
          .largeIconName = "icon_calendar_notification_large",
          .userInfo = {{"isDailyChallengeReminder", true},
                       {ZORNotification::ID_KEY, argRequestCode},
                       {ZORNotification::INTERVAL_KEY, argNotificationDay}}};
}

bool ZORDailyChallengesManager::IsNotificationScheduledForDate(engine::DateTime date) const {
  return _notificationsEnabled &&
         std::any_of(std::begin(NOTIFICATION_DAYS), std::end(NOTIFICATION_DAYS),
                     [&](int32_t days) { return date.date() == notificationsScheduledDate.AddDays(days); });
}

engine::DateTime ZORDailyChallengesManager::GetNotificationTimeForDate(engine::DateTime date) const {
  return date.date().AddHours(notificationHour).AddMinutes(notificationMinute);
}

}  // namespace ZOR
