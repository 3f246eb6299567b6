#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Fields.h"

namespace engine {

// A colour over time, mixed between keys and held beyond the first and the last one.
//
// In files: "0 #FFFFFF, 0.7 #FFD24A, 1 #FFD24A00": time and colour of each key.
class Gradient {
 public:
  struct Key {
    float time = 0.0f;
    Color color;
    bool operator==(const Key&) const = default;
  };
  Gradient() = default;
  // The keys must be in the order of their times.
  explicit Gradient(std::vector<Key> keys) : _keys(std::move(keys)) {}

  // Returns white when there are no keys.
  Color Evaluate(float time) const;
  bool empty() const { return _keys.empty(); }
  const std::vector<Key>& keys() const { return _keys; }
  bool operator==(const Gradient&) const = default;

 private:
  std::vector<Key> _keys;
};

template <>
struct FieldText<Gradient> {
  static bool Parse(std::string_view text, Gradient& gradient);
  static std::string Print(const Gradient& gradient);
};

}  // namespace engine
