#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {
class Camera;
class Collider2D;
class Label;
class SpriteRenderer;
}  // namespace engine

namespace ZOR {

enum class ZORButtonState : int32_t { Normal = 0, Highlighted = 1, Pressed = 2, Disabled = 3, Selected = 4 };

// A button that stands in the game's world, such as on a map, and not on a canvas. It is as large as its collider.
// Touches outside the screen's safe area are ignored.
class ZORWorldSpaceButton2D : public engine::Component,
                              public virtual engine::PointerDownHandler,
                              public virtual engine::PointerUpHandler,
                              public virtual engine::PointerClickHandler,
                              public virtual engine::PointerEnterHandler,
                              public virtual engine::PointerExitHandler,
                              public virtual engine::DragHandler {
 public:
  using ButtonState = ZORButtonState;
  using PositionEvent = engine::CallbackList<glm::vec2>;  // in pixels of the screen

  // A part of the button that takes the colour of the button's state.
  struct TargetSprite {
    engine::Ref<engine::SpriteRenderer> spriteRenderer;
    engine::ColorBlock colorBlock;
    void Fields(engine::FieldVisitor& fields);
  };
  struct TargetText {
    engine::Ref<engine::Label> textMesh;
    engine::ColorBlock colorBlock;
    void Fields(engine::FieldVisitor& fields);
  };

  PositionEvent onPointerDownEvent;
  PositionEvent onPointerUpEvent;
  PositionEvent onPointerClickEvent;
  PositionEvent onPointerDownWhileNotInteractable;
  PositionEvent onPointerUpWhileNotInteractable;
  engine::CallbackList<> onPointerClickWhileNotInteractable;
  // Drags are reported even while the button isn't interactable.
  PositionEvent onPointerDragStarted;
  PositionEvent onPointerDrag;
  PositionEvent onPointerDragEnded;
  engine::CallbackList<bool> onInteractiveStateChanged;

  // When true, a finger that leaves the button before it is lifted doesn't click.
  bool cancelOnPointerExit = false;
  std::vector<TargetSprite> targetSprites;
  std::vector<TargetText> targetTexts;

  bool isInteractable() const { return _isInteractable; }
  virtual void SetInteractable(bool argIsInteractable);
  // The current press won't count as a click.
  virtual void CancelButtonClick() { _cancelButtonClick = true; }

  ButtonState currentButtonState() const { return _currentButtonState; }
  // Shows the colours of a state. Pressed is ignored here; classes that have a pressed look override this function.
  virtual void SetButtonState(ButtonState argState);
  virtual void SetGraphicsColor(ButtonState argState);
  // The new colours are shown when the button's state changes next. An index without a target is ignored.
  void SetColorBlockForSprite(size_t index, const engine::ColorBlock& colorBlock);
  void SetColorBlockForText(size_t index, const engine::ColorBlock& colorBlock);

  engine::Ref<engine::Collider2D> buttonCollider() const;
  bool ContainsScreenPoint(glm::vec2 argScreenPoint, const engine::Camera& argCamera) const;
  bool ContainsWorldPoint(glm::vec3 argWorldPoint) const;

  void OnPointerDown(engine::PointerEvent& event) override;
  void OnPointerUp(engine::PointerEvent& event) override;
  void OnPointerClick(engine::PointerEvent& event) override;
  void OnPointerEnter(engine::PointerEvent&) override {}
  void OnPointerExit(engine::PointerEvent& event) override;
  void OnBeginDrag(engine::PointerEvent& event) override { onPointerDragStarted.Trigger(event.position); }
  void OnDrag(engine::PointerEvent& event) override { onPointerDrag.Trigger(event.position); }
  void OnEndDrag(engine::PointerEvent& event) override { onPointerDragEnded.Trigger(event.position); }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // Whether the first finger is outside the safe area.
  bool IsInputBlocked() const;

  bool isHighlighted = false;  // used by derived classes
  ButtonState _currentButtonState = ButtonState::Normal;

 private:
  bool _isInteractable = true;
  bool _triggeredPointerExit = false;
  bool _cancelButtonClick = false;
};

}  // namespace ZOR
