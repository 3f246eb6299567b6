#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Toggle;

// Keeps all of its toggles off except one.
class ToggleGroup : public Component {
 public:
  // Whether a tap can also switch off the last toggle that is on.
  bool allowsNone() const { return _allowsNone; }
  void allowsNone(bool allows) { _allowsNone = allows; }

  Ref<Toggle> GetFirstOn() const;

  void Fields(FieldVisitor& fields) override;

 private:
  friend class Toggle;
  void Join(Toggle& toggle);
  void Leave(const Toggle& toggle);
  void SwitchOthersOff(const Toggle& on, bool tells);

  std::vector<Ref<Toggle>> _toggles;
  bool _allowsNone = false;
};

}  // namespace engine
