#include "appearance/profile/ZORAvatarSelectorControllerV2.h"

#include "cards/ZORAvatarDefinition.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

using Controller = ZORAvatarSelectorControllerV2;
using Elements = ZORAvatarSelectorElementsV2;

ENGINE_COMPONENT(ZORAvatarSelectorControllerV2)
ENGINE_COMPONENT(ZORAvatarSelectorElementsV2)

void Controller::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::doneButton, {this, &Controller::OnDoneButtonPressed});
  WireButton(&Elements::backButton, {this, &Controller::Leave});
  WireButton(&Elements::optionalXButton, {this, &Controller::Leave});
  WireButton(&Elements::editNameButton, {this, [this] { onEditNameButtonPressed(); }});
  ForEachLayout([this](Elements& layout) {
    layout.carousel->onLastKnownIndexChanged = {this, [this](int32_t index) { lastKnownDataIndex = index; }};
  });
}

void Controller::ShowState(Elements& layout) {
  if (layout.titleText && title.IsValid()) layout.titleText->SetOverrideId(title);
  if (layout.headerText && header.IsValid()) layout.headerText->SetOverrideId(header);
  layout.editNameContainer->SetActive(isNameVisible);
  layout.editNameText->text(editName);
  layout.editNameButton->object()->SetActive(hasEditButton);
  layout.editNameButton->interactable(canEditName);
  layout.carousel->Load(avatars, lastKnownDataIndex);
}

void Controller::OnDoneButtonPressed() {
  if (avatars.empty()) return;
  onDoneButtonPressed(avatars[static_cast<size_t>(lastKnownDataIndex) % avatars.size()]->UniqueId());
}

void Elements::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutElementBase::Fields(fields);
  fields.Needs("carousel", carousel);
  fields("titleText", titleText);
  fields("headerText", headerText);
  fields.Needs("doneButton", doneButton);
  fields("backButton", backButton);
  fields("optionalXButton", optionalXButton);
  fields.Needs("editNameContainer", editNameContainer);
  fields.Needs("editNameText", editNameText);
  fields.Needs("editNameButton", editNameButton);
}

}  // namespace ZOR
