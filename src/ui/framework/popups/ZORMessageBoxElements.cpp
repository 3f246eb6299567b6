#include "ui/framework/popups/ZORMessageBoxElements.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Toggle.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMessageBoxElements)

void ZORMessageBoxElements::Init() {
  if (mainText) mainText->maxFontSize(mainText->fontSize());
}

engine::Ref<engine::Toggle> ZORMessageBoxElements::AddCheckBox(const std::string& labelText, bool checked) {
  if (!checkBoxToggle) return nullptr;
  const engine::Ref<engine::Toggle> copy = engine::Instantiate(checkBoxToggle, checkBoxToggle->transform()->parent());
  copy->object()->name("checkbox_" + labelText);
  copy->transform()->SetSiblingIndex(checkBoxToggle->transform()->GetSiblingIndex());
  copy->object()->SetActive(true);
  copy->isOn(checked);
  if (const auto label = copy->GetComponentInChildren<engine::Label>(engine::Among::All)) label->text(labelText);
  return copy;
}

void ZORMessageBoxElements::ChangeImageSize(float multiplier, float aspect) {
  const auto layout = mainImage ? mainImage->GetComponent<engine::LayoutElement>() : nullptr;
  if (!layout) return;
  const float height = layout->minWidth() * multiplier;
  const float width = height * aspect;
  layout->minWidth(width);
  layout->minHeight(height);
  mainImage->rectTransform()->SetSize({width, height});
}

glm::vec2 ZORMessageBoxElements::GetMainImageSize() const {
  return mainImage ? mainImage->rectTransform()->size() : glm::vec2(0.0f);
}

void ZORMessageBoxElements::PerformTextLayout() {
  if (!mainTextMaxHeightLayoutElement) return;
  mainTextMaxHeightLayoutElement->preferredHeight(-1.0f);
  mainTextMaxHeightLayoutElement->flexibleHeight(1.0f);
  mainText->fontSize(mainText->maxFontSize());
  mainText->autoSize(false);
  engine::Canvas::ForceUpdateCanvases();
  if (mainTextMaxHeight <= 1.0f || mainText->preferredHeight() <= mainTextMaxHeight) return;
  mainTextMaxHeightLayoutElement->flexibleHeight(-1.0f);
  mainTextMaxHeightLayoutElement->preferredHeight(mainTextMaxHeight);
  mainText->autoSize(true);
}

void ZORMessageBoxElements::OnPointerClick(engine::PointerEvent& event) {
  if (textLinkActions.empty() || !mainText) return;
  const std::optional<std::string> link = mainText->FindLink(event.position, ZAVUIManagerBase::instance()->uiCamera);
  const engine::Callback<>* const action = link ? textLinkActions.Find(*link) : nullptr;
  if (action) (*action)();
}

void ZORMessageBoxElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields.Needs("titleText", titleText);
  fields("mainImage", mainImage);
  fields("mainText", mainText);
  fields("mainTextMaxHeight", mainTextMaxHeight);
  fields("mainTextMaxHeightLayoutElement", mainTextMaxHeightLayoutElement);
  fields("secondaryTextGroup", secondaryTextGroup);
  fields("secondaryTextBold", secondaryTextBold);
  fields("secondaryTextGrey", secondaryTextGrey);
  fields("checkBoxToggle", checkBoxToggle);
  fields("checkBoxText", checkBoxText);
  fields("textLinkGroup", textLinkGroup);
  fields("textLinkText", textLinkText);
  fields("defaultTextLinkColor", defaultTextLinkColor);
  fields("textLinkButton", textLinkButton);
  fields("inputErrorText", inputErrorText);
  fields("inputField", inputField);
  fields("button1", button1);
  fields("button2", button2);
  fields("defaultBackground", defaultBackground);
  fields("blueThemeBackground", blueThemeBackground);
  fields("defaultTextColor", defaultTextColor);
  fields("blueThemeTextColor", blueThemeTextColor);
  fields("godRays", godRays);
  fields("dotBlur", dotBlur);
}

}  // namespace ZOR
