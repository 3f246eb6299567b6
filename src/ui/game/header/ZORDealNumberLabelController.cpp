#include "ui/game/header/ZORDealNumberLabelController.h"

#include "engine/render/Screen.h"
#include "engine/ui/Label.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/containers/ZORToggleableContainerBase.h"

namespace ZOR {

ENGINE_COMPONENT(ZORDealNumberLabelController)
ENGINE_COMPONENT(ZORDealNumberLabelElement)

namespace {

constexpr float ANDROID_ASPECT_RATIO_CUTOFF_FOR_ROUNDED_CORNER_FIX = 1.8888888f;
constexpr float ANDROID_LABEL_LEFT_OFFSET_FOR_ROUNDED_CORNER_FIX = 100.0f;

bool IsLying() {
  return ZAVUIManagerBase::currentLayout().IsOrientationMatch(ZORLayoutOrientations::Landscape);
}

}  // namespace

// A layout that serves both orientations uses landscapeVisible.
void ZORDealNumberLabelController::SetToggleVisibility(bool portraitVisible, bool landscapeVisible, bool animate) {
  ForEachLayout([&](ZORDealNumberLabelElement& element) {
    const bool isForLying = element.layoutType().IsOrientationMatch(ZORLayoutOrientations::Landscape);
    element.SetToggleVisibility(isForLying ? landscapeVisible : portraitVisible, animate);
  });
}

void ZORDealNumberLabelController::UpdateRectTransformSize(const ZAVIMultiLayoutElementFull& element) {
  ZORMultiLayoutUI::UpdateRectTransformSize(element);
  if (element.constrainToSafeArea() && IsLying()) {
    engine::RectTransform& place = *rectTransform();
    place.offsetMin({place.offsetMin().x, 0.0f});
    place.offsetMax({place.offsetMax().x, 0.0f});
  }
  currentlyDisplayedElement()->OnRectTransformSizeChanged();
}

void ZORDealNumberLabelElement::OnRectTransformSizeChanged() {
  if (ZAVUIManagerBase::isTablet()) return;
  const glm::vec2 screen = engine::Screen::size();
  if (IsLying() && screen.x / screen.y <= ANDROID_ASPECT_RATIO_CUTOFF_FOR_ROUNDED_CORNER_FIX) return;
  engine::RectTransform& place = *label->rectTransform();
  place.offsetMin({ANDROID_LABEL_LEFT_OFFSET_FOR_ROUNDED_CORNER_FIX, place.offsetMin().y});
}

void ZORDealNumberLabelElement::SetDealNumberText(const std::string& text) {
  label->text(text);
}

void ZORDealNumberLabelElement::SetLabelVisibility(bool visible) {
  label->enabled(visible);
}

void ZORDealNumberLabelElement::SetToggleVisibility(bool visible, bool animate) {
  if (toggleContainer) toggleContainer->SetVisibility(visible, animate);
}

float ZORDealNumberLabelElement::GetLabelHeight() const {
  return label->rectTransform()->size().y;
}

void ZORDealNumberLabelElement::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("label", label);
  fields("toggleContainer", toggleContainer);
}

}  // namespace ZOR
