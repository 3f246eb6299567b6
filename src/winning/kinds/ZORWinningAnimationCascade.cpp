#include "winning/kinds/ZORWinningAnimationCascade.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/gtx/norm.hpp>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/render/Camera.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/TransformExtensions.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORRotationTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORVertexColorTweener.h"

namespace ZOR {
namespace {

constexpr float SAFETY_SECONDS = 1.0f;  // the animation ends for certain this long after its planned end
constexpr float EXIT_SECONDS = 0.3f;
// How much of the playfield's shorter side a figure fills.
constexpr float FILL_3D = 0.8f;
constexpr float FILL_PORTRAIT = 0.95f;
constexpr float FILL_LANDSCAPE = 0.85f;
constexpr const char* POPUP_LAYER = "Card3D";

bool IsThere(glm::vec3 value, glm::vec3 target) {
  return glm::distance2(value, target) < 1e-10f;
}

}  // namespace

// --- The course ---

void ZORWinningAnimationCascade::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  isRunning(true);
  beginAnimationComplete = endAnimationStarted = endAnimationComplete = false;
  elapsedTime = 0.0f;
  StartAnimationTimer(totalDuration() + SAFETY_SECONDS);
  FlipAllCardsToFront();
  ResetAllCardsScaleToNormal();
  SetAllCardsVisibility(false, false);
  for (size_t i = 0; i < cardDestinations.size(); ++i) {
    Destination& destination = *cardDestinations[i];
    destination.index = i;
    destination.card->SetVisibility(true, false);
    if (animationIs3D || useDestinationZFor2DAnimation) continue;
    destination.position.z = static_cast<float>(cardDestinations.size() - i);
    TransformExtensions::SetLocalPositionZ(*destination.card->transform(), destination.position.z);
  }
  PositionCardsForBeginning();
  BuildFigure();
  BeginAnimation();
}

void ZORWinningAnimationCascade::DoUpdate(ZORTimeVals timeVals) {
  if (!isRunning()) return;
  const float seconds = timeVals.deltaGameTime();
  elapsedTime += seconds;
  const float performanceTime = elapsedTime - beginDuration;
  if (performanceTime >= 0.0f) {
    if (!beginAnimationComplete) {
      beginAnimationComplete = true;
      DoPerformanceAnimation();
    }
    if (performanceTime < performanceDuration) DoPerformanceUpdate(seconds, performanceTime);
  }
  if (!isRunning()) return;  // the derived class may have ended the animation
  if (performanceTime >= performanceDuration && !endAnimationStarted) {
    endAnimationStarted = true;
    DoEndAnimation();
  }
  if (elapsedTime >= totalDuration()) CancelSequence(true, false);
}

void ZORWinningAnimationCascade::CancelSequence(bool argPerformCallback, bool argImmediate) {
  if (!isRunning()) {
    if (argImmediate) CompleteAnimation(argPerformCallback);
    return;
  }
  // The cards are leaving already and will be gone in time.
  if (!argImmediate && endAnimationStarted && elapsedTime < totalDuration()) return;
  isRunning(false);
  const bool leavesNow = !endAnimationStarted;
  if (leavesNow) {
    endAnimationStarted = true;
    elapsedTime = beginDuration + performanceDuration;
    DoEndAnimation();
  }
  if (!leavesNow || argImmediate) {
    if (!endAnimationComplete) CompleteAnimation(argPerformCallback);
    return;
  }
  if (exitTimer) exitTimer->Stop();
  exitTimer = After(endDuration, [this, argPerformCallback] { CompleteAnimation(argPerformCallback); });
}

void ZORWinningAnimationCascade::CompleteAnimation(bool performCallback) {
  endAnimationComplete = true;
  CancelAllTweeners(true);
  TearDownFigure();
  Cleanup(performCallback);
}

void ZORWinningAnimationCascade::Cleanup(bool performCallback) {
  TearDownFigure();
  CancelAllTweeners(false);
  deck->ReorderCardsInHierarchy();
  if (cardCamera) cardCamera->Destroy();
  ZORWinningAnimationBase::Cleanup(performCallback);
}

// --- The figure ---

ZORWinningAnimationCascade::Destination& ZORWinningAnimationCascade::AddDestination(std::string name,
                                                                                    engine::Ref<ZORCard> card,
                                                                                    glm::vec3 position, float scale) {
  const auto destination = std::make_shared<Destination>();
  destination->name = std::move(name);
  destination->card = card;
  destination->position = position;
  destination->scale = glm::vec3(scale);
  return *cardDestinations.emplace_back(destination);
}

void ZORWinningAnimationCascade::BuildFigure() {
  nodeHierarchy = engine::SceneObject::Create("WinningAnimationCascade", deck->transform()->parent())->transform();
  nodeHierarchy->position(glm::vec3(0.0f));
  containerObject = engine::SceneObject::Create("Container", nodeHierarchy)->transform();
  if (cardDestinations.empty()) return;
  if (showsBesideCollectionPopup && !animationIs3D) ShowCardsBesidePopup();

  hierarchyBounds = {cardDestinations.front()->position, glm::vec3(0.0f)};
  for (const auto& destination : cardDestinations) {
    const auto node = engine::SceneObject::Create(destination->name, containerObject)->transform();
    node->localPosition(destination->position);
    node->localRotation(destination->rotation);
    node->localScale(destination->scale);
    destination->destination = node;
    hierarchyBounds.Encapsulate(BoundsOfCard(*destination));
  }
  if (autoAdjustCoordScale) FitFigure();
  nodeHierarchy->position(GetFigurePosition());
  for (const auto& destination : cardDestinations) destination->card->transform()->SetParent(destination->destination);
}

// The space that a card covers at its destination.
engine::Bounds ZORWinningAnimationCascade::BoundsOfCard(const Destination& cardDestination) const {
  const glm::vec3 size = glm::vec3(cardDestination.card->GetQuadSize(), 0.0f) * cardDestination.card->GetNormalScale();
  return engine::Bounds{glm::vec3(0.0f), size * 0.5f}.Placed(cardDestination.destination->localToWorld());
}

void ZORWinningAnimationCascade::FitFigure() {
  const float room = std::min(playfieldRect.width, playfieldRect.height);
  const glm::vec3 center = hierarchyBounds.center, size = hierarchyBounds.size();
  if (animationIs3D) {
    const float scale = FILL_3D * room / std::max(GetTurningWidth(), size.y + std::abs(center.y));
    nodeHierarchy->localScale(glm::vec3(scale));
    hierarchyBounds.extents *= scale;
    return;
  }
  containerObject->localPosition({-center.x, -center.y, 0.0f});
  const float scale = (isPortrait ? FILL_PORTRAIT : FILL_LANDSCAPE) * room / std::max(size.x, size.y);
  nodeHierarchy->localScale({scale, scale, 1.0f});
  hierarchyBounds.extents *= glm::vec3(scale, scale, 1.0f);
}

// The cards form a figure that turns about its upright axis. Returns how wide the screen must be for a whole turn.
float ZORWinningAnimationCascade::GetTurningWidth() const {
  float radius = 0.0f;
  for (const auto& destination : cardDestinations) {
    const engine::Bounds card = BoundsOfCard(*destination);
    const glm::vec3 far = glm::abs(card.center) + card.extents;
    radius = std::max(radius, std::hypot(far.x, far.z));
  }
  return 2.0f * radius;
}

// The popup for a new animation covers the table, so a second camera draws the cards in front of it.
void ZORWinningAnimationCascade::ShowCardsBesidePopup() {
  const engine::Ref<engine::Camera> tableCamera = engine::Camera::main();
  cardCamera = engine::SceneObject::Create("WinningAnimationCardCamera");
  cardCamera->transform()->localPosition({0.0f, 0.0f, -10.0f});
  const auto camera = cardCamera->AddComponent<engine::Camera>();
  camera->clearFlags(engine::ClearFlags::Nothing);
  camera->cullingMask(engine::Layers::Mask(POPUP_LAYER));
  if (tableCamera) camera->orthographicSize(tableCamera->orthographicSize());
  for (const auto& destination : cardDestinations) {
    destination->card->object()->layer(engine::Layers::FromName(POPUP_LAYER));
  }
}

engine::Ref<engine::Transform> ZORWinningAnimationCascade::Gather(
    const std::string& name, glm::vec3 position, std::span<const std::shared_ptr<Destination>> destinations) {
  const auto group = engine::SceneObject::Create(name, containerObject)->transform();
  group->localPosition(position);
  for (const auto& destination : destinations) destination->destination->SetParent(group);
  return group;
}

void ZORWinningAnimationCascade::ReturnCardsToDeck() {
  for (const auto& destination : cardDestinations) destination->card->transform()->SetParent(deck->transform());
}

void ZORWinningAnimationCascade::TearDownFigure() {
  if (!nodeHierarchy) return;
  ReturnCardsToDeck();
  nodeHierarchy->object()->Destroy();
  nodeHierarchy = containerObject = nullptr;
}

// --- The phases ---

float ZORWinningAnimationCascade::availablePerformanceDuration() const {
  if (!HasTimeLimit() || timeLimit() >= totalDuration()) return performanceDuration;
  return timeLimit() - beginDuration - endDuration;
}

void ZORWinningAnimationCascade::BeginAnimation() {
  float delay = 0.0f;
  for (const auto& destination : cardDestinations) {
    AnimateCardToDestination(*destination, beginCardDuration, delay);
    delay += beginInBetweenCardDelay;
  }
}

void ZORWinningAnimationCascade::AnimateCardToDestination(Destination& cardDestination, float duration, float delay) {
  const engine::Ref<engine::Transform> card = cardDestination.card->transform();
  const glm::vec3 scale = cardDestination.card->GetNormalScale();
  const ZORTweenTiming timing{.duration = duration, .delay = delay};
  if (!IsThere(card->localPosition(), glm::vec3(0.0f))) {
    AnimateToPosition(card->localPosition(), glm::vec3(0.0f), card, timing);
  }
  if (std::abs(card->localRotation().w) < 0.999999f) {
    AnimateToRotation(card->localEulerAngles(), glm::vec3(0.0f), card, Turn::ShortestPath, timing);
  }
  if (!IsThere(card->localScale(), scale)) AnimateToScale(card->localScale(), scale, card, timing);
}

void ZORWinningAnimationCascade::DoEndAnimation() {
  CancelAllTweeners(false);
  ReturnCardsToDeck();
  for (const auto& destination : cardDestinations) MoveCardToEndPosition(*destination);
}

ZORWinningAnimationCascade::Tween ZORWinningAnimationCascade::MoveCardToEndPosition(Destination& cardDestination) {
  const engine::Ref<engine::Transform> card = cardDestination.card->transform();
  const glm::vec3 from = card->localPosition();
  return AnimateToPosition(from, glm::vec3(GetExitPosition(), from.z), card, {.duration = EXIT_SECONDS});
}

ZORWinningAnimationCascade::Tween ZORWinningAnimationCascade::MoveCardBy(Destination& cardDestination, glm::vec2 offset,
                                                                         float duration, TweenEasing easing,
                                                                         float delay) {
  const engine::Ref<engine::Transform> card = cardDestination.card->transform();
  const glm::vec3 from = card->localPosition();
  return AnimateToPosition(from, from + glm::vec3(offset, 0.0f), card,
                           {.duration = duration, .delay = delay, .easing = easing});
}

// --- Tweens ---

ZORWinningAnimationCascade::Tween ZORWinningAnimationCascade::Track(const Tween& tween) {
  tweeners.emplace_back(tween);
  tween->Start();
  return tween;
}

ZORWinningAnimationCascade::Tween ZORWinningAnimationCascade::AnimateToPosition(
    glm::vec3 fromPosition, glm::vec3 toPosition, engine::Ref<engine::Transform> transform,
    const ZORTweenTiming& timing) {
  if (!transform) return nullptr;
  return Track(ZORPositionTweener::GetPooledTween(fromPosition, toPosition, transform, false, timing));
}

ZORWinningAnimationCascade::Tween ZORWinningAnimationCascade::AnimateToRotation(
    glm::vec3 fromRotation, glm::vec3 toRotation, engine::Ref<engine::Transform> transform, Turn turn,
    const ZORTweenTiming& timing) {
  if (!transform) return nullptr;
  for (int axis = 0; turn == Turn::ShortestPath && axis < 3; ++axis) {
    const float way = toRotation[axis] - fromRotation[axis];
    if (std::abs(way) > 180.0f) fromRotation[axis] += std::copysign(360.0f, way);
  }
  return Track(ZORRotationTweener::GetPooledTween(fromRotation, toRotation, transform, false, timing));
}

ZORWinningAnimationCascade::Tween ZORWinningAnimationCascade::AnimateToScale(glm::vec3 fromScale, glm::vec3 toScale,
                                                                             engine::Ref<engine::Transform> transform,
                                                                             const ZORTweenTiming& timing) {
  if (!transform) return nullptr;
  return Track(ZORScaleTweener::GetPooledTween(fromScale, toScale, transform, false, timing));
}

ZORWinningAnimationCascade::Tween ZORWinningAnimationCascade::AnimateToVertexColor(const engine::Color& startColor,
                                                                                   const engine::Color& toColor,
                                                                                   std::shared_ptr<engine::Mesh> mesh,
                                                                                   const ZORTweenTiming& timing) {
  if (!mesh) return nullptr;
  return Track(ZORVertexColorTweener::GetPooledTween(startColor, toColor, mesh, timing));
}

void ZORWinningAnimationCascade::CancelAllTweeners(bool tweenValueToEnd) {
  for (const engine::Ref<ZORTweenerBase>& tween : std::exchange(tweeners, {})) {
    if (tween) tween->Remove(tweenValueToEnd, false);
  }
}

}  // namespace ZOR
