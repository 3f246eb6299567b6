#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Fields.h"

namespace engine {

struct CurveKey {
  float time = 0.0f;
  float value = 0.0f;
  // Slopes with which the curve reaches the key and leaves it. An infinite slope holds the value until the next key.
  float inTangent = 0.0f;
  float outTangent = 0.0f;

  bool operator==(const CurveKey&) const = default;
};

// A value over time, given by keys with tangents and held beyond the first and the last one.
//
// Files list the time and the value of each key: "0 0, 0.3 1.2, 1 1". The curve passes smoothly through these keys. Two
// more numbers set the slopes before and after a key: "0 0 0 2, 1 1 0 0". The word "step" after a value holds the value
// until the next key.
class Curve {
 public:
  Curve() = default;
  // The keys must be in the order of their times.
  explicit Curve(std::vector<CurveKey> keys) : _keys(std::move(keys)) {}
  static Curve Line(float fromTime, float fromValue, float toTime, float toValue);

  // Returns 0 when there are no keys.
  float Evaluate(float time) const;

  bool empty() const { return _keys.empty(); }
  const std::vector<CurveKey>& keys() const { return _keys; }
  float startTime() const { return _keys.empty() ? 0.0f : _keys.front().time; }
  float endTime() const { return _keys.empty() ? 0.0f : _keys.back().time; }

  bool operator==(const Curve&) const = default;

 private:
  std::vector<CurveKey> _keys;
};

template <>
struct FieldText<Curve> {
  static bool Parse(std::string_view text, Curve& curve);
  static std::string Print(const Curve& curve);
};

}  // namespace engine
