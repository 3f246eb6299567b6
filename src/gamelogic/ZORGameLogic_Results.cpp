#include "app/ZORGameManagerBase.h"
#include "appearance/ZORDeckThemesManager.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawResultsScreenElement.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/winningdeals/ZORWinningDealLeaderboardResults.h"
#include "services/ads/ZORCrossPromoResultScreenTray.h"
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
constexpr const char* RESULTS_ENTRY_POINT = "ResultsScreen";

void CloseTray() {
  if (const auto tray = ZAVUIManager::instance()->resultsScreenCrossPromoTray) tray->CloseCrossPromoTray(true);
}

void ShowEventsHub() {
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub();
}

void ShowPuzzle() {
  ZORJigsawResultsScreenElement::ShowJigsawScreenFromResults(RESULTS_ENTRY_POINT);
}

// If the garden event has ended meanwhile, opens the events hub instead.
void ShowGarden(const char* entryPoint) {
  const auto garden = Available<ZORRoyalGardenEventsManager>();
  if (garden && garden->HasActiveEvent()) {
    garden->ShowRoyalGardenScreen(entryPoint);
  } else {
    ShowEventsHub();
  }
}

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
  if (const auto garden = Available<ZORRoyalGardenEventsManager>()) garden->ConfigureResultsScreen(*results);
  const auto jigsaw = Available<ZORJigsawEventsManager>();
  if (jigsaw && ui->ShouldUseJigsawResultsScreenElement()) jigsaw->ConfigureResultsScreen(*results);
  if (const auto events = Available<ZORTimedEventLibraryManager>()) events->ConfigureResultsScreen(result, *results);
}

// Fills the middle of the results screen. Returns the picture for the leaderboard button.
LeaderboardImages ZORGameLogic::ConfigureResultsCenterpiece(const ZORGameWonResult& result,
                                                            ZORResultsController& results) {
  using Logic = ZORGameLogic;
  // A possible content for the middle of the results screen. If "show" returns false, the next content is tried.
  struct Centerpiece {
    bool (*show)(Logic& logic, const ZORGameWonResult& result, ZORResultsController& results);
    LeaderboardImages leaderboardImage = LeaderboardImages::Winning;
  };
  static constexpr Centerpiece ORDER[] = {
      {[](Logic& logic, const ZORGameWonResult&, ZORResultsController& results) {
        const auto training = Available<ZORBrainTrainingEventsManager>();
        if (!training || !training->IsEventActive() || !training->IsPlayingEventDeal()) return false;
        logic.ConfigureBrainTrainingResults(results);
        return true;
      }},
      {[](Logic& logic, const ZORGameWonResult&, ZORResultsController& results) {
        const auto jigsaw = Available<ZORJigsawEventsManager>();
        if (!jigsaw || !jigsaw->ShouldShowJigsawWinningSequence(true) ||
            ZAVUIManager::instance()->ShouldUseJigsawResultsScreenElement()) {
          return false;
        }
        logic.ConfigureJigsawResults(results);
        return true;
      }},
      {[](Logic& logic, const ZORGameWonResult&, ZORResultsController& results) {
        const auto garden = Available<ZORRoyalGardenEventsManager>();
        if (!garden || !garden->ShouldShowRoyalGardenResultsScreen()) return false;
        logic.ConfigureRoyalGardenResults(results);
        return true;
      }},
      {[](Logic& logic, const ZORGameWonResult&, ZORResultsController& results) {
         const auto deal = logic.currDealBase();
         const auto challenges = Available<ZORDailyChallengesManager>();
         if (deal->type() != ZORDealBaseType::Daily || !challenges) return false;
         results.SetResultIcon(
             ZORResultsElements::DailyChallengeStatusToIcon(challenges->archives()->GetStatusForDay(deal->date())));
         return true;
       },
       LeaderboardImages::Daily},
      {[](Logic&, const ZORGameWonResult& result, ZORResultsController& results) {
        const auto puzzles = Available<ZORPuzzleManager>();
        if (!puzzles || !result.puzzleResult || !result.puzzleResult->pieceAdded ||
            !puzzles->ShouldShowPuzzlePieceVisuals()) {
          return false;
        }
        results.SetResultIcon(ZORResultIcons::PuzzlePiece);
        results.SetupPuzzlePieceButton(engine::Callback<>(
            [] { ZAVUIManager::instance()->ShowPuzzleGallery(ZORAnalyticsKeys::PUZZLE_GALLERY_RESULTS); }));
        return true;
      }},
  };
  for (const Centerpiece& centerpiece : ORDER) {
    if (centerpiece.show(*this, result, results)) return centerpiece.leaderboardImage;
  }
  results.SetResultIcon(ZORResultIcons::Stars);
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

// Questions to the player wait until the results screen has shown the news of deck themes.
void ZORGameLogic::OnCongratsScreenShown() {
  const auto themes = Available<ZORDeckThemesManager>();
  if (themes && ZORDeckThemesManager::IsFeatureEnabled() &&
      (themes->HasPendingUnlocks() || themes->AnyPendingProgressToShow())) {
    themes->SetActionAfterResultsScreenDeckThemeFlow({this, &ZORGameLogic::RunPostWinPrompts});
  } else {
    RunPostWinPrompts();
  }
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

// --- Events ---

// Returns a callback that closes the results, enables the buttons around the cards, and then calls "next".
engine::Callback<> ZORGameLogic::LeaveResultsAndThen(engine::Callback<> next) {
  return {this, [next] {
            const auto ui = ZAVUIManager::instance();
            ui->DismissResultsUI();
            ui->SetUIForAfterGame();
            next();
          }};
}

void ZORGameLogic::ConfigureBrainTrainingResults(ZORResultsController& results) {
  ZORCoreAudioHooks::instance()->brainTrainingResultsScreenPopupSound.Play();
  results.SetupForBrainTraining(LeaveResultsAndThen(engine::Callback<>([] {
    ZORBrainTrainingEventsManager::instance()->ShowEventPage("ResultScreenTrainBrain",
                                                             ZORBrainTrainingEventsManager::WayOut::Table);
  })));
}

void ZORGameLogic::ConfigureJigsawResults(ZORResultsController& results) {
  const auto jigsaw = ZORJigsawEventsManager::instance();
  const auto event = jigsaw->activeEvent();
  const engine::Callback<> build = LeaveResultsAndThen(engine::Callback<>(ShowPuzzle));
  const auto onPressed = [jigsaw, build] {
    CloseTray();
    ZORCoreAudioHooks::instance()->playYourJigsawButton.Play();
    if (!jigsaw->ShouldShowExtraPiecesPopup()) return build();
    ZAVUIManager::instance()->ShowExtraPiecesPopup(build, build, jigsaw->GetNumExtraPiecesToAward(),
                                                   jigsaw->ShouldShowRVForExtraPieces());
  };
  results.ConfigureJigsawEventResults(event->eventIcon(), {jigsaw, onPressed}, event->GetNumPiecesNotPlaced(),
                                      currDealBase()->type() == ZORDealBaseType::Daily);
  jigsaw->ClearPendingAwardedPiece();
}

void ZORGameLogic::ConfigureRoyalGardenResults(ZORResultsController& results) {
  const auto garden = ZORRoyalGardenEventsManager::instance();
  const auto leaveFor = [this](const char* entryPoint) {
    return LeaveResultsAndThen(engine::Callback<>([entryPoint] { ShowGarden(entryPoint); }));
  };
  const auto onPressed = [garden, leaveFor] {
    CloseTray();
    if (!garden->ShouldShowExtraCansPopup()) return leaveFor(RESULTS_ENTRY_POINT)();
    ZAVUIManager::instance()->ShowExtraCansPopup(
        leaveFor("WaterButtonforExtraCansPopup"), leaveFor("RVButtonforExtraCansPopup"),
        garden->GetNumExtraWateringCansToAwardForRV(), garden->ShouldShowRVForExtraWateringCans());
  };
  results.ConfigureRoyalGardenEventResults(garden->finishedBadgeSprite(), {this, onPressed},
                                           garden->unusedWateringCans(),
                                           currDealBase()->type() == ZORDealBaseType::Daily);
}

}  // namespace ZOR
