#include "quarrow/QuarrowMiniShuffleButtonElements.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "tween/ZORScaleTweener.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/framework/widgets/ZORImageFlasher.h"

namespace ZOR {
namespace {

constexpr float VISIBILITY_FADE_SECONDS = 0.25f;
constexpr float PERFECT_WIN_SCALE = 1.5f;
constexpr float PERFECT_WIN_SECONDS = 0.5f;  // for growing, and the same time for shrinking

}  // namespace

ENGINE_COMPONENT(QuarrowMiniShuffleButtonElements)

void QuarrowMiniShuffleButtonElements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("miniShuffleButton", miniShuffleButton);
  fields.Needs("miniShuffleButtonCanvasGroup", miniShuffleButtonCanvasGroup);
  fields("miniShuffleButtonFlasher", miniShuffleButtonFlasher);
}

void QuarrowMiniShuffleButtonElements::SetMiniShuffleButtonVisibility(bool visible, bool animate) {
  if (visiblityTweener) visiblityTweener->EndTween(false, false);
  visiblityTweener = nullptr;
  miniShuffleButtonCanvasGroup->interactable(visible);
  const float alpha = visible ? 1.0f : 0.0f;
  if (!animate) {
    miniShuffleButtonCanvasGroup->alpha(alpha);
    return;
  }
  visiblityTweener = ZORCanvasGroupAlphaTweener::GetPooledTween(
      miniShuffleButtonCanvasGroup->alpha(), alpha, miniShuffleButtonCanvasGroup,
      {.duration = VISIBILITY_FADE_SECONDS, .onComplete = {this, [this] { visiblityTweener = nullptr; }}});
  visiblityTweener->Start();
}

void QuarrowMiniShuffleButtonElements::PerformMiniShufflePerfectWinAnimation() {
  const engine::Ref<engine::RectTransform> button = miniShuffleButton->rectTransform();
  if (miniShuffleScaleTweener) miniShuffleScaleTweener->EndTween(true, true);
  // The button stands at an edge of the screen and grows away from this edge.
  button->SetPivotInPlace({button->anchorMin().x, 0.5f});
  const glm::vec3 scale = button->localScale();
  miniShuffleScaleTweener = ZORScaleTweener::GetPooledTween(
      scale, {scale.x * PERFECT_WIN_SCALE, scale.y * PERFECT_WIN_SCALE, 1.0f}, button, false,
      {.duration = PERFECT_WIN_SECONDS,
       .easing = ZORTweenerBase::TweenEasing::QuadOut,
       .onComplete = {this, [this] { miniShuffleScaleTweener = nullptr; }},
       .playStyle = ZORTweenerBase::PlayStyle::PingPongOnce});
  miniShuffleScaleTweener->Start();
}

}  // namespace ZOR
