#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"
#include "engine/ui/Selectable.h"

namespace ZOR {

// Colours that many buttons share.
class ZORStateColors final : public engine::Definition {
 public:
  engine::Color normalColor;
  engine::Color highlightedColor;
  engine::Color disabledColor;

  // Colours for a control. The control's other colours keep their defaults.
  operator engine::ColorBlock() const {
    return {.normal = normalColor, .highlighted = highlightedColor, .disabled = disabledColor};
  }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
