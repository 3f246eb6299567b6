#include "ui/game/playmenu/ZORPlayMenuHeaderElements.h"

#include <algorithm>

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

ENGINE_COMPONENT(ZORPlayMenuHeaderElements)

void ZORPlayMenuHeaderConfigData::Fields(engine::FieldVisitor& fields) {
  fields("headerButtonsData", headerButtonsData);
  fields("backgroundColor", backgroundColor);
  fields("uiMatchingColor", uiMatchingColor);
}

void ZORPlayMenuHeaderElements::Fields(engine::FieldVisitor& fields) {
  ZORPresentedElement::Fields(fields);
  fields("buttonPrefab", buttonPrefab);
  fields("buttonParent", buttonParent);
  fields.Needs("backgroundImage", backgroundImage);
}

void ZORPlayMenuHeaderElements::Init(const ZORPlayMenuHeaderConfigData& argConfig, std::string_view argAttachLocation) {
  attachLocation = argAttachLocation;
  backgroundImage->color(argConfig.backgroundColor);
  for (const ZORPlayMenuButtonHeaderData& data : argConfig.headerButtonsData) {
    const auto button = engine::Instantiate(buttonPrefab, buttonParent);
    button->Init(data, argConfig.backgroundColor, argConfig.uiMatchingColor);
    _playMenuHeaderButtons.push_back(button);
  }
}

engine::Ref<ZORPlayMenuHeaderButton> ZORPlayMenuHeaderElements::GetSpecificButton(
    std::string_view argButtonName) const {
  const auto found = std::ranges::find_if(_playMenuHeaderButtons, [argButtonName](const auto& button) {
    return button->buttonConfigData().buttonName == argButtonName;
  });
  if (found != _playMenuHeaderButtons.end()) return *found;
  ZORLogger::LogErrorFormat("Could not find ZORPlayMenuHeaderButton with name: {0}", argButtonName);
  return nullptr;
}

void ZORPlayMenuHeaderElements::SetButtonSelected(std::string_view argButtonName, bool isSelected) {
  if (const auto button = GetSpecificButton(argButtonName)) button->SetButtonSelected(isSelected);
}

void ZORPlayMenuHeaderElements::SetAllButtonSelected(bool isSelected) {
  for (const auto& button : _playMenuHeaderButtons) button->SetButtonSelected(isSelected);
}

void ZORPlayMenuHeaderElements::SetButtonBadgeShowing(std::string_view argButtonName, bool isShowing) {
  if (const auto button = GetSpecificButton(argButtonName)) button->isShowingBadge(isShowing);
}

}  // namespace ZOR
