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

// Colours that show in place of others on all canvases, such as those of a dark mode. Graphics know nothing of it: they
// keep the colours that they were given, and code that reads or fades them needn't ask which palette is in use.
class Palette : public Definition {
 public:
  struct Swap {
    // The colour that is replaced. Without one (alpha 0) every colour turns deeper, and is multiplied by `to`.
    Color from{0.0f, 0.0f, 0.0f, 0.0f};
    std::shared_ptr<Sprite> sprite;  // only in this picture; missing: everywhere
    Color to;
    float multiplier = 1.0f;  // of `to`; above 1 in the tints of a control, whose dark ink turns light

    void Fields(FieldVisitor& fields);
  };

  std::vector<Swap> swaps;

  // Missing: all shows as it is.
  static void Use(const Ref<Palette>& palette);
  static uint32_t version();  // another one after each change
  // Keeps the alpha.
  static Color Shown(const Color& color, const Sprite* sprite = nullptr);

  void Fields(FieldVisitor& fields) override;
};

}  // namespace engine
