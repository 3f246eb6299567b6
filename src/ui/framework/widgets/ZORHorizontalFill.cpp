#include "ui/framework/widgets/ZORHorizontalFill.h"

#include <algorithm>
#include <utility>

#include "engine/render/Material.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Image.h"

namespace ZOR {

ENGINE_COMPONENT(ZORHorizontalFill)

void ZORHorizontalFill::FillAmount(float amount) {
  if (amount == fillAmount) return;
  fillAmount = std::clamp(amount, 0.0f, 1.0f);
  ShowFill();
}

void ZORHorizontalFill::ApplyMaterialToBar(std::shared_ptr<engine::Material> material) {
  FindImage()->material(std::move(material));
}

// Compares the parent's width in every frame, because OnRectChanged isn't called when only the parent's width changes.
void ZORHorizontalFill::OnFrame() {
  if (needsUpdate || ParentWidth() != lastParentWidth) LayOut();
}

engine::Ref<engine::Image> ZORHorizontalFill::FindImage() {
  if (!image) image = GetComponent<engine::Image>();
  return image;
}

float ZORHorizontalFill::ParentWidth() const {
  return transform()->parent()->rectTransform()->size().x;
}

void ZORHorizontalFill::LayOut() {
  const engine::Ref<engine::RectTransform> own = rectTransform();
  const float side = fillDirection == ZORHorizontalFillDirection::LeftToRight ? 0.0f : 1.0f;
  own->pivot({side, 0.0f});
  own->anchorMin({side, 0.0f});
  own->anchorMax({side, 1.0f});
  own->sizeDelta({own->sizeDelta().x, static_cast<float>(-padding.On(engine::Axis::Vertical))});
  own->anchoredPosition({padding.left, padding.bottom});
  ShowFill();
  needsUpdate = false;  // the lines above have called OnRectChanged, which sets needsUpdate
}

void ZORHorizontalFill::ShowFill() {
  const float whole = lastParentWidth = ParentWidth();
  const bool isEmpty = whole * fillAmount == static_cast<float>(padding.On(engine::Axis::Horizontal));
  FindImage()->enabled(displayIfZero || !isEmpty);
  if (!image->enabled()) return;
  rectTransform()->SetSize(engine::Axis::Horizontal, minimumWidth + (whole - minimumWidth) * fillAmount);
}

void ZORHorizontalFill::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("fillDirection", fillDirection);
  fields("fillAmount", fillAmount);
  fields("minimumWidth", minimumWidth);
  fields("displayIfZero", displayIfZero);
  fields("padding", padding);
  fields("image", image);
}

}  // namespace ZOR
