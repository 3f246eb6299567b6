#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"

namespace engine {

// Hides whatever its object's children show outside of the object's rectangle. Hidden parts can't be touched.
class RectMask : public Component {
 public:
  // Moves the edges of the mask inwards: left, bottom, right, top.
  glm::vec4 padding() const { return _padding; }
  void padding(glm::vec4 padding) { _padding = padding; }

  void Fields(FieldVisitor& fields) override;

 private:
  glm::vec4 _padding{0.0f};
};

// Like RectMask, but with the shape and the soft edges of the graphic on its object. If such masks lie in each other,
// only the innermost uses its shape, and the others are rectangles.
class Mask : public Component {
 public:
  bool showsGraphic() const { return _showsGraphic; }
  void showsGraphic(bool shows);

  void Fields(FieldVisitor& fields) override;

 private:
  bool _showsGraphic = true;
};

}  // namespace engine
