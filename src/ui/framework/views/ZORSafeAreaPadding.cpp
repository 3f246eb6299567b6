#include "ui/framework/views/ZORSafeAreaPadding.h"

#include <cmath>

#include "engine/scene/Fields.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSafeAreaPadding)

void ZORSafeAreaPadding::OnWake() {
  layoutGroup = GetComponent<engine::LayoutGroup>();
  if (layoutGroup) {
    initialPadding = layoutGroup->padding();
  } else {
    ZORLogger::LogErrorFormat("No layout group attached to object {0}, unable to adjust padding", name());
  }
}

void ZORSafeAreaPadding::OnEnable() {
  ZAVUIManagerBase::instance()->onScreenSizeChanged += {this, &ZORSafeAreaPadding::UpdateSafeArea};
  UpdateSafeArea(ZAVUIManagerBase::currentLayout());
}

void ZORSafeAreaPadding::OnDisable() {
  ZAVUIManagerBase::instance()->onScreenSizeChanged -= {this, &ZORSafeAreaPadding::UpdateSafeArea};
  if (layoutGroup) layoutGroup->padding(initialPadding);
}

void ZORSafeAreaPadding::UpdateSafeArea(const ZORLayout&) {
  if (!layoutGroup) return;
  const ZORSafeAreaInsets insets = ZORSafeAreaInsets::OfScreen().On(paddingOptions, invertPadding);
  engine::Padding padding = layoutGroup->padding();
  const auto pad = [&](PaddingOptions side, int engine::Padding::*edge, float inset) {
    if (HasFlag(paddingOptions, side)) padding.*edge = initialPadding.*edge + static_cast<int>(std::nearbyint(inset));
  };
  pad(PaddingOptions::Left, &engine::Padding::left, insets.left);
  pad(PaddingOptions::Right, &engine::Padding::right, insets.right);
  pad(PaddingOptions::Top, &engine::Padding::top, insets.top);
  pad(PaddingOptions::Bottom, &engine::Padding::bottom, insets.bottom);
  layoutGroup->padding(padding);
}

void ZORSafeAreaPadding::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("paddingOptions", paddingOptions);
  fields("invertPadding", invertPadding);
}

}  // namespace ZOR
