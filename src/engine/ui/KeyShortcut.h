#pragma once

#include <vector>

#include "engine/device/Input.h"
#include "engine/scene/Component.h"

namespace engine {

// Keys that click the button on the same object. This works only while a finger could click the button, so not behind a
// dialog or outside of the screen. On an object without a button, such as a label that asks for a tap, the keys touch
// the screen there.
class KeyShortcut : public Component {
 public:
  // Called once in each frame. A key that would click several buttons clicks none.
  static void Step();

  void Fields(FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  std::vector<Key> _keys;
};

}  // namespace engine
