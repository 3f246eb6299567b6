#include "ui/game/header/ZORHintsBannerController.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/RectTransformExtensions.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"

namespace ZOR {

using Elements = ZORHintsBannerElements;

ENGINE_COMPONENT(ZORHintsBannerController)

void ZORHintsBannerController::SetHintText(const std::string& text) {
  ForEachLayout([&text](Elements& view) { view.hintLabel->text(text); });
}

void ZORHintsBannerController::ShowBannerWithText(const std::string& text, float fadeInSeconds, float showSeconds,
                                                  float fadeOutSeconds, const engine::Callback<>& onFadeOutCompleted) {
  SetHintText(text);
  hintFadeTarget->alpha(0.0f);
  const auto fade = [this](std::shared_ptr<ZORCanvasGroupAlphaTweener>& tween, float from, float to, float seconds,
                           float delay) {
    if (!tween) {
      tween = engine::Make<ZORCanvasGroupAlphaTweener>(
          from, to, hintFadeTarget, ZORTweenTiming{.easing = ZORTweenerBase::TweenEasing::IOSEaseInOut});
    }
    tween->duration(seconds);
    tween->delay(delay);
    tween->Start();
  };
  fade(fadeInTweener, 0.0f, 1.0f, fadeInSeconds, 0.0f);
  if (fadeOutSeconds >= 0.0f) {
    fade(fadeOutTweener, 1.0f, 0.0f, fadeOutSeconds, fadeInSeconds + showSeconds);
    fadeOutTweener->onTweenCompleted += onFadeOutCompleted;
  }
  object()->SetActive(true);
}

void ZORHintsBannerController::CancelHintUI() {
  for (auto* tween : {&fadeInTweener, &fadeOutTweener}) {
    if (*tween) (*tween)->Remove(false, false);
    *tween = nullptr;
  }
  object()->SetActive(false);
}

void ZORHintsBannerController::SetCanvasPosition(float x, float y) {
  ForEachLayout([x, y](Elements& view) { view.rectTransform()->anchoredPosition({x, y}); });
}

float ZORHintsBannerController::GetHeight() const {
  return currentlyDisplayedElement()->hintBanner->rectTransform()->size().y;
}

void ZORHintsBannerController::SetWidth(float width) {
  RectTransformExtensions::SetSizeDeltaX(*currentlyDisplayedElement()->hintBanner->rectTransform(), width);
}

void ZORHintsBannerController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutUI::Fields(fields);
  fields.Needs("hintFadeTarget", hintFadeTarget);
}

}  // namespace ZOR
