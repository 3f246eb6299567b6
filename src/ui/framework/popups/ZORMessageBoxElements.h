#pragma once

#include <glm/vec2.hpp>
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"
#include "engine/ui/PointerEvent.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace engine {
class Button;
class InputField;
class Label;
class LayoutElement;
class RawImage;
class Toggle;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;

// The parts of a message box in one layout. Parts that a template doesn't have are null.
class ZORMessageBoxElements final : public ZORPresentedElement, public virtual engine::PointerClickHandler {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::RawImage> mainImage;
  engine::Ref<engine::Label> mainText;
  // A main text that is higher than this gets smaller letters. With 1 or less, there is no limit.
  float mainTextMaxHeight = 0.0f;
  engine::Ref<engine::LayoutElement> mainTextMaxHeightLayoutElement;
  engine::Ref<engine::SceneObject> secondaryTextGroup;
  engine::Ref<engine::Label> secondaryTextBold;
  engine::Ref<engine::Label> secondaryTextGrey;
  engine::Ref<engine::Toggle> checkBoxToggle;
  engine::Ref<engine::Label> checkBoxText;
  engine::Ref<engine::SceneObject> textLinkGroup;
  engine::Ref<engine::Label> textLinkText;
  engine::Color defaultTextLinkColor{25 / 255.0f, 51 / 255.0f, 92 / 255.0f, 1.0f};
  engine::Ref<engine::Button> textLinkButton;
  engine::Ref<engine::Label> inputErrorText;
  engine::Ref<engine::InputField> inputField;
  engine::Ref<ZAVTMPButton> button1;
  engine::Ref<ZAVTMPButton> button2;
  engine::Ref<engine::SceneObject> defaultBackground;
  engine::Ref<engine::SceneObject> blueThemeBackground;
  engine::Color defaultTextColor{25 / 255.0f, 51 / 255.0f, 92 / 255.0f, 1.0f};
  engine::Color blueThemeTextColor = engine::Color::White;
  engine::Ref<engine::SceneObject> godRays;
  engine::Ref<engine::SceneObject> dotBlur;

  engine::Dictionary<std::string, engine::Callback<>> textLinkActions;

  void Init();
  // Adds a copy of the template's check box above the original. Returns the copy, or null when the template has no
  // check box.
  engine::Ref<engine::Toggle> AddCheckBox(const std::string& labelText, bool checked);
  void ChangeImageSize(float multiplier, float aspect);
  glm::vec2 GetMainImageSize() const;
  // Finds the size of the main text again. Call it when the text or the space for the text has changed.
  void PerformTextLayout();

  void OnPointerClick(engine::PointerEvent& event) override;
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
