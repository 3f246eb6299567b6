#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/core/EnumNames.h"
#include "foundation/RectTransformExtensions.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

// Where a badge is placed on its parent.
enum class ZORBadgeLocation : int32_t {
  TopRight = 0,
  TopCenter = 1,
  TopLeft = 2,
  MiddleLeft = 3,
  MiddleCenter = 4,
  MiddleRight = 5,
  BottomRight = 6,
  BottomCenter = 7,
  BottomLeft = 8,
};
constexpr auto NamesOf(ZORBadgeLocation) {
  using E = ZORBadgeLocation;
  return engine::Names<E>({{"TopRight", E::TopRight},
                           {"TopCenter", E::TopCenter},
                           {"TopLeft", E::TopLeft},
                           {"MiddleLeft", E::MiddleLeft},
                           {"MiddleCenter", E::MiddleCenter},
                           {"MiddleRight", E::MiddleRight},
                           {"BottomRight", E::BottomRight},
                           {"BottomCenter", E::BottomCenter},
                           {"BottomLeft", E::BottomLeft}});
}

// The place and the size of a badge on its button.
class ZORButtonBadgeOptions {
 public:
  using Location = ZORBadgeLocation;

  ZORButtonBadgeOptions() = default;
  ZORButtonBadgeOptions(Location location, PivotPreset pivot, glm::vec2 offset = glm::vec2(0.0f), float scale = 1.0f)
      : _scale(scale), _offset(offset), _badgeLocation(location), _pivot(pivot) {}
  explicit ZORButtonBadgeOptions(glm::vec2 offset, float scale = 1.0f) : _scale(scale), _offset(offset) {}
  explicit ZORButtonBadgeOptions(float scale) : _scale(scale) {}

  float scale() const { return _scale; }
  glm::vec2 offset() const { return _offset; }
  Location badgeLocation() const { return _badgeLocation; }
  PivotPreset pivot() const { return _pivot; }

  void Fields(engine::FieldVisitor& fields);

 private:
  float _scale = 1.0f;
  glm::vec2 _offset{0.0f};
  Location _badgeLocation = Location::BottomRight;
  PivotPreset _pivot = PivotPreset::MiddleCenter;
};

}  // namespace ZOR
