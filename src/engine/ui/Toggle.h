#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/Selectable.h"

namespace engine {

class ToggleGroup;

// A control that is on or off. While the toggle is on, its mark shows and its knob is at the right end.
class Toggle : public Selectable, public virtual PointerClickHandler {
 public:
  CallbackList<bool> onValueChanged;  // the toggle has changed, by the player or by code
  CallbackList<> onTap;               // every tap, even if it changes nothing

  bool isOn() const { return _isOn; }
  void isOn(bool on) { Set(on, Notice::Send); }
  void SetIsOnWithoutNotify(bool on) { Set(on, Notice::None); }

  Ref<Graphic> mark() const { return _mark; }
  void mark(Ref<Graphic> mark);
  Ref<ToggleGroup> group() const { return _group; }
  void group(Ref<ToggleGroup> group);

  void OnPointerClick(PointerEvent& event) override;
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  enum class Notice : uint8_t { Send, None };
  void Set(bool on, Notice notice);
  void ShowMark(bool instantly);
  void PlaceKnob(float share);

  Ref<Graphic> _mark;
  Ref<RectTransform> _knob;
  Ref<ToggleGroup> _group;
  bool _isOn = false;
};

}  // namespace engine
