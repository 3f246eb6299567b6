#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveClientKSCloud.h"
#include "account/ZORNickname.h"
#include "app/ZORGameManagerBase.h"
#include "appearance/ZORDeckThemesManager.h"
#include "cards/ZORDealBase.h"
#include "care/ZORNotificationManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/device/Notifications.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORStatistics.h"
#include "gamelogic/ZORTapMovePrompt.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "gamelogic/winningdeals/ZORWinningDealsManagerBase.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

constexpr const char* AFTER_GAME_NOTIFICATION_PROMPT_KEY = "AfterGameNotificationPrompt";
constexpr int32_t SYSTEM_LEVEL_THAT_ASKS_FOR_NOTIFICATIONS = 33;

}  // namespace

using Logic = ZORGameLogic;
// Shows a prompt if it's due, and returns whether it is shown. A list of prompts ends at the first one that is shown.
using Prompt = bool (*)(Logic& logic);

// --- Before a deal ---

bool ZORGameLogic::ShowPromptForDeal(bool) {
  const auto holiday = Available<ZORHolidayEventsManager>();
  if (holiday && holiday->hasReplacedWeeklyEventsDealAfterMigration()) {
    holiday->hasReplacedWeeklyEventsDealAfterMigration(false);
    return false;
  }
  static constexpr Prompt CHAIN[] = {
      [](Logic&) {
        const auto& prompt = ZORGameManagerBase::instance()->tapMovePrompt;
        return prompt && prompt->AttemptToShow();
      },
      [](Logic&) {
        const auto challenges = Available<ZORDailyChallengesManager>();
        return challenges && challenges->AttemptToShowStuckPromptOnDeal();
      },
      [](Logic&) {
        const auto events = Available<ZORTimedEventLibraryManager>();
        return events && events->ShowPromptForDeal();
      },
      [](Logic&) { return ZORGameManagerBase::instance()->AttemptToShowCrossPromoRewardPopups(); },
  };
  return std::any_of(std::begin(CHAIN), std::end(CHAIN), [this](Prompt show) { return show(*this); });
}

// --- After a win ---

void ZORGameLogic::OnResultsScreenSkipped(bool showPlayMenu) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::CONGRATS_NOT_SHOWN);
  OnEndGameFlowFinished();
  if (!showPlayMenu) return;
  ZAVUIManager::instance()->ShowPlayMenu({this, [this] {
                                            CheckForEndGamePrompts();
                                            SetResultsAfterGamePromptCheck(false);
                                          }});
}

// A question opens together with the results, which show themselves after the answer. It only waits for news of deck
// themes.
void ZORGameLogic::AskWithResults() {
  const engine::Callback<> ask(this, &ZORGameLogic::RunPostWinPrompts);
  if (const auto themes = Available<ZORDeckThemesManager>()) {
    themes->SetActionAfterResultsScreenDeckThemeFlow(ask);
  } else {
    ask();
  }
}

void ZORGameLogic::RunPostWinPrompts() {
  CheckForEndGamePrompts();
  ShowAndroidNotificationPromptIfNeeded();
}

// Shows at most one prompt until the game is restarted. The question for a nickname doesn't count.
bool ZORGameLogic::CheckForEndGamePrompts() {
  if (CheckForNicknamePromptOnGameWon()) return true;
  if (!showedAfterGamePrompt) showedAfterGamePrompt = ShowAfterGamePrompts();
  return showedAfterGamePrompt;
}

// Players need a nickname for leaderboards. If the player has none, ReportWinningDealResults asks for one.
bool ZORGameLogic::CheckForNicknamePromptOnGameWon() {
  const auto result = _gameWonResultBase;
  const auto deal = currDealBase();
  const auto& nickname = ZORGameManagerBase::instance()->nicknameManager;
  if (!deal || !result || !result->winningDealLeaderboardResults || !nickname || nickname->HasValidNickname() ||
      !result->winningDealLeaderboardResults->newBestOnLeaderboards ||
      !ZAVUIManager::instance()->IsResultsUIShowing()) {
    return false;
  }
  const auto deals = GetWinningDealManagerForDeal(*deal);
  if (!deals) return false;
  deals->ReportWinningDealResults(deal, result);
  return true;
}

bool ZORGameLogic::ShowAfterGamePrompts() {
  static constexpr Prompt CHAIN[] = {
      [](Logic&) {
        const auto streak = Available<ZORDailyStreakManager>();
        return streak && streak->AttemptToShowDailyStreakNotification();
      },
      [](Logic& logic) {
        const auto cloud = Available<ZORCloudSaveClientKSCloud>();
        const auto challenges = Available<ZORDailyChallengesManager>();
        if (!cloud || !Available<ZORAuthenticationManager>()) return false;
        return (challenges && challenges->AttemptToShowDCCloudSavePopup(logic.dailyChallengeResults)) ||
               cloud->AttemptToShowCloudSaveAfterGamePopup();
      },
      [](Logic&) {
        return ZORNotificationManager::instance()->AttemptToShowPendingNotificationPermissionPrompt(
            AFTER_GAME_NOTIFICATION_PROMPT_KEY);
      },
      [](Logic& logic) {
        const auto puzzles = Available<ZORPuzzleManager>();
        if (!puzzles || !ZORGameManagerBase::instance()->PuzzleFeaturesEnabled() ||
            !puzzles->ShouldShowPuzzlePieceVisuals() || puzzles->ShouldSuppressPuzzlePiecePrompt()) {
          return false;
        }
        const auto piece = logic._gameWonResultBase ? logic._gameWonResultBase->puzzleResult : nullptr;
        return (piece && piece->pieceAdded && puzzles->AttemptToShowFirstPieceEarnedExplanationPopup()) ||
               puzzles->AttemptToShowEndOfContentPrompt();
      },
      [](Logic&) {
        const auto events = Available<ZORTimedEventLibraryManager>();
        return events && events->ShowAfterGamePrompts();
      },
      [](Logic&) {
        const auto challenges = Available<ZORDailyChallengesManager>();
        return challenges && challenges->inGameReminder()->AttemptToShow();
      },
      [](Logic&) { return ZORGameManagerBase::instance()->AttemptToShowGetXPopup(); },
      [](Logic& logic) {
        const auto deal = logic.currDealBase();
        const auto challenges = Available<ZORDailyChallengesManager>();
        if (!deal || deal->type() != ZORDealBaseType::Daily || !challenges) return false;
        return (logic.dailyChallengeResults.DidEarnCrown() &&
                (challenges->AttemptToShowLateCrownPrompt(deal->date()) ||
                 challenges->AttemptToShowNonPerfectCrownPrompt(deal->date()))) ||
               challenges->notificationPrompt()->AttemptToShow();
      },
      [](Logic&) { return ZORGameManagerBase::instance()->AttemptDisplayDailyChallengeMonthExpirationPopup(); },
      [](Logic&) { return ZORGameManagerBase::instance()->AttemptToShowSurvey(); },
      [](Logic& logic) {
        const auto deal = logic.currDealBase();
        return !(deal && deal->IsEventDeal()) && logic.AttemptToShowFeatureIntroPrompts();
      },
      [](Logic&) { return ZORGameManagerBase::instance()->AttemptToShowAppRater(); },
  };
  return std::any_of(std::begin(CHAIN), std::end(CHAIN), [this](Prompt show) { return show(*this); });
}

bool ZORGameLogic::AttemptToShowFeatureIntroPrompts() {
  return ZORGameManagerBase::instance()->AttemptToShowDailyChallengeIntroPrompt();
}

void ZORGameLogic::ShowAndroidNotificationPromptIfNeeded() {
  const auto statistics = statisticsBase();
  const auto notifications = ZORNotificationManager::instance();
  if (!statistics || statistics->GetNumGamesEverWon() != GetNumGamesWonRequiredForAndroidNotificationPrompt() ||
      ZORUtil::GetAndroidSDKVersionInt() < SYSTEM_LEVEL_THAT_ASKS_FOR_NOTIFICATIONS ||
      engine::Notifications::permission() != engine::NotificationPermission::NotRequested) {
    return;
  }
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::GREAT_JOB,
                                 .image = ZORGameManagerBase::GetMessageBoxAppIcon(),
                                 .button1 = {LocKey::ZOR::NO_THANKS, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {LocKey::ZOR::YES, ZORMessageBoxButtonColor::Green}};
  const engine::Callback<> registerForThem{
      notifications, [notifications] {
        notifications->RegisterForLocalNotifications({notifications, [notifications](bool areEnabled) {
                                                        if (areEnabled) notifications->RefreshLocalNotifications();
                                                      }});
      }};
  ZAVUIManager::instance()
      ->ShowPrompt(kPrompt, nullptr, registerForThem)
      ->SetMainText(ZORLocalization::Get(LocKey::ZOR::ANDROID_COMEBACK_HOOK_PROMPT_BODY,
                                         ZORGameManagerBase::instance()->GetAppTitle()));
}

// --- Player data for analytics ---

std::string ZORGameLogic::GetGameModeTypeString(const ZORDealBase* argDeal) const {
  return argDeal ? std::string(engine::NameOf(argDeal->type())) : "None";
}

std::string ZORGameLogic::GetShuffleTypeString(const ZORDealBase& argDeal) const {
  return argDeal.type() == ZORDealBaseType::WeeklyEvent ? "ObjectiveEvent" : GetGameModeTypeString(&argDeal);
}

void ZORGameLogic::PopulatePlayerData(ZORTypedEventParameters& playerDataDictionary) {
  ZORTypedEventParameters& data = playerDataDictionary;
  if (const auto statistics = statisticsBase()) statistics->AddPlayerStatsToDictionary(data);
  if (const auto deal = currDealBase()) {
    const auto training = Available<ZORBrainTrainingEventsManager>();
    const bool isTraining = deal->type() != ZORDealBaseType::WeeklyEvent && training && training->IsMiniGameActive();
    data["parameter_gamemode"] = isTraining ? "BrainTrainingEvent" : GetShuffleTypeString(*deal);
    data["parameter_game_type"] = IsCurrGameReplay() ? "Replay" : "NewGame";
    const auto challenges = Available<ZORDailyChallengesManager>();
    if (deal->type() == ZORDealBaseType::Daily && challenges) {
      data["parameter_is_future_dc"] = deal->date() >= challenges->lastDailyChallengeDealtAtTime();
      data.Add(ZORAnalyticsKeys::DC_CALENDAR_DATE_PARAM_KEY,
               engine::Format(ZORLocalization::currentCulture(), "{0:d}", deal->date()));
    }
  }
  data["parameter_accum_num_tap_skip"] = GetDailyTapToSkips();
  data["parameter_playfield_banner_enabled"] = IsPlayfieldBannerAdFeatureSupported() ? "true" : "false";
  if (const auto streak = Available<ZORDailyStreakManager>()) {
    data["stat_highest_daily_streak"] = streak->highestWinStreak();
    data[ZORAnalyticsKeys::DAILY_STREAK_INV_STREAK_FREEZES] = streak->streakFreezeInventory().freezesAvailable();
  }
  const auto analytics = ZORAnalyticsManager::instance();
  data[ZORAnalyticsKeys::UA_CAMPAIGN_PARAM_KEY] = analytics->uaCampaign;
  data[ZORAnalyticsKeys::UA_SOURCE_PARAM_KEY] = analytics->uaSource;
}

}  // namespace ZOR
