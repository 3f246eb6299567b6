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

// One way for a view to come or go: it slides between two places of the canvas, or plays a clip.
struct ZORPresentationParameter {
  using EasingStyle = ZORPresentationEasingStyle;
  using AnimationType = ZORPresentationAnimationType;

  static constexpr float DEFAULT_DURATION = 0.2f;
  static constexpr ZORAnchor DEFAULT_FROM_DIRECTION = ZORAnchor::Bottom;
  static constexpr ZORAnchor DEFAULT_TO_DIRECTION = ZORAnchor::Center;

  EasingStyle easingStyle = EasingStyle::ZOR;
  engine::Curve tweenCurve;  // counts only with EngineCurve
  ZORTweenerBaseTweenEasing tweenEasing = ZORTweenerBaseTweenEasing::Linear;
  AnimationType animationType = AnimationType::Position;
  float tweenDuration = DEFAULT_DURATION;            // of a slide
  ZORAnchor fromDirection = DEFAULT_FROM_DIRECTION;  // None: where it stands
  ZORAnchor toDirection = DEFAULT_TO_DIRECTION;
  engine::Ref<engine::AnimationClip> animClip;

  // Of the clip, when it plays one.
  float GetDuration() const;
  void Fields(engine::FieldVisitor& fields);
};

// How a screen comes in and goes out. Many screens share one of these files.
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
