#include "ui/framework/views/ZORSafeAreaOffset.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSafeAreaOffset)

void ZORSafeAreaOffset::OnWake() {
  if (!rectTransform()) return;
  startOffsetMin = rectTransform()->offsetMin();
  startOffsetMax = rectTransform()->offsetMax();
}

void ZORSafeAreaOffset::OnEnable() {
  ZAVUIManagerBase::instance()->onScreenSizeChanged += {this, &ZORSafeAreaOffset::UpdateSafeArea};
  UpdateSafeArea(ZAVUIManagerBase::currentLayout());
}

void ZORSafeAreaOffset::OnDisable() {
  ZAVUIManagerBase::instance()->onScreenSizeChanged -= {this, &ZORSafeAreaOffset::UpdateSafeArea};
  if (!rectTransform()) return;
  rectTransform()->offsetMin(startOffsetMin);
  rectTransform()->offsetMax(startOffsetMax);
}

void ZORSafeAreaOffset::UpdateSafeArea(const ZORLayout&) {
  const engine::Ref<engine::RectTransform> own = rectTransform();
  if (!own) return;
  own->offsetMin(startOffsetMin);
  own->offsetMax(startOffsetMax);

  ZORSafeAreaInsets insets = ZORSafeAreaInsets::OfScreen();
  if (useOverlapMode) {
    const engine::RectTransform& root = *ZAVUIManagerBase::instance()->uiRoot;
    const auto corners = own->GetWorldCorners();
    const engine::Rect place =
        engine::Rect::FromCorners(root.InverseTransformPoint(corners[0]), root.InverseTransformPoint(corners[2]));
    insets = ZORSafeAreaInsets::Between(place, GetSafeAreaRectInCanvasSpace());
  }
  insets = insets.On(offsetOptions, invertOffset);
  own->offsetMin(startOffsetMin + glm::vec2(insets.left, insets.bottom));
  own->offsetMax(startOffsetMax - glm::vec2(insets.right, insets.top));
}

engine::Rect ZORSafeAreaOffset::GetSafeAreaRectInCanvasSpace() const {
  engine::Rect safe = ZORUtil::GetSafeAreaInUISpace();
  const glm::vec2 middle = ZAVUIManagerBase::GetCanvasSize() * 0.5f;
  safe.x -= middle.x;
  safe.y -= middle.y;
  return safe;
}

void ZORSafeAreaOffset::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("offsetOptions", offsetOptions);
  fields("invertOffset", invertOffset);
  fields("useOverlapMode", useOverlapMode);
}

}  // namespace ZOR
