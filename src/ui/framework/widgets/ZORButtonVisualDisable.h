#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Selectable.h"

namespace engine {
class Button;
}

namespace ZOR {

// Makes a button look disabled while it can still be clicked. A click can then explain why the button does nothing.
class ZORButtonVisualDisable : public engine::Component {
 public:
  engine::Ref<engine::Button> targetButton() const { return _targetButton; }

  bool showDisabled() const { return _showDisabled; }
  void showDisabled(bool shows);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Button> _targetButton;
  // The normal colours: first the button's own, then those of its further graphics.
  std::vector<engine::ColorBlock> buttonColors;
  bool _showDisabled = false;
};

}  // namespace ZOR
