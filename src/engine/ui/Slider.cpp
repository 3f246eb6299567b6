#include "engine/ui/Slider.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/scene/Fields.h"
#include "engine/ui/ScreenSpace.h"

namespace engine {

ENGINE_COMPONENT(Slider)

float Slider::normalizedValue() const {
  return _maxValue == _minValue ? 0.0f : std::clamp((_value - _minValue) / (_maxValue - _minValue), 0.0f, 1.0f);
}

void Slider::normalizedValue(float share) {
  value(_minValue + (_maxValue - _minValue) * share);
}

void Slider::minValue(float value) {
  _minValue = value;
  Set(_value, Notice::Send);
  Show();
}

void Slider::maxValue(float value) {
  _maxValue = value;
  Set(_value, Notice::Send);
  Show();
}

void Slider::wholeNumbers(bool whole) {
  _wholeNumbers = whole;
  Set(_value, Notice::Send);
}

void Slider::Set(float value, Notice notice) {
  value = std::clamp(value, std::min(_minValue, _maxValue), std::max(_minValue, _maxValue));
  if (_wholeNumbers) value = std::round(value);
  if (value == _value) return;
  _value = value;
  Show();
  if (notice == Notice::Send) onValueChanged.Trigger(_value);
}

void Slider::Show() {
  const int axis = static_cast<int>(AxisOf(_direction));
  const float place = IsReversed(_direction) ? 1.0f - normalizedValue() : normalizedValue();
  if (_fill) {
    glm::vec2 min = _fill->anchorMin(), max = _fill->anchorMax();
    min[axis] = IsReversed(_direction) ? place : 0.0f;
    max[axis] = IsReversed(_direction) ? 1.0f : place;
    _fill->anchorMin(min);
    _fill->anchorMax(max);
  }
  if (_handle) {
    glm::vec2 min = _handle->anchorMin(), max = _handle->anchorMax();
    min[axis] = max[axis] = place;
    _handle->anchorMin(min);
    _handle->anchorMax(max);
  }
}

Ref<RectTransform> Slider::Track() const {
  const Ref<RectTransform>& moving = _handle ? _handle : _fill;
  return moving ? moving->parent().As<RectTransform>() : nullptr;
}

void Slider::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  if (!IsInteractable()) return;
  const Ref<RectTransform> track = Track();
  if (!track) return;
  // A finger that touches the handle drags it without a jump. If the finger touches the bar instead, the handle jumps
  // to the finger.
  _grip = 0.0f;
  if (_handle && ContainsScreenPoint(*_handle, event.position, event.camera)) {
    const std::optional<float> share = ShareAt(*track, AxisOf(_direction), event);
    const float place = IsReversed(_direction) ? 1.0f - normalizedValue() : normalizedValue();
    if (share) _grip = *share - place;
  } else {
    OnDrag(event);
  }
}

void Slider::OnDrag(PointerEvent& event) {
  const Ref<RectTransform> track = Track();
  if (!IsInteractable() || !track) return;
  const std::optional<float> share = ShareAt(*track, AxisOf(_direction), event);
  if (share) normalizedValue(std::clamp(IsReversed(_direction) ? 1.0f - *share + _grip : *share - _grip, 0.0f, 1.0f));
}

void Slider::OnEnable() {
  Selectable::OnEnable();
  Show();
}

void Slider::OnFieldsChanged() {
  Selectable::OnFieldsChanged();
  Show();
}

void Slider::Fields(FieldVisitor& fields) {
  Selectable::Fields(fields);
  fields("fill", _fill);
  fields("handle", _handle);
  fields("direction", _direction);
  fields("minValue", _minValue);
  fields("maxValue", _maxValue);
  fields("wholeNumbers", _wholeNumbers);
  fields("value", _value);
}

}  // namespace engine
