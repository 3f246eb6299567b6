#include "events/jigsaw/ZORPuzzleViewController.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Numbers.h"
#include "engine/render/Material.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/AspectFitter.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "events/jigsaw/ZORPuzzleProgress.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "foundation/ZORDateTime.h"
#include "tween/ZORBezierCurve.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORGenericTweener.h"
#include "tween/ZORMaterialColorNamedTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORAudioRequest.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Cues = ZORCoreAudioHooks;

constexpr glm::vec3 FULL_SIZE(1.0f);
constexpr engine::Color DARK{0.0f, 0.0f, 0.0f, 0.0f};
constexpr engine::Color BRIGHT{1.0f, 1.0f, 1.0f, 0.0f};
// While a device is being turned, the screen's size may change several times within this time.
const engine::TimeSpan TURN_TIME = engine::TimeSpan::FromSeconds(0.25);

// How many pieces, measured with their tabs, fit into the puzzle's height.
float PiecesInHeight(const ZORPuzzleProgress& progress) {
  return static_cast<float>(progress.puzzleShape().numPuzzlePieceRows) / ZORPuzzleShape::PIECE_OVERLAP_RATIO;
}

ZOREventAnimationParams AtOnce(ZOREventAnimationParams params) {
  params.delay = 0.0f;
  return params;
}

int32_t HeightInPixels(const engine::RectTransform& part) {
  return std::max(engine::RoundToInt(ZAVUIManager::instance()->UIToScreenSpace(part.rect().size()).y), 1);
}

}  // namespace

ENGINE_COMPONENT(ZORPuzzleViewController)
ENGINE_COMPONENT(ZORPuzzleViewElements)

void ZORPuzzleViewController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  const auto leaveTo = [this](void (ZORPuzzleViewController::*next)()) {
    return engine::Callback<>(this, [this, next] {
      Cues::Play(&Cues::puzzleCompleteDone);
      SlidePuzzleOut(AtOnce(animPuzzleSlideOutParams), {this, next});
    });
  };
  WireButton(&ZORPuzzleViewElements::cancelButton, leaveTo(&ZORPuzzleViewController::OnAwardAnimationComplete));
  WireButton(&ZORPuzzleViewElements::previewButton, leaveTo(&ZORPuzzleViewController::ShowCustomizePreview));
  // Each picture lights up on its own, so each needs its own material.
  ForEachLayout([](ZORPuzzleViewElements& layout) {
    for (const auto& picture : {layout.newPiece, layout.completeImage}) picture->material(picture->material()->Copy());
  });
}

void ZORPuzzleViewController::Configure(std::shared_ptr<ZORPuzzleUpdateResult> argResult,
                                        engine::Callback<> argOnComplete) {
  result = std::move(argResult);
  awardAnimOnCompleteAction = std::move(argOnComplete);
  view.emplace(result->puzzleProgress);
  piecesToCome = {result->pieceAddedIndex};
  if (result->bonusPieceAdded) piecesToCome.push_back(result->bonusPieceIndex);
  _awardAnimStage = Stage::INTRO;
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker(
      {this, &ZORPuzzleViewController::IsAwardAnimationOccurring});
  DrawPuzzle();
}

float ZORPuzzleViewController::GetPuzzleAwardAnimationDuration() const {
  return animPiecePopInParams.GetDurationDelaySum() + animPuzzleSlideInParams.GetDurationDelaySum() +
         animPieceLandingParams.GetDurationDelaySum() + animPieceFlashParams.GetDurationDelaySum() +
         animPuzzleSlideOutParams.GetDurationDelaySum();
}

// --- What the screen shows ---

void ZORPuzzleViewController::DrawPuzzle() {
  const int32_t height = HeightInPixels(*currentlyDisplayedElement()->puzzleRoom);
  puzzleTexture = view->CreateTextureOfCurrView(height, {piecesToCome.begin(), piecesToCome.end()});
  StateChanged();
}

void ZORPuzzleViewController::ShowState(ZORPuzzleViewElements& layout) {
  if (!view) return;
  const ZORPuzzleProgress& progress = *result->puzzleProgress;
  const bool isComplete = _awardAnimStage == Stage::OUTRO_COMPLETE;
  layout.puzzle->aspectRatio(view->GetWidthToHeight());
  layout.puzzleRoom->anchoredPosition(glm::vec2(0.0f));
  layout.puzzleGroup->alpha(isPuzzleShown && !isPuzzleSlideOutAnimating ? 1.0f : 0.0f);
  layout.puzzleImage->texture(puzzleTexture);
  const ZORPuzzleProgressView::Picture whole = view->GetCompletePicture();
  layout.completeImage->texture(whole.texture);
  layout.completeImage->uvRect(whole.uvRect);
  layout.completeGroup->alpha(isComplete ? 1.0f : 0.0f);
  layout.newPiece->object()->SetActive(pieceTexture != nullptr);
  layout.newPiece->texture(pieceTexture);
  const float size = layout.puzzle->object()->rectTransform()->rect().height / PiecesInHeight(progress);
  layout.newPiece->rectTransform()->sizeDelta(glm::vec2(size));
  const LocKey::ZOR text = isComplete                ? LocKey::ZOR::PUZZLE_BACKGROUND_EARNED
                           : result->bonusPieceAdded ? LocKey::ZOR::PUZZLE_PIECES_EARNED_MESSAGE
                                                     : LocKey::ZOR::PUZZLE_PIECE_EARNED_MESSAGE;
  const bool isLeaving = isPuzzleSlideOutAnimating;
  layout.awardText->text(ZORLocalization::Get(text));
  layout.awardText->transform()->localScale(FULL_SIZE);
  layout.awardText->object()->SetActive(isAwardTextShown);
  layout.awardTextGroup->alpha(isLeaving ? 0.0f : 1.0f);
  layout.puzzleNameText->text(progress.puzzleDescriptor->puzzleDescription.Get());
  layout.puzzleNameGroup->alpha(areWaysOutShown ? 1.0f : 0.0f);
  layout.completeEffect->SetActive(isComplete && !isLeaving);
  const bool canLeave = areWaysOutShown && !isLeaving;
  layout.buttonsContainer->alpha(canLeave ? 1.0f : 0.0f);
  layout.buttonsContainer->interactable(canLeave);
  layout.buttonsContainer->blocksTouches(canLeave);
}

glm::vec3 ZORPuzzleViewController::GetWorldPositionOfPiece(int32_t piece) const {
  const auto puzzle = currentlyDisplayedElement()->puzzle->object()->rectTransform();
  const engine::Rect room = puzzle->rect();
  const glm::vec2 place = view->GetPlaceOfPiece(piece).center();
  return puzzle->TransformPoint({room.x + place.x * room.width, room.y + place.y * room.height, 0.0f});
}

// --- The pieces ---

void ZORPuzzleViewController::ViewWillBeShown() {
  ZAVUIManager::instance()->HideProgressionUI();  // the words appear over the place of the experience bar
}

void ZORPuzzleViewController::ViewWasShown() {
  PopPieceIn();
}

void ZORPuzzleViewController::PopPieceIn() {
  const auto layout = currentlyDisplayedElement();
  const float end = piecePopInEndScale * PiecesInHeight(*result->puzzleProgress) / 6.0f;
  pieceTexture = view->CreateTextureOfPiece(
      piecesToCome.front(),
      engine::RoundToInt(static_cast<float>(HeightInPixels(*layout->newPiece->rectTransform())) * end));
  isAwardTextShown = !isPuzzleShown;
  StateChanged();
  const auto piece = layout->newPiece->rectTransform();
  piece->anchoredPosition(glm::vec2(0.0f));
  Cues::Play(&Cues::puzzlePieceAwarded);
  PlayParticleSystem(layout->pieceAwardParticleSystem);
  running.Play(ZORScaleTweener::GetPooledTween(
      glm::vec3(piecePopInStartScale), glm::vec3(end), piece, false,
      animPiecePopInParams.Timing(
          {this, [this] {
             if (isPuzzleShown) return FlyPieceToPuzzle();
             isPuzzleShown = true;
             HideAwardText();
             SlidePuzzleIn(animPuzzleSlideInParams, {this, &ZORPuzzleViewController::FlyPieceToPuzzle});
           }})));
  if (isPuzzleShown) return;
  running.Play(ZORScaleTweener::GetPooledTween(glm::vec3(0.0f), FULL_SIZE, layout->awardText->transform(), false,
                                               animPiecePopInParams.Timing()));
}

// Hides the words while the puzzle slides in.
void ZORPuzzleViewController::HideAwardText() {
  const auto text = currentlyDisplayedElement()->awardText;
  running.Play(ZORScaleTweener::GetPooledTween(FULL_SIZE, glm::vec3(0.0f), text->transform(), false,
                                               {.duration = animPuzzleSlideInParams.duration * 0.5f,
                                                .delay = animPuzzleSlideInParams.delay,
                                                .onComplete = {this, [this, text] {
                                                                 isAwardTextShown = false;
                                                                 text->object()->SetActive(false);
                                                               }}}));
}

// The piece flies in a wide curve.
void ZORPuzzleViewController::FlyPieceToPuzzle() {
  const auto piece = currentlyDisplayedElement()->newPiece->transform();
  const glm::vec3 from = piece->position(), to = GetWorldPositionOfPiece(piecesToCome.front());
  const engine::Ref<engine::RectTransform>& room = currentlyDisplayedElement()->puzzleRoom;
  const glm::vec3 corner = room->TransformPoint({room->rect().size() * 0.5f, 0.0f}) - room->TransformPoint({});
  const glm::vec3 side(to.x < from.x ? -corner.x : corner.x, to.y < from.y ? -corner.y : corner.y, 0.0f);
  Cues::Play(&Cues::puzzlePieceLanding);
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          piece, [piece, path = ZORBezierCurve(from, from + side, to)](float t) { piece->position(path[t]); }),
      animPieceLandingParams.Timing({this, &ZORPuzzleViewController::FlashPiece})));
  running.Play(
      ZORScaleTweener::GetPooledTween(piece->localScale(), FULL_SIZE, piece, false, animPieceLandingParams.Timing()));
}

void ZORPuzzleViewController::PlayLandingSound() const {
  const bool isComplete = result->puzzleProgress->IsCompleted();
  Cues::Play(isComplete ? &Cues::puzzlePieceLandedComplete : &Cues::puzzlePieceLandedIncomplete);
}

// Plays the effect where the new piece is.
void ZORPuzzleViewController::PlayParticleSystem(const engine::Ref<engine::ParticleSystem>& effect) const {
  effect->transform()->position(currentlyDisplayedElement()->newPiece->transform()->position());
  effect->Play();
}

void ZORPuzzleViewController::FlashPiece() {
  PlayLandingSound();
  PlayParticleSystem(currentlyDisplayedElement()->pieceAwardLandingParticleSystem);
  const auto flash = currentlyDisplayedElement()->newPiece->material();
  ZORTweenTiming timing =
      animPieceFlashParams.Timing({this, [this] {
                                     piecesToCome.erase(piecesToCome.begin());
                                     pieceTexture = nullptr;
                                     DrawPuzzle();
                                     piecesToCome.empty() ? StartFinalStageOfAnimations() : PopPieceIn();
                                   }});
  timing.playStyle = ZORTweenerBasePlayStyle::PingPongOnce;
  running.Play(ZORMaterialColorNamedTweener::GetPooledTween(DARK, BRIGHT, flash, "_ColorAdd", timing));
}

// --- After the last new piece ---

void ZORPuzzleViewController::StartFinalStageOfAnimations() {
  if (result->puzzleProgress->IsCompleted()) return StartPuzzleCompleteAnimations();
  _awardAnimStage = Stage::OUTRO_INCOMPLETE;
  SlidePuzzleOut(animPuzzleSlideOutParams, {this, &ZORPuzzleViewController::OnAwardAnimationComplete});
}

// The lines between the pieces fade, and the whole picture lights up once.
void ZORPuzzleViewController::StartPuzzleCompleteAnimations() {
  _awardAnimStage = Stage::OUTRO_COMPLETE;
  StateChanged();
  const auto layout = currentlyDisplayedElement();
  Fade(layout->completeGroup, 0.0f, 1.0f, animPuzzleFadeOutBevelsParams);
  const engine::Color light{puzzleLightenAmount, puzzleLightenAmount, puzzleLightenAmount, 0.0f};
  const auto picture = layout->completeImage->material();
  running.Play(ZORMaterialColorNamedTweener::GetPooledTween(DARK, light, picture, "_ColorAdd",
                                                            animPuzzleLightenParams.Timing()));
  running.Play(
      ZORMaterialColorNamedTweener::GetPooledTween(light, DARK, picture, "_ColorAdd", animPuzzleDarkenParams.Timing()));
  running.After(animShowButtonsParams.delay, {this, &ZORPuzzleViewController::ShowWaysOut});
}

void ZORPuzzleViewController::ShowWaysOut() {
  areWaysOutShown = isAwardTextShown = true;
  StateChanged();
  const auto layout = currentlyDisplayedElement();
  const Params params = AtOnce(animShowButtonsParams);
  Fade(layout->buttonsContainer, 0.0f, 1.0f, params);
  Fade(layout->puzzleNameGroup, 0.0f, 1.0f, params);
  running.Play(ZORScaleTweener::GetPooledTween(glm::vec3(0.0f), FULL_SIZE, layout->awardText->transform(), false,
                                               AtOnce(animPiecePopInParams).Timing()));
  SetPuzzleCompleteLoopAudioActive(true);
}

void ZORPuzzleViewController::Fade(const engine::Ref<engine::CanvasGroup>& group, float from, float to,
                                   const Params& params) {
  group->alpha(from);  // the tween may start later
  running.Play(ZORCanvasGroupAlphaTweener::GetPooledTween(from, to, group, params.Timing()));
}

void ZORPuzzleViewController::SlidePuzzleIn(const Params& params, const engine::Callback<>& onComplete) {
  StateChanged();
  SlidePuzzle(true, params, onComplete);
}

void ZORPuzzleViewController::SlidePuzzleOut(const Params& params, const engine::Callback<>& onComplete) {
  if (std::exchange(isPuzzleSlideOutAnimating, true)) return;
  running.Finish();
  SetPuzzleCompleteLoopAudioActive(false);
  const auto layout = currentlyDisplayedElement();
  layout->completeEffect->SetActive(false);
  layout->buttonsContainer->interactable(false);
  SlidePuzzle(false, params, {this, [this, onComplete] {
                                isPuzzleSlideOutAnimating = false;
                                onComplete();
                              }});
}

// The buttons and words of a finished puzzle fade together with the puzzle.
void ZORPuzzleViewController::SlidePuzzle(bool isIn, const Params& params, const engine::Callback<>& onComplete) {
  const auto layout = currentlyDisplayedElement();
  const float from = isIn ? 0.0f : 1.0f, to = 1.0f - from;
  Fade(layout->puzzleGroup, from, to, params);
  if (areWaysOutShown) {
    Fade(layout->buttonsContainer, from, to, params);
    Fade(layout->awardTextGroup, from, to, params);
  }
  const engine::Ref<engine::RectTransform>& room = layout->puzzleRoom;
  const glm::vec2 away(0.0f, -room->rect().height * puzzleSlideOffsetRatio);
  running.Play(engine::Make<ZORGenericTweener>(
      ZORGenericTweener::PerformTweenFunction(
          room, [room, away, isIn](float t) { room->anchoredPosition(away * (isIn ? 1.0f - t : t)); }),
      params.Timing(onComplete)));
}

void ZORPuzzleViewController::SetPuzzleCompleteLoopAudioActive(bool isActive) {
  if (const auto playing = std::exchange(puzzleCompleteLoopAudioRequest, nullptr)) {
    ZORAudioManager::instance()->StopRequest(playing);
  }
  if (!isActive) return;
  puzzleCompleteLoopAudioRequest =
      Cues::instance()->puzzleCompleteLooping.Play(nullptr, 0.0f, ZORAudioRequest::INFINITE_LOOP);
}

// Players who don't take the picture as a background come back to this screen.
void ZORPuzzleViewController::ShowCustomizePreview() {
  ZORPuzzleManager::ShowCustomizePreview(result->puzzleProgress->puzzleDescriptor->imageCustomizationId,
                                         {this, &ZORPuzzleViewController::OnAwardAnimationComplete},
                                         {this, [this] {
                                            SlidePuzzleIn(AtOnce(animPuzzleSlideInParams), nullptr);
                                            SetPuzzleCompleteLoopAudioActive(true);
                                          }});
}

void ZORPuzzleViewController::OnAwardAnimationComplete() {
  if (std::exchange(_awardAnimStage, Stage::NOT_RUNNING) == Stage::NOT_RUNNING) return;
  ZORGameManagerBase::instance()->RemoveFrameRateLimiterBlocker(
      {this, &ZORPuzzleViewController::IsAwardAnimationOccurring});
  DismissView({.addTweenIfMissing = false, .playDefaultSound = false});
  std::exchange(awardAnimOnCompleteAction, nullptr)();
}

// --- Impatient players, and turned devices ---

// Players can't cut short the animation of their very first piece.
void ZORPuzzleViewController::AdvanceAnimation(bool isScreenSizeChange) {
  const auto puzzles = ZORPuzzleManager::instance();
  if (!isScreenSizeChange && puzzles && puzzles->GetNumPiecesEarned() <= 1) return;
  if (_awardAnimStage == Stage::INTRO) {
    running.Stop();
    piecesToCome.clear();
    pieceTexture = nullptr;
    isPuzzleShown = true;
    isAwardTextShown = false;
    timeOfIntroAdvance = ZORDateTime::Now();
    PlayLandingSound();
    DrawPuzzle();
    StartFinalStageOfAnimations();
  } else if (_awardAnimStage == Stage::OUTRO_INCOMPLETE) {
    const engine::TimeSpan since = ZORDateTime::Now() - timeOfIntroAdvance;
    if (!isScreenSizeChange || since < engine::TimeSpan() || since >= TURN_TIME) running.Finish();
  }
}

void ZORPuzzleViewController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  if (_awardAnimStage == Stage::OUTRO_COMPLETE) DrawPuzzle();
}

void ZORPuzzleViewController::ViewWillBeDismissed() {
  running.Stop();
  SetPuzzleCompleteLoopAudioActive(false);
  OnAwardAnimationComplete();
}

// --- Fields ---

void ZORPuzzleViewElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("puzzleRoom", puzzleRoom);
  fields.Needs("puzzleGroup", puzzleGroup);
  fields.Needs("puzzle", puzzle);
  fields.Needs("puzzleImage", puzzleImage);
  fields.Needs("completeImage", completeImage);
  fields.Needs("completeGroup", completeGroup);
  fields.Needs("newPiece", newPiece);
  fields.Needs("awardText", awardText);
  fields.Needs("pieceAwardParticleSystem", pieceAwardParticleSystem);
  fields.Needs("pieceAwardLandingParticleSystem", pieceAwardLandingParticleSystem);
  fields.Needs("puzzleNameText", puzzleNameText);
  fields.Needs("puzzleNameGroup", puzzleNameGroup);
  fields.Needs("awardTextGroup", awardTextGroup);
  fields.Needs("completeEffect", completeEffect);
  fields.Needs("buttonsContainer", buttonsContainer);
  fields.Needs("cancelButton", cancelButton);
  fields.Needs("previewButton", previewButton);
}

void ZORPuzzleViewController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("animPiecePopInParams", animPiecePopInParams);
  fields("animPuzzleSlideInParams", animPuzzleSlideInParams);
  fields("animPieceLandingParams", animPieceLandingParams);
  fields("animPieceFlashParams", animPieceFlashParams);
  fields("animPuzzleFadeOutBevelsParams", animPuzzleFadeOutBevelsParams);
  fields("animPuzzleLightenParams", animPuzzleLightenParams);
  fields("animPuzzleDarkenParams", animPuzzleDarkenParams);
  fields("animShowButtonsParams", animShowButtonsParams);
  fields("animPuzzleSlideOutParams", animPuzzleSlideOutParams);
  fields("piecePopInStartScale", piecePopInStartScale);
  fields("piecePopInEndScale", piecePopInEndScale);
  fields("puzzleSlideOffsetRatio", puzzleSlideOffsetRatio);
  fields("puzzleLightenAmount", puzzleLightenAmount);
}

}  // namespace ZOR
