#include "ui/framework/popups/ZORMessageBoxElements.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Toggle.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZORPresentationParams.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMessageBoxElements)

namespace {

// However often a button is set, its click is handled once.
template <class Handler>
void ListenOnce(engine::Button& button, ZORMessageBoxElements* target, Handler handler) {
  const engine::Callback<> listener(target, handler);
  button.onClick -= listener;
  button.onClick += listener;
}

void Show(ZAVTMPButton& button, const std::string& label, const ZORMessageBoxButtonStyle& style) {
  button.object()->SetActive(true);
  button.label->text(label);
  ZORMessageBoxElements::ShowStyle(button, style);
}

}  // namespace

void ZORMessageBoxElements::Init() {
  if (mainImage) mainImage->object()->SetActive(false);
  if (mainText) mainText->maxFontSize(mainText->fontSize());
}

void ZORMessageBoxElements::SetButton1(const std::string& label, engine::Callback<> action,
                                       const ZORMessageBoxButtonStyle& style) {
  button1Press.action = std::move(action);
  if (label.empty() || !button1) return;
  Show(*button1, label, style);
  ListenOnce(*button1, this, &ZORMessageBoxElements::OnButton1Clicked);
}

void ZORMessageBoxElements::SetButton2(const std::string& label, engine::Callback<> action,
                                       const ZORMessageBoxButtonStyle& style) {
  button2Press.action = std::move(action);
  if (label.empty() || !button2) return;
  Show(*button2, label, style);
  ListenOnce(*button2, this, &ZORMessageBoxElements::OnButton2Clicked);
}

void ZORMessageBoxElements::ShowStyle(ZAVTMPButton& button, const ZORMessageBoxButtonStyle& style) {
  if (const auto image = button.targetGraphic().As<engine::Image>()) image->sprite(style.sprite);
  button.label->color(style.textColor);
  button.label->textMaterial(style.textMaterial);
}

void ZORMessageBoxElements::SetTextLink(const std::string& label, engine::Callback<> action,
                                        const engine::Color& color) {
  if (label.empty() || !textLinkGroup) return;
  textLinkGroup->SetActive(true);
  textLinkText->text(label);
  textLinkText->color(color);
  textLinkPress.action = std::move(action);
  ListenOnce(*textLinkButton, this, &ZORMessageBoxElements::OnTextLinkClicked);
}

void ZORMessageBoxElements::Handle(const Press& press) {
  const engine::Callback<> action = press.action;
  const auto box = GetComponentInParent<ZORMessageBoxController>(engine::Among::All);
  if (press.dismisses && box) box->Dismiss();
  action();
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
  const std::optional<std::string> link = mainText->FindLink(event.position, ZAVUIManager::instance()->uiCamera);
  const engine::Callback<>* const action = link ? textLinkActions.Find(*link) : nullptr;
  if (action) (*action)();
}

void ZORMessageBoxElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("titleText", titleText);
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
