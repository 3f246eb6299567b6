#include "daily/challenges/ZORDailyChallengeInGameReminder.h"

#include "app/ZORServerTimeManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicDealEntryPoint.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr std::string_view LAST_DISPLAYED_DATE_KEY = "LastDisplayedDate";

}  // namespace

bool ZORDailyChallengeInGameReminder::ShouldShow() const {
  const auto challenges = ZORDailyChallengesManager::instance();
  const engine::DateTime now = ZORDateTime::Now(), today = now.date();
  return challenges && lastDisplayedDate != today && challenges->uiLastShown().date() != today &&
         challenges->IsNotificationScheduledForDate(today) && now <= challenges->GetNotificationTimeForDate(today);
}

bool ZORDailyChallengeInGameReminder::AttemptToShow() {
  if (!ShouldShow()) return false;
  Show();
  return true;
}

void ZORDailyChallengeInGameReminder::Show() {
  using enum LocKey::ZOR;
  static const ZORPrompt kPrompt{.title = DAILY_CHALLENGE_IN_GAME_REMINDER_TITLE,
                                 .text = DAILY_CHALLENGE_IN_GAME_REMINDER_TEXT,
                                 .image = "Message Box Images/img_messagebox_icon_daily_challenges_",
                                 .button1 = {DAILY_CHALLENGE_IN_GAME_REMINDER_NO, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {DAILY_CHALLENGE_IN_GAME_REMINDER_YES, ZORMessageBoxButtonColor::Green}};
  lastDisplayedDate = ZORDateTime::Today();
  ZAVUIManager::instance()->ShowPrompt(kPrompt, nullptr, {this, &ZORDailyChallengeInGameReminder::Play});
}

// Deals today's challenge. If today is won, deals the latest future day that is still open.
void ZORDailyChallengeInGameReminder::Play() {
  const auto logic = ZORGameLogic::instance();
  ZAVUIManager::instance()->CloseScreensForDeal();
  logic->SetLastKnownEntryPoint(ZORGameLogicDealEntryPoint::DailyChallengePrompt);
  const engine::DateTime today = ZORServerTimeManager::Now().date();
  const auto archives = ZORDailyChallengesManager::instance()->archives();
  const bool isDone = archives->HasChallengeBeenCompleted(today);
  const engine::DateTime latest = isDone ? today.AddDays(ZORDailyChallengesManager::numFutureDays) : today;
  logic->DealDailyChallenge(archives->GetNextAvailableDailyChallengeDate(latest, today));
}

void ZORDailyChallengeInGameReminder::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetWallTime(LAST_DISPLAYED_DATE_KEY, lastDisplayedDate);
}

void ZORDailyChallengeInGameReminder::LoadMyData(ZAVIStorageReader& reader) {
  lastDisplayedDate = reader.GetDateTime(LAST_DISPLAYED_DATE_KEY, {});
}

}  // namespace ZOR
