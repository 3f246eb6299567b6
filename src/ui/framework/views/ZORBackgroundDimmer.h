#pragma once

#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class Graphic;
}  // namespace engine

namespace ZOR {

class ZAVUIGraphicColorTweener;

enum class Dimming : uint8_t { Fade, Instant };

// Darkens the screen behind a popup and reports taps beside the popup. The UI manager controls all dimmers.
class ZORBackgroundDimmer : public engine::Component {
 public:
  using OnBackgroundDimmerClicked = engine::Callback<engine::Ref<ZORBackgroundDimmer>>;

  static constexpr engine::Color DEFAULT_GLOBAL_END_COLOR{0.0f, 0.0f, 0.0f, 0.75f};

  OnBackgroundDimmerClicked onClicked;

  bool isVisible() const;
  float darkness() const;  // from 0 to 1 for black, also in the middle of a fade
  engine::Color GetEndColor() const { return useCustomEndColor ? endColor : DEFAULT_GLOBAL_END_COLOR; }

  void Dim(Dimming how = Dimming::Fade);
  void Clear(Dimming how = Dimming::Fade);
  // Makes the dimmer completely black. Used by screens that stay within the safe area: the black hides the game at the
  // screen's edges.
  void SetupSpecialFullscreenDim();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void OnEventTriggerClicked();
  void OnWake() override;
  void OnDisable() override;

 private:
  static constexpr float OVER_SIZE_DIM_SCALE = 2.0f;

  void Fade(const engine::Color& to, ZORTweenerBaseTweenEasing easing);
  void EndFade();
  void OnFadeEnded();

  engine::Ref<engine::Graphic> target;
  bool useCustomEndColor = false;
  engine::Color endColor{0.0f, 0.0f, 0.0f, 0.5f};
  float tweenDuration = 0.2f;
  float tweenDelay = 0.0f;
  ZORTweenerBaseTweenEasing tweenEasingTypeIn = ZORTweenerBaseTweenEasing::IOSEaseOut;
  ZORTweenerBaseTweenEasing tweenEasingTypeOut = ZORTweenerBaseTweenEasing::IOSEaseOut;
  std::shared_ptr<ZAVUIGraphicColorTweener> tweener;  // used again for each fade
  bool isFirstDim = true;
};

}  // namespace ZOR
