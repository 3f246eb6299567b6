#include "cards/ZORCard.h"

#include <algorithm>
#include <cmath>

#include "cards/ZORCardStack.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "foundation/TransformExtensions.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"
#include "tween/ZORShakeTween.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

// How far a shadow lies behind its card. The distance between two cards is larger, so the shadow falls on the card
// below.
constexpr float kShadowDepth = 0.05f;

// Each side of a card has four vertices. The first two are on the left as the viewer sees that side.
constexpr bool IsLeftVertex(size_t vertex) {
  return vertex % 4 < 2;
}

void PlayWhile(bool plays, const engine::Ref<engine::ParticleSystem>& effect) {
  if (!effect) return;
  if (plays) {
    effect->object()->SetActive(true);
    effect->Play();
  } else {
    effect->Stop(engine::WithChildren::Yes);
    effect->Clear();
    effect->object()->SetActive(false);
  }
}

// Returns the tween that moves the card, or null. With `mustEnd`, tweens that repeat for ever don't count.
std::shared_ptr<ZORPositionTweener> FindMovement(const engine::Ref<engine::Transform>& card, bool mustEnd) {
  for (const std::shared_ptr<ZORTweenerBase>& tween : ZORTweenManager::instance()->GetTweenersForTarget(card)) {
    using enum ZORTweenerBase::PlayStyle;
    if (tween->tweenCompleted() || (mustEnd && (tween->style() == Loop || tween->style() == PingPong))) continue;
    if (auto movement = std::dynamic_pointer_cast<ZORPositionTweener>(tween)) return movement;
  }
  return nullptr;
}

}  // namespace

// --- What it is ---

void ZORCard::Init(Rank argRank, Suit argSuit) {
  SetRankAndSuit(argRank, argSuit);
  _sideShown = Side::Front;
}

void ZORCard::SetRankAndSuit(Rank argRank, Suit argSuit) {
  _rank = argRank;
  _suit = argSuit;
}

ZORCardSuitColor ZORCard::suitColor() const {
  return _suit >= Suit::Spades && _suit <= Suit::Hearts ? GetStandardColorForSuit(_suit) : SuitColor::None;
}

int32_t ZORCard::CompareTo(const ZORCard& other) const {
  const auto place = [](const ZORCard& card) {
    return static_cast<int32_t>(card._suit) * static_cast<int32_t>(Rank::Total) + static_cast<int32_t>(card._rank);
  };
  return place(*this) - place(other);
}

std::string ZORCard::ToString() const {
  return engine::Format("[ZORCard: rank={0}, suit={1}]", engine::NameOf(_rank), engine::NameOf(_suit));
}

// --- Shape ---

void ZORCard::SetShadowGeometry(const ZORMeshComponents& argComponents) {
  _shadowComponents = argComponents;
  PutShadowBehind();
}

void ZORCard::PutShadowBehind() {
  if (!_shadowComponents.renderer) return;
  const bool isTurned = (transform()->localRotation() * glm::vec3(0.0f, 0.0f, 1.0f)).z < 0.0f;
  TransformExtensions::SetLocalPositionZ(*_shadowComponents.renderer->transform(),
                                         isTurned ? -kShadowDepth : kShadowDepth);
}

glm::vec2 ZORCard::GetQuadSize() const {
  if (!_cardComponents.filter) return glm::vec2(0.0f);
  return glm::abs(glm::vec2(_cardComponents.filter->sharedMesh()->vertices()[0])) * 2.0f;
}

void ZORCard::UpdateNormalScale(float argNormalScale) {
  if (argNormalScale == normalScale) return;
  normalScale = argNormalScale;
  ResetScaleToNormal();
}

void ZORCard::ResetScaleToNormal() {
  transform()->localScale(GetNormalScale());
}

void ZORCard::SetNormalRotationZ(float argRotationZ) {
  if (argRotationZ < 0.0f) {
    normalRotationZ = 360.0f - std::fmod(-argRotationZ, 360.0f);
  } else {
    normalRotationZ = std::fmod(argRotationZ, 360.0f);
  }
}

glm::quat ZORCard::GetRotationForSide(Side side) const {
  return side == Side::Front ? engine::FromEuler({0.0f, 0.0f, normalRotationZ})
                             : engine::FromEuler({0.0f, 180.0f, -normalRotationZ});
}

void ZORCard::SetRotation(glm::quat rotation) {
  transform()->localRotation(rotation);
  PutShadowBehind();
}

engine::Rect ZORCard::GetHitRect() const {
  return ZORUtil::CreateRectWithSizeAndCenter(GetQuadSize() * normalScale, transform()->position());
}

// --- Sides ---

void ZORCard::SetSideShownDataOnly(Side value) {
  _sideShown = value;
  PlaySideEffects(true);
}

void ZORCard::PlaySideEffects(bool visible) {
  PlayWhile(visible && _sideShown == Side::Front, frontParticle);
  PlayWhile(visible && _sideShown == Side::Back, backParticle);
}

std::shared_ptr<ZORScaleTweener> ZORCard::FlipToSide(Side argSideToShow, const ZORCardFlip& flip) {
  const bool hasWork = flip.forceFlip || argSideToShow != _sideShown || (!flip.animate && animatingFlip);
  if (!hasWork) return flipTweeners[1];

  SetSideShownDataOnly(argSideToShow);
  if (animatingFlip) {
    for (const auto& half : flipTweeners) {
      if (half) half->Remove(true, false);
    }
  }
  if (!flip.animate) {
    ResetRotation();
    FinishFlip();
    return flipTweeners[1];
  }

  const glm::vec3 edge{0.1f * normalScale, flip.midYScale * normalScale, 1.0f};
  const float half = flip.duration * 0.5f;
  const engine::Callback<> turn(this, &ZORCard::ResetRotation), finish(this, &ZORCard::FinishFlip);
  StartFlipHalf(0, transform()->localScale(), edge,
                {.duration = half, .delay = flip.delay, .easing = flip.tweenFirst, .onComplete = turn});
  StartFlipHalf(1, edge, GetNormalScale(),
                {.duration = half, .delay = half + flip.delay, .easing = flip.tweenSecond, .onComplete = finish});
  animatingFlip = true;
  return flipTweeners[1];
}

void ZORCard::StartFlipHalf(size_t half, glm::vec3 from, glm::vec3 to, const ZORTweenTiming& timing) {
  flipTweeners[half] = ZORScaleTweener::GetPooledTween(from, to, transform(), false, timing);
  flipTweeners[half]->onTweenCleanup += {this, [this, half](engine::Ref<ZORTweenerBase> tween) {
                                           if (tween == flipTweeners[half].get()) flipTweeners[half] = nullptr;
                                         }};
  flipTweeners[half]->Start();
}

void ZORCard::FinishFlip() {
  animatingFlip = false;
  const auto logic = ZORGameLogic::instance();
  if (logic) engine::Guard("onCardFlipped", [&] { logic->onCardFlipped.Trigger(this); });
}

// --- Movement ---

void ZORCard::DoInvalidMoveShake(bool bringToFront) {
  const int32_t index = _myStack->GetCardIndex(this);
  const float depthBelow = (*_myStack)[std::max(index - 1, 0)]->transform()->localPosition().z;
  ZORTweenManager::instance()->RemoveTweenersForTarget(transform(), true, true);
  if (bringToFront) TransformExtensions::SetLocalPositionZ(*transform(), std::min(depthBelow, 5.0f) - 0.1f);

  const float distance = ZAVUIManagerBase::isTablet() ? SHAKE_DISTANCE_TABLET : SHAKE_DISTANCE_PHONE;
  ZORTweenTiming timing{.duration = SHAKE_DURATION};
  if (bringToFront) {
    timing.onComplete = {this, [this] {
                           if (!_myStack) return;
                           TransformExtensions::SetLocalPositionZ(*transform(), _myStack->GetPositionForCard(this).z);
                         }};
  }
  ZORShakeTween::GetPooledTween(NUMBER_OF_TIMES_TO_SHAKE, {distance * transform()->localScale().x, 0.0f, 0.0f},
                                transform(), timing)
      ->Start();
}

void ZORCard::CancelAllAnimations(bool tweenValueToEnd, bool callOnComplete) {
  ZORTweenManager::instance()->RemoveTweenersForTarget(transform(), tweenValueToEnd, callOnComplete);
  ResetScaleToNormal();
  animatingFlip = false;
  ResetRotation();
  StopHorizColorWipeAnimation(tweenValueToEnd);
  if (didOverrideSortingLayer) {
    _cardComponents.renderer->sortingOrder(DEFAULT_CARD_ORDER_IN_LAYER);
    didOverrideSortingLayer = false;
  }
  onAnimationsCancelled.Trigger();
}

bool ZORCard::IsMoving() const {
  return FindMovement(transform(), false) != nullptr;
}

glm::vec3 ZORCard::GetLocalPositionAfterAnimationCompletes() const {
  const auto movement = FindMovement(transform(), true);
  if (!movement) return transform()->localPosition();
  return movement->style() == ZORTweenerBase::PlayStyle::Once ? movement->to() : movement->from();
}

// --- Colour, order and visibility ---

bool ZORCard::GetVisibility() const {
  return _cardComponents.renderer && _cardComponents.renderer->enabled();
}

void ZORCard::SetVisibility(bool visible, bool alsoSetShadowVisibility) {
  _cardComponents.renderer->enabled(visible);
  if (alsoSetShadowVisibility) SetShadowVisibility(visible);
  PlaySideEffects(visible);
  onVisibilityChanged.Trigger(visible);
}

void ZORCard::SetShadowVisibility(bool visible) {
  if (_shadowComponents.renderer) _shadowComponents.renderer->enabled(visible);
}

void ZORCard::OverrideOrderInLayer(int32_t order) {
  _cardComponents.renderer->sortingOrder(order);
  didOverrideSortingLayer = true;
}

void ZORCard::SetVertexColorPerSide(const engine::Color& leftSideColor, const engine::Color& rightSideColor) {
  if (!_cardComponents.filter) return;
  std::vector<engine::Color>& colors = _cardComponents.filter->sharedMesh()->colors();
  for (size_t i = 0; i < colors.size(); ++i) colors[i] = IsLeftVertex(i) ? leftSideColor : rightSideColor;
}

engine::Color ZORCard::GetLeftVertexColor() const {
  return _cardComponents.filter->sharedMesh()->colors()[0];
}

engine::Color ZORCard::GetRightVertexColor() const {
  return _cardComponents.filter->sharedMesh()->colors()[2];
}

void ZORCard::SetSelected(bool argSelected) {
  if (argSelected == selected) return;
  selected = argSelected;
  const float value = selected ? SELECTED_COLOR_VALUE : 1.0f;
  SetVertexColor({value, value, value, 1.0f});
}

void ZORCard::SetShadowVertColor(const engine::Color& argNewColor) {
  ZORUtil::SetVertexColor(*_shadowComponents.filter->sharedMesh(), argNewColor);
}

void ZORCard::StartHorizColorWipeAnimation(const engine::Color& argStartColor, const engine::Color& argEndColor,
                                           float argDuration, float argDelay) {
  colorWipe = {true, -argDelay, argDuration, argStartColor, argEndColor};
}

void ZORCard::StopHorizColorWipeAnimation(bool argApplyEndColor) {
  if (!colorWipe.isActive) return;
  colorWipe.isActive = false;
  if (argApplyEndColor) SetVertexColor(colorWipe.end);
}

void ZORCard::DoUpdate(ZORTimeVals timeVals) {
  if (!colorWipe.isActive) return;
  colorWipe.elapsed += timeVals.deltaGameTime();
  if (colorWipe.elapsed >= colorWipe.duration) {
    StopHorizColorWipeAnimation(true);
    return;
  }
  const float half = colorWipe.duration * 0.5f;
  const auto colorAt = [this, half](float elapsed) {
    return Mix(colorWipe.start, colorWipe.end, std::clamp(elapsed / half, 0.0f, 1.0f));
  };
  SetVertexColorPerSide(colorAt(colorWipe.elapsed), colorAt(colorWipe.elapsed - half));
}

void ZORCard::CopyCard(const ZORCard& argSourceCard, ZORCard& argTargetCard,
                       ZORMeshComponents::Materials argMaterials) {
  argTargetCard.SetRankAndSuit(argSourceCard._rank, argSourceCard._suit);
  argTargetCard.normalScale = argSourceCard.normalScale;
  argTargetCard.transform()->localScale(argSourceCard.transform()->localScale());
  ZORMeshComponents::CopyMeshComponents(argSourceCard._cardComponents, argTargetCard._cardComponents, argMaterials);
  argTargetCard.FlipToSide(argSourceCard._sideShown);
}

}  // namespace ZOR
