#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

// Draws nothing but takes touches: makes the empty parts of a list draggable, or a button larger than it looks.
class TouchArea : public Graphic {
 protected:
  void OnDraw(GraphicMesh&) override {}
};

}  // namespace engine
