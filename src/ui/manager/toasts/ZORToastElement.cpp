#include "ui/manager/toasts/ZORToastElement.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "foundation/RectTransformExtensions.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastConfig.h"

namespace ZOR {

ENGINE_COMPONENT(ZORToastElement)

namespace {

constexpr float kNoPosition = 0.0001f;

bool IsSet(float position) {
  return std::abs(position) > kNoPosition;
}

}  // namespace

void ZORToastElement::ConfigToast(const ZORToastConfig& config, bool sizeToSafeArea) {
  SetToastText(config);
  SetToastImage(config);
  clickableArea->onClick.Clear();
  clickableArea->onClick += config.tappedCB;
  portraitYPosition = config.portraitYPosition;
  landscapeYPosition = config.landscapeYPosition;
  if (sizeToSafeArea) SizeToSafeArea();
  (ZAVUIManager::isPortrait() ? portraitYPosition : landscapeYPosition) +=
      ZAVUIManager::instance()->GetToastVerticalOffset();
  UpdateToastYPosition();
}

void ZORToastElement::SetToastText(const ZORToastConfig& config) {
  if (!toastLabel) return;
  toastLabel->text(config.text);
  const bool isUnderlined = config.tappedCB && config.shouldUnderlineTextIfTappable;
  toastLabel->style(isUnderlined ? engine::TextStyle::Underline : engine::TextStyle::Normal);
}

void ZORToastElement::SetToastImage(const ZORToastConfig& config) {
  if (!toastIcon) return;
  const engine::Ref<engine::Image> image = toastIcon->targetImage();
  image->object()->SetActive(config.icon != ToastImages::None);
  if (config.icon == ToastImages::None) return;
  toastIcon->SwapTo(config.icon);
  const glm::vec2 size = image->sprite()->size();
  const float room = image->transform()->parent()->rectTransform()->size().y;
  const float height = std::min(size.y, room);
  const auto layout = image->GetComponent<engine::LayoutElement>();
  layout->preferredHeight(height);
  layout->preferredWidth(size.x / size.y * height);
  layout->minWidth(layout->preferredWidth());  // the icon keeps its width, so a long text must wrap
}

// Changes only the toast's height and vertical position.
void ZORToastElement::SizeToSafeArea() {
  engine::RectTransform& own = *rectTransform();
  const float width = own.sizeDelta().x, x = own.anchoredPosition().x;
  ZORUtil::UpdateFullscreenRectTransformToSafeAreaSize(own);
  RectTransformExtensions::SetSizeDeltaX(own, width);
  RectTransformExtensions::SetAnchoredPositionX(own, x);
  for (float* position : {&portraitYPosition, &landscapeYPosition}) {
    if (IsSet(*position)) *position -= ZAVUIManager::safeAreaBottomOffset();
  }
}

void ZORToastElement::UpdateToastYPosition() {
  const float y = ZAVUIManager::isPortrait() ? portraitYPosition : landscapeYPosition;
  if (IsSet(y)) RectTransformExtensions::SetAnchoredPositionY(*clickableArea->rectTransform(), y);
}

bool ZORToastElement::IsOver(glm::vec2 screenPoint) const {
  // A toast without a layout for this screen is hidden.
  return object()->isActiveInTree() &&
         ZAVUIManagerBase::instance()->IsPointInRectTransform(screenPoint, clickableArea->rectTransform());
}

void ZORToastElement::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("clickableArea", clickableArea);
  fields("toastLabel", toastLabel);
  fields("toastIcon", toastIcon);
}

}  // namespace ZOR
