#include "events/royalgarden/ZORRoyalGardenCellViews.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/core/Random.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Fields.h"
#include "tween/ZOREngineAnimationTweener.h"

namespace ZOR {
namespace {

using engine::Callback;

constexpr int RAISED_SORTING_ORDER = 100;

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenDirtCellView)
ENGINE_COMPONENT(ZORRoyalGardenFlowerCellView)
ENGINE_COMPONENT(ZORRoyalGardenDecorationCellView)

ZORRoyalGardenCellViewBase::Tween ZORRoyalGardenCellViewBase::Play(const engine::Ref<engine::ClipPlayer>& player,
                                                                   const engine::Ref<engine::AnimationClip>& clip,
                                                                   float delay, const Callback<>& show,
                                                                   const Callback<>& onEnded) {
  const Callback<> onComplete{player, [show, onEnded] {
                                show();  // needed if the tween is finished before it has begun
                                onEnded();
                              }};
  const auto tween =
      ZOREngineAnimationTweener::GetPooledTween(player, clip, {.delay = delay, .onComplete = onComplete});
  if (show) tween->onTweenBegan += show;
  return tween;
}

void ZORRoyalGardenCellViewBase::Pose(engine::ClipPlayer& player, const engine::Ref<engine::AnimationClip>& clip,
                                      float share) {
  player.AddClip(clip);
  player.PoseNormalized(clip->clipName(), share);
}

// --- Weeds and lawn ---

void ZORRoyalGardenDirtCellView::OnWake() {
  ZORRoyalGardenCellViewBase::OnWake();
  weeds->sprite(weedsLooks[engine::Random::General().Next(0, static_cast<int32_t>(weedsLooks.size()))]);
}

void ZORRoyalGardenDirtCellView::ResetVisualState(const Garden& garden) {
  weedsLayer->object()->SetActive(!garden.rewardCollected && !garden.IsRevealed(gridPos.x, gridPos.y));
  grassLayer->object()->SetActive(garden.rewardCollected && !isUnderPath);
  Pose(*weedsLayer, clearWeedsAnimClip, 0.0f);
  Pose(*grassLayer, boardCompletedGrassAnimClip, 1.0f);
}

ZORRoyalGardenCellViewBase::Tween ZORRoyalGardenDirtCellView::GetClearWeedsTween(float argDelay) {
  return Play(weedsLayer, clearWeedsAnimClip, argDelay, nullptr,
              {this, [this] { weedsLayer->object()->SetActive(false); }});
}

// When the player taps an empty cell, its weeds show up for a moment as a "no".
ZORRoyalGardenCellViewBase::Tween ZORRoyalGardenDirtCellView::GetInvalidTapTween() {
  weedsLayer->object()->SetActive(true);
  return Play(weedsLayer, invalidTapAnimClip, 0.0f, nullptr,
              {this, [this] { weedsLayer->object()->SetActive(false); }});
}

ZORRoyalGardenCellViewBase::Tween ZORRoyalGardenDirtCellView::GetHintTween() {
  return Play(weedsLayer, hintAnimClip, 0.0f);
}

void ZORRoyalGardenDirtCellView::SetRaised(bool isRaised) {
  weeds->sortingOrder(weeds->sortingOrder() + (isRaised ? RAISED_SORTING_ORDER : -RAISED_SORTING_ORDER));
}

ZORRoyalGardenCellViewBase::Tween ZORRoyalGardenDirtCellView::GetBoardCompletedTween(float argDelay) {
  return Play(grassLayer, boardCompletedGrassAnimClip, argDelay,
              {this, [this] { grassLayer->object()->SetActive(true); }});
}

void ZORRoyalGardenDirtCellView::Fields(engine::FieldVisitor& fields) {
  ZORRoyalGardenCellViewBase::Fields(fields);
  fields.Needs("weedsLayer", weedsLayer);
  fields.Needs("grassLayer", grassLayer);
  fields.Needs("weeds", weeds);
  fields.Needs("weedsLooks", weedsLooks);
  fields.Needs("clearWeedsAnimClip", clearWeedsAnimClip);
  fields.Needs("invalidTapAnimClip", invalidTapAnimClip);
  fields.Needs("hintAnimClip", hintAnimClip);
  fields.Needs("boardCompletedGrassAnimClip", boardCompletedGrassAnimClip);
}

// --- Flowers ---

void ZORRoyalGardenFlowerCellView::OnWake() {
  ZORRoyalGardenCellViewBase::OnWake();
  const auto draw = [](glm::vec2 range) { return engine::Random::General().NextFloat(range.x, range.y); };
  for (const auto& flower : smallFlowerContainers) {
    flower->localScale(glm::vec3(draw(flowerRandomScaleRange)));
    flower->localEulerAngles({0.0f, 0.0f, draw(flowerRandomRotationRange)});
  }
}

void ZORRoyalGardenFlowerCellView::SetBlossom(std::shared_ptr<engine::Sprite> sprite) {
  blossom->sprite(std::move(sprite));
}

void ZORRoyalGardenFlowerCellView::ResetVisualState(const Garden& garden) {
  const bool isFound = garden.rewardCollected || garden.IsRevealed(gridPos.x, gridPos.y);
  flowerLayer->object()->SetActive(isFound);
  grassLayer->object()->SetActive(isFound);
  if (!isFound) return;
  const auto* piece = garden.GetPieceAtPosition(gridPos.x, gridPos.y);
  const bool isWhole = garden.rewardCollected || (piece && garden.IsPieceFullyRevealed(*piece));
  Pose(*flowerLayer,
       garden.rewardCollected ? boardCompletedFlowerAnimClip
       : isWhole              ? pieceCompletedFlowerAnimClip
                              : revealFlowerAnimClip,
       1.0f);
  Pose(*grassLayer, isWhole ? pieceCompletedGrassAnimClip : revealGrassAnimClip, 1.0f);
}

std::vector<ZORRoyalGardenCellViewBase::Tween> ZORRoyalGardenFlowerCellView::GetRevealTweens(float argDelay) {
  return {Play(flowerLayer, revealFlowerAnimClip, argDelay,
               {this,
                [this] {
                  flowerLayer->object()->SetActive(true);
                  grassLayer->object()->SetActive(true);
                }}),
          Play(grassLayer, revealGrassAnimClip, argDelay)};
}

std::vector<ZORRoyalGardenCellViewBase::Tween> ZORRoyalGardenFlowerCellView::GetPieceCompletedTweens(float argDelay) {
  return {Play(flowerLayer, pieceCompletedFlowerAnimClip, argDelay),
          Play(grassLayer, pieceCompletedGrassAnimClip, argDelay)};
}

ZORRoyalGardenCellViewBase::Tween ZORRoyalGardenFlowerCellView::GetBoardCompletedTween(float argDelay) {
  return Play(flowerLayer, boardCompletedFlowerAnimClip, argDelay);
}

void ZORRoyalGardenFlowerCellView::PerformBoardCompletedTween(float argDelay) {
  GetBoardCompletedTween(argDelay)->Start();
}

void ZORRoyalGardenFlowerCellView::Fields(engine::FieldVisitor& fields) {
  ZORRoyalGardenCellViewBase::Fields(fields);
  fields("smallFlowerContainers", smallFlowerContainers);
  fields("flowerRandomScaleRange", flowerRandomScaleRange);
  fields("flowerRandomRotationRange", flowerRandomRotationRange);
  fields.Needs("flowerLayer", flowerLayer);
  fields.Needs("grassLayer", grassLayer);
  fields.Needs("blossom", blossom);
  fields.Needs("revealFlowerAnimClip", revealFlowerAnimClip);
  fields.Needs("pieceCompletedFlowerAnimClip", pieceCompletedFlowerAnimClip);
  fields.Needs("boardCompletedFlowerAnimClip", boardCompletedFlowerAnimClip);
  fields.Needs("revealGrassAnimClip", revealGrassAnimClip);
  fields.Needs("pieceCompletedGrassAnimClip", pieceCompletedGrassAnimClip);
}

// --- Decorations ---

void ZORRoyalGardenDecorationCellView::ResetVisualState(const Garden& garden) {
  decorationLayer->object()->SetActive(garden.rewardCollected);
  Pose(*decorationLayer, revealDecorationAnimClip, 1.0f);
}

ZORRoyalGardenCellViewBase::Tween ZORRoyalGardenDecorationCellView::GetBoardCompletedTween(float argDelay) {
  return Play(decorationLayer, revealDecorationAnimClip, argDelay,
              {this, [this] { decorationLayer->object()->SetActive(true); }});
}

void ZORRoyalGardenDecorationCellView::Fields(engine::FieldVisitor& fields) {
  ZORRoyalGardenCellViewBase::Fields(fields);
  fields.Needs("decorationLayer", decorationLayer);
  fields.Needs("revealDecorationAnimClip", revealDecorationAnimClip);
}

}  // namespace ZOR
