#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/ui/Selectable.h"

namespace engine {
class Button;
}

namespace ZOR {

// Makes a button look disabled that can still be clicked, for instance to tell why it does nothing now.
class ZORButtonVisualDisable : public engine::Component {
 public:
  engine::Ref<engine::Button> targetButton() const { return _targetButton; }

  bool showDisabled() const { return _showDisabled; }
  void showDisabled(bool shows);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Button> _targetButton;
  std::vector<engine::ColorBlock> buttonColors;  // as they were, first its own, then those of its other graphics
  bool _showDisabled = false;
};

}  // namespace ZOR
