#pragma once

#include <vector>

#include "engine/ui/Button.h"

namespace engine {
class Label;
}

namespace ZOR {

// A button with a label whose text can be changed in code.
class ZORButton : public engine::Button {
 public:
  engine::Ref<engine::Label> label;

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
