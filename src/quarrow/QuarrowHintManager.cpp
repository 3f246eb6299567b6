#include "quarrow/QuarrowHintManager.h"

#include "cards/ZORCard.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORHintCard.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowMiniShuffleButtonController.h"
#include "quarrow/QuarrowMoveFinder.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowTableauCardStack.h"
#include "quarrow/QuarrowUIManager.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/header/ZORHintsBannerController.h"

namespace ZOR {
namespace {

using Easing = ZORTweenerBase::TweenEasing;

constexpr float AUTO_HINT_RUN_TIME = 8.0f;
constexpr float AUTO_HINT_RUN_TIME_TUTORIAL = 30.0f;
constexpr float AUTO_HINT_FADE_IN_TIME = 0.5f;
constexpr float AUTO_HINT_DELAY_STANDARD = 15.0f;
constexpr float AUTO_HINT_DELAY_TUTORIAL_IMMEDIATE = 0.25f;  // before a new player's first move
constexpr float AUTO_HINT_DELAY_TUTORIAL_NORMAL = 5.0f;
constexpr float AUTO_HINT_TEXT_DELAY_TUTORIAL = 3.0f;
constexpr float AUTO_HINT_GLOW_Z = 50.0f;  // behind all cards
constexpr float HINT_FADE_IN_TIME = 0.25f;
constexpr float HINT_MOVE_TIME = 0.5f;
constexpr float HINT_FADE_OUT_TIME = 0.25f;
constexpr float WIGGLE_TOTAL_DURATION = 0.65f;
constexpr float WIGGLE_HEIGHT = 0.25f;  // as a share of the card's height
constexpr float WIGGLE_ROTATION_MAGNITUDE = 14.0f;
constexpr float WIGGLE_ROTATION_DURATION = 0.85f;  // as a share of WIGGLE_TOTAL_DURATION

}  // namespace

QuarrowHintManager::QuarrowHintManager(QuarrowGameLogic& argGameLogic,
                                       const std::shared_ptr<engine::Material>& argHintGlowMat)
    : ZORHintManager(argHintGlowMat), gameLogic(argGameLogic) {}

const std::vector<ZORMoveData>& QuarrowHintManager::GetUsefulMovesList() {
  usefulMoves.clear();
  if (!gameLogic.IsGameInProgress()) return usefulMoves;
  for (const QuarrowMove& move : ZOR::GetUsefulMovesList(gameLogic.GetBoard())) {
    usefulMoves.push_back({.fromStackIdx = move.from,
                           .toStackIdx = move.to,
                           .numCards = 1,
                           .gameplayTimestamp = gameLogic.gameplayTime()});
  }
  return usefulMoves;
}

// --- When hints appear ---

bool QuarrowHintManager::CanShowHints() const {
  return ZORHintManager::CanShowHints() && !gameLogic.gameWonPendingAnim() && !gameLogic.IsMiniShuffleAnimating();
}

bool QuarrowHintManager::AreWordsShowing() const {
  return QuarrowUIManager::gameInstance()->hintBanner->object()->isActive();
}

bool QuarrowHintManager::CanShowAutoHints() const {
  return AreAutoHintsEnabled() && CanShowHints() && !ShowingHints() && !tutorialHintShowing &&
         !ZORTouchInputManager::instance()->IsTouchingCardGroup() &&
         !QuarrowUIManager::gameInstance()->IsViewDisplayed();
}

bool QuarrowHintManager::ShouldShowTutorialAutoHints() const {
  return gameLogic.IsTutorialDeal() && AreAutoHintsEnabled();
}

float QuarrowHintManager::GetAutoHintDelay() const {
  if (!ShouldShowTutorialAutoHints()) return AUTO_HINT_DELAY_STANDARD;
  const bool isFirstMoveEver = gameLogic.totalMovesMade() == 0 && gameLogic.IsFirstTutorialDeal();
  return isFirstMoveEver ? AUTO_HINT_DELAY_TUTORIAL_IMMEDIATE : AUTO_HINT_DELAY_TUTORIAL_NORMAL;
}

// --- Requested hints ---

QuarrowHintManager::QuarrowHintType QuarrowHintManager::GetPreferredHintType(const std::vector<ZORMoveData>& moves,
                                                                             int32_t moveIndex) const {
  using enum QuarrowHintType;
  if (moves.empty()) return gameLogic.CanPerformMiniShuffle() ? SHUFFLE : NO_MORE_MOVES;
  if (moveIndex >= std::ssize(moves)) return INVALID;
  return gameLogic.playfield()->GetTopCardOnStack(moves[moveIndex].fromStackIdx) ? NORMAL : INVALID;
}

void QuarrowHintManager::PerformSingleHint(const std::vector<ZORMoveData>& moves, int32_t moveIndex) {
  std::string text;
  switch (GetPreferredHintType(moves, moveIndex)) {
    case QuarrowHintType::NORMAL:
      ShowHintTweeners(moves[moveIndex]);
      text = ZORLocalization::Get(LocKey::ZOR::MOVE_X_OF_Y, moveIndex + 1, moves.size());
      break;
    case QuarrowHintType::SHUFFLE:
      text = ZORLocalization::Get(LocKey::Game::HINT_SHUFFLE);
      QuarrowUIManager::gameInstance()->miniShuffleButtonController->StartMiniShuffleButtonFlashing();
      break;
    case QuarrowHintType::NO_MORE_MOVES:
      text = ZORLocalization::Get(LocKey::ZOR::NO_USEFUL_MOVES_DETECTED);
      break;
    case QuarrowHintType::INVALID:
      return;
  }
  ShowHintText(text);
  const auto fadeOut = ZORCanvasGroupAlphaTweener::GetPooledTween(
      1.0f, 0.0f, QuarrowUIManager::gameInstance()->hintLabelParent,
      {.duration = HINT_FADE_OUT_TIME,
       .delay = HINT_FADE_IN_TIME + HINT_MOVE_TIME,
       .easing = Easing::IOSEaseInOut,
       .onComplete = {this, [this, moveIndex] { DoSingleHint(usefulMoves, moveIndex + 1); }}});
  StartHintTweener(fadeOut);
}

void QuarrowHintManager::ShowHintTweeners(const ZORMoveData& move) {
  const QuarrowPlayfield& playfield = *gameLogic.playfield();
  const HintCards ghost = {FetchHintCard(*playfield.GetTopCardOnStack(move.fromStackIdx))};
  const glm::vec3 destination = playfield.GetCardStackAtIndex(move.toStackIdx)->GetPositionForCardIndex(0);
  FadeCardIn(HINT_FADE_IN_TIME, ghost);
  MoveCardsToDestinations(HINT_MOVE_TIME, HINT_FADE_IN_TIME, ghost, {destination});
  FadeCardOut(HINT_FADE_OUT_TIME, HINT_FADE_IN_TIME + HINT_MOVE_TIME, ghost);
}

void QuarrowHintManager::ShowHintText(const std::string& argTextToShow) {
  if (argTextToShow.empty()) return;
  const auto ui = QuarrowUIManager::gameInstance();
  ui->DismissCurrentToast(true);  // toasts appear in the same place
  ui->hintBanner->SetHintText(argTextToShow);
  ui->PositionHintBanner();
  ui->hintLabelParent->alpha(0.0f);
  StartHintTweener(ZORCanvasGroupAlphaTweener::GetPooledTween(
      0.0f, 1.0f, ui->hintLabelParent, {.duration = HINT_FADE_IN_TIME, .easing = Easing::IOSEaseInOut}));
  ui->hintBanner->object()->SetActive(true);
}

// --- Automatic hints ---

void QuarrowHintManager::PerformAutoHint(const std::vector<ZORMoveData>& argPossibleMoves) {
  const QuarrowHintType type = GetPreferredHintType(argPossibleMoves, 0);
  if (type != QuarrowHintType::NORMAL && type != QuarrowHintType::SHUFFLE) return;
  ClearHints();
  autoHintsActive = true;
  const bool isTutorial = ShouldShowTutorialAutoHints();
  if (type == QuarrowHintType::SHUFFLE) {
    QuarrowUIManager::gameInstance()->miniShuffleButtonController->StartMiniShuffleButtonFlashing();
  } else {
    HintCards glows;
    for (const ZORMoveData& move : argPossibleMoves) {
      const engine::Ref<ZORHintCard> ghost =
          FetchHintCard(*gameLogic.playfield()->GetTopCardOnStack(move.fromStackIdx));
      ghost->SetVisibility(false, false);
      const engine::Ref<engine::Transform> glow = ghost->hintGlow->transform();
      glow->localPosition({0.0f, 0.0f, AUTO_HINT_GLOW_Z});
      glows.push_back(ghost);
    }
    FadeCardGlowInAndOut(AUTO_HINT_FADE_IN_TIME, 0.0f, glows,
                         isTutorial ? AUTO_HINT_RUN_TIME_TUTORIAL : AUTO_HINT_RUN_TIME);
  }
  if (!isTutorial) return;
  tutorialHintShowing = true;
  const float textDelay = gameLogic.totalMovesMade() > 0 ? AUTO_HINT_TEXT_DELAY_TUTORIAL : HINT_FADE_IN_TIME;
  showTutorialTextTimer = ZORTimerManager::instance()->StartCountdownTimer(
      textDelay, {this, [this, type] {
                    showTutorialTextTimer = nullptr;
                    ShowHintText(GetTutorialHintText(usefulMoves, type));
                  }});
}

std::string QuarrowHintManager::GetTutorialHintText(const std::vector<ZORMoveData>& moves,
                                                    QuarrowHintType hintType) const {
  if (hintType == QuarrowHintType::SHUFFLE) return ZORLocalization::Get(LocKey::Game::HINT_SHUFFLE);
  if (hintType != QuarrowHintType::NORMAL || moves.empty()) return {};
  const QuarrowPlayfield& playfield = *gameLogic.playfield();
  const engine::Ref<ZORCard> card = playfield.GetTopCardOnStack(moves.front().fromStackIdx);
  if (!card) return {};
  if (card->rank() == ZORCard::Rank::Ace) return ZORLocalization::Get(LocKey::Game::HINT_MOVE_ACES);
  if (moves.size() > 1) return ZORLocalization::Get(LocKey::Game::HINT_TAP_GLOWING);
  // The card to the left of the gap.
  const engine::Ref<ZORCard> left = playfield.GetTopCardOnStack(moves.front().toStackIdx - 1);
  return left ? ZORLocalization::Get(LocKey::Game::HINT_MOVE_CARD, card->FormatToTMPLabel(false),
                                     left->FormatToTMPLabel(false))
              : "";
}

void QuarrowHintManager::ShowTutorialNoMoreMovesHint() {
  if (!AreAutoHintsEnabled()) return;
  ClearHints();
  ShowHintText(ZORLocalization::Get(LocKey::Game::TUTORIAL_NO_MOVES));
  tutorialHintShowing = true;
}

// --- Ending hints ---

void QuarrowHintManager::ClearHints() {
  CleanupHintsObjects();
  tutorialHintShowing = false;
  hintsActive = false;
  autoHintsActive = false;
  cancelHintCountdown = 0;
  if (showTutorialTextTimer) showTutorialTextTimer->Stop();
  showTutorialTextTimer = nullptr;
  QuarrowUIManager::gameInstance()->miniShuffleButtonController->StopMiniShuffleButtonFlashing();
}

void QuarrowHintManager::CancelHints() {
  ClearHints();
  ZORHintManager::CancelHints();
}

void QuarrowHintManager::CleanupHintsObjects() {
  ZORHintManager::CleanupHintsObjects();
  const auto ui = QuarrowUIManager::gameInstance();
  ui->hintBanner->object()->SetActive(false);
  if (ui->emphasizedHintsArrow) ui->emphasizedHintsArrow->color(engine::Color::Clear);
  for (const HintCards* cards : {&activeHintCards, &pooledHintCards}) {
    for (const engine::Ref<ZORHintCard>& card : *cards) card->SetVertexColor(engine::Color::White);
  }
}

engine::Rect QuarrowHintManager::GetCardRect() const {
  return gameLogic.playfield()->GetCurrentCardRect();
}

// --- Wiggling cards ---

void QuarrowHintManager::WiggleCard(ZORCard& card) {
  card.CancelAllAnimations(true, true);
  const engine::Ref<engine::Transform> transform = card.transform();
  const glm::vec3 home = transform->localPosition();
  const glm::vec3 raised = home - glm::vec3(0.0f, 0.0f, 5.0f);
  ZORPositionTweener::GetPooledTween(raised, raised + glm::vec3(0.0f, WIGGLE_HEIGHT * GetCardRect().height, 0.0f),
                                     transform, false,
                                     {.duration = WIGGLE_TOTAL_DURATION * 0.5f,
                                      .easing = Easing::CubeOut,
                                      .onComplete = {transform, [transform, home] { transform->localPosition(home); }},
                                      .playStyle = ZORTweenerBase::PlayStyle::PingPongOnce})
      ->Start();

  // While the card jumps, it leans to one side, then to the other side, and back.
  const glm::vec3 angles = transform->localEulerAngles();
  constexpr float turning = WIGGLE_TOTAL_DURATION * WIGGLE_ROTATION_DURATION;
  float delay = (WIGGLE_TOTAL_DURATION - turning) * 0.5f;
  const auto lean = [&](float from, float to, float share) {
    ZORRotationTweener::GetPooledTween({angles.x, angles.y, from}, {angles.x, angles.y, to}, transform, false,
                                       {.duration = turning * share, .delay = delay})
        ->Start();
    delay += turning * share;
  };
  lean(angles.z, -WIGGLE_ROTATION_MAGNITUDE, 0.25f);
  lean(-WIGGLE_ROTATION_MAGNITUDE, WIGGLE_ROTATION_MAGNITUDE, 0.5f);
  lean(WIGGLE_ROTATION_MAGNITUDE, angles.z, 0.25f);
}

}  // namespace ZOR
