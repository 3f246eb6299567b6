#include "gamelogic/ZORGameLogic.h"

#include <cmath>
#include <utility>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingScreenController.h"
#include "cards/ZORCard.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORDealBase.h"
#include "cards/ZORDealReplayer.h"
#include "cards/ZORDeck.h"
#include "cards/atlas/ZORCardLoader.h"
#include "cards/playfield/ZORPlayfield.h"
#include "daily/multiplayer/ZORMultiplayerGhostMatchReplayer.h"
#include "engine/core/Clock.h"
#include "engine/render/Material.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORHoldUndoBehavior.h"
#include "services/ads/ZORNativeAdsDisplay.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"
#include "winning/ZORGoalCompletedSequence.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/ZORWinningAnimationsList.h"
#include "winning/ZORWinningSequenceQueue.h"

namespace ZOR {
namespace {

constexpr double SECONDS_OF_PULL = 0.5;  // resizes within this time belong to one drag of the window's edge

}  // namespace

ZORGameLogic::ZORGameLogic() : winningSequencesQueue(engine::Make<ZORWinningSequenceQueue>()) {}

engine::Ref<ZORGameLogic> ZORGameLogic::instance() {
  const auto app = ZORGameManagerBase::instance();
  return app ? app->gameLogicBase() : nullptr;
}

void ZORGameLogic::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("playCustomizationOptions", playCustomizationOptions);
  fields.Needs("hintGlowMaterial", hintGlowMaterial);
  fields("holdUndoBehavior", holdUndoBehavior);
  fields("winningAnimationsList", winningAnimationsList);
  fields("delayResumeDeal", delayResumeDeal);
  fields("allowAllMoves", allowAllMoves);
}

// --- The deal in play ---

std::span<const ZORCardRank> ZORGameLogic::supportedRanks() const {
  return ZORCard::allRanks;
}

const std::vector<engine::Ref<ZORCardStack>>& ZORGameLogic::allStacks() const {
  return playfieldBase()->allStacks();
}

engine::Ref<ZORDeck> ZORGameLogic::deck() const {
  return playfieldBase()->deck();
}

const ZORMoveData* ZORGameLogic::GetLastMoveMadeData() const {
  const std::vector<ZORMoveData>& moves = playerLogicStateBase().totalMovesDataStack;
  return moves.empty() ? nullptr : &moves.back();
}

std::shared_ptr<ZORDealBase> ZORGameLogic::currDealBase() const {
  return logicStateBase().currDealBase();
}
std::string ZORGameLogic::currDealDescription() const {
  return logicStateBase().GetCurrentDealDescription();
}
const std::string& ZORGameLogic::previousDealDescription() const {
  return logicStateBase().previousDealDescription();
}
int32_t ZORGameLogic::totalMovesMade() const {
  return static_cast<int32_t>(logicStateBase().totalMovesDataStack.size());
}
int32_t ZORGameLogic::totalMovesMadeNoUndos() const {
  return GetUserSolutionLength(logicStateBase());
}
int32_t ZORGameLogic::totalUndosUsed() const {
  return logicStateBase().undosUsed;
}
float ZORGameLogic::gameplayTime() const {
  return logicStateBase().gameplayTimer->time();
}
bool ZORGameLogic::IsGameInProgress() const {
  return logicStateBase().gameInProgress;
}
bool ZORGameLogic::IsCurrGameReplay() const {
  return logicStateBase().isCurrGameReplay;
}
bool ZORGameLogic::IsGameBeingReplayed() const {
  return replayer && replayer->IsActive();
}

std::string ZORGameLogic::FormatSuitToTMPLabel(ZORCardSuit argSuit) const {
  return ZORCard::FormatSuitToTMPLabel(argSuit);
}

engine::Ref<ZAVIDealEventManager> ZORGameLogic::GetEventWithDealsOfType(ZORDealBaseType type) const {
  if (type == ZORDealBaseType::WeeklyEvent) return Available<ZORWeeklyEventsManager>();
  const auto hub = Available<ZOREventsHubManager>();
  return hub ? hub->GetDealEventManager(type) : nullptr;
}

engine::Ref<ZAVIDealEventManager> ZORGameLogic::GetEventOfCurrentDeal() const {
  const auto deal = currDealBase();
  return deal ? GetEventWithDealsOfType(deal->type()) : nullptr;
}

// --- Start ---

void ZORGameLogic::OnStart() {
  const auto playfield = playfieldBase();
  if (!playfield) {
    ZORLogger::LogError("CRITICAL ERROR - No playfield on GameLogic!");
  } else if (!playfield->deck()) {
    ZORLogger::LogError("CRITICAL ERROR - No deck on GameLogic!");
  }
  if (!playCustomizationOptions || playCustomizationOptions->GetCustomizationCardFaces().empty()) {
    ZORLogger::LogError(
        "CRITICAL ERROR - cardFaceDefinitions on GameLogic is empty - there are no card faces to work with!");
  }
  CreateReplayer();
}

void ZORGameLogic::DoFirstUpdate() {
  ZAVUIManager::instance()->DelHandleScreenSizeChanged += {this, &ZORGameLogic::HandleScreenSizeChanged};
  const auto playfield = playfieldBase();
  playfield->DoFirstUpdate();
  playfield->UpdateCameraOrthographicSize();

  const auto loader = ZORGameManagerBase::instance()->cardLoader;
  loader->Init(playfield->GetCardSizePixelsForOrientation(ZORLayoutOrientations::Portrait),
               playfield->GetCardSizePixelsForOrientation(ZORLayoutOrientations::Landscape));
  loader->onCardAtlasChanged += {this, &ZORGameLogic::HandleCardAtlasChanged};

  hintManagerBase()->DoFirstUpdate();
  ZORNativeAdsDisplay::SetupNativeAd();
}

void ZORGameLogic::ResetGame() {
  LoadForLayout({this, &ZORGameLogic::OnInitialCardConfigure});
}

void ZORGameLogic::OnInitialCardConfigure(bool) {
  const auto playfield = playfieldBase();
  playfield->InitializeDeck(ZORGameManagerBase::instance()->cardLoader, supportedSuits(), supportedRanks());
  RebuildDeckVisuals();
  ChangeBackground(_looks.background);
  if (!_lastSavedLooks.background || !_lastSavedLooks.cardBack || !_lastSavedLooks.cardFace)
    CacheCurrentCustomizationOptions();
}

// --- Frames ---

void ZORGameLogic::DoUpdate(ZORTimeVals timeVals) {
  if (ZORCardLoader::CheckIfShouldRetryGeneratingAtlasToFixInvalidTexture()) ConfigureCardLoader();
  if (animateDealNextUpdate) {
    animateDealNextUpdate = false;
    cardsWaitingToAnimate = false;
    AnimateCardsIntoDealPosition();
  }
  playfieldBase()->DoUpdate(timeVals);
  hintManagerBase()->DoUpdate(timeVals);
  UpdateGameTimeLabel(false);
  winningSequencesQueue->DoUpdate(timeVals);
  if (replayer) replayer->DoUpdate(timeVals);
  if (multiplayerReplayer) multiplayerReplayer->DoUpdate(timeVals);
  UpdateUndoButton(timeVals);
}

void ZORGameLogic::HandleScreenSizeChanged() {
  const auto playfield = playfieldBase();
  if (!playfield->UpdatePlayfield()) return;

  if (IsGameInProgress()) {
    if (delayResumeDeal || cardsWaitingToAnimate) {
      playfield->PrepareCardsForDeal();
    } else {
      HandleDealFinished();
      playfield->PositionAllCards();
    }
    if (IsGameBeingReplayed() && replayer->IsWaitingForMove()) replayer->OnMovePerformed();
    // Completes a pending win now, unless the loading screen hides the table: the player should see the celebration.
    if (IsWaitingOnAnimationForGameWon() && !ZORLoadingScreenController::isLoadingScreenVisible()) OnGameWon();
  }
  if (const auto hints = hintManagerBase()) hints->UpdateHintCardDimensions();
  AdvancePuzzlePieceAwardSequence(true);
  // While the player drags the window's edge, the size changes in every frame. Only the first change skips a step of
  // the celebration, so that one drag doesn't skip all steps.
  const double now = engine::Clock::unscaledTime();
  const bool isStillPulled = now - std::exchange(lastResizeTime, now) < SECONDS_OF_PULL;
  const auto step = winningSequencesQueue->currWinningSequence();
  if (std::dynamic_pointer_cast<ZORGoalCompletedSequence>(step) ||
      (isStillPulled && !std::dynamic_pointer_cast<ZORWinningAnimationBase>(step))) {
    // The celebration's current step goes on, since it fits itself to the new size. Card animations can't.
  } else if (ZAVUIManager::instance()->IsTapToSkipWinAnimEnabled()) {
    AttemptToSkipEndGameAnimations();
  } else {
    CancelWinningAnimations();
  }
  LoadForLayout(nullptr);
}

bool ZORGameLogic::CanCardsBeTouchedRightNow() const {
  const auto ui = ZAVUIManager::instance();
  const auto miniGames = Available<ZORMiniGameManager>();
  return _gameState == State::Normal && IsGameInProgress() && !IsWaitingOnAnimationForGameWon() &&
         !(ui->inGameHeader && ui->inGameHeader->IsObjectiveHeaderAnimationPlaying()) && !IsGameBeingReplayed() &&
         !(multiplayerReplayer && !multiplayerReplayer->CanCardsBeTouchedRightNow()) &&
         !(miniGames && miniGames->IsMiniGameActive()) && !ui->IsViewDisplayed() && ui->IsInputEnabled() &&
         !_isAutoCompleteRunning;
}

// --- The clock ---

void ZORGameLogic::StartGameplayTimerIfNeeded() {
  logicStateBase().gameplayTimer->Start();
}

void ZORGameLogic::PauseGameplayTimerIfNeeded() {
  const auto& timer = logicStateBase().gameplayTimer;
  if (timer->isRunning()) timer->Pause();
}

void ZORGameLogic::AdjustGameplayTimerForResumedFocus() {
  if (ZAVUIManager::instance()->WillAnyViewBeShowing()) return;
  const auto& timer = logicStateBase().gameplayTimer;
  const float seconds = timer->time();
  if (seconds <= 0.0f) return;
  timer->SetTime(std::ceil(seconds));
  DoUpdate({std::ceil(seconds) - seconds, 0.0f});
}

void ZORGameLogic::OnPause() {
  if (multiplayerReplayer) multiplayerReplayer->OnAppPause();
}

void ZORGameLogic::OnResume() {
  if (multiplayerReplayer) multiplayerReplayer->OnAppResume();
}

}  // namespace ZOR
