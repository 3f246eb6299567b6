#pragma once

#include <glm/vec4.hpp>

#include "engine/scene/Component.h"

namespace engine {

// Shows what is below its object only inside the object's rectangle, for touches, too.
class RectMask : public Component {
 public:
  // Moves the edges inwards: left, bottom, right, top.
  glm::vec4 padding() const { return _padding; }
  void padding(glm::vec4 padding) { _padding = padding; }

  void Fields(FieldVisitor& fields) override;

 private:
  glm::vec4 _padding{0.0f};
};

// Like RectMask, but by the shape of the graphic on its object, with that graphic's soft edges. Of several masks the
// innermost counts.
class Mask : public Component {
 public:
  bool showsGraphic() const { return _showsGraphic; }
  void showsGraphic(bool shows);

  void Fields(FieldVisitor& fields) override;

 private:
  bool _showsGraphic = true;
};

}  // namespace engine
