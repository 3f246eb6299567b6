#include "events/jigsaw/ZORJigsawPieceEarnedController.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "events/jigsaw/ZORJigsawAnimationParameters.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "foundation/GameObjectExtensions.h"
#include "foundation/RectTransformExtensions.h"
#include "tween/ZORAnchoredPositionTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;
using Params = ZORJigsawEventAnimationParams;

constexpr float SECONDS_TO_LOOK = 0.3f;  // how long the pieces show before they fly
constexpr float SECONDS_TO_LEAVE = 0.25f;
constexpr glm::vec3 FULL_SIZE(1.0f);

engine::Ref<ZORJigsawEventsManager> Manager() {
  return ZORJigsawEventsManager::instance();
}

engine::Ref<engine::RectTransform> ContainerOf(const ZORJigsawPieceEarnedElements& layout, size_t slot) {
  return layout.puzzleImages[slot]->object()->rectTransform()->parent().As<engine::RectTransform>();
}

}  // namespace

ENGINE_COMPONENT(ZORJigsawPieceEarnedElements)
ENGINE_COMPONENT(ZORJigsawPieceEarnedController)

void ZORJigsawPieceEarnedElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("puzzleImagesContainer", puzzleImagesContainer);
  fields.Needs("puzzleImages", puzzleImages);
  fields.Needs("pieceEarnedText", pieceEarnedText);
  fields.Needs("doubleText", doubleText);
}

const ZORJigsawAnimationParameters& ZORJigsawPieceEarnedController::Times() {
  return Manager()->animationParameters();
}

void ZORJigsawPieceEarnedController::Configure(engine::Callback<> argCallback) {
  const auto manager = Manager();
  if (!manager || !manager->activeEvent()) return argCallback();
  Begin(std::move(argCallback));
  AwardExtraPieces();
  numberOfPieces = manager->NumberOfAwardedPuzzlePiecePending() + static_cast<int32_t>(extraImages.size());
  Set(images, manager->GetAllPendingAwardedPieceImages());
  if (images.empty()) OnCollectedFinished();
}

// Gives out the extra pieces before any piece flies. Otherwise the number at the events' button would jump later.
void ZORJigsawPieceEarnedController::AwardExtraPieces() {
  const auto manager = Manager();
  int32_t puzzle = manager->activeEvent()->currentPuzzleIndex();
  extraImages.clear();
  for (const auto& pieces : manager->AwardExtraPieces(manager->GetNumExtraPiecesToAward())) {
    for (const int32_t piece : pieces) extraImages.push_back(manager->RenderPuzzlePiecePreviewImage(puzzle, piece));
    puzzle++;
  }
}

void ZORJigsawPieceEarnedController::ShowState(ZORJigsawPieceEarnedElements& layout) {
  for (size_t slot = 0; slot < layout.puzzleImages.size(); slot++) {
    const auto container = ContainerOf(layout, slot);
    container->parent()->object()->SetActive(slot < images.size());
    if (slot >= images.size()) continue;
    layout.puzzleImages[slot]->texture(images[slot]);
    container->localScale(FULL_SIZE);
    container->localEulerAngles(glm::vec3(0.0f));
    container->anchoredPosition(glm::vec2(0.0f));
    container->GetComponent<engine::CanvasGroup>()->alpha(1.0f);
  }
  const Key text = images.size() == 1 ? Key::PUZZLE_EVENTS_PIECE_EARNED : Key::PUZZLE_EVENTS_MULTIPLE_PIECES_EARNED;
  layout.pieceEarnedText->text(images.empty() ? "" : ZORLocalization::Get(text));
}

// --- The won pieces fly to the events' button ---

void ZORJigsawPieceEarnedController::ViewWillBeShown() {
  ZORSupplyEarnedScreen::ViewWillBeShown();
  ShowPieces();
}

void ZORJigsawPieceEarnedController::ShowPieces() {
  const Params& grow = Times().transitionPuzzleScaleUp;
  running.Play(ZORScaleTweener::GetPooledTween(
      glm::vec3(0.0f), FULL_SIZE, currentlyDisplayedElement()->puzzleImagesContainer, false,
      grow.Timing({this, [this] {
                     _isTransitioning = false;
                     const auto hub = Available<ZOREventsHubManager>();
                     const auto button = hub ? hub->eventsPlayfieldButton() : nullptr;
                     if (button && hub->ShouldShowPlayfieldButton()) button->SetButtonVisible(true);
                     if (hub) hub->BringEventsPlayfieldButtonToFront();
                     Manager()->SetBadgeNumberOffset(piecesLanded - numberOfPieces);
                     running.After(SECONDS_TO_LOOK, {this, &ZORJigsawPieceEarnedController::CollectPieces});
                   }})));
  running.Play(ZORScaleTweener::GetPooledTween(glm::vec3(0.0f), FULL_SIZE, currentlyDisplayedElement()->transform(),
                                               false, Times().transitionViewScaleUp.Timing()));
}

void ZORJigsawPieceEarnedController::ViewWasShown() {
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::winningSequencePuzzlePieceEarned);
  Manager()->hasSeenEarnedPieceAnimation = true;
}

void ZORJigsawPieceEarnedController::CollectPieces() {
  if (!Manager()->activeEvent() || !ZOREventsHubManager::GetShownPlayfieldButtonRectTransform() || images.empty())
    return OnCollectedFinished();
  ZORCoreAudioHooks::Play(extraImages.empty() ? &ZORCoreAudioHooks::winningSequencePuzzlePieceCollect
                                              : &ZORCoreAudioHooks::winningSequencePuzzlePieceDoubleCollect);
  FlyPiece(0);
}

void ZORJigsawPieceEarnedController::FlyPiece(size_t slot) {
  const auto layout = currentlyDisplayedElement();
  const auto button = ZOREventsHubManager::GetShownPlayfieldButtonRectTransform();
  if (!button) return OnCollectedFinished();
  const auto piece = ContainerOf(*layout, slot);
  const ZORJigsawAnimationParameters& times = Times();
  const Params& flight = times.collectPuzzlePosition;
  const glm::vec3 from = piece->position(), middle = button->TransformPoint({button->rect().center(), 0.0f});
  const engine::Rect there = RectTransformExtensions::GetWorldSpaceRect(*button);
  const engine::Rect here = RectTransformExtensions::GetWorldSpaceRect(*piece);

  running.Play(ZORPositionTweener::GetPooledTween(from, {middle.x, middle.y, from.z}, piece, true,
                                                  flight.Timing({this, [this, slot] { OnPieceLanded(slot); }})));
  running.Play(ZORScaleTweener::GetPooledTween(FULL_SIZE, {there.width / here.width, there.height / here.height, 1.0f},
                                               piece, false, times.collectPuzzleScale.Timing()));
  running.Play(ZORRotationTweener::GetPooledTween(glm::vec3(0.0f), {0.0f, 0.0f, 180.0f}, piece, false,
                                                  {.duration = flight.duration, .delay = flight.delay}));
  fading.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, piece->GetComponent<engine::CanvasGroup>(),
                                                         times.collectPuzzleFadeOut.Timing()));
  ZORCoreAudioHooks::instance()->winningSequencePuzzlePieceAwardedFlyingDown.Play(nullptr, flight.delay);
  if (slot + 1 < images.size()) {
    running.After(times.GetCollectPuzzleTimer(), {this, [this, slot] { FlyPiece(slot + 1); }});
  } else if (!extraImages.empty()) {
    ShowDoubleText();
  }
}

void ZORJigsawPieceEarnedController::OnPieceLanded(size_t slot) {
  const ZORJigsawAnimationParameters& times = Times();
  const auto hooks = ZORCoreAudioHooks::instance();
  ZORAudioManager::GetRising(hooks->winningSequencePuzzlePieceAwardedFlyingLands, piecesLanded).Play();
  piecesLanded++;
  Manager()->SetBadgeNumberOffset(std::min(piecesLanded - numberOfPieces, 0));
  const bool isLast = slot + 1 == images.size();
  const engine::Callback<> next =
      isLast ? engine::Callback<>(this, &ZORJigsawPieceEarnedController::CollectExtraPieces) : engine::Callback<>();
  const auto button = ZOREventsHubManager::GetShownPlayfieldButtonRectTransform();
  if (!button) return next();
  running.Play(ZORScaleTweener::GetPooledTween(FULL_SIZE, FULL_SIZE * times.playfieldButtonScaleUpScale, button, false,
                                               {.duration = times.playfieldButtonPulse.duration,
                                                .onComplete = next,
                                                .playStyle = ZORTweenerBasePlayStyle::PingPongOnce}));
}

// --- The extra pieces ---

// Announces the extra pieces with "2X", while the last of the usual pieces still flies.
void ZORJigsawPieceEarnedController::ShowDoubleText() {
  const ZORJigsawAnimationParameters& times = Times();
  const auto text = currentlyDisplayedElement()->doubleText;
  const auto transform = text->object()->rectTransform();
  const glm::vec2 place = transform->anchoredPosition(), rise(0.0f, times.collect2XTextYPosition);
  ZORTweenTiming timing = times.showCollect2XText.Timing();
  timing.delay = times.GetCollectPuzzleTimer();
  running.Play(ZORAnchoredPositionTweener::GetPooledTween(place - rise, place + rise, transform, timing));
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(1.0f, 0.0f, text, timing));
}

void ZORJigsawPieceEarnedController::CollectExtraPieces() {
  if (extraImages.empty() || !Manager()->activeEvent()) return OnCollectedFinished();
  fading.Stop();  // the images may still be fading out, and now show the extra pieces
  Set(images, std::exchange(extraImages, Images()));
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::winningSequencePuzzlePieceShowPiecesDoubled);
  running.Play(
      ZORScaleTweener::GetPooledTween(glm::vec3(0.0f), FULL_SIZE, currentlyDisplayedElement()->puzzleImagesContainer,
                                      false, Times().transitionPuzzleScaleUp.Timing({this, [this] { FlyPiece(0); }})));
}

float ZORJigsawPieceEarnedController::ShowAllCollected() {
  fading.Stop();
  if (const auto button = ZOREventsHubManager::GetShownPlayfieldButtonRectTransform()) button->localScale(FULL_SIZE);
  Manager()->SetBadgeNumberOffset(0);
  Set(images, Images());
  currentlyDisplayedElement()->doubleText->alpha(0.0f);
  Manager()->UnloadPuzzleImages();
  return SECONDS_TO_LEAVE;
}

}  // namespace ZOR
