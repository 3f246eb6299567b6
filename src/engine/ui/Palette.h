#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"
#include "engine/core/Ref.h"

namespace engine {

class FieldVisitor;
class Sprite;

// Replaces colours on all canvases, for example for a dark mode. Graphics keep the colours that they were given, so
// code that reads or fades colours needn't know which palette is in use.
class Palette : public Definition {
 public:
  struct Swap {
    // The colour to replace. An alpha of 0 stands for all colours: each of them is then multiplied by `to`, not
    // replaced.
    Color from{0.0f, 0.0f, 0.0f, 0.0f};
    std::shared_ptr<Sprite> sprite;  // replaces the colour in this picture only; missing: everywhere
    Color to;
    float multiplier = 1.0f;  // factor for `to`; above 1, even dark pictures become light

    void Fields(FieldVisitor& fields);
  };

  std::vector<Swap> swaps;

  // Shows all canvases in the colours of this palette. Null shows them in their own colours.
  static void Use(const Ref<Palette>& palette);
  static uint32_t version();  // changes whenever another palette is used
  // Returns the colour that is shown instead of `color`, with the same alpha.
  static Color Shown(const Color& color, const Sprite* sprite = nullptr);

  void Fields(FieldVisitor& fields) override;
};

}  // namespace engine
