#include <cmath>
#include <numbers>

#include "tween/ZORTweenerBase.h"

namespace ZOR {

namespace {

constexpr double kOvershoot = 1.70158f;  // makes the Back easings overshoot by about a tenth

double BackCurve(double t) {
  return t * t * ((kOvershoot + 1.0) * t - kOvershoot);
}

// Runs the easing in the first half of the time, and the same easing backwards in the second half.
template <class In>
float InOut(float t, In in) {
  if (t <= 0.5f) return static_cast<float>(0.5 * in(2.0 * t));
  return static_cast<float>(0.5 + 0.5 * (1.0 - in(2.0 - 2.0 * t)));
}

}  // namespace

float ZORTweenerBase::EaseValue(TweenEasing argEaseStyle, float argTweenFactor) {
  switch (argEaseStyle) {
    case TweenEasing::Linear:
      return argTweenFactor;
    case TweenEasing::BackIn:
      return BackIn(argTweenFactor);
    case TweenEasing::BackOut:
      return BackOut(argTweenFactor);
    case TweenEasing::BackInOut:
      return BackInOut(argTweenFactor);
    case TweenEasing::CubeIn:
      return CubeIn(argTweenFactor);
    case TweenEasing::CubeOut:
      return CubeOut(argTweenFactor);
    case TweenEasing::CubeInOut:
      return CubeInOut(argTweenFactor);
    case TweenEasing::ElasticIn:
      return ElasticIn(argTweenFactor, 1.0f);
    case TweenEasing::ElasticOut:
      return ElasticOut(argTweenFactor, 1.0f);
    case TweenEasing::ElasticInOut:
      return ElasticInOut(argTweenFactor, 1.0f);
    case TweenEasing::ExpoIn:
      return ExpoIn(argTweenFactor);
    case TweenEasing::ExpoOut:
      return ExpoOut(argTweenFactor);
    case TweenEasing::ExpoInOut:
      return ExpoInOut(argTweenFactor);
    case TweenEasing::QuadIn:
      return QuadIn(argTweenFactor);
    case TweenEasing::QuadOut:
      return QuadOut(argTweenFactor);
    case TweenEasing::QuadInOut:
      return QuadInOut(argTweenFactor);
    case TweenEasing::SineIn:
      return SineIn(argTweenFactor);
    case TweenEasing::SineOut:
      return SineOut(argTweenFactor);
    case TweenEasing::SineInOut:
      return SineInOut(argTweenFactor);
    case TweenEasing::IOSEaseIn:
      return IOSEaseIn(argTweenFactor);
    case TweenEasing::IOSEaseOut:
      return IOSEaseOut(argTweenFactor);
    case TweenEasing::IOSEaseInOut:
      return IOSEaseInOut(argTweenFactor);
    case TweenEasing::QuarticIn:
      return QuarticIn(argTweenFactor);
    case TweenEasing::QuarticOut:
      return QuarticOut(argTweenFactor);
    case TweenEasing::QuarticInOut:
      return QuarticInOut(argTweenFactor);
  }
  return argTweenFactor;
}

float ZORTweenerBase::BackIn(float t) {
  return static_cast<float>(BackCurve(t));
}

float ZORTweenerBase::BackOut(float t) {
  return static_cast<float>(1.0 - BackCurve(1.0 - t));
}

float ZORTweenerBase::BackInOut(float t) {
  return InOut(t, BackCurve);
}

float ZORTweenerBase::QuadIn(float t) {
  return t * t;
}

float ZORTweenerBase::QuadOut(float t) {
  return 1.0f - QuadIn(1.0f - t);
}

float ZORTweenerBase::QuadInOut(float t) {
  return InOut(t, [](double x) { return x * x; });
}

float ZORTweenerBase::CubeIn(float t) {
  return t * t * t;
}

float ZORTweenerBase::CubeOut(float t) {
  return 1.0f - CubeIn(1.0f - t);
}

float ZORTweenerBase::CubeInOut(float t) {
  return InOut(t, [](double x) { return x * x * x; });
}

float ZORTweenerBase::QuarticIn(float t) {
  return t * t * t * t;
}

float ZORTweenerBase::QuarticOut(float t) {
  return 1.0f - QuarticIn(1.0f - t);
}

float ZORTweenerBase::QuarticInOut(float t) {
  return InOut(t, [](double x) { return x * x * x * x; });
}

float ZORTweenerBase::SineIn(float t) {
  return static_cast<float>(1.0 - std::cos(static_cast<double>(t) * HALF_PI));
}

float ZORTweenerBase::SineOut(float t) {
  return static_cast<float>(std::sin(static_cast<double>(t) * HALF_PI));
}

float ZORTweenerBase::SineInOut(float t) {
  return static_cast<float>(0.5 - 0.5 * std::cos(t * std::numbers::pi));
}

float ZORTweenerBase::ExpoIn(float t) {
  return static_cast<float>(std::exp2(10.0 * (t - 1.0)));
}

float ZORTweenerBase::ExpoOut(float t) {
  if (t >= 1.0f) return 1.0f;
  return static_cast<float>(1.0 - std::exp2(-10.0 * t));
}

float ZORTweenerBase::ExpoInOut(float t) {
  if (t >= 1.0f) return 1.0f;
  const double r = 2.0 * t - 1.0;
  return static_cast<float>(t < 0.5f ? 0.5 * std::exp2(10.0 * r) : 0.5 * (2.0 - std::exp2(-10.0 * r)));
}

float ZORTweenerBase::ElasticIn(float t, float argElasticity) {
  if (t == 0.0f) return 0.0f;
  if (t / argElasticity == 1.0f) return 1.0f;
  const double e = argElasticity;
  const double period = 0.3 * e;
  const double r = t / e - 1.0;
  return static_cast<float>(-std::sin((e * r - period / 4.0) * TWO_PI / period) * std::exp2(10.0 * r));
}

float ZORTweenerBase::ElasticOut(float t, float argElasticity) {
  if (t == 0.0f) return 0.0f;
  if (t / argElasticity == 1.0f) return 1.0f;
  const double e = argElasticity;
  const double period = 0.3 * e;
  return static_cast<float>(1.0 + std::sin((t - period / 4.0) * TWO_PI / period) * std::exp2(-10.0 * t / e));
}

float ZORTweenerBase::ElasticInOut(float t, float argElasticity) {
  if (t == 0.0f) return 0.0f;
  const double e = argElasticity;
  const double q = t / (0.5 * e);
  if (q == 2.0) return 1.0f;
  const double period = 0.45 * e;
  const double r = q - 1.0;
  const double wave = 0.5 * std::sin((e * r - period / 4.0) * TWO_PI / period);
  return static_cast<float>(q < 1.0 ? -wave * std::exp2(10.0 * r) : 1.0 + wave * std::exp2(-10.0 * r));
}

}  // namespace ZOR
