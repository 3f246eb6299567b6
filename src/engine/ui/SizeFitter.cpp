#include "engine/ui/SizeFitter.h"

#include "engine/scene/Fields.h"

namespace engine {

ENGINE_COMPONENT(SizeFitter)

void SizeFitter::horizontalFit(FitMode mode) {
  if (_horizontalFit == mode) return;
  _horizontalFit = mode;
  OnFieldsChanged();
}

void SizeFitter::verticalFit(FitMode mode) {
  if (_verticalFit == mode) return;
  _verticalFit = mode;
  OnFieldsChanged();
}

void SizeFitter::Arrange(Axis axis) {
  const FitMode mode = axis == Axis::Horizontal ? _horizontalFit : _verticalFit;
  if (mode == FitMode::Unconstrained) return;
  RectTransform& own = *rectTransform();
  const float size = mode == FitMode::MinSize ? Layout::MinSize(own, axis) : Layout::PreferredSize(own, axis);
  if (own.size()[static_cast<int>(axis)] != size) own.SetSize(axis, size);
}

void SizeFitter::OnEnable() {
  OnFieldsChanged();
}

void SizeFitter::OnRectChanged() {
  OnFieldsChanged();
}

void SizeFitter::OnFieldsChanged() {
  if (const Ref<RectTransform> own = rectTransform()) Layout::MarkForRebuild(*own);
}

void SizeFitter::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("horizontalFit", _horizontalFit);
  fields("verticalFit", _verticalFit);
}

}  // namespace engine
