#pragma once

#include <glm/vec2.hpp>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/WheelHandler.h"

namespace engine {

class Scrollbar;

enum class MovementType : int32_t {
  Unrestricted = 0,
  Elastic = 1,  // the content can be pulled beyond its ends, and then comes back
  Clamped = 2,
};
constexpr auto NamesOf(MovementType) {
  return Names<MovementType>({{"Unrestricted", MovementType::Unrestricted},
                              {"Elastic", MovementType::Elastic},
                              {"Clamped", MovementType::Clamped}});
}

// Shows a part of a larger content. The content follows the finger, and goes on moving after a quick release. Its
// anchored position is the scroll position.
class ScrollView : public Component, public virtual DragHandler, public virtual WheelHandler {
 public:
  CallbackList<glm::vec2> onValueChanged;  // gets the normalized position whenever the content has moved

  Ref<RectTransform> content() const { return _content; }
  void content(Ref<RectTransform> content);
  // The rectangle in which the content shows. This is the view's own rectangle unless another one is set.
  Ref<RectTransform> viewport() const;
  void viewport(Ref<RectTransform> viewport) { _viewport = viewport; }
  bool horizontal() const { return _horizontal; }
  void horizontal(bool scrolls) { _horizontal = scrolls; }
  bool vertical() const { return _vertical; }
  void vertical(bool scrolls) { _vertical = scrolls; }
  MovementType movementType() const { return _movementType; }
  void movementType(MovementType type) { _movementType = type; }
  Ref<Scrollbar> horizontalScrollbar() const { return _horizontalScrollbar; }
  Ref<Scrollbar> verticalScrollbar() const { return _verticalScrollbar; }

  // The scroll position from 0 to 1 on each axis. The top left is 0, 1.
  glm::vec2 normalizedPosition() const;
  void normalizedPosition(glm::vec2 position);
  float horizontalNormalizedPosition() const { return normalizedPosition().x; }
  void horizontalNormalizedPosition(float position);
  float verticalNormalizedPosition() const { return normalizedPosition().y; }
  void verticalNormalizedPosition(float position);

  // In units a second.
  glm::vec2 velocity() const { return _velocity; }
  void velocity(glm::vec2 velocity) { _velocity = velocity; }
  void StopMovement() { _velocity = glm::vec2(0.0f); }
  // Moves the content without calling listeners, even while it is dragged. For contents that repeat.
  void ShiftContent(glm::vec2 by);
  bool isDragging() const { return _isDragging; }

  void OnPossibleDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(glm::vec2 lines) override;  // never scrolls past the ends

  void Fields(FieldVisitor& fields) override;

 protected:
  // Moves the content. Dragging, the wheel and all other movements call this.
  virtual void SetContentPosition(glm::vec2 anchoredPosition);
  void OnEnable() override;
  void OnDisable() override;
  void OnLateFrame() override;

 private:
  struct Reach;  // where content and view begin and end on one axis
  Reach FindReach(int axis) const;
  glm::vec2 Overshoot(glm::vec2 move) const;
  void SetNormalizedPosition(int axis, float position);
  void MoveOn(float seconds);
  void ShowScrollbars();
  void OnScrollbarMoved();

  Ref<RectTransform> _content;
  Ref<RectTransform> _viewport;
  Ref<Scrollbar> _horizontalScrollbar;
  Ref<Scrollbar> _verticalScrollbar;
  MovementType _movementType = MovementType::Elastic;
  float _elasticity = 0.1f;          // seconds that the content takes to come back
  float _decelerationRate = 0.135f;  // share of the speed that is left after a second
  bool _horizontal = false;
  bool _vertical = true;
  bool _inertia = true;

  glm::vec2 _velocity{0.0f};
  bool _isDragging = false;
  glm::vec2 _dragStart{0.0f};     // place of the finger at the start of the drag, in the viewport
  glm::vec2 _contentStart{0.0f};  // place of the content at the start of the drag
  glm::vec2 _lastPosition{0.0f};
};

}  // namespace engine
