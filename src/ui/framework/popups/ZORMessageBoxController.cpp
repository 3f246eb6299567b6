#include "ui/framework/popups/ZORMessageBoxController.h"

#include "engine/device/Device.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/text/SpriteSet.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/KeyShortcut.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Toggle.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAssetLoaders.h"
#include "foundation/ZORLogger.h"
#include "services/network/ZORAnalyticsManager.h"
#include "tween/ZAVUIGraphicColorTweener.h"
#include "tween/ZORCanvasGroupAlphaTweener.h"
#include "ui/framework/popups/ZORMessageBoxElements.h"
#include "ui/framework/views/LargestOnDevice.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMessageBoxController)

using Elements = ZORMessageBoxElements;

namespace {

constexpr engine::Color kBackdrop{0.0f, 0.0f, 0.0f, 0.5f};
constexpr engine::Color kTransparentBlack{0.0f, 0.0f, 0.0f, 0.0f};

bool IsMain(ZORMessageBoxButtonColor color) {
  return color != ZORMessageBoxButtonColor::Grey && color != ZORMessageBoxButtonColor::Red;
}

void SetActive(const engine::Ref<engine::SceneObject>& object, const std::optional<bool>& active) {
  if (object && active) object->SetActive(*active);
}

void Show(const engine::Ref<engine::Label>& label, const std::string& text) {
  if (!label || text.empty()) return;
  label->object()->SetActive(true);
  label->text(text);
}

// Runs the button's action and then reports the click to analytics.
engine::Callback<> WithClick(engine::Callback<> action, const ZORPopupClick& click) {
  if (click.popupName.empty()) return action;
  return engine::Callback<>([action = std::move(action), click] {
    action();
    if (click.parameters) {
      ZORAnalyticsManager::FirePopupClickedEvent(click.popupName, click.buttonName, *click.parameters);
    } else {
      ZORAnalyticsManager::FirePopupClickedEvent(click.popupName, click.buttonName);
    }
  });
}

}  // namespace

void ZORMessageBoxController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  title = engine::Device::facts().appName;
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  rootGroup = GetComponent<engine::CanvasGroup>();
  ForEachLayout(&Elements::Init);
  WireButton(&Elements::button1, {this, &ZORMessageBoxController::OnButton1Clicked});
  WireButton(&Elements::button2, {this, &ZORMessageBoxController::OnButton2Clicked});
  WireButton(&Elements::textLinkButton, {this, &ZORMessageBoxController::OnTextLinkClicked});
  Keep(&Elements::checkBoxToggle, isChecked);
  Keep(&Elements::inputField, inputText);
}

void ZORMessageBoxController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  currentlyDisplayedElement()->PerformTextLayout();
}

void ZORMessageBoxController::ShowState(Elements& layout) {
  layout.titleText->text(title);
  Show(layout.mainText, mainText);
  if (mainTextSprites) layout.mainText->spriteSet(mainTextSprites);
  if (!secondaryGreyText.empty()) {
    Show(layout.secondaryTextGrey, secondaryGreyText);
    Show(layout.secondaryTextBold, secondaryBoldText);
    if (layout.secondaryTextBold) layout.secondaryTextBold->object()->SetActive(!secondaryBoldText.empty());
    SetActive(layout.secondaryTextGroup, true);
  }
  if (isBlue) {
    SetActive(layout.defaultBackground, !*isBlue);
    SetActive(layout.blueThemeBackground, isBlue);
    layout.mainText->color(*isBlue ? layout.blueThemeTextColor : layout.defaultTextColor);
  }
  SetActive(layout.godRays, hasGodRays);
  SetActive(layout.dotBlur, hasDotBlur);
  if (layout.mainImage) {
    layout.mainImage->object()->SetActive(image != nullptr);
    layout.mainImage->texture(image);
  }

  // Exactly one button has the look of a main button. A single button always has it. When both buttons ask for it,
  // button 1 becomes grey, since button 1 is the one that says no.
  ShowButton(layout, layout.button2, button2, button2.color);
  const bool isAlone = !layout.button2->object()->isActive();
  const bool stepsBack = !isAlone && IsMain(button1.color) && button2.color != ButtonColor::Grey;
  ShowButton(layout, layout.button1, button1,
             isAlone     ? ButtonColor::Gold
             : stepsBack ? ButtonColor::Grey
                         : button1.color);

  if (layout.checkBoxToggle && !checkBoxText.empty()) {
    layout.checkBoxToggle->object()->SetActive(true);
    layout.checkBoxToggle->SetIsOnWithoutNotify(isChecked);
    layout.checkBoxText->text(checkBoxText);
  }
  if (layout.textLinkGroup && !textLink.label.empty()) {
    layout.textLinkGroup->SetActive(true);
    layout.textLinkText->text(textLink.label);
    layout.textLinkText->color(textLinkColor.value_or(layout.defaultTextLinkColor));
  }
  layout.textLinkActions = textLinkActions;
  if (layout.inputField) {
    SetActive(layout.inputField->object(), hasInputField);
    layout.inputField->SetTextWithoutNotify(inputText);
  }
  if (layout.inputErrorText) {
    SetActive(layout.inputErrorText->object(), hasInputError);
    layout.inputErrorText->text(inputErrorText);
  }
}

// --- Texts, looks, pictures ---

ZORMessageBoxController& ZORMessageBoxController::SetMainText(const std::string& text) {
  if (text.empty()) return *this;
  Set(mainText, text);
  currentlyDisplayedElement()->PerformTextLayout();
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetMainTextSpriteAsset(engine::Ref<engine::SpriteSet> sprites) {
  return sprites ? With(mainTextSprites, sprites) : *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetSecondaryText(const std::string& boldText,
                                                                   const std::string& greyText) {
  if (boldText.empty() || greyText.empty()) return *this;
  secondaryBoldText = boldText;
  return With(secondaryGreyText, greyText);
}

ZORMessageBoxController& ZORMessageBoxController::SetSecondaryGreyText(const std::string& greyText) {
  if (greyText.empty()) return *this;
  secondaryBoldText.clear();
  return With(secondaryGreyText, greyText);
}

ZORMessageBoxController& ZORMessageBoxController::SetImage(const std::string& pictureName) {
  imageAsset.Unload();
  const std::string path = imageFilePath + "/" + pictureName;
  imageAsset = ZORResourcesAssetLoader::LoadAsset<engine::Texture>(path);
  if (imageAsset) {
    SetImage(imageAsset.asset());
  } else {
    ZORLogger::LogError("Requested image path does not exist.");
  }
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetImage(ZORAsset<engine::Texture> picture) {
  imageAsset = std::move(picture);
  return SetImage(imageAsset.asset());
}

ZORMessageBoxController& ZORMessageBoxController::SetAnimatedImage(const std::string&) {
  // This game has no video player.
  ZORLogger::LogError("Attempted to setup message box with an animated image without a video player");
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetImageMaterial(std::shared_ptr<engine::Material> material) {
  ForEachLayout([&](Elements& element) {
    if (element.mainImage) element.mainImage->material(material);
  });
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::ResizeImage(float portrait, float landscape, float aspect) {
  ForEachLayout([&](Elements& element) {
    const bool isLandscape = element.layoutType().orientation == ZORLayoutOrientations::Landscape;
    element.ChangeImageSize(isLandscape ? landscape : portrait, aspect);
  });
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::ChangeImageSize(bool isRectangle, float portrait, float landscape) {
  return ResizeImage(portrait, landscape, isRectangle ? 2.0f : 1.0f);
}

ZORMessageBoxController& ZORMessageBoxController::ChangeImageSizeUsingImageAspectRatio(float portrait,
                                                                                       float landscape) {
  const float aspect = image ? static_cast<float>(image->width()) / static_cast<float>(image->height()) : 1.0f;
  return ResizeImage(portrait, landscape, aspect);
}

glm::vec2 ZORMessageBoxController::GetMainImageSizeForLayout(ZORLayoutDevices device) const {
  return LargestOnDevice(layoutPrefabs, device, &Elements::GetMainImageSize);
}

// --- Buttons ---

const ZORMessageBoxButtonStyle& ZORMessageBoxController::GetButtonStyleForColor(ButtonColor color,
                                                                                const ZORLayout& layout) const {
  return buttonStyleData->styleForColor(color, layout.IsDeviceMatch(ZORLayoutDevices::Tablet));
}

ZORMessageBoxController& ZORMessageBoxController::SetButton(Button& button, const std::string& label,
                                                            engine::Callback<> action, ButtonColor color,
                                                            const ZORPopupClick& click) {
  button.action = WithClick(std::move(action), click);
  if (label.empty()) return *this;
  button.label = label;
  button.color = color;
  return With(button.isActive, true);
}

void ZORMessageBoxController::ShowButton(const Elements& layout, const engine::Ref<ZAVTMPButton>& widget,
                                         const Button& button, ButtonColor color) {
  if (!widget) return;
  SetActive(widget->object(), button.isActive);
  if (button.isInteractable) widget->interactable(*button.isInteractable);
  if (button.label.empty()) return;
  if (const auto shortcut = widget->GetComponent<engine::KeyShortcut>()) shortcut->enabled(IsMain(color));
  if (IsMain(color)) widget->transform()->SetAsLastSibling();  // the main button stands on top or on the right
  const ZORMessageBoxButtonStyle& style = GetButtonStyleForColor(color, layout.layoutType());
  if (const auto background = widget->targetGraphic().As<engine::Image>()) background->sprite(style.sprite);
  widget->label->text(button.label);
  widget->label->color(style.textColor);
  widget->label->textMaterial(style.textMaterial);
}

void ZORMessageBoxController::Press(const Button& button) {
  if (button.label.empty()) return;
  const engine::Callback<> action = button.action;
  if (button.dismisses) Dismiss();
  action();
}

ZORMessageBoxController& ZORMessageBoxController::SetButton2Badge(const std::string& badgeResourcePath) {
  ForEachLayout([&](Elements& element) { ZORBadge::Attach(element.button2->transform(), false, badgeResourcePath); });
  return *this;
}

// --- Check box, links, text input ---

ZORMessageBoxController& ZORMessageBoxController::SetCheckBox(const std::string& labelText, bool checked) {
  if (labelText.empty()) return *this;
  isChecked = checked;
  return With(checkBoxText, labelText);
}

ZORMessageBoxController& ZORMessageBoxController::SetTextLink(const std::string& linkText, engine::Callback<> action) {
  if (linkText.empty()) return *this;
  textLinkColor = std::nullopt;
  textLink.action = std::move(action);
  return With(textLink.label, linkText);
}

ZORMessageBoxController& ZORMessageBoxController::SetTextLink(const std::string& linkText, engine::Callback<> action,
                                                              const engine::Color& color) {
  SetTextLink(linkText, std::move(action));
  return With(textLinkColor, color);
}

ZORMessageBoxController& ZORMessageBoxController::EnableTouchOnTextLinks(
    const engine::Dictionary<std::string, engine::Callback<>>& actions) {
  return actions.empty() ? *this : With(textLinkActions, actions);
}

template <class Work>
ZORMessageBoxController& ZORMessageBoxController::ForEachInputField(Work work) {
  ForEachLayout([&](Elements& element) {
    if (element.inputField) work(*element.inputField);
  });
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetInputField(engine::ContentType contentType,
                                                                engine::Callback<const std::string&> onValueChanged) {
  return ForEachInputField([&](engine::InputField& field) {
    field.contentType(contentType);
    field.onValueChanged += onValueChanged;
  });
}

ZORMessageBoxController& ZORMessageBoxController::SetInputFieldCustomValidation(InputValidator validator) {
  return ForEachInputField([&](engine::InputField& field) { field.onValidateInput = validator; });
}

ZORMessageBoxController& ZORMessageBoxController::SetInputFieldText(const std::string& text, bool fireValueChanged) {
  Set(inputText, text);
  const auto& field = currentlyDisplayedElement()->inputField;
  if (fireValueChanged && field) field->onValueChanged.Trigger(field->text());
  return *this;
}

std::string ZORMessageBoxController::GetInputFieldText() const {
  const auto& field = currentlyDisplayedElement()->inputField;
  return field ? field->text() : std::string();
}

ZORMessageBoxController& ZORMessageBoxController::SetInputFieldCharacterLimit(int limit) {
  return ForEachInputField([limit](engine::InputField& field) { field.characterLimit(limit); });
}

ZORMessageBoxController& ZORMessageBoxController::SetInputErrorText(const std::string& text) {
  hasInputError = true;
  return With(inputErrorText, text);
}

// --- Coming and going ---

ZORMessageBoxController& ZORMessageBoxController::SetCancelable(bool cancelable) {
  isCancelable = cancelable;
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetCancelAction(engine::Callback<> action) {
  cancelAction = std::move(action);
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetOnDismissedAction(engine::Callback<> action) {
  onDismissedAction = std::move(action);
  return *this;
}

ZORMessageBoxController& ZORMessageBoxController::SetOnDismissedCompleteAction(engine::Callback<> action) {
  onDismissedCompleteAction = std::move(action);
  return *this;
}

void ZORMessageBoxController::Dismiss() {
  ZAVUIManagerBase::instance()->DismissMessageBox(this);
}

bool ZORMessageBoxController::HandleBackButtonPressed() {
  if (!isCancelable) return true;
  cancelAction();
  Dismiss();
  return true;
}

void ZORMessageBoxController::ViewWillBeShown() {
  background->object()->SetActive(true);
  ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, rootGroup, {.duration = ALPHA_FADE_DURATION})->Start();
  ZAVUIGraphicColorTweener::GetPooledTween(kTransparentBlack, kBackdrop, background,
                                           {.duration = DIM_ALPHA_IN_DURATION})
      ->Start();
}

void ZORMessageBoxController::ViewWillBeDismissed() {
  ZORCanvasGroupAlphaTweener::GetPooledTween(
      1.0f, 0.0f, rootGroup, {.duration = ALPHA_FADE_DURATION, .easing = ZORTweenerBaseTweenEasing::QuadOut})
      ->Start();
  ZAVUIGraphicColorTweener::GetPooledTween(background->color(), kTransparentBlack, background,
                                           {.duration = DIM_ALPHA_OUT_DURATION})
      ->Start();
  onDismissedAction();
}

void ZORMessageBoxController::ViewWasDismissed() {
  imageAsset.Unload();
  DelegateExtensions::InvokeNullCheck(onDismissedCompleteAction);
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void ZORMessageBoxController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields.Needs("background", background);
  fields.Needs("buttonStyleData", buttonStyleData);
  fields("imageFilePath", imageFilePath);
}

}  // namespace ZOR
