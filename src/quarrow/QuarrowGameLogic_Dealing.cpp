#include "app/ZORGameManagerBase.h"
#include "cards/ZORCustomizationOptions.h"
#include "cards/ZORDealAsset.h"
#include "cards/ZORDealDescription.h"
#include "cards/ZORDeck.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"
#include "quarrow/QuarrowAudioHooks.h"
#include "quarrow/QuarrowAudioManager.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameLogicState.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowHintManager.h"
#include "quarrow/QuarrowNumberedDealsManager.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowPlayfieldPositioner.h"
#include "quarrow/QuarrowScore.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "tween/ZORScaleTweener.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/toolbar/ZORToolbarButtons.h"

namespace ZOR {

using Cell = QuarrowTableauCardStack;
using Numbered = QuarrowNumberedDealsManager;

namespace {

// Cards fly to their cells one after another, then the rows turn face up.
constexpr float DEAL_TRAVEL_SECONDS = 0.2f;
constexpr float CARD_STEP_SECONDS = 0.02f;
constexpr float ROW_FLIP_DELAY = 0.2f;
constexpr float ALL_ROWS_FLIPPED_SECONDS = 1.03f;
constexpr float LOADING_SHOW_DELAY = 0.5f;

float FlipDelayOf(const Cell& cell) {
  return ROW_FLIP_DELAY * static_cast<float>(cell.row());
}

}  // namespace

// --- Which deal comes next ---

void QuarrowGameLogic::DealNextGame() {
  const std::shared_ptr<QuarrowDeal> deal = currDeal();
  if (deal && deal->type() == ZORDealBase::Type::Daily) {
    DealNextDailyChallenge(deal->date());
  } else if (deal && deal->type() == ZORDealBase::Type::Numbered && _lastDealNumbered) {
    DealNumberedGame();
  } else {
    DealNewRandomGame();
  }
}

void QuarrowGameLogic::DealNewRandomGame() {
  _lastDealNumbered = false;
  numberedDealsPlayedInOrderCurrentStreak = 0;
  const bool isHardMode = QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled;
  if (ShouldGiveTutorialDeal()) {
    DealTutorialGame();
  } else if (isHardMode && needsToTryHardModeTutorialDeal) {
    DealHardModeTutorialGame();
  } else {
    DealGame(QuarrowDeal::CreateRandomDeal(isHardMode), false);
  }
}

void QuarrowGameLogic::DealGameForDealDescription(const ZORDealDescription& dealDescription) {
  UpdateTutorialDealToExitTutorial();
  const auto& [dealType, dealInfo] = dealDescription;
  if (dealType == ZORDealBase::Type::Random && dealInfo == DEAL_DESCRIPTION_HARD_MODE) return DealHardModeGame();
  if (dealType != ZORDealBase::Type::Numbered) return ZORGameLogic::DealGameForDealDescription(dealDescription);
  int32_t gameId = 0;
  if (engine::ParseWhole(dealInfo, gameId)) {
    DealNumberedGame(gameId, nullptr, true);
  } else {
    DealNumberedGame();
  }
}

// Deals in hard mode even if the setting is off. This function doesn't ask whether the player wants to keep hard mode.
void QuarrowGameLogic::DealHardModeGame() {
  QuarrowUIManager::gameInstance()->SetToolbarShowing(true);
  ZORGameLogic::DealGame(QuarrowDeal::CreateRandomDeal(true), false);
}

void QuarrowGameLogic::DealAgain(std::shared_ptr<ZORDealBase> deal) {
  UpdateTutorialDealToExitTutorial();
  DealGame(std::move(deal), false);
}

// New players get the tutorial deals first, then some easy deals.
bool QuarrowGameLogic::ShouldGiveTutorialDeal() const {
  const QuarrowGameManager& app = *QuarrowGameManager::AsGM();
  const int64_t numDeals = std::ssize(app.tutorialDeals) + std::ssize(app.postTutorialInitialDeals);
  return !app.tutorialDeals.empty() && nextTutorialDealIndex < numDeals && !app.gameSettings().hardModeEnabled;
}

void QuarrowGameLogic::DealTutorialGame() {
  const QuarrowGameManager& app = *QuarrowGameManager::AsGM();
  const auto numTutorialDeals = static_cast<int32_t>(app.tutorialDeals.size());
  std::shared_ptr<QuarrowDeal> deal;
  if (nextTutorialDealIndex < numTutorialDeals) {
    const ZORDealAsset& asset = *app.tutorialDeals[nextTutorialDealIndex];
    deal = QuarrowDeal::CreateTutorialDeal(asset.GetEncodedStringForDeal(), asset.extraText);
  } else if (nextTutorialDealIndex < numTutorialDeals + std::ssize(app.postTutorialInitialDeals)) {
    const int32_t index = app.postTutorialInitialDeals[nextTutorialDealIndex - numTutorialDeals];
    deal = QuarrowDeal::CreateDealWithIndex(index, ZORDealBase::Type::Random, false);
  }
  DealGame(deal, false);
  engine::CountUp(nextTutorialDealIndex);
}

void QuarrowGameLogic::DealHardModeTutorialGame() {
  needsToTryHardModeTutorialDeal = false;
  const QuarrowGameManager& app = *QuarrowGameManager::AsGM();
  if (!app.tutorialHardDeal) return DealHardModeGame();
  const auto deal = engine::Make<QuarrowDeal>(ZORDealBase::Type::Random);
  deal->LoadEncodedDealOrder(app.tutorialHardDeal->GetEncodedStringForDeal());
  deal->hardModeEnabled(true);
  deal->winRate(app.tutorialHardDealWinRate);
  DealGame(deal, false);
}

void QuarrowGameLogic::UpdateTutorialDealToExitTutorial() {
  const auto numTutorialDeals = static_cast<int32_t>(QuarrowGameManager::AsGM()->tutorialDeals.size());
  nextTutorialDealIndex = std::max(nextTutorialDealIndex, numTutorialDeals);
}

bool QuarrowGameLogic::IsTutorialDeal() const {
  const std::shared_ptr<QuarrowDeal> deal = currDeal();
  return deal && deal->type() == ZORDealBase::Type::Tutorial;
}

// --- Numbered deals ---

void QuarrowGameLogic::DealNumberedGame() {
  const auto numberedDeals = Numbered::instance();
  DealNumberedGame(numberedDeals ? numberedDeals->GetNextDealNumber() : 1);
}

// Prefers the server's copy of a deal, which has leaderboards, to the copy in the game's own file.
void QuarrowGameLogic::DealNumberedGame(int32_t gameId, engine::Callback<bool> onFinished, bool isDealingForGoal) {
  if (!Numbered::IsValidGameNumber(gameId)) return onFinished(false);
  const auto numberedDeals = Numbered::instance();
  if (!numberedDeals) return FinishDealingNumberedGame(gameId, nullptr, onFinished, isDealingForGoal);
  const auto ui = QuarrowUIManager::gameInstance();
  const uint32_t loading = ui->StartLoading(nullptr, LOADING_SHOW_DELAY, false, true);
  numberedDeals->GetWinningDealForGameID(
      gameId, {this, [this, ui, loading, gameId, onFinished, isDealingForGoal](std::shared_ptr<ZORDealBase> deal) {
                 ui->StopLoading(loading);
                 FinishDealingNumberedGame(gameId, deal, onFinished, isDealingForGoal);
               }});
}

void QuarrowGameLogic::FinishDealingNumberedGame(int32_t gameId, std::shared_ptr<ZORDealBase> deal,
                                                 const engine::Callback<bool>& onFinished, bool isDealingForGoal) {
  if (!deal || !deal->IsValidDeal() || deal->gameId() != gameId) deal = QuarrowDeal::CreateNumberedDeal(gameId);
  if (!deal->IsValidDeal()) return onFinished(false);
  const auto numberedDeals = Numbered::instance();
  if (!isDealingForGoal) {
    if (_lastDealNumbered && numberedDeals && numberedDeals->lastDealNumberDealt() + 1 == gameId) {
      engine::CountUp(_numberedDealsPlayedInOrder);
      engine::CountUp(numberedDealsPlayedInOrderCurrentStreak);
      _numberedDealsPlayedInOrderStreak =
          std::max(_numberedDealsPlayedInOrderStreak, numberedDealsPlayedInOrderCurrentStreak);
    } else {
      numberedDealsPlayedInOrderCurrentStreak = 0;
    }
    _lastDealNumbered = true;
  }
  DealGame(deal, false);
  if (!isDealingForGoal && numberedDeals) numberedDeals->SetLastDealNumberDealt(gameId);
  onFinished(true);
}

// Deals of events always use normal mode. Their objectives would be too difficult in hard mode.
std::shared_ptr<ZORDealBase> QuarrowGameLogic::CreateEventDeal(ZORDealBaseType type, int32_t number) const {
  if (!Numbered::IsValidGameNumber(number)) return nullptr;
  const auto deal = QuarrowDeal::CreateDealWithIndex(number - 1, type, false);
  deal->gameId(number);
  return deal;
}

// --- Preparing a deal ---

void QuarrowGameLogic::DealGame(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  // Deals of events don't depend on the mode, so the question about hard mode can wait.
  const bool isEventDeal = argDeal && argDeal->IsEventDeal();
  if (argIsReplay || isEventDeal || !needsToSeeHardModeFollowupPopup) {
    QuarrowUIManager::gameInstance()->SetToolbarShowing(true);
    ZORGameLogic::DealGame(argDeal, argIsReplay);
    return;
  }
  // Asks players who have tried hard mode whether they want to keep it. If not, a deal of normal mode replaces argDeal.
  ShowHardModeFollowupPopup({this, [this, argDeal](bool isHardModeKept) {
                               if (isHardModeKept) {
                                 DealGame(argDeal, false);
                               } else if (argDeal && argDeal->type() == ZORDealBase::Type::Numbered) {
                                 // The deal was counted before this question. "true" keeps it from being counted again.
                                 DealNumberedGame(argDeal->gameId(), nullptr, true);
                               } else if (argDeal && argDeal->type() == ZORDealBase::Type::Daily) {
                                 DealDailyChallenge(argDeal->date());
                               } else {
                                 DealNewRandomGame();
                               }
                             }});
}

void QuarrowGameLogic::PrepareGameLogicForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  ZORGameLogic::PrepareGameLogicForNewDeal(argDeal, argIsReplay);
  CallOffPendingSteps();
  _gameWonPendingAnim = false;
  numMiniShufflesUsed = 0;
  numMiniShufflesAttempted = 0;
  constexpr auto numAnimations = static_cast<int32_t>(RowCompleteAnimation::TotalNumOfAnimationTypes);
  currentRowCompleteAnimation =
      RowCompleteAnimation{(static_cast<int32_t>(currentRowCompleteAnimation) + 1) % numAnimations};
  const auto numberedDeals = Numbered::instance();
  if (argDeal->type() == ZORDealBase::Type::Numbered && numberedDeals &&
      numberedDeals->GetStateForNumberedDeal(argDeal->gameId()) != Numbered::NumberedDealState::NeverPlayed) {
    logicState().isCurrGameReplay = true;
  }
  _score = std::make_unique<QuarrowScore>(logicState().gameplayTimer);
}

void QuarrowGameLogic::PrepareUIForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  PrepareUIForEmptyTable();
  QuarrowUIManager::gameInstance()->SetToolBarButtonInteraction(ZORToolbarButtons::Hint, true);
  const auto hub = Available<ZOREventsHubManager>();
  const auto eventsButton = hub ? hub->eventsPlayfieldButton() : nullptr;
  if (!eventsButton) return;
  eventsButton->SetButtonVisible(hub->ShouldShowPlayfieldButton());
  eventsButton->SetButtonInteractable(false);  // until the cards are dealt
}

// Resets buttons, texts and toasts, for a new deal and after a lost deal.
void QuarrowGameLogic::PrepareUIForEmptyTable() {
  const auto ui = QuarrowUIManager::gameInstance();
  ui->StopPlayButtonGlow();
  // Ends the celebration of the last deal's objective. Otherwise the table would stay dark.
  const auto header = ui->inGameHeader;
  if (header && header->IsObjectiveHeaderAnimationPlaying()) header->CleanUpObjectiveCompleteAnimation();
  ui->SetToolBarButtonInteraction(ZORToolbarButtons::Undo, false);
  ui->ShowDealBasedUI();
  UpdateGameLabels();
  RefreshMiniShuffleButtonState();
  ui->DismissCurrentToast(true);
  ui->DequeueAllPendingToasts();
}

void QuarrowGameLogic::PreparePlayfieldForNewDeal(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  ZORGameLogic::PreparePlayfieldForNewDeal(argDeal, argIsReplay);
  _playfield->ClearAllStacks();
  _playfield->ChangeLayout(argDeal->layoutId());
  _playfield->positioner()->LayoutCardStacks();
  _playfield->PrepareCardsForDeal();
  _playfield->AddDealCardsToStacks(*argDeal);
  currentDealStartingScore = GetBoardScore();
  RemoveCardHighlighting();
  HideAllGapImages(false);
}

ZORGameLogic::AdForDeal QuarrowGameLogic::ShouldShowAdForDeal(const ZORDealBase& argDeal, bool argIsReplay) {
  if (argDeal.type() == ZORDealBase::Type::Tutorial) return {false, "TutorialDeal"};
  return ZORGameLogic::ShouldShowAdForDeal(argDeal, argIsReplay);
}

// --- Dealing the cards ---

void QuarrowGameLogic::AnimateCardsIntoDealPosition() {
  ZORGameLogic::AnimateCardsIntoDealPosition();
  QuarrowAudioManager::gameInstance()->audioHooks()->dealSound.Play();
  if (!IsGameBeingReplayed()) QuarrowUIManager::gameInstance()->ShowDailyChallengeToast();

  const bool isReduced = IsAnimationReduced();
  const float travelTime = isReduced ? 0.0f : DEAL_TRAVEL_SECONDS;
  float delay = 0.0f;
  // Face-down Sevens fly to the gaps, so that the player can't see yet where the gaps are.
  std::vector<engine::Ref<Cell>> gaps;
  std::vector<engine::Ref<ZORCard>> sevens;
  for (const engine::Ref<Cell>& cell : _playfield->tableaus()) {
    engine::Ref<ZORCard> card = cell->GetTopCard();
    if (!card) {
      if (isReduced) continue;
      gaps.push_back(cell);
      card =
          sevens.emplace_back(deck()->GetCard(ZORCard::Rank::Seven, ZORCard::Suit{static_cast<int32_t>(gaps.size())}));
    }
    card->FlipToSide(isReduced ? ZORCard::Side::Front : ZORCard::Side::Back);
    AnimateCardIntoPosition(*card, cell->GetPositionForCardIndex(0), travelTime, delay);
    delay += CARD_STEP_SECONDS;
    if (isReduced) UpdateTableauHighlighting(*cell);
  }
  for (const engine::Ref<ZORCard>& card : deck()->myCards()) {
    if (card->rank() > ZORCard::Rank::Seven) card->SetVisibility(false);
  }
  ZORTimerManager::instance()->StartCountdownTimer(travelTime + delay, {dealScope, [this, isReduced, gaps, sevens] {
                                                                          if (isReduced) return HandleDealFinished();
                                                                          AnimateFlipAllFaceUp();
                                                                          for (size_t i = 0; i < gaps.size(); ++i)
                                                                            FlipThenHideCard(*sevens[i], *gaps[i]);
                                                                        }});
}

void QuarrowGameLogic::AnimateFlipAllFaceUp() {
  for (const engine::Ref<Cell>& cell : _playfield->tableaus()) {
    if (cell->IsEmpty()) continue;
    const float delay = FlipDelayOf(*cell);
    const auto flip = cell->GetTopCard()->FlipToSide(ZORCard::Side::Front, {.animate = true, .delay = delay});
    flip->onTweenBegan += {dealScope, [this, cell] { UpdateTableauHighlighting(*cell); }};
    if (cell->column() != 0) continue;
    ZORTimerManager::instance()->StartCountdownTimer(
        delay, {dealScope, [row = cell->row()] { QuarrowAudioManager::gameInstance()->PlayRowRevealSound(row); }});
  }
  ZORTimerManager::instance()->StartCountdownTimer(ALL_ROWS_FLIPPED_SECONDS,
                                                   {dealScope, [this] { HandleDealFinished(); }});
}

// While the cards are dealt, Sevens stand for the gaps. A Seven disappears halfway through its turn, while the other
// cards of its row turn face up.
void QuarrowGameLogic::FlipThenHideCard(ZORCard& card, const Cell& cell) {
  const engine::Ref<ZORCard> held = &card;
  const glm::vec3 normal = card.GetNormalScale();
  const auto hide = [this, held] {
    held->FlipToSide(ZORCard::Side::Front, {.forceFlip = true});
    held->ResetScaleToNormal();
    held->SetVisibility(false);
    held->transform()->localPosition(_playfield->positioner()->GetDealStartingPosition());
  };
  ZORScaleTweener::GetPooledTween(
      card.transform()->localScale(), {0.1f * normal.x, normal.y, 1.0f}, card.transform(), false,
      {.duration = ZORCard::FLIP_DURATION * 0.5f, .delay = FlipDelayOf(cell), .onComplete = {dealScope, hide}})
      ->Start();
}

void QuarrowGameLogic::HandleDealFinished() {
  if (gameState() != State::Dealing) return;
  CallOffPendingSteps();
  ZORGameLogic::HandleDealFinished();
  UpdateCardHighlighting();
  UpdateAllGapImages(true);
  RefreshMiniShuffleButtonState();
  const bool showsWinRate = QuarrowGameManager::AsGM()->gameSettings().showWinPercentages && !IsGameBeingReplayed();
  if (showsWinRate) QuarrowUIManager::gameInstance()->ShowDealWinPercentToast(currDeal());
}

// --- The start of the game ---

void QuarrowGameLogic::DoFirstUpdate() {
  const auto& shadows = playCustomizationOptions->GetShadowDefinitions();
  const auto& cardSpots = playCustomizationOptions->GetCardSpotBackgrounds();
  if (!shadows.empty()) _currentCardShadow = shadows.front();
  if (!_currentCardSpot && !cardSpots.empty()) _currentCardSpot = cardSpots.front();
  _hintManager = engine::Make<QuarrowHintManager>(*this, hintGlowMaterial);
  ZORGameLogic::DoFirstUpdate();
  ResetGame();
  ShowFTUEOnStartupIfNeeded();
}

void QuarrowGameLogic::OnInitialCardConfigure(bool argWereCardsConfigured) {
  ZORGameLogic::OnInitialCardConfigure(argWereCardsConfigured);
  _playfield->ChangeCardSpotBackground(currentCardSpot());
  _playfield->ChangeLayout(QUARROW_LAYOUT_ID);
  if (!IsGameInProgress() || !ResumeSavedGame()) {
    SetUIForNoGameInProgress();
    _playfield->SetCardVisibility(false);
  }
  UpdateGameTimeLabel(true);
  UpdateGameLabels();
}

void QuarrowGameLogic::SetUIForNoGameInProgress() {
  const auto ui = QuarrowUIManager::gameInstance();
  ui->StartPlayButtonGlow();
  for (const ZORToolbarButtons button : {ZORToolbarButtons::MoreGames, ZORToolbarButtons::Help}) {
    ui->SetToolBarButtonInteraction(button, true);
  }
  for (const ZORToolbarButtons button :
       {ZORToolbarButtons::Hint, ZORToolbarButtons::Undo, ZORToolbarButtons::AutoComplete}) {
    ui->SetToolBarButtonInteraction(button, false);
  }
  ui->ShowDealBasedUI();
  RefreshMiniShuffleButtonState();
}

}  // namespace ZOR
