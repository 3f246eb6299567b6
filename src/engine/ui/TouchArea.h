#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

// An invisible graphic that takes touches. With it, empty parts of a list can be dragged, and a button can be larger
// than it looks.
class TouchArea : public Graphic {
 protected:
  void OnDraw(GraphicMesh&) override {}
};

}  // namespace engine
