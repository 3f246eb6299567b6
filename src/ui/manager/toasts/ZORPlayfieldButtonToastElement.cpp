#include "ui/manager/toasts/ZORPlayfieldButtonToastElement.h"

#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "foundation/ZORAvailable.h"
#include "tween/ZORScaleTweener.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastConfig.h"

namespace ZOR {
namespace {

constexpr float TOAST_DELAY = 0.2f;
constexpr float TOAST_DURATION = 0.2f;

}  // namespace

ENGINE_COMPONENT(ZORPlayfieldButtonToastElement)

void ZORPlayfieldButtonToastElement::Fields(engine::FieldVisitor& fields) {
  ZORToastElement::Fields(fields);
  fields.Needs("leftPosition", leftPosition);
  fields.Needs("rightPosition", rightPosition);
  fields.Needs("toastLabelRightPosition", toastLabelRightPosition);
}

void ZORPlayfieldButtonToastElement::SetToastText(const ZORToastConfig& config) {
  ZORToastElement::SetToastText(config);
  toastLabelRightPosition->text(config.text);
}

void ZORPlayfieldButtonToastElement::ConfigToast(const ZORToastConfig& config) {
  object()->SetActive(false);
  SetToastText(config);
  clickableArea->onClick.Clear();
  clickableArea->onClick += config.tappedCB;
  if (!TryAttachToButton()) return;
  object()->SetActive(true);
  ZAVUIManager::instance()->BringBackgroundCameraToFront();
  toastRect->localScale({0.0f, 1.0f, 0.0f});
  currentToastTweener = ZORScaleTweener::GetPooledTween({0.0f, 1.0f, 0.0f}, glm::vec3(1.0f), toastRect, false,
                                                        {.duration = TOAST_DURATION, .delay = TOAST_DELAY});
  currentToastTweener->Start();
}

bool ZORPlayfieldButtonToastElement::TryAttachToButton() {
  const auto hub = Available<ZOREventsHubManager>();
  const auto button = hub ? hub->GetPlayfieldButtonElements() : nullptr;
  if (!button || !ZORLayout::IsMatch(layoutType(), ZAVUIManager::instance()->currentLayout())) return false;
  const bool isLeft = button->currentButtonContainer() == button->leftButtonContainer;
  toastRect = isLeft ? leftPosition : rightPosition;
  leftPosition->object()->SetActive(isLeft);
  rightPosition->object()->SetActive(!isLeft);
  transform()->SetParent(button->buttonRoot);
  transform()->SetAsFirstSibling();
  object()->SetLayerOfTree(button->object()->layer());
  rectTransform()->anchoredPosition({0.0f, 0.0f});
  clickableArea->transform()->SetParent(toastRect);
  engine::RectTransform& area = *clickableArea->rectTransform();
  area.anchorMin({0.0f, 0.0f});
  area.anchorMax({1.0f, 1.0f});
  area.sizeDelta({0.0f, 0.0f});
  area.anchoredPosition({0.0f, 0.0f});
  return true;
}

// Called when the toast ends or the device is turned.
void ZORPlayfieldButtonToastElement::OnDisable() {
  ZORToastElement::OnDisable();
  if (!currentToastTweener) return;
  currentToastTweener->EndTween(false, false);
  currentToastTweener = nullptr;
  ZAVUIManager::instance()->SendBackgroundCameraToBack();
}

}  // namespace ZOR
