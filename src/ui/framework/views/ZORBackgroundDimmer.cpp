#include "ui/framework/views/ZORBackgroundDimmer.h"

#include "engine/core/Object.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerTrigger.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/GameObjectExtensions.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORTweenManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORBackgroundDimmer)

namespace {
constexpr engine::Color kTransparentBlack{0.0f, 0.0f, 0.0f, 0.0f};
}

void ZORBackgroundDimmer::OnWake() {
  GameObjectExtensions::AddOrGetComponentIfExists<engine::PointerTrigger>(*target->object())
      ->On(engine::PointerKind::Click)
      .Subscribe({this, &ZORBackgroundDimmer::OnEventTriggerClicked});
  tweener = engine::Make<ZAVUIGraphicColorTweener>(
      kTransparentBlack, DEFAULT_GLOBAL_END_COLOR, target,
      ZORTweenTiming{.duration = tweenDuration, .delay = tweenDelay, .easing = tweenEasingTypeIn});
}

void ZORBackgroundDimmer::OnDisable() {
  EndFade();
  OnFadeEnded();
}

bool ZORBackgroundDimmer::isVisible() const {
  return target->enabled() && target->alpha() > 0.01f;
}

float ZORBackgroundDimmer::darkness() const {
  return target->enabled() ? target->alpha() : 0.0f;
}

void ZORBackgroundDimmer::Dim(Dimming how) {
  const engine::Color end = GetEndColor();
  if (end.a > 0.0f) target->enabled(true);
  target->takesTouches(true);
  // The dark picture is larger than the screen, because the screen may be turned or shaken.
  target->transform()->localScale({OVER_SIZE_DIM_SCALE, OVER_SIZE_DIM_SCALE, 1.0f});
  if (how == Dimming::Instant) {
    EndFade();
    target->color(end);
  } else {
    if (isFirstDim) target->color(kTransparentBlack);
    Fade(end, tweenEasingTypeIn);
  }
  isFirstDim = false;
}

// Touches reach the game at once, even while the darkness still fades.
void ZORBackgroundDimmer::Clear(Dimming how) {
  target->takesTouches(false);
  if (how == Dimming::Fade && target->alpha() != 0.0f) {
    Fade(kTransparentBlack, tweenEasingTypeOut);
    return;
  }
  EndFade();
  target->color(kTransparentBlack);
  target->enabled(false);
}

void ZORBackgroundDimmer::Fade(const engine::Color& to, ZORTweenerBaseTweenEasing easing) {
  const engine::Color from = target->color();
  EndFade();
  tweener->from(from);
  tweener->to(to);
  tweener->duration(tweenDuration);
  tweener->easing(easing);
  tweener->SetOnTweenCompleted({this, &ZORBackgroundDimmer::OnFadeEnded});
  ZORTweenManager::instance()->ResetTweener(tweener);
  tweener->Start();
}

void ZORBackgroundDimmer::EndFade() {
  if (tweener && tweener->tweenRunning()) tweener->Remove(true, false);
}

// A picture that has faded out completely is switched off, or it would still take touches.
void ZORBackgroundDimmer::OnFadeEnded() {
  if (target && target->alpha() == 0.0f) target->enabled(false);
}

void ZORBackgroundDimmer::SetupSpecialFullscreenDim() {
  useCustomEndColor = true;
  endColor = engine::Color::Black;
  tweenEasingTypeIn = ZORTweenerBaseTweenEasing::CubeIn;
  tweenEasingTypeOut = ZORTweenerBaseTweenEasing::CubeOut;
  tweenDuration = 0.35f;
}

void ZORBackgroundDimmer::OnEventTriggerClicked() {
  DelegateExtensions::InvokeNullCheck(onClicked, engine::Ref<ZORBackgroundDimmer>(this));
}

void ZORBackgroundDimmer::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("target", target);
  fields("useCustomEndColor", useCustomEndColor);
  fields("endColor", endColor);
  fields("tweenDuration", tweenDuration);
  fields("tweenDelay", tweenDelay);
  fields("tweenEasingTypeIn", tweenEasingTypeIn);
  fields("tweenEasingTypeOut", tweenEasingTypeOut);
}

}  // namespace ZOR
