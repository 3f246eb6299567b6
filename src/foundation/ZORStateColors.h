#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Geometry.h"

namespace ZOR {

// Colours that many buttons share.
class ZORStateColors final : public engine::Definition {
 public:
  engine::Color normalColor;
  engine::Color highlightedColor;
  engine::Color disabledColor;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
