#pragma once

#include <vector>

#include "engine/device/Input.h"
#include "engine/scene/Component.h"

namespace engine {

// Keys that click the button on the same object, as long as a finger could: not below a dialog or outside the screen.
// On an object without a button, such as a label that asks for a tap anywhere, they touch the screen.
class KeyShortcut : public Component {
 public:
  // The frame's step. A key that would click several buttons clicks none.
  static void Step();

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  std::vector<Key> _keys;
};

}  // namespace engine
