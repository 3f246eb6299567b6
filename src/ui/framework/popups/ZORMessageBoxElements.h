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

// The message box as it looks on one shape of screen. A template may lack what its boxes never show.
class ZORMessageBoxElements final : public ZORPresentedElement, public virtual engine::PointerClickHandler {
 public:
  engine::Ref<engine::Label> titleText;
  engine::Ref<engine::RawImage> mainImage;
  engine::Ref<engine::Label> mainText;
  // A longer main text gets smaller letters; 1 or less: it takes the room that it needs.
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
  // A further check box like the one of the template, right above it. Missing without that one.
  engine::Ref<engine::Toggle> AddCheckBox(const std::string& labelText, bool checked);
  void ChangeImageSize(float multiplier, float aspect);
  // As the template has it, before any layout.
  glm::vec2 GetMainImageSize() const;
  // After its text or its room has changed.
  void PerformTextLayout();

  void OnPointerClick(engine::PointerEvent& event) override;
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
