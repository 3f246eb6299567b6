#include "engine/ui/Toggle.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ToggleGroup.h"

namespace engine {

ENGINE_COMPONENT(Toggle)

void Toggle::Set(bool on, Notice notice) {
  if (_isOn == on) return;
  const bool isInGroup = _group && _group->enabled() && isActiveAndEnabled();
  if (isInGroup && !on && !_group->allowsNone() && _group->GetFirstOn() == this) return;
  _isOn = on;
  ShowMark(false);
  if (isInGroup && on) _group->SwitchOthersOff(*this, notice == Notice::Send);
  if (notice == Notice::Send) onValueChanged.Trigger(_isOn);
}

void Toggle::ShowMark(bool instantly) {
  if (_mark) _mark->FadeTint(_isOn ? Color::White : Color(1, 1, 1, 0), instantly ? 0.0f : colors().fadeDuration);
  if (_knob && instantly) PlaceKnob(_isOn ? 1.0f : 0.0f);
}

void Toggle::PlaceKnob(float share) {
  _knob->anchorMin({share, 0.5f});
  _knob->anchorMax({share, 0.5f});
  _knob->pivot({share, 0.5f});
}

void Toggle::OnFrame() {
  if (!_knob) return;
  const float aim = _isOn ? 1.0f : 0.0f, now = _knob->pivot().x;
  if (now == aim) return;
  const float step = colors().fadeDuration > 0.0f ? Clock::unscaledDeltaTime() / colors().fadeDuration : 1.0f;
  PlaceKnob(std::clamp(aim, now - step, now + step));
}

void Toggle::mark(Ref<Graphic> mark) {
  _mark = mark;
  ShowMark(true);
}

void Toggle::group(Ref<ToggleGroup> group) {
  if (_group) _group->Leave(*this);
  _group = group;
  if (_group && isActiveAndEnabled()) _group->Join(*this);
}

void Toggle::OnPointerClick(PointerEvent&) {
  if (!isActiveAndEnabled() || !IsInteractable()) return;
  isOn(!_isOn);
  onTap.Trigger();
}

void Toggle::OnEnable() {
  Selectable::OnEnable();
  if (_group) _group->Join(*this);
  ShowMark(true);
}

void Toggle::OnDisable() {
  if (_group) _group->Leave(*this);
  Selectable::OnDisable();
}

void Toggle::OnFieldsChanged() {
  Selectable::OnFieldsChanged();
  ShowMark(true);
}

void Toggle::Fields(FieldVisitor& fields) {
  Selectable::Fields(fields);
  fields("isOn", _isOn);
  fields("mark", _mark);
  fields("knob", _knob);
  fields("group", _group);
}

}  // namespace engine
