#pragma once

#include "engine/core/Callback.h"
#include "engine/ui/Selectable.h"

namespace engine {

class ToggleGroup;

// An on/off control. A mark shows while it is on; a knob slides to the right end of its parent then, else to the left.
class Toggle : public Selectable, public virtual PointerClickHandler {
 public:
  CallbackList<bool> onValueChanged;  // every real change, made by code, too
  CallbackList<> onTap;               // every tap, also one that changes nothing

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
