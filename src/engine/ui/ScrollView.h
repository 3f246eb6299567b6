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
  Elastic = 1,  // can be pulled past its ends and comes back
  Clamped = 2,
};
constexpr auto NamesOf(MovementType) {
  return Names<MovementType>({{"Unrestricted", MovementType::Unrestricted},
                              {"Elastic", MovementType::Elastic},
                              {"Clamped", MovementType::Clamped}});
}

// Moves a content that is larger than the view under the finger, and on when the finger lets go. The anchored position
// of the content is the scroll offset.
class ScrollView : public Component, public virtual DragHandler, public virtual WheelHandler {
 public:
  CallbackList<glm::vec2> onValueChanged;  // the normalised position, whenever the content moved

  Ref<RectTransform> content() const { return _content; }
  void content(Ref<RectTransform> content);
  // What the content shows through; the view's own rectangle when there is none.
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

  // 0 to 1 between the ends: 0, 1 is the top left.
  glm::vec2 normalizedPosition() const;
  void normalizedPosition(glm::vec2 position);
  float horizontalNormalizedPosition() const { return normalizedPosition().x; }
  void horizontalNormalizedPosition(float position);
  float verticalNormalizedPosition() const { return normalizedPosition().y; }
  void verticalNormalizedPosition(float position);

  // Units a second.
  glm::vec2 velocity() const { return _velocity; }
  void velocity(glm::vec2 velocity) { _velocity = velocity; }
  void StopMovement() { _velocity = glm::vec2(0.0f); }
  // Moves the content without speed or notice, also under a finger: for contents that repeat.
  void ShiftContent(glm::vec2 by);
  bool isDragging() const { return _isDragging; }

  void OnPossibleDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(glm::vec2 lines) override;  // never past the ends

  void Fields(FieldVisitor& fields) override;

 protected:
  // Every movement passes here, whatever its cause.
  virtual void SetContentPosition(glm::vec2 anchoredPosition);
  void OnEnable() override;
  void OnDisable() override;
  void OnLateFrame() override;

 private:
  struct Reach;  // of the content on an axis, in the viewport's space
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
  float _elasticity = 0.1f;          // seconds to come back
  float _decelerationRate = 0.135f;  // the share of the speed that is left after a second
  bool _horizontal = false;
  bool _vertical = true;
  bool _inertia = true;

  glm::vec2 _velocity{0.0f};
  bool _isDragging = false;
  glm::vec2 _dragStart{0.0f};     // where the finger was, in the viewport
  glm::vec2 _contentStart{0.0f};  // and the content
  glm::vec2 _lastPosition{0.0f};
};

}  // namespace engine
