#pragma once

#include <cstdint>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Curve.h"
#include "engine/assets/Asset.h"
#include "tween/ZORTweenerBaseEnums.h"
#include "ui/framework/views/ZORAnchor.h"

namespace ZOR {

enum class ZORPresentationEasingStyle : int32_t { ZOR = 0, EngineCurve = 1 };
enum class ZORPresentationAnimationType : int32_t { Position = 0, AnimationClip = 1 };

constexpr auto NamesOf(ZORPresentationEasingStyle) {
  using E = ZORPresentationEasingStyle;
  return engine::Names<E>({{"ZOR", E::ZOR}, {"EngineCurve", E::EngineCurve}});
}
constexpr auto NamesOf(ZORPresentationAnimationType) {
  using E = ZORPresentationAnimationType;
  return engine::Names<E>({{"Position", E::Position}, {"AnimationClip", E::AnimationClip}});
}

// The opening or closing animation of a view: a slide between two places of the canvas, or an animation clip.
struct ZORPresentationParameter {
  using EasingStyle = ZORPresentationEasingStyle;
  using AnimationType = ZORPresentationAnimationType;

  static constexpr float DEFAULT_DURATION = 0.2f;
  static constexpr ZORAnchor DEFAULT_FROM_DIRECTION = ZORAnchor::Bottom;
  static constexpr ZORAnchor DEFAULT_TO_DIRECTION = ZORAnchor::Center;

  EasingStyle easingStyle = EasingStyle::ZOR;
  engine::Curve tweenCurve;  // used only with EasingStyle::EngineCurve
  ZORTweenerBaseTweenEasing tweenEasing = ZORTweenerBaseTweenEasing::Linear;
  AnimationType animationType = AnimationType::Position;
  float tweenDuration = DEFAULT_DURATION;            // in seconds, for a slide
  ZORAnchor fromDirection = DEFAULT_FROM_DIRECTION;  // None: the view's present place
  ZORAnchor toDirection = DEFAULT_TO_DIRECTION;
  engine::Ref<engine::AnimationClip> animClip;

  float GetDuration() const;
  void Fields(engine::FieldVisitor& fields);
};

// The opening and closing animations of a screen. Many screens share the same definition.
class ZORPresentationParams final : public engine::Definition {
 public:
  const ZORPresentationParameter& presentParameters() const { return _presentParameters; }
  const ZORPresentationParameter& dismissParameters() const { return _dismissParameters; }

  void Fields(engine::FieldVisitor& fields) override;

 private:
  ZORPresentationParameter _presentParameters;
  ZORPresentationParameter _dismissParameters{.fromDirection = ZORAnchor::Center, .toDirection = ZORAnchor::Bottom};
};

}  // namespace ZOR
