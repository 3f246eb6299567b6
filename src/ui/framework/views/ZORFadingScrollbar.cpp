#include "ui/framework/views/ZORFadingScrollbar.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"

namespace ZOR {

ENGINE_COMPONENT(ZORFadingScrollbar)

void ZORFadingScrollbar::OnEnable() {
  curState = State::Hiding;
  timeUntilHide = 0.0f;
  SetAlpha(0.0f);
  targetScrollingArea->onValueChanged += {this, &ZORFadingScrollbar::OnScrolled};
  if (showOnEnable) OnScrolled();
}

void ZORFadingScrollbar::OnDisable() {
  if (targetScrollingArea) targetScrollingArea->onValueChanged -= {this, &ZORFadingScrollbar::OnScrolled};
}

void ZORFadingScrollbar::OnScrolled() {
  curState = State::Showing;
  timeUntilHide = hideWaitDuration;
}

void ZORFadingScrollbar::OnFrame() {
  const float seconds = engine::Clock::unscaledDeltaTime();
  if (timeUntilHide > 0.0f) {
    timeUntilHide -= seconds;
    if (timeUntilHide <= 0.0f) curState = State::Hiding;
  }
  const float change = curState == State::Showing ? fadeInSpeed : -fadeOutSpeed;
  const float alpha = std::clamp(curAlpha + change * seconds, 0.0f, 1.0f);
  if (alpha != curAlpha) SetAlpha(alpha);
}

void ZORFadingScrollbar::SetAlpha(float alpha) {
  curAlpha = alpha;
  targetImage->color(colorVisible.WithAlpha(alpha));
}

void ZORFadingScrollbar::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("targetScrollingArea", targetScrollingArea);
  fields.Needs("targetImage", targetImage);
  fields("colorVisible", colorVisible);
  fields("showOnEnable", showOnEnable);
  fields("hideWaitDuration", hideWaitDuration);
  fields("fadeInSpeed", fadeInSpeed);
  fields("fadeOutSpeed", fadeOutSpeed);
}

}  // namespace ZOR
