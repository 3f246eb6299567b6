#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"

namespace engine {

// Sets the sizes that this object wants from the layout of its parent. With -1, the object's picture or text decides.
class LayoutElement : public Component, public virtual LayoutItem {
 public:
  float minWidth() const { return _minWidth; }
  void minWidth(float width) { Set(_minWidth, width); }
  float minHeight() const { return _minHeight; }
  void minHeight(float height) { Set(_minHeight, height); }
  float preferredWidth() const { return _preferredWidth; }
  void preferredWidth(float width) { Set(_preferredWidth, width); }
  float preferredHeight() const { return _preferredHeight; }
  void preferredHeight(float height) { Set(_preferredHeight, height); }
  float flexibleWidth() const { return _flexibleWidth; }
  void flexibleWidth(float share) { Set(_flexibleWidth, share); }
  float flexibleHeight() const { return _flexibleHeight; }
  void flexibleHeight(float share) { Set(_flexibleHeight, share); }
  bool ignoresLayout() const override { return _ignoresLayout; }
  void ignoresLayout(bool ignores) { Set(_ignoresLayout, ignores); }

  LayoutSize layoutSize(Axis axis) const override;
  int layoutPriority() const override { return _priority; }
  void Fields(FieldVisitor& fields) override;
  void OnFieldsChanged() override { MarkChanged(); }

 protected:
  void OnEnable() override { MarkChanged(); }
  void OnDisable() override { MarkChanged(); }
  void OnParentChanged() override { MarkChanged(); }

 private:
  template <class T>
  void Set(T& field, T value) {
    if (field == value) return;
    field = value;
    MarkChanged();
  }
  void MarkChanged();

  float _minWidth = -1.0f;
  float _minHeight = -1.0f;
  float _preferredWidth = -1.0f;
  float _preferredHeight = -1.0f;
  float _flexibleWidth = -1.0f;
  float _flexibleHeight = -1.0f;
  int _priority = 1;
  bool _ignoresLayout = false;
};

}  // namespace engine
