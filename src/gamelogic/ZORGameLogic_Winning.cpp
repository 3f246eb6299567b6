#include "account/ZORNickname.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORStepOrder.h"
#include "appearance/ZORDeckThemesAnalytics.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Log.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORStatistics.h"
#include "gamelogic/winningdeals/ZORPlayableWinningDealsManager.h"
#include "goals/ZAVIObjectiveEventManager.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORConversionValueAnalytics.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {

using Logic = ZORGameLogic;

// The winning move has disabled all buttons, and only the end of the celebration enables them again. So a step that
// fails is logged, and the next steps still run.
void ZORGameLogic::OnGameWon() {
  // These steps run after every win. The steps in ORDER don't run after a solution that the game has shown, or after a
  // match against another player.
  static constexpr ZORStep<Logic> ALWAYS[] = {
      {"the notices of the deal",
       [](Logic&) {
         ZAVUIManager::instance()->DismissToastsOfType(ZORToastManagerToastType::GoalProgress);
         ZAVUIManager::instance()->DequeueAllPendingToasts();  // other notices that still wait are out of date
       }},
      {"the daily streak",
       [](Logic& logic) {
         const auto streak = Available<ZORDailyStreakManager>();
         if (!streak || streak->ShouldAvoidLoggingStreakForCurrentDeal()) return;
         // The win counts for the day of the winning move, even if the card landed after midnight or the game was
         // restarted in between.
         const bool isMoveKnown = logic.lastMoveTime != engine::DateTime();
         streak->LogDailyWinStreak(isMoveKnown ? logic.lastMoveTime : ZORDateTime::Now(), true, true);
       }},
  };
  ZORSafeOrder().Run(ALWAYS, *this);
  if (!ShouldDoWinningSequence()) return;

  static constexpr ZORStep<Logic> ORDER[] = {
      {"the victory's sound",
       [](Logic& logic) {
         if (logic.ShouldPlayVictorySoundImmediately()) logic.PlayVictorySound();
       }},
      {"the end of the deal", [](Logic& logic) { logic.HandleDataForGameWon(); }},
      {"the result", [](Logic& logic) { logic.TakeGameWonResult(); }},
      {"what the win earns",
       [](Logic& logic) {
         if (logic.ShouldLogStatisticsOnGameWon()) logic.RecordWin();
       }},
      {"auto-complete", [](Logic& logic) { logic.StopAutoComplete(); }},
      {"the screen",
       [](Logic& logic) {
         logic.HandleUIForGameWon(logic.currDealBase(), logic._gameWonResultBase, logic.dailyChallengeResults);
       }},
      {"ZORPlayableWinningDealsManager",
       [](Logic&) {
         if (const auto winnable = Available<ZORPlayableWinningDealsManager>()) winnable->FillCache();
       }},
      {"ZORTimedEventLibraryManager", Tells<&ZORTimedEventLibraryManager::OnGameWon>},
      {"the steps after the win",
       [](Logic& logic) { logic.QueueWinningSequences(logic.currDealBase(), logic.dailyChallengeResults); }},
      {"the notes of the win",
       [](Logic& logic) {
         logic._lastGameScoreInfo = LAST_GAME_INFO_WON;
         logic._currGameWonDateTime = ZORDateTime::Now();
       }},
      {"the request to rate the game", [](Logic&) { ZORGameManagerBase::instance()->PrepareAppRater(); }},
  };
  ZORSafeOrder().Run(ORDER, *this);
}

// Starts with these basic figures, so that the win is celebrated even if GetGameWonResults fails.
void ZORGameLogic::TakeGameWonResult() {
  const ZORGameLogicState& state = logicStateBase();
  _gameWonResultBase =
      engine::Make<ZORGameWonResult>(ZORGameWonFigures{.wasReplay = state.isCurrGameReplay,
                                                       .time = static_cast<int32_t>(state.gameplayTimer->time()),
                                                       .moves = state.movesMade,
                                                       .undosUsed = state.undosUsed,
                                                       .hintsUsed = state.hintsUsed});
  if (auto result = GetGameWonResults(currDealBase())) _gameWonResultBase = std::move(result);
}

void ZORGameLogic::RecordWin() {
  static constexpr ZORStep<Logic> ORDER[] = {
      {"the deal's leaderboards",
       [](Logic& logic) {
         logic.UpdateWinningDealLeaderboardOnGameWon(logic.currDealBase(), logic._gameWonResultBase);
       }},
      {"the local leaderboards",
       [](Logic& logic) {
         if (logic.currDealBase()->IsEventDeal()) return;
         logic.UpdateLocalLeaderboardsOnGameWon(logic.currDealBase(), logic._gameWonResultBase);
       }},
      {"the daily challenge",
       [](Logic& logic) {
         logic.dailyChallengeResults = {};
         logic.dailyChallengeResults =
             logic.GetGameWonDailyChallengeResults(*logic.currDealBase(), *logic._gameWonResultBase);
       }},
      {"ZORProgressionManager",
       [](Logic& logic) {
         if (const auto progression = Available<ZORProgressionManager>()) {
           logic._gameWonResultBase->expResult =
               progression->AddExpForGameWon(logic.currDealBase(), logic.dailyChallengeResults);
         }
       }},
      {"ZORGoalsManager", Tells<&ZORGoalsManager::GameWon>},
      {"ZORPuzzleManager",
       [](Logic& logic) {
         if (!logic.ShouldAttemptToAwardPuzzlePieces()) return;
         logic._gameWonResultBase->puzzleResult = ZORPuzzleManager::instance()->AwardNewPieceIfPossible();
       }},
      {"the event of the deal",
       [](Logic& logic) {
         if (const auto event = logic.GetEventOfCurrentDeal()) event->OnDealComplete();
       }},
      {"what the game adds", [](Logic& logic) { logic.HandleGameWonForAdditionalGameFeatures(); }},
      {"those who listen",
       [](Logic& logic) {
         for (const auto& listener : logic.onNewWin.listeners()) {
           engine::Guard("Who hears of a win", [&] { listener(logic.currDealBase(), *logic._gameWonResultBase); });
         }
       }},
      {"the save", [](Logic&) { ZORGameManagerBase::instance()->SavePreferences({.force = true}); }},
      {"analytics",
       [](Logic& logic) {
         logic.ReportGameWonAnalytics(*logic.currDealBase(), *logic._gameWonResultBase, logic.dailyChallengeResults);
       }},
      {"the report of the deal",
       [](Logic& logic) {
         const ZORGameLogicState& state = logic.logicStateBase();
         if (logic.ShouldReportNewDealsOrSolutions(state)) {
           logic.ReportNewDealOrSolution(state, *logic._gameWonResultBase);
         }
       }},
      {"the collection of deals",
       [](Logic& logic) {
         if (logic.ShouldSendDealCollectionReport()) logic.SendDealCollectionReport(true, *logic.currDealBase());
       }},
  };
  ZORSafeOrder().Run(ORDER, *this);
}

void ZORGameLogic::EndDeal() {
  ZORGameLogicState& state = logicStateBase();
  state.gameInProgress = false;
  state.gameplayTimer->Stop();
}

bool ZORGameLogic::ShouldDoWinningSequence() const {
  return !IsSpecialGameDealt() && IsGameInProgress();
}

// --- Sound and screen ---

// Returns the event of the deal in play if this event has its own celebration, otherwise null.
engine::Ref<ZAVIObjectiveEventManager> ZORGameLogic::GetEventThatOwnsWin() const {
  const auto hub = Available<ZOREventsHubManager>();
  const auto event = hub ? hub->GetEventManagerForDeal(currDealBase()) : nullptr;
  const auto owner = event && event->IsFeatureEnabled() ? event.As<ZAVIObjectiveEventManager>() : nullptr;
  return owner && owner->ShouldShowObjectiveWinningSequence() ? owner : nullptr;
}

void ZORGameLogic::PlayVictorySound() {
  if (const auto event = GetEventThatOwnsWin()) {
    event->PlayObjectiveVictorySound();
  } else {
    ZORCoreAudioHooks::instance()->victorySound.Play();
  }
}

void ZORGameLogic::HandleUIForGameWon(const std::shared_ptr<ZORDealBase>&, const std::shared_ptr<ZORGameWonResult>&,
                                      const ZORDailyChallengeResults&) {
  if (!GetEventThatOwnsWin()) ZAVUIManager::instance()->HidePlayfieldBannerAds(true);
  if (const auto hints = hintManagerBase()) hints->ClearCardHighlights();
}

// --- What the win earns ---

bool ZORGameLogic::ShouldAttemptToAwardPuzzlePieces() const {
  using enum ZORDealBaseType;
  const auto deal = currDealBase();
  if (!Available<ZORPuzzleManager>() || !ZORGameManagerBase::instance()->PuzzleFeaturesEnabled()) return false;
  return !deal || (deal->type() != Daily && deal->type() != HolidayEvent && deal->type() != TravelEvent &&
                   deal->type() != TravelSouvenirEvent);
}

bool ZORGameLogic::HasWinningDealLeaderboards(const ZORDealBase& argDeal) const {
  return argDeal.CanViewLeaderboard();
}

engine::Ref<ZORWinningDealsManagerBase> ZORGameLogic::GetWinningDealManagerForDeal(const ZORDealBase& argDeal) const {
  if (argDeal.type() == ZORDealBaseType::Daily) return Available<ZORDailyChallengesManager>();
  if (argDeal.type() == ZORDealBaseType::Winning) return Available<ZORPlayableWinningDealsManager>();
  return nullptr;
}

// If the player has no nickname yet, the win is reported later, by the prompt on the results screen.
void ZORGameLogic::UpdateWinningDealLeaderboardOnGameWon(const std::shared_ptr<ZORDealBase>& argCompletedDeal,
                                                         const std::shared_ptr<ZORGameWonResult>& argResults) {
  if (!HasWinningDealLeaderboards(*argCompletedDeal)) return;
  const auto deals = GetWinningDealManagerForDeal(*argCompletedDeal);
  if (!deals) return;
  argResults->winningDealLeaderboardResults = deals->UpdateWinningDealResults(argCompletedDeal, argResults);
  const auto& nickname = ZORGameManagerBase::instance()->nicknameManager;
  if (nickname && nickname->HasValidNickname()) deals->ReportWinningDealResults(argCompletedDeal, argResults);
}

ZORDailyChallengeResults ZORGameLogic::GetGameWonDailyChallengeResults(const ZORDealBase& argCompletedDeal,
                                                                       const ZORGameWonResult& argResults) {
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (argCompletedDeal.type() != ZORDealBaseType::Daily || !challenges) return {};

  const auto archives = challenges->archives();
  const engine::DateTime day = argCompletedDeal.date();
  const bool wasCompletedBefore = archives->HasChallengeBeenCompleted(day);
  const ZORDailyChallengeTrophyType nextTrophy = archives->GetNextTrophyForMonth(day);
  const ZORDailyChallengeStatus status = GetDailyChallengeStatusForResult(argCompletedDeal, argResults);
  challenges->SetDataForDay(day, status, argResults.score(), argResults.time(), argResults.moves());
  challenges->RefreshNotifications();

  ZORDailyChallengeResults earned;
  if (!wasCompletedBefore) {
    earned.crownEarned = status;
    // The next trophy changes if this crown was the last one that the trophy required.
    if (archives->GetNextTrophyForMonth(day) != nextTrophy) earned.trophyEarned = nextTrophy;
  }
  challenges->RemoveDealFromCache(currDealBase());
  challenges->FillCache();
  return earned;
}

ZORDailyChallengeStatus ZORGameLogic::GetDailyChallengeStatusForResult(const ZORDealBase& argCompletedDeal,
                                                                       const ZORGameWonResult&) const {
  const auto challenges = Available<ZORDailyChallengesManager>();
  const bool isOnTime = challenges && challenges->lastDailyChallengeDealtAtTime().date() <= argCompletedDeal.date();
  return isOnTime ? ZORDailyChallengeStatus::CompletedOnTime : ZORDailyChallengeStatus::CompletedLate;
}

// --- Analytics and reports ---

void ZORGameLogic::ReportGameWonAnalytics(const ZORDealBase& argCompletedDeal, const ZORGameWonResult& argResults,
                                          const ZORDailyChallengeResults&) {
  if (!ShouldReportGameWonEvent()) return;
  const bool isDaily = argCompletedDeal.type() == ZORDealBaseType::Daily;
  const auto streak = Available<ZORDailyStreakManager>();
  const auto challenges = Available<ZORDailyChallengesManager>();
  ZOREventParameters parameters = GameEndAnalyticsParameters(argCompletedDeal, &argResults);
  ZORDeckThemesAnalytics::AddDeckProgressParameters(parameters);
  if (isDaily) parameters["DailyChallengeDate"] = engine::Format("{0:d}", ZORDateTime::Now());
  if (streak) {
    parameters[ZORAnalyticsKeys::DAILY_STREAK_FREEZE_EARNED] = streak->pendingFreezeAward() ? "True" : "False";
  }
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::GAME_WON, parameters);

  if (const auto progression = Available<ZORProgressionManager>()) {
    for (const auto& [key, value] : progression->GetProgressionEventInformation()) parameters.Add(key, value);
  }
  if (const auto goals = Available<ZORGoalsManager>()) goals->AddGoalsParameters(parameters);
  if (const auto puzzles = Available<ZORPuzzleManager>()) puzzles->AddPuzzleDealParameters(parameters, &argResults);
  if (challenges) {
    parameters["totalDailyChallengeJeweledCrowns"] = std::to_string(challenges->archives()->GetNumberOfJeweledCrowns());
  }
  if (streak) {
    parameters[ZORAnalyticsKeys::CURRENT_DAILY_STREAK_PARAM_KEY] = std::to_string(streak->GetCurrentStreak());
    if (streak->IsPerfectWeek()) parameters[ZORAnalyticsKeys::DAILY_STREAK_PERFECT_WEEK_PARAM_KEY] = "True";
  }
  AddCustomTreasureDataEndGameParameters(parameters, argCompletedDeal, &argResults);
  ZORAnalyticsManager::LogDealEvent(ZORAnalyticsKeys::GAME_WON, parameters);

  ReportMilestoneGameWonEvents();
  ReportGameWonAnalyticConversionEvent();
  if (isDaily && challenges && !argCompletedDeal.isDealReplay) {
    ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::DailyChallengeCompleted,
                                          challenges->archives()->totalChallengesCompleted());
  }
}

void ZORGameLogic::ReportMilestoneGameWonEvents() const {
  const auto statistics = statisticsBase();
  if (!statistics || !ShouldReportMilestoneGameWonEvents()) return;
  const int32_t numGamesWon = statistics->GetNumGamesEverWon();
  if (numGamesWon != 1 && numGamesWon != 100) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, engine::Format("Games Won: {0}", numGamesWon));
}

void ZORGameLogic::ReportGameWonAnalyticConversionEvent() const {
  const auto statistics = statisticsBase();
  if (!statistics) return;
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::GamesWon, statistics->GetNumGamesEverWon());
}

bool ZORGameLogic::ShouldReportNewDealsOrSolutions(const ZORGameLogicState& argGameLogicState) const {
  const auto deal = argGameLogicState.currDealBase();
  if (_wasDebugWin || !deal || !ZORAdManager::GetAdParamBool("DC2", false)) return false;
  const ZORDealBaseType type = deal->type();
  return type == ZORDealBaseType::Random || ((type == ZORDealBaseType::Winning || type == ZORDealBaseType::Numbered) &&
                                             DidUserBeatSolutionMoves(argGameLogicState));
}

int32_t ZORGameLogic::GetUserSolutionLength(const ZORGameLogicState& argGameLogicState) const {
  return static_cast<int32_t>(argGameLogicState.moveDataStack.size());
}

bool ZORGameLogic::DidUserBeatSolutionMoves(const ZORGameLogicState& argGameLogicState) const {
  const auto deal = argGameLogicState.currDealBase();
  if (!deal->CanViewShowMeHowToWin()) return false;
  const int32_t numMoves = GetUserSolutionLength(argGameLogicState);
  return numMoves >= 1 && numMoves < deal->GetNumSolutionMoves();
}

}  // namespace ZOR
