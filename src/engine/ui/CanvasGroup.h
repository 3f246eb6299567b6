#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Sets the alpha of a whole part of a canvas, locks its controls, or lets touches pass through. Controls that a group
// locks keep their look.
class CanvasGroup : public Component {
 public:
  float alpha() const { return _alpha; }
  void alpha(float alpha) { _alpha = alpha; }
  bool interactable() const { return _interactable; }
  void interactable(bool interactable);
  bool blocksTouches() const { return _blocksTouches; }
  void blocksTouches(bool blocks) { _blocksTouches = blocks; }
  // If true, groups on objects above don't affect this part.
  bool ignoresParentGroups() const { return _ignoresParentGroups; }
  void ignoresParentGroups(bool ignores);

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void TellControls();

  float _alpha = 1.0f;
  bool _interactable = true;
  bool _blocksTouches = true;
  bool _ignoresParentGroups = false;
};

}  // namespace engine
