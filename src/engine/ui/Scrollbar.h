#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Slider.h"

namespace engine {

// Shows which part of a larger content is in view. Dragging the handle moves the content.
class Scrollbar : public Selectable, public virtual DragHandler {
 public:
  CallbackList<float> onValueChanged;

  // 0 at the start of the bar's direction, 1 at the end.
  float value() const { return _value; }
  void value(float value) { Set(value, Notice::Send); }
  void SetValueWithoutNotify(float value) { Set(value, Notice::None); }
  // The length of the handle, as a share of the bar.
  float size() const { return _size; }
  void size(float share);
  Direction direction() const { return _direction; }

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;

 private:
  enum class Notice : uint8_t { Send, None };
  void Set(float value, Notice notice);
  void Show();

  Ref<RectTransform> _handle;
  Direction _direction = Direction::TopToBottom;
  float _value = 0.0f;
  float _size = 0.2f;
  float _grip = 0.0f;
};

}  // namespace engine
