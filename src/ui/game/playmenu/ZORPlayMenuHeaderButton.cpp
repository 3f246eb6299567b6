#include "ui/game/playmenu/ZORPlayMenuHeaderButton.h"

#include "engine/render/Sprite.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

using EndType = ZORPlayMenuHeaderButtonEndType;

ENGINE_COMPONENT(ZORPlayMenuHeaderButton)

void ZORPlayMenuButtonHeaderData::Fields(engine::FieldVisitor& fields) {
  fields("buttonName", buttonName);
  fields("mainText", mainText);
  fields("subText", subText);
  fields("buttonEndType", buttonEndType);
  fields("initiallySelected", initiallySelected);
}

void ZORPlayMenuHeaderButton::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("button", button);
  fields("selectedMiddleButtonImage", selectedMiddleButtonImage);
  fields("selectedSideButtonImage", selectedSideButtonImage);
  fields("unselectedMiddleButtonImage", unselectedMiddleButtonImage);
  fields("unselectedSideButtonImage", unselectedSideButtonImage);
  fields.Needs("mainText", mainText);
  fields.Needs("subText", subText);
  fields.Needs("backgroundFill", backgroundFill);
  fields.Needs("arrow", arrow);
  fields.Needs("buttonBadge", buttonBadge);
}

void ZORPlayMenuHeaderButton::Init(const ZORPlayMenuButtonHeaderData& argData, const engine::Color& argBackgroundColor,
                                   const engine::Color& argUIMatchingColor) {
  _buttonConfigData = argData;
  backgroundColor = argBackgroundColor;
  uiMatchingColor = argUIMatchingColor;
  mainText->text(argData.mainText);
  subText->text(argData.subText);
  backgroundFill->color(uiMatchingColor);
  arrow->color(uiMatchingColor);
  // The picture has its rounded end at the right. The left button mirrors the picture.
  const float side = argData.buttonEndType == EndType::Left ? -1.0f : 1.0f;
  backgroundFill->transform()->localScale({side, 1.0f, 1.0f});
  SetButtonSelected(argData.initiallySelected);
  isShowingBadge(_isShowingBadge);
}

void ZORPlayMenuHeaderButton::SetButtonSelected(bool isSelected) {
  _isSelected = isSelected;
  const engine::Color& textColor = isSelected ? backgroundColor : uiMatchingColor;
  mainText->color(textColor);
  subText->color(textColor);
  arrow->object()->SetActive(isSelected);
  if (_buttonConfigData.buttonEndType == EndType::Middle) {
    backgroundFill->sprite(isSelected ? selectedMiddleButtonImage : unselectedMiddleButtonImage);
  } else {
    backgroundFill->sprite(isSelected ? selectedSideButtonImage : unselectedSideButtonImage);
  }
}

void ZORPlayMenuHeaderButton::isShowingBadge(bool isShowing) {
  _isShowingBadge = isShowing;
  buttonBadge->SetActive(isShowing);
}

}  // namespace ZOR
