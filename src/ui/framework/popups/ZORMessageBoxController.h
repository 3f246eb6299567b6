#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "foundation/ZORAsset.h"
#include "ui/framework/popups/ZORMessageBoxButtonStyleData.h"
#include "ui/framework/views/ZORMultiLayoutScreen.h"

namespace engine {
class CanvasGroup;
class Image;
class Material;
class SpriteSet;
class Texture;
enum class ContentType : int32_t;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORMessageBoxElements;

// What analytics are told when a button is pressed.
struct ZORPopupClick {
  std::string popupName;
  std::string buttonName;
  std::optional<engine::Dictionary<std::string, std::string>> parameters;
};

// A general box with a title, a text, a picture and up to two buttons. It can also have a check box, links and a field
// to write into. The UI manager makes a box, which is shown once and destroys itself when it has closed.
//
//   const auto box = ui->CreateMessageBox();
//   box->SetMainText(ZORLocalization::Get(LocKey::ZOR::SURE)).SetButton1(yes, {this, &X::Go}).SetButton2Active(false);
//   ui->ShowMessageBox(box);
//
// Functions that are given an empty text change nothing. A box without a title shows the app's name.
class ZORMessageBoxController final : public ZORMultiLayoutScreen<ZORMessageBoxElements> {
 public:
  using ButtonColor = ZORMessageBoxButtonColor;
  using Box = ZORMessageBoxController;
  using InputValidator = engine::Function<char32_t(const std::string&, int, char32_t)>;

  static constexpr float DEFAULT_IMAGE_MULTIPLIER_PORTRAIT = 1.3f;
  static constexpr float DEFAULT_IMAGE_MULTIPLIER_LANDSCAPE = 0.7f;

  Box& SetTitle(const std::string& text) { return With(title, text); }
  Box& SetMainText(const std::string& text);
  Box& SetMainTextSpriteAsset(engine::Ref<engine::SpriteSet> sprites);
  Box& SetSecondaryText(const std::string& boldText, const std::string& greyText);
  Box& SetSecondaryGreyText(const std::string& greyText);
  Box& SetBlueTheme(bool blue = false) { return With(isBlue, blue); }
  Box& GodRaysEnabled(bool on) { return With(hasGodRays, on); }
  Box& DotBlurEnabled(bool on) { return With(hasDotBlur, on); }

  // The name is a path below "Images", such as "Message Box Images/Img_Popup_Icon_MessageBox_Wifi_".
  Box& SetImage(const std::string& pictureName);
  Box& SetImage(ZORAsset<engine::Texture> picture);
  Box& SetImage(std::shared_ptr<engine::Texture> texture) { return texture ? With(image, std::move(texture)) : *this; }
  Box& SetAnimatedImage(const std::string& videoPath);
  Box& SetImageMaterial(std::shared_ptr<engine::Material> material);
  // Multiplies the present size of the picture, so each call changes the size again.
  Box& ChangeImageSize(bool isRectangle = false, float portrait = DEFAULT_IMAGE_MULTIPLIER_PORTRAIT,
                       float landscape = DEFAULT_IMAGE_MULTIPLIER_LANDSCAPE);
  Box& ChangeImageSizeUsingImageAspectRatio(float portrait = DEFAULT_IMAGE_MULTIPLIER_PORTRAIT,
                                            float landscape = DEFAULT_IMAGE_MULTIPLIER_LANDSCAPE);
  // The size of the picture in the template. Used to download pictures in the right size.
  glm::vec2 GetMainImageSizeForLayout(ZORLayoutDevices device) const;

  // A press closes the box and runs the action. If `click` is given, the press is also reported to analytics.
  Box& SetButton1(const std::string& label, engine::Callback<> action = nullptr, ButtonColor color = ButtonColor::Blue,
                  const ZORPopupClick& click = {}) {
    return SetButton(button1, label, std::move(action), color, click);
  }
  Box& SetButton2(const std::string& label, engine::Callback<> action = nullptr, ButtonColor color = ButtonColor::Blue,
                  const ZORPopupClick& click = {}) {
    return SetButton(button2, label, std::move(action), color, click);
  }
  Box& SetButton1Active(bool active) { return With(button1.isActive, active); }
  Box& SetButton2Active(bool active) { return With(button2.isActive, active); }
  Box& SetButton1Interactable(bool interactable) { return With(button1.isInteractable, interactable); }
  Box& SetButton2Interactable(bool interactable) { return With(button2.isInteractable, interactable); }
  Box& SetDismissOnButton1Click(bool dismiss) { return With(button1.dismisses, dismiss); }
  Box& SetDismissOnButton2Click(bool dismiss) { return With(button2.dismisses, dismiss); }
  Box& SetButton2Badge(const std::string& badgeResourcePath);
  const ZORMessageBoxButtonStyle& GetButtonStyleForColor(ButtonColor color, const ZORLayout& layout) const;

  Box& SetCheckBox(const std::string& labelText, bool checked);
  bool IsChecked() const { return isChecked; }
  Box& SetTextLink(const std::string& linkText, engine::Callback<> action);
  Box& SetTextLink(const std::string& linkText, engine::Callback<> action, const engine::Color& color);
  Box& SetDismissOnTextLinkClick(bool dismiss) { return With(textLink.dismisses, dismiss); }
  // Gives the links in the main text their actions. The keys are the IDs of the links: <link=ID>.
  Box& EnableTouchOnTextLinks(const engine::Dictionary<std::string, engine::Callback<>>& actions);

  Box& SetInputField(engine::ContentType contentType, engine::Callback<const std::string&> onValueChanged = nullptr);
  Box& SetInputFieldCustomValidation(InputValidator validator);
  Box& SetInputFieldActive(bool active) { return With(hasInputField, active); }
  Box& SetInputFieldText(const std::string& text, bool fireValueChanged = false);
  std::string GetInputFieldText() const;
  Box& SetInputFieldCharacterLimit(int limit);
  Box& SetInputErrorText(const std::string& text);
  Box& SetInputErrorTextActive(bool active) { return With(hasInputError, active); }

  // Whether the back key closes the box. The back key runs the cancel action instead of a button's action.
  Box& SetCancelable(bool cancelable);
  Box& SetCancelAction(engine::Callback<> action);
  // The first action runs when the box begins to close, the second one when the box has closed.
  Box& SetOnDismissedAction(engine::Callback<> action);
  Box& SetOnDismissedCompleteAction(engine::Callback<> action);
  void Dismiss();

  void Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) override;
  void HandleScreenSizeChanged(const ZORLayout& currentLayout) override;
  void ViewWillBeShown() override;
  void ViewWillBeDismissed() override;
  void ViewWasDismissed() override;
  bool HandleBackButtonPressed() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ShowState(ZORMessageBoxElements& layout) override;

 private:
  // Optional fields without a value leave the template's button as it is.
  struct Button {
    std::string label;
    engine::Callback<> action;
    ButtonColor color = ButtonColor::Grey;
    std::optional<bool> isActive;
    std::optional<bool> isInteractable;
    bool dismisses = true;
  };

  template <class Value, class NewValue>
  Box& With(Value& field, NewValue&& value) {
    Set(field, std::forward<NewValue>(value));
    return *this;
  }
  Box& SetButton(Button& button, const std::string& label, engine::Callback<> action, ButtonColor color,
                 const ZORPopupClick& click);
  void ShowButton(const ZORMessageBoxElements& layout, const engine::Ref<ZAVTMPButton>& widget, const Button& button,
                  ButtonColor color);
  void Press(const Button& button);
  void OnButton1Clicked() { Press(button1); }
  void OnButton2Clicked() { Press(button2); }
  void OnTextLinkClicked() { Press(textLink); }
  Box& ResizeImage(float portrait, float landscape, float aspect);
  template <class Work>
  Box& ForEachInputField(Work work);

  static constexpr float ALPHA_FADE_DURATION = 0.25f;
  static constexpr float DIM_ALPHA_IN_DURATION = 0.12f;
  static constexpr float DIM_ALPHA_OUT_DURATION = 0.25f;

  engine::Ref<engine::Image> background;
  engine::Ref<ZORMessageBoxButtonStyleData> buttonStyleData;
  std::string imageFilePath = "Resources/Images";

  std::string title;
  std::string mainText;
  engine::Ref<engine::SpriteSet> mainTextSprites;
  std::string secondaryBoldText;
  std::string secondaryGreyText;
  std::optional<bool> isBlue;
  std::optional<bool> hasGodRays;
  std::optional<bool> hasDotBlur;
  std::shared_ptr<engine::Texture> image;
  Button button1;
  Button button2;
  Button textLink;
  std::optional<engine::Color> textLinkColor;
  engine::Dictionary<std::string, engine::Callback<>> textLinkActions;
  std::string checkBoxText;
  bool isChecked = false;
  std::string inputText;
  std::string inputErrorText;
  std::optional<bool> hasInputField;
  std::optional<bool> hasInputError;

  engine::Ref<engine::CanvasGroup> rootGroup;
  bool isCancelable = true;
  engine::Callback<> cancelAction;
  engine::Callback<> onDismissedAction;
  engine::Callback<> onDismissedCompleteAction;
  ZORAsset<engine::Texture> imageAsset;
};

}  // namespace ZOR
