#include "ui/framework/popups/ZORMessageBoxController.h"

#include "engine/device/Device.h"
#include "engine/render/Material.h"
#include "engine/render/Texture.h"
#include "engine/text/SpriteSet.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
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
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

ENGINE_COMPONENT(ZORMessageBoxController)

using Box = ZORMessageBoxController;
using Elements = ZORMessageBoxElements;

namespace {

constexpr engine::Color kBackdrop{0.0f, 0.0f, 0.0f, 0.5f};
constexpr engine::Color kTransparentBlack{0.0f, 0.0f, 0.0f, 0.0f};

void Show(const engine::Ref<engine::Label>& label, const std::string& text) {
  if (!label) return;
  label->object()->SetActive(true);
  label->text(text);
}

void SetActive(const engine::Ref<engine::SceneObject>& object, bool active) {
  if (object) object->SetActive(active);
}

// The player's action first, then analytics.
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

void Box::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  rootGroup = GetComponent<engine::CanvasGroup>();
  ForEachLayout([](Elements& element) { element.Init(); });
  SetTitle(engine::Device::facts().appName);
  // All of them show the same state, whichever the player touches.
  ForEachLayout([this](Elements& element) {
    if (!element.checkBoxToggle) return;
    element.checkBoxToggle->onValueChanged.Clear();
    element.checkBoxToggle->onValueChanged += {this, [this](bool isOn) {
                                                 ForEachLayout([isOn](Elements& other) {
                                                   if (other.checkBoxToggle) other.checkBoxToggle->isOn(isOn);
                                                 });
                                               }};
  });
}

void Box::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  currentlyDisplayedElement()->PerformTextLayout();
}

// --- Texts, looks, pictures ---

Box& Box::SetTitle(const std::string& title) {
  ForEachLayout([&](Elements& element) { element.titleText->text(title); });
  return *this;
}

Box& Box::SetMainText(const std::string& text) {
  if (text.empty()) return *this;
  ForEachLayout([&](Elements& element) {
    Show(element.mainText, text);
    element.PerformTextLayout();
  });
  return *this;
}

Box& Box::SetMainTextSpriteAsset(engine::Ref<engine::SpriteSet> sprites) {
  if (!sprites) return *this;
  ForEachLayout([&](Elements& element) { element.mainText->spriteSet(sprites); });
  return *this;
}

Box& Box::SetSecondaryText(const std::string& boldText, const std::string& greyText) {
  if (boldText.empty() || greyText.empty()) return *this;
  ForEachLayout([&](Elements& element) {
    Show(element.secondaryTextBold, boldText);
    Show(element.secondaryTextGrey, greyText);
    SetActive(element.secondaryTextGroup, true);
  });
  return *this;
}

Box& Box::SetSecondaryGreyText(const std::string& greyText) {
  if (greyText.empty()) return *this;
  ForEachLayout([&](Elements& element) {
    Show(element.secondaryTextGrey, greyText);
    if (!element.secondaryTextGroup) return;
    element.secondaryTextGroup->SetActive(true);
    element.secondaryTextBold->object()->SetActive(false);
  });
  return *this;
}

Box& Box::SetBlueTheme(bool blue) {
  ForEachLayout([blue](Elements& element) {
    SetActive(element.defaultBackground, !blue);
    SetActive(element.blueThemeBackground, blue);
    element.mainText->color(blue ? element.blueThemeTextColor : element.defaultTextColor);
  });
  return *this;
}

Box& Box::GodRaysEnabled(bool on) {
  ForEachLayout([on](Elements& element) { SetActive(element.godRays, on); });
  return *this;
}

Box& Box::DotBlurEnabled(bool on) {
  ForEachLayout([on](Elements& element) { SetActive(element.dotBlur, on); });
  return *this;
}

Box& Box::SetImage(const std::string& pictureName) {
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

Box& Box::SetImage(ZORAsset<engine::Texture> picture) {
  imageAsset = std::move(picture);
  return SetImage(imageAsset.asset());
}

Box& Box::SetImage(std::shared_ptr<engine::Texture> texture) {
  if (!texture) return *this;
  ForEachLayout([&](Elements& element) {
    if (!element.mainImage) return;
    element.mainImage->object()->SetActive(true);
    element.mainImage->texture(texture);
  });
  return *this;
}

Box& Box::SetAnimatedImage(const std::string&) {
  // There is no player for it on this phone.
  ZORLogger::LogError("Attempted to setup message box with an animated image without a video player");
  return *this;
}

Box& Box::SetImageMaterial(std::shared_ptr<engine::Material> material) {
  ForEachLayout([&](Elements& element) {
    if (element.mainImage) element.mainImage->material(material);
  });
  return *this;
}

template <class Aspect>
Box& Box::ChangeImageSize(float portrait, float landscape, Aspect aspectOf) {
  ForEachLayout([&](Elements& element) {
    if (!element.mainImage) return;
    const bool isLandscape = element.layoutType().orientation == ZORLayoutOrientations::Landscape;
    element.ChangeImageSize(isLandscape ? landscape : portrait, aspectOf(element));
  });
  return *this;
}

Box& Box::ChangeImageSize(bool isRectangle, float portrait, float landscape) {
  return ChangeImageSize(portrait, landscape, [isRectangle](const Elements&) { return isRectangle ? 2.0f : 1.0f; });
}

Box& Box::ChangeImageSizeUsingImageAspectRatio(float portrait, float landscape) {
  return ChangeImageSize(portrait, landscape, [](const Elements& element) {
    const std::shared_ptr<engine::Texture>& texture = element.mainImage->texture();
    return texture ? static_cast<float>(texture->width()) / static_cast<float>(texture->height()) : 1.0f;
  });
}

glm::vec2 Box::GetMainImageSizeForLayout(ZORLayoutDevices device) const {
  glm::vec2 largest(0.0f);
  for (const engine::Ref<Elements>& element : layoutPrefabs) {
    if (element->layoutType().IsDeviceMatch(device)) largest = glm::max(largest, element->GetMainImageSize());
  }
  return largest;
}

// --- Buttons ---

const ZORMessageBoxButtonStyle& Box::GetButtonStyleForColor(ButtonColor color, const ZORLayout& layout) const {
  return buttonStyleData->styleForColor(color, layout.IsDeviceMatch(ZORLayoutDevices::Tablet));
}

Box& Box::SetButton1(const std::string& label, engine::Callback<> action, ButtonColor color,
                     const ZORPopupClick& click) {
  action = WithClick(std::move(action), click);
  ForEachLayout([&](Elements& element) {
    element.SetButton1(label, action, GetButtonStyleForColor(color, element.layoutType()));
  });
  button1Color = color;
  return *this;
}

Box& Box::SetButton2(const std::string& label, engine::Callback<> action, ButtonColor color,
                     const ZORPopupClick& click) {
  action = WithClick(std::move(action), click);
  ForEachLayout([&](Elements& element) {
    element.SetButton2(label, action, GetButtonStyleForColor(color, element.layoutType()));
  });
  button2Color = color;
  return *this;
}

void Box::ShowOneMainButton() {
  const bool isMain = button1Color == ButtonColor::Blue || button1Color == ButtonColor::Gold;
  if (!isMain || button2Color == ButtonColor::Grey) return;
  ForEachLayout([this](Elements& element) {
    if (!element.button2->object()->isActive()) return;
    Elements::ShowStyle(*element.button1, GetButtonStyleForColor(ButtonColor::Grey, element.layoutType()));
  });
}

Box& Box::SetButton1Active(bool active) {
  ForEachLayout([active](Elements& element) { element.button1->object()->SetActive(active); });
  return *this;
}

Box& Box::SetButton2Active(bool active) {
  ForEachLayout([active](Elements& element) { element.button2->object()->SetActive(active); });
  return *this;
}

Box& Box::SetButton1Interactable(bool interactable) {
  ForEachLayout([interactable](Elements& element) { element.button1->interactable(interactable); });
  return *this;
}

Box& Box::SetButton2Interactable(bool interactable) {
  ForEachLayout([interactable](Elements& element) { element.button2->interactable(interactable); });
  return *this;
}

Box& Box::SetDismissOnButton1Click(bool dismiss) {
  ForEachLayout([dismiss](Elements& element) { element.button1Press.dismisses = dismiss; });
  return *this;
}

Box& Box::SetDismissOnButton2Click(bool dismiss) {
  ForEachLayout([dismiss](Elements& element) { element.button2Press.dismisses = dismiss; });
  return *this;
}

Box& Box::SetButton2Badge(const std::string& badgeResourcePath) {
  ForEachLayout([&](Elements& element) { ZORBadge::Attach(element.button2->transform(), false, badgeResourcePath); });
  return *this;
}

// --- Check box, links, text input ---

Box& Box::SetCheckBox(const std::string& labelText, bool checked) {
  if (labelText.empty()) return *this;
  ForEachLayout([&](Elements& element) {
    if (!element.checkBoxToggle) return;
    element.checkBoxToggle->object()->SetActive(true);
    element.checkBoxToggle->isOn(checked);
    element.checkBoxText->text(labelText);
  });
  return *this;
}

bool Box::IsChecked() const {
  return !GetInstancedLayouts().empty() && GetInstancedLayouts().front()->checkBoxToggle->isOn();
}

Box& Box::SetTextLink(const std::string& linkText, engine::Callback<> action) {
  ForEachLayout([&](Elements& element) { element.SetTextLink(linkText, action, element.defaultTextLinkColor); });
  return *this;
}

Box& Box::SetTextLink(const std::string& linkText, engine::Callback<> action, const engine::Color& color) {
  ForEachLayout([&](Elements& element) { element.SetTextLink(linkText, action, color); });
  return *this;
}

Box& Box::EnableTouchOnTextLinks(const engine::Dictionary<std::string, engine::Callback<>>& actions) {
  if (actions.empty()) return *this;
  ForEachLayout([&](Elements& element) { element.textLinkActions = actions; });
  return *this;
}

template <class Work>
Box& Box::ForEachInputField(Work work) {
  ForEachLayout([&](Elements& element) {
    if (element.inputField) work(*element.inputField);
  });
  return *this;
}

Box& Box::SetInputField(engine::ContentType contentType, engine::Callback<const std::string&> onValueChanged) {
  ForEachInputField([&](engine::InputField& field) {
    field.contentType(contentType);
    field.onValueChanged += {this, [this, onValueChanged](const std::string& text) {
                               onValueChanged(text);
                               // What is written into one field stands in all of them.
                               ForEachInputField([&](engine::InputField& other) { other.SetTextWithoutNotify(text); });
                             }};
  });
  return *this;
}

Box& Box::SetInputFieldCustomValidation(InputValidator validator) {
  return ForEachInputField([&](engine::InputField& field) { field.onValidateInput = validator; });
}

Box& Box::SetInputFieldActive(bool active) {
  return ForEachInputField([active](engine::InputField& field) { field.object()->SetActive(active); });
}

Box& Box::SetInputFieldText(const std::string& text, bool fireValueChanged) {
  return ForEachInputField([&](engine::InputField& field) {
    field.SetTextWithoutNotify(text);
    if (fireValueChanged) field.onValueChanged.Trigger(field.text());
  });
}

std::string Box::GetInputFieldText() const {
  const auto& field = currentlyDisplayedElement()->inputField;
  return field ? field->text() : std::string();
}

Box& Box::SetInputFieldCharacterLimit(int limit) {
  return ForEachInputField([limit](engine::InputField& field) { field.characterLimit(limit); });
}

Box& Box::SetInputErrorText(const std::string& text) {
  ForEachLayout([&](Elements& element) { Show(element.inputErrorText, text); });
  return *this;
}

Box& Box::SetInputErrorTextActive(bool active) {
  ForEachLayout([active](Elements& element) {
    if (element.inputErrorText) element.inputErrorText->object()->SetActive(active);
  });
  return *this;
}

// --- Coming and going ---

Box& Box::SetCancelable(bool cancelable) {
  isCancelable = cancelable;
  return *this;
}

Box& Box::SetCancelAction(engine::Callback<> action) {
  cancelAction = std::move(action);
  return *this;
}

Box& Box::SetOnDismissedAction(engine::Callback<> action) {
  onDismissedAction = std::move(action);
  return *this;
}

Box& Box::SetOnDismissedCompleteAction(engine::Callback<> action) {
  onDismissedCompleteAction = std::move(action);
  return *this;
}

void Box::Dismiss() {
  ZAVUIManager::instance()->DismissMessageBox(this);
}

bool Box::HandleBackButtonPressed() {
  if (!isCancelable) return true;
  cancelAction();
  Dismiss();
  return true;
}

void Box::ViewWillBeShown() {
  ShowOneMainButton();
  background->object()->SetActive(true);
  ZORCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, rootGroup, {.duration = ALPHA_FADE_DURATION})->Start();
  ZAVUIGraphicColorTweener::GetPooledTween(kTransparentBlack, kBackdrop, background,
                                           {.duration = DIM_ALPHA_IN_DURATION})
      ->Start();
}

void Box::ViewWillBeDismissed() {
  ZORCanvasGroupAlphaTweener::GetPooledTween(
      1.0f, 0.0f, rootGroup, {.duration = ALPHA_FADE_DURATION, .easing = ZORTweenerBaseTweenEasing::QuadOut})
      ->Start();
  ZAVUIGraphicColorTweener::GetPooledTween(background->color(), kTransparentBlack, background,
                                           {.duration = DIM_ALPHA_OUT_DURATION})
      ->Start();
  onDismissedAction();
}

void Box::ViewWasDismissed() {
  imageAsset.Unload();
  DelegateExtensions::InvokeNullCheck(onDismissedCompleteAction);
  ZORMultiLayoutScreen::ViewWasDismissed();
}

void Box::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("background", background);
  fields("buttonStyleData", buttonStyleData);
  fields("imageFilePath", imageFilePath);
}

}  // namespace ZOR
