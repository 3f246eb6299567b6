#include "engine/ui/Scrollbar.h"

#include <algorithm>
#include <optional>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/ScreenSpace.h"

namespace engine {

ENGINE_COMPONENT(Scrollbar)

void Scrollbar::Set(float value, Notice notice) {
  value = std::clamp(value, 0.0f, 1.0f);
  if (value == _value) return;
  _value = value;
  Show();
  if (notice == Notice::Send) onValueChanged.Trigger(_value);
}

void Scrollbar::size(float share) {
  share = std::clamp(share, 0.0f, 1.0f);
  if (share == _size) return;
  _size = share;
  Show();
}

void Scrollbar::Show() {
  if (!_handle) return;
  _handle->object()->SetActive(_size < 1.0f);  // hidden when there is nothing to scroll
  const int axis = static_cast<int>(AxisOf(_direction));
  const float start = (IsReversed(_direction) ? 1.0f - _value : _value) * (1.0f - _size);
  glm::vec2 min = _handle->anchorMin(), max = _handle->anchorMax();
  min[axis] = start;
  max[axis] = start + _size;
  _handle->anchorMin(min);
  _handle->anchorMax(max);
}

void Scrollbar::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  const Ref<RectTransform> track = _handle ? _handle->parent().As<RectTransform>() : nullptr;
  if (!IsInteractable() || !track) return;
  const std::optional<float> share = ShareAt(*track, AxisOf(_direction), event);
  if (!share) return;
  const float start = _handle->anchorMin()[static_cast<int>(AxisOf(_direction))];
  const bool isOnHandle = *share >= start && *share <= start + _size;
  _grip = isOnHandle ? *share - start : _size * 0.5f;
  if (!isOnHandle) OnDrag(event);
}

void Scrollbar::OnDrag(PointerEvent& event) {
  const Ref<RectTransform> track = _handle ? _handle->parent().As<RectTransform>() : nullptr;
  if (!IsInteractable() || !track || _size >= 1.0f) return;
  const std::optional<float> share = ShareAt(*track, AxisOf(_direction), event);
  if (!share) return;
  const float place = (*share - _grip) / (1.0f - _size);
  value(IsReversed(_direction) ? 1.0f - place : place);
}

void Scrollbar::OnEnable() {
  Selectable::OnEnable();
  Show();
}

void Scrollbar::OnFieldsChanged() {
  Selectable::OnFieldsChanged();
  Show();
}

void Scrollbar::Fields(FieldVisitor& fields) {
  Selectable::Fields(fields);
  fields("handle", _handle);
  fields("direction", _direction);
  fields("size", _size);
  fields("value", _value);
}

}  // namespace engine
