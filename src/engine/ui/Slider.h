#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Selectable.h"

namespace engine {

enum class Direction : int32_t { LeftToRight = 0, RightToLeft = 1, BottomToTop = 2, TopToBottom = 3 };
constexpr auto NamesOf(Direction) {
  return Names<Direction>({{"LeftToRight", Direction::LeftToRight},
                           {"RightToLeft", Direction::RightToLeft},
                           {"BottomToTop", Direction::BottomToTop},
                           {"TopToBottom", Direction::TopToBottom}});
}

constexpr Axis AxisOf(Direction direction) {
  return static_cast<int>(direction) < 2 ? Axis::Horizontal : Axis::Vertical;
}
// Whether the value grows to the left or downwards.
constexpr bool IsReversed(Direction direction) {
  return direction == Direction::RightToLeft || direction == Direction::TopToBottom;
}

// A bar with a handle that sets a value. Fill and handle are placed between the edges of their parents.
class Slider : public Selectable, public virtual DragHandler {
 public:
  CallbackList<float> onValueChanged;  // the value has changed, by the player or by code

  float value() const { return _value; }
  void value(float value) { Set(value, Notice::Send); }
  void SetValueWithoutNotify(float value) { Set(value, Notice::None); }
  float normalizedValue() const;
  void normalizedValue(float share);

  float minValue() const { return _minValue; }
  void minValue(float value);
  float maxValue() const { return _maxValue; }
  void maxValue(float value);
  bool wholeNumbers() const { return _wholeNumbers; }
  void wholeNumbers(bool whole);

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
  Ref<RectTransform> Track() const;

  Ref<RectTransform> _fill;
  Ref<RectTransform> _handle;
  Direction _direction = Direction::LeftToRight;
  float _value = 0.0f;
  float _minValue = 0.0f;
  float _maxValue = 1.0f;
  bool _wholeNumbers = false;
  float _grip = 0.0f;  // distance from the value to the finger, as a share of the bar
};

}  // namespace engine
