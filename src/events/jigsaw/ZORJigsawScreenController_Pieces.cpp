#include "engine/scene/RectTransform.h"
#include "events/jigsaw/ZORJigsawEventInstance.h"
#include "events/jigsaw/ZORJigsawEventProgressView.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawScreenController.h"
#include "events/jigsaw/ZORJigsawWorldSpaceButton2D.h"
#include "foundation/ArrayExtensions.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"

namespace ZOR {
namespace {

using enum ZORTweenerBaseTweenEasing;

constexpr float FLYING_PUZZLE_DURATION_TO_HOLDING = 0.4f;
constexpr float FLYING_PUZZLE_TO_BOARD_DURATION = 0.3f;  // also the time between two pieces
constexpr float ROTATION_ANGLE_TO_HOLDING = -180.0f;
constexpr float SCALE_UP_INITIAL_DIVISOR_TO_HOLDING = 2.0f;
constexpr float SCALE_DOWN_MULTIPLIER_TO_HOLDING = 1.5f;
constexpr float SCALE_UP_DURATION = FLYING_PUZZLE_DURATION_TO_HOLDING * 0.3f;
constexpr float SCALE_DOWN_DURATION = FLYING_PUZZLE_DURATION_TO_HOLDING * 0.7f;
constexpr float FLYING_PUZZLE_TO_HOLDING_DELAY = 0.25f;
constexpr float SCALE_UP_MULTIPLIER_GIFT_BOX = 1.3f;
constexpr float SCALE_DURATION_GIFT_BOX = 0.1f;
constexpr float SECONDS_AFTER_LAST_PIECE = 1.0f;
constexpr float SECONDS_AFTER_LANDING = 0.15f;
constexpr float HEIGHT_OF_FLIGHT = -0.5f;  // nearer to the viewer than pieces that lie still

glm::vec3 At(glm::vec3 place, float depth) {
  return {place.x, place.y, depth};
}

}  // namespace

void ZORJigsawScreenController::HandleTransferOfPiecesFromPuzzleBox() {
  const auto event = this->event();
  if (!event || stage == Stage::Away) return;
  if (event->GetCurrentPuzzleData()->NumPending() == 0) return LetPlayerBuild();
  Go(Stage::Moving);
  if (Manager()->IsAutoPlacementEnabled()) return AutoAnimatePiecesFromAwardedBoxToBoard();
  event->TransferPiecesToHoldingArea(true, {this, &ZORJigsawScreenController::LetPlayerBuild});
}

void ZORJigsawScreenController::LetPlayerBuild() {
  Go(AttemptToShowPiecePointer() ? Stage::Explaining : Stage::Building);
}

void ZORJigsawScreenController::AnimateJigsawPiecesFromFooterBoxToHolding(int32_t argPiece, int32_t argSlot,
                                                                          int32_t argPendingAtStart,
                                                                          const engine::Callback<>& argOnThere) {
  soundPieceCounter = 0;
  const auto view = board();
  const auto piece = view->GetPieceObject(event()->currentPuzzleIndex(), argPiece);
  if (!piece) return argOnThere();
  const float delay = static_cast<float>(argSlot) * FLYING_PUZZLE_TO_HOLDING_DELAY;
  AnimateBouncePuzzleBoxUI(delay, argPendingAtStart - argSlot - 1);

  const auto transform = piece->transform();
  const glm::vec3 scale = view->GetHoldingAreaTargetScale(), place = view->GetHoldingAreaTargetPosition(argSlot);
  piece->object()->SetActive(true);
  transform->localScale(glm::vec3(0.0f));
  piece->SetInteractable(true);
  Play(ZORPositionTweener::GetPooledTween(At(GetPuzzleBoxPosition(), HEIGHT_OF_FLIGHT), At(place, HEIGHT_OF_FLIGHT),
                                          transform, false,
                                          {.duration = FLYING_PUZZLE_DURATION_TO_HOLDING,
                                           .delay = delay,
                                           .onComplete = {this, [transform, place, argOnThere] {
                                                            transform->localPosition(place);
                                                            argOnThere();
                                                          }}}));
  Play(ZORRotationTweener::GetPooledTween({0.0f, 0.0f, ROTATION_ANGLE_TO_HOLDING},
                                          view->GetHoldingAreaTargetRotation(argSlot), transform, false,
                                          {.duration = FLYING_PUZZLE_DURATION_TO_HOLDING, .delay = delay}));
  Play(ZORScaleTweener::GetPooledTween(scale / SCALE_UP_INITIAL_DIVISOR_TO_HOLDING,
                                       scale * SCALE_DOWN_MULTIPLIER_TO_HOLDING, transform, false,
                                       {.duration = SCALE_UP_DURATION, .delay = delay}));
  Play(ZORScaleTweener::GetPooledTween(scale * SCALE_DOWN_MULTIPLIER_TO_HOLDING, scale, transform, false,
                                       {.duration = SCALE_DOWN_DURATION, .delay = delay + SCALE_UP_DURATION}));
  const auto hooks = ZORCoreAudioHooks::instance();
  PlaySound(ArrayExtensions::GetNextRandomElement(hooks->pieceEjectedFromPuzzleBox), delay);
  PlaySound(ArrayExtensions::GetNextRandomElement(hooks->pieceEjectedFromPuzzleBoxLands),
            delay + FLYING_PUZZLE_DURATION_TO_HOLDING);
}

// The box jumps as a piece leaves it, and shows how many are left.
void ZORJigsawScreenController::AnimateBouncePuzzleBoxUI(float delay, int32_t badge) {
  const auto box = currentlyDisplayedElement()->puzzleBoxObject;
  const glm::vec3 large = glm::vec3(SCALE_UP_MULTIPLIER_GIFT_BOX);
  Play(ZORScaleTweener::GetPooledTween(
      glm::vec3(1.0f), large, box, false,
      {.duration = SCALE_DURATION_GIFT_BOX,
       .delay = delay,
       .onComplete = {this, [this, badge] { currentlyDisplayedElement()->SetAwardedPiecesNotifications(badge); }}}));
  Play(
      ZORScaleTweener::GetPooledTween(large, glm::vec3(1.0f), box, false,
                                      {.duration = SCALE_DURATION_GIFT_BOX, .delay = delay + SCALE_DURATION_GIFT_BOX}));
}

glm::vec3 ZORJigsawScreenController::GetPuzzleBoxPosition() const {
  return currentlyDisplayedElement()->puzzleBoxObject->position();
}

// --- Pieces that the player places ---

// A piece flies to its place on the board. The event has counted it already.
void ZORJigsawScreenController::OnPiecePlaced(int32_t puzzle, int32_t piece) {
  const auto event = this->event();
  if (!event) return;
  puzzlePieceTapped = true;
  DismissPiecePointer();
  currentPuzzleIndexShowing = puzzle;
  board()->DisplayPuzzleForIndex(puzzle);
  const auto object = board()->GetPieceObject(puzzle, piece);
  if (!object) return;
  object->SetInteractable(false);
  const bool isLast = event->GetCurrentPuzzleData()->IsPuzzleCompleted();
  if (!isMoving()) {  // automatically placed pieces only sound when they land
    if (const auto hooks = ZORCoreAudioHooks::instance(); !hooks->jigsawPieceTapped.empty()) {
      PlaySound(hooks->jigsawPieceTapped[soundPieceCounter % hooks->jigsawPieceTapped.size()], 0.0f);
    }
  }
  if (isLast) Go(Stage::Moving);
  FlyToBoard(piece, object->transform()->localPosition(), 0.0f,
             isLast ? engine::Callback<>(
                          this,
                          [this] {
                            After(SECONDS_AFTER_LAST_PIECE, {this, &ZORJigsawScreenController::OnPuzzleCompleted});
                          })
                    : engine::Callback<>(this, &ZORJigsawScreenController::OnPlacedPieceLanded));
}

void ZORJigsawScreenController::OnPlacedPieceLanded() {
  const auto event = this->event();
  if (!event) return;
  const auto manager = Manager();
  if (!std::exchange(manager->hasJigsawPointerDismissed, true)) {
    After(SECONDS_AFTER_LANDING, {this, [this] {
                                    if (stage == Stage::Explaining) Go(Stage::Building);
                                  }});
  }
  if (isMoving()) return;
  if (event->holdingAreaPieceCount() > 0) return;
  if (event->GetCurrentPuzzleData()->NumPending() > 0) return HandleTransferOfPiecesFromPuzzleBox();
  StateChanged();  // no piece is left to place, so the play button turns gold
}

void ZORJigsawScreenController::FlyToBoard(int32_t piece, glm::vec3 from, float delay,
                                           const engine::Callback<>& onLanded) {
  const auto view = board();
  const int32_t puzzle = event()->currentPuzzleIndex();
  const auto object = view->GetPieceObject(puzzle, piece);
  const auto transform = object->transform();
  const glm::vec3 place = view->GetPuzzleTargetPosition(puzzle, piece);
  const glm::vec3 angles = transform->localEulerAngles();
  const ZORTweenTiming timing{.duration = FLYING_PUZZLE_TO_BOARD_DURATION, .delay = delay};
  object->object()->SetActive(true);
  object->SetInteractable(false);
  // Turns the piece upright by the shorter way.
  Play(ZORRotationTweener::GetPooledTween(angles, {0.0f, 0.0f, angles.z > 180.0f ? 360.0f : 0.0f}, transform, false,
                                          timing));
  Play(ZORScaleTweener::GetPooledTween(transform->localScale(), view->GetPuzzleTargetScale(puzzle), transform, false,
                                       timing));
  Play(ZORPositionTweener::GetPooledTween(At(from, HEIGHT_OF_FLIGHT), At(place, HEIGHT_OF_FLIGHT), transform, false,
                                          {.duration = FLYING_PUZZLE_TO_BOARD_DURATION,
                                           .delay = delay,
                                           .easing = QuadOut,
                                           .onComplete = {this, [this, transform, place, puzzle, piece, onLanded] {
                                                            transform->localPosition(place);
                                                            onLanded();
                                                            board()->PlayPiecePlacedEffect(puzzle, piece);
                                                            if (const auto event = this->event())
                                                              currentlyDisplayedElement()->ShowPuzzles(
                                                                  *event, currentPuzzleIndexShowing,
                                                                  IsPictureComplete());
                                                          }}}));
  PlayPuzzlePieceToBoardSounds(delay + FLYING_PUZZLE_TO_BOARD_DURATION);
}

// Each piece lands with a higher note than the piece before.
void ZORJigsawScreenController::PlayPuzzlePieceToBoardSounds(float delay) {
  const auto hooks = ZORCoreAudioHooks::instance();
  if (hooks->jigsawPieceTappedLands.empty()) return;
  soundPieceCounter %= hooks->jigsawPieceTappedLands.size();
  PlaySound(event()->IsEventCompleted() ? hooks->jigsawPieceVeryLastPiecePlaced
                                        : hooks->jigsawPieceTappedLands[soundPieceCounter],
            delay);
  soundPieceCounter++;
}

// --- Pieces that are placed automatically ---

void ZORJigsawScreenController::AutoAnimatePiecesFromAwardedBoxToBoard() {
  const std::vector<int32_t> pieces = event()->GetCurrentPuzzleData()->pendingAwardedPieces;
  puzzlePiecesAutoPlacedCounter += static_cast<int32_t>(pieces.size());
  int32_t left = event()->GetTotalPendingAwardedPieces();
  float delay = 0.0f;
  for (const int32_t piece : pieces) {
    AnimateBouncePuzzleBoxUI(delay, --left);
    board()->GetPieceObject(event()->currentPuzzleIndex(), piece)->transform()->localScale(glm::vec3(0.0f));
    const bool isLast = piece == pieces.back();
    FlyToBoard(piece, GetPuzzleBoxPosition(), delay,
               {this, [this, piece, isLast] {
                  if (const auto event = this->event()) event->PlacePendingPiece(piece);
                  if (isLast) After(SECONDS_AFTER_LANDING, {this, &ZORJigsawScreenController::OnPuzzleCompleted});
                }});
    delay += FLYING_PUZZLE_TO_BOARD_DURATION;
  }
}

// When automatic placement is switched on, the pieces beside the board fly to their places first, then those in the
// box.
void ZORJigsawScreenController::OnAutoPlacementToggleValueChanged(bool isOn) {
  const auto manager = Manager();
  const bool isNew = isOn && !manager->IsAutoPlacementEnabled();
  manager->SetAutoPlacementEnabled(isOn);
  const auto event = this->event();
  if (!isNew || !event) return;
  const std::vector<int32_t> pieces = event->GetPiecesInHoldingArea();
  if (pieces.empty()) return HandleTransferOfPiecesFromPuzzleBox();
  Go(Stage::Moving);
  DismissPiecePointer();
  puzzlePiecesAutoPlacedCounter += static_cast<int32_t>(pieces.size());
  float delay = 0.0f;
  for (const int32_t piece : pieces) {
    After(delay, {this, [this, piece] {
                    if (const auto event = this->event())
                      board()->OnPuzzlePieceTapped(event->currentPuzzleIndex(), piece);
                  }});
    delay += FLYING_PUZZLE_TO_BOARD_DURATION;
  }
  After(delay, {this, [this] {
                  const auto event = this->event();
                  if (event && !event->GetCurrentPuzzleData()->IsPuzzleCompleted())
                    HandleTransferOfPiecesFromPuzzleBox();
                }});
}

}  // namespace ZOR
