#include "daily/ZORDailyChallengesIntroPrompter.h"

#include "cards/ZORDealDescription.h"
#include "daily/ZORDailyChallengesManager.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicDealEntryPoint.h"
#include "gamelogic/ZORStatistics.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr int32_t NORMAL_GAMES_WON_REQ = 3;
constexpr int32_t DAYS_BETWEEN_PROMPTS = 7;
constexpr std::string_view NEXT_SHOW_DATE_TIME_KEY = "DailyChallengeIntro_StartDate";

void Log(const char* event) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
}

}  // namespace

bool ZORDailyChallengesIntroPrompter::AttemptToShowDailyChallengeIntroPrompt() {
  const auto challenges = ZORDailyChallengesManager::instance();
  const auto statistics = ZORGameLogic::instance()->statisticsBase();
  if (!challenges || !challenges->AreDailyChallengesUnlocked() || challenges->archives()->hasPlayedAnyChallenges() ||
      !statistics || statistics->GetNumGamesEverWon() < NORMAL_GAMES_WON_REQ ||
      ZORDateTime::UtcNow() < ZORDateTime::UnlessFarAhead(nextShowDateTime)) {
    return false;
  }
  ShowDailyChallengeIntroPrompt();
  return true;
}

void ZORDailyChallengesIntroPrompter::ShowDailyChallengeIntroPrompt() {
  using enum LocKey::ZOR;
  const ZORPrompt prompt{.title = DAILY_CHALLENGE_INTRO_TITLE,
                         .text = ZORDailyChallengesManager::instance()->GetDailyChallengeIntroPromptBodyText(),
                         .image = "Message Box Images/img_messagebox_icon_daily_challenges_",
                         .button1 = {DAILY_CHALLENGE_INTRO_NO, ZORMessageBoxButtonColor::Red},
                         .button2 = {DAILY_CHALLENGE_INTRO_YES, ZORMessageBoxButtonColor::Green}};
  nextShowDateTime = ZORDateTime::UtcNow().AddDays(DAYS_BETWEEN_PROMPTS);
  Log(ZORAnalyticsKeys::DAILY_PROMPT_FIRST_TIME);
  const engine::Callback<> onDeclined(this, [] { Log(ZORAnalyticsKeys::DAILY_PROMPT_DISMISSED); });
  ZAVUIManager::instance()
      ->ShowPrompt(prompt, onDeclined, {this, &ZORDailyChallengesIntroPrompter::PlayDailyChallenge})
      ->SetCancelAction(onDeclined);
}

void ZORDailyChallengesIntroPrompter::PlayDailyChallenge() {
  Log(ZORAnalyticsKeys::DAILY_PROMPT_PLAYED);
  const auto logic = ZORGameLogic::instance();
  logic->SetLastKnownEntryPoint(ZORGameLogicDealEntryPoint::DailyChallengePrompt);
  ZAVUIManager::instance()->CloseScreensForDeal();
  logic->DealGameForDealDescription({ZORDealBaseType::Daily, "Today"});
}

void ZORDailyChallengesIntroPrompter::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(NEXT_SHOW_DATE_TIME_KEY, nextShowDateTime);
}

void ZORDailyChallengesIntroPrompter::LoadMyData(ZAVIStorageReader& reader) {
  nextShowDateTime = reader.GetDateTime(NEXT_SHOW_DATE_TIME_KEY, ZORDateTime::UtcNow());
}

}  // namespace ZOR
