#include "engine/core/Numbers.h"

namespace engine {

double RoundHalfEven(double number, int decimals) {
  const double factor = std::pow(10.0, decimals);
  const double scaled = number * factor;
  // A number this large has no digits left that could be rounded.
  return std::abs(scaled) < 1e15 ? RoundHalfEven(scaled) / factor : number;
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float maxSpeed, float deltaTime) {
  if (deltaTime <= 0.0f) return current;
  const float time = std::max(0.0001f, smoothTime);
  const float omega = 2.0f / time;
  const float x = omega * deltaTime;
  const float decay = 1.0f / (1.0f + x + 0.48f * x * x + 0.235f * x * x * x);
  const float reach = maxSpeed * time;
  const float change = std::clamp(current - target, -reach, reach);
  const float step = (velocity + omega * change) * deltaTime;
  velocity = (velocity - omega * step) * decay;
  const float result = current - change + (change + step) * decay;
  if ((target > current) != (result > target)) return result;
  velocity = 0.0f;
  return target;
}

}  // namespace engine
