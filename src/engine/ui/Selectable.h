#pragma once

#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

class FieldVisitor;
class Graphic;

enum class ControlState : int32_t { Normal = 0, Highlighted = 1, Pressed = 2, Selected = 3, Disabled = 4 };

// The colours by which a control's graphic is multiplied in each state, and how long a change takes.
struct ColorBlock {
  Color normal = Color::White;
  Color highlighted = Color::White;
  Color pressed{0.8f, 0.8f, 0.8f, 1.0f};
  Color selected = Color::White;
  Color disabled{1.0f, 1.0f, 1.0f, 0.38f};
  float multiplier = 1.0f;
  float fadeDuration = 0.1f;

  // Returns the colour of a state, multiplied by `multiplier`.
  Color ColorOf(ControlState state) const;
  void Fields(FieldVisitor& fields);
  bool operator==(const ColorBlock&) const = default;
};

// The base of all controls. It knows whether a control can be used, and shows its state.
class Selectable : public Component,
                   public virtual PointerDownHandler,
                   public virtual PointerUpHandler,
                   public virtual PointerEnterHandler,
                   public virtual PointerExitHandler {
 public:
  // Whether players can use this control, unless a group above locks it.
  bool interactable() const { return _interactable; }
  void interactable(bool interactable);
  // False when `interactable` is false, or when a group above locks the control.
  bool IsInteractable() const { return _interactable && _groupsAllow; }

  const ColorBlock& colors() const { return _colors; }
  void colors(const ColorBlock& colors);
  // The graphic that shows the colours. If none is set, this is the graphic on the control's own object.
  Ref<Graphic> targetGraphic() const;
  void targetGraphic(Ref<Graphic> graphic);

  virtual ControlState controlState() const;

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;

  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  // Called when the state or its look has changed. Derived classes override this to show more.
  virtual void DoStateTransition(ControlState state, bool instantly);
  void ShowState(bool instantly);
  bool isPressed() const { return _isPressed; }

  void OnEnable() override;
  void OnDisable() override;
  void OnParentChanged() override;

 private:
  friend class CanvasGroup;
  void ReadGroups();

  ColorBlock _colors;
  Ref<Graphic> _targetGraphic;
  bool _interactable = true;
  bool _groupsAllow = true;
  bool _isPressed = false;
  bool _isInside = false;
};

}  // namespace engine
