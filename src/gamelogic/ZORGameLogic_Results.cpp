#include "app/ZORGameManagerBase.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventKinds.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/results/ZORResultsController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr const char* NEXT_DEAL_ENTRY_POINT = "NextDeal";
constexpr const char* FUTURE_CHALLENGE_ENTRY_POINT = "ResultsPlayFutureDC";
constexpr const char* FUTURE_CHALLENGE_POPUP = ZORAnalyticsKeys::DC_FUTURE_DAYS_POPUP;

}  // namespace

// --- After the steps of a win ---

void ZORGameLogic::ShowCongrats(const std::shared_ptr<ZORGameWonResult>& result) {
  if (currDealBase()->IsEventDeal()) {
    const auto event = GetEventOfCurrentDeal();
    if (!event || !event->ShowSagaMap(true)) return OnResultsScreenSkipped(true);
    ZAVUIManager::instance()->SetUIForAfterGame();  // the player may close the map and return to the table
  } else {
    ShowResults(*result);
  }
  ZORGameManagerBase::instance()->SavePreferences({});
}

void ZORGameLogic::ShowResults(const ZORGameWonResult& result) {
  const auto ui = ZAVUIManager::instance();
  const auto deal = currDealBase();
  ui->ShowPlayfieldButton();  // events' buttons are hidden during the steps after a win
  const auto results = ui->ShowResultsUI(true, {this, &ZORGameLogic::OnCongratsScreenShown});
  const LeaderboardImages leaderboardImage = ConfigureResultsCenterpiece(result, *results);
  const auto [one, two] = GetResultScreenButtonConfigs(*deal);
  if (!one.item1.empty()) results->SetupButtonOne(one.item1, one.item2);
  if (!two.item1.empty()) results->SetupButtonTwo(two.item1, two.item2);
  if (result.winningDealLeaderboardResults && deal->ShouldShowLeaderboardButton()) {
    results->SetupLeaderboardButton(result.winningDealLeaderboardResults->numRankedLeaderboards,
                                    {ui, &ZAVUIManager::OnResultsLeaderboardButtonPressed}, leaderboardImage);
  }
  ConfigureResultsScreen(result, *results);
  for (const auto& manager : AllEventManagers()) manager->ConfigureResultsScreen(*results);
  if (const auto events = Available<ZORTimedEventLibraryManager>()) events->ConfigureResultsScreen(result, *results);
}

// Fills the middle of the results screen. Returns the picture for the leaderboard button.
LeaderboardImages ZORGameLogic::ConfigureResultsCenterpiece(const ZORGameWonResult& result,
                                                            ZORResultsController& results) {
  for (const auto& manager : AllEventManagers()) {
    if (manager->ConfigureResultsCenterpiece(results)) return LeaderboardImages::Winning;
  }
  const auto deal = currDealBase();
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (deal->type() == ZORDealBaseType::Daily && challenges) {
    results.SetResultIcon(
        ZORResultsElements::DailyChallengeStatusToIcon(challenges->archives()->GetStatusForDay(deal->date())));
    return LeaderboardImages::Daily;
  }
  const auto& piece = result.puzzleResult;
  const auto puzzles = Available<ZORPuzzleManager>();
  if (puzzles && piece && piece->pieceAdded && puzzles->ShouldShowPuzzlePieceVisuals()) {
    results.SetResultIcon(ZORResultIcons::PuzzlePiece);
    results.SetupPuzzlePieceButton(engine::Callback<>(
        [] { ZAVUIManager::instance()->ShowPuzzleGallery(ZORAnalyticsKeys::PUZZLE_GALLERY_RESULTS); }));
  } else {
    results.SetResultIcon(ZORResultIcons::Stars);
  }
  return LeaderboardImages::Winning;
}

std::array<ZORGameLogic::ResultButton, 2> ZORGameLogic::GetResultScreenButtonConfigs(
    const ZORDealBase& argCompletedDeal) {
  using Key = LocKey::ZOR;
  const ResultButton menu{ZORLocalization::Get(Key::MENU), {this, &ZORGameLogic::OnResultsScreenMenuButtonPressed}};
  const engine::Callback<> newDeal(this, &ZORGameLogic::OnResultScreenNewDealButtonPressed);
  switch (argCompletedDeal.type()) {
    case ZORDealBaseType::Daily:
      return {menu,
              {ZORLocalization::Get(Key::NEXT_DEAL), {this, &ZORGameLogic::OnResultScreenDailyNextButtonPressed}}};
    case ZORDealBaseType::Numbered:
      return {menu, {ZORLocalization::Get(Key::NEXT_DEAL), newDeal}};
    default:
      return {menu, {ZORLocalization::Get(Key::NEW_DEAL), newDeal}};
  }
}

void ZORGameLogic::OnCongratsScreenShown() {
  SetResultsAfterGamePromptCheck(true);
}

// --- Buttons ---

void ZORGameLogic::OnEndGameFlowFinished() {
  const auto ui = ZAVUIManager::instance();
  ui->DismissResultsUI();
  ui->SetUIForAfterGame();
}

void ZORGameLogic::OnResultsScreenMenuButtonPressed() {
  OnEndGameFlowFinished();
  ZAVUIManager::instance()->ShowPlayMenu();
}

void ZORGameLogic::OnResultScreenCalendarButtonPressed() {
  OnEndGameFlowFinished();
  ZAVUIManager::instance()->ShowDailyChallengesUI();
}

void ZORGameLogic::OnResultScreenNewDealButtonPressed() {
  OnEndGameFlowFinished();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::CONGRATS_NEW_DEAL,
                                {{"Type", std::string(engine::NameOf(currDealBase()->type()))}});
  pendingDealEntryPoint = NEXT_DEAL_ENTRY_POINT;
  DealNextGame();
}

void ZORGameLogic::OnResultScreenDailyNextButtonPressed() {
  pendingDealEntryPoint = NEXT_DEAL_ENTRY_POINT;
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (challenges && challenges->ShouldShowFutureDCEndGamePopup(*currDealBase())) {
    ZAVUIManager::instance()->ShowDailyChallengeFutureDaysMessageBox(
        {this, &ZORGameLogic::DealAfterResults}, {this, &ZORGameLogic::DealFutureChallengeAfterResults});
    return;
  }
  OnEndGameFlowFinished();
  DealNextGame();
}

// Called when the player prefers an ordinary deal to the challenge of a future day.
void ZORGameLogic::DealAfterResults() {
  ZORCoreAudioHooks::instance()->defaultButtonTapSound.Play();
  ZAVUIManager::instance()->CloseRVFutureDayPopUp();
  OnEndGameFlowFinished();
  DealNewWinningGame();
  ZORAnalyticsManager::FirePopupClickedEvent(FUTURE_CHALLENGE_POPUP,
                                             ZORAnalyticsKeys::DC_FUTURE_DAYS_OPTION_CLASSIC_CLICKED);
}

void ZORGameLogic::DealFutureChallengeAfterResults() {
  SetLastKnownEntryPoint(FUTURE_CHALLENGE_ENTRY_POINT);
  ZORCoreAudioHooks::instance()->uiButtonRV.Play();
  const auto onFinished = [](bool wasDealt) {
    const auto ui = ZAVUIManager::instance();
    if (wasDealt) {
      ui->CloseRVFutureDayPopUp();
      ui->DismissResultsUI();
    }
    ZORAnalyticsManager::FirePopupClickedEvent(FUTURE_CHALLENGE_POPUP,
                                               ZORAnalyticsKeys::DC_FUTURE_DAYS_OPTION_FUTURE_CLICKED);
  };
  DealNextDailyChallenge(currDealBase()->date(), {this, onFinished});
}

}  // namespace ZOR
