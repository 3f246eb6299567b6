#include "daily/ZORDailyChallengeMonthExpirationNotification.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORServerTimeManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicDealEntryPoint.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr int32_t MINIMUM_COMPLETED_CHALLENGES_FOR_WARNING = 5;
constexpr int32_t MAX_DAYS_LEFT = 7;
constexpr int32_t MIN_DAYS_BETWEEN_WARNINGS = 10;
constexpr std::string_view LAST_DAY_SHOWN_KEY = "DAILY_CHALLENGE_EXPIRATION_NOTIFICATION_LAST_SHOWN";

}  // namespace

bool ZORDailyChallengeMonthExpirationNotification::AttemptToShow() {
  if (!ShouldShow(ZORServerTimeManager::instance()->currentTime())) return false;
  hasShown = true;
  Show();
  return true;
}

bool ZORDailyChallengeMonthExpirationNotification::ShouldShow(engine::DateTime now) const {
  const auto challenges = ZORDailyChallengesManager::instance();
  if (hasShown || !challenges || ZORGameManagerBase::instance()->isFreshInstall()) return false;
  const auto archives = challenges->archives();
  return archives->totalChallengesCompleted() >= MINIMUM_COMPLETED_CHALLENGES_FOR_WARNING &&
         engine::DateTime::DaysInMonth(now.year(), now.month()) - now.day() <= MAX_DAYS_LEFT &&
         !ZAVUIManagerBase::instance()->IsShowingUI<ZAVIPopup>() &&
         now - ZORDateTime::UnlessFarAhead(lastDayShown) >= engine::TimeSpan::FromDays(MIN_DAYS_BETWEEN_WARNINGS) &&
         archives->GetCurrentTrophyForMonth(now.AddMonths(-1)) != ZORDailyChallengeTrophyType::Gold;
}

void ZORDailyChallengeMonthExpirationNotification::Show() {
  using enum LocKey::ZOR;
  const auto challenges = ZORDailyChallengesManager::instance();
  const ZORPrompt prompt{.title = challenges->GetDailyChallengeExpirationPromptTitle(),
                         .image = "Message Box Images/Img_Popup_Icon_MessageBox_DCC_Royal",
                         .button1 = {DAILY_CHALLENGES_EXPIRATION_DISMISS_BUTTON, ZORMessageBoxButtonColor::Red},
                         .button2 = {DAILY_CHALLENGES_EXPIRATION_AFFIRM_BUTTON, ZORMessageBoxButtonColor::Green}};
  const engine::DateTime now = ZORDateTime::Now();
  const auto month = [now](int32_t monthsAhead) {
    return ZORLocalization::GetMonthName(now.AddMonths(monthsAhead).month());
  };
  lastDayShown = now;
  const auto ui = ZAVUIManager::instance();
  const auto box = ui->CreatePrompt(prompt, nullptr, {this, &ZORDailyChallengeMonthExpirationNotification::Play});
  box->SetMainText(
      ZORLocalization::JoinSentences(challenges->GetDailyChallengeExpirationPromptBodyText().Get(month(-1), month(1)),
                                     GetDayToPlay() ? ui->GetPriceOfAnotherDeal() : ""));
  ui->ShowMessageBox(box);
  challenges->notificationPrompt()->ForbidPromptUntilDate(now.AddDays(1));
}

std::optional<engine::DateTime> ZORDailyChallengeMonthExpirationNotification::GetDayToPlay() const {
  const auto challenges = ZORDailyChallengesManager::instance();
  const engine::DateTime lastMonth = ZORServerTimeManager::Now().AddMonths(-1);
  const auto day = challenges->archives()->GetNextAvailableDailyChallengeDateInMonth(lastMonth);
  return day && challenges->IsDealInPlayOf(*day) ? std::nullopt : day;
}

void ZORDailyChallengeMonthExpirationNotification::Play() {
  const auto day = GetDayToPlay();
  if (!day) return;
  const auto ui = ZAVUIManager::instance();
  ui->DequeueNextToast();
  ui->CloseScreensForDeal();
  const auto logic = ZORGameLogic::instance();
  logic->SetLastKnownEntryPoint(ZORGameLogicDealEntryPoint::DailyChallengePrompt);
  logic->DealDailyChallenge(*day);
}

void ZORDailyChallengeMonthExpirationNotification::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(LAST_DAY_SHOWN_KEY, lastDayShown);
}

void ZORDailyChallengeMonthExpirationNotification::LoadMyData(ZAVIStorageReader& reader) {
  lastDayShown = reader.GetDateTime(LAST_DAY_SHOWN_KEY, {});
}

}  // namespace ZOR
