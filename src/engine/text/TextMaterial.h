#pragma once

#include <glm/vec2.hpp>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace engine {

// An outline round the letters and a shadow under them. Lengths are shares of the font size, so that a material serves
// all sizes.
class TextMaterial : public Definition {
 public:
  Color outlineColor = Color::Clear;
  float outlineWidth = 0.0f;
  Color underlayColor = Color::Clear;
  glm::vec2 underlayOffset{0.0f, -0.04f};
  float underlaySoftness = 0.0f;

  void Fields(FieldVisitor& fields) override;
};

}  // namespace engine
