#include "appearance/profile/ZORAvatarSelectorControllerV2.h"

#include "cards/ZORAvatarDefinition.h"
#include "engine/ui/Label.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/widgets/ZAVTMPButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORAvatarSelectorControllerV2)
ENGINE_COMPONENT(ZORAvatarSelectorElementsV2)

void ZORAvatarSelectorControllerV2::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&ZORAvatarSelectorElementsV2::doneButton, {this, &ZORAvatarSelectorControllerV2::OnDoneButtonPressed});
  WireButton(&ZORAvatarSelectorElementsV2::backButton, {this, &ZORAvatarSelectorControllerV2::Leave});
  WireButton(&ZORAvatarSelectorElementsV2::optionalXButton, {this, &ZORAvatarSelectorControllerV2::Leave});
  WireButton(&ZORAvatarSelectorElementsV2::editNameButton, {this, [this] { onEditNameButtonPressed(); }});
  ForEachLayout([this](ZORAvatarSelectorElementsV2& layout) {
    layout.carousel->onLastKnownIndexChanged = {this, [this](int32_t index) { lastKnownDataIndex = index; }};
  });
}

void ZORAvatarSelectorControllerV2::SetData(int32_t startingDataIndex) {
  hasDataBeenSet = true;
  Set(lastKnownDataIndex, startingDataIndex);
}

void ZORAvatarSelectorControllerV2::ViewWillBeShown() {
  ZORMultiLayoutScreen::ViewWillBeShown();
  if (!hasDataBeenSet) ZORLogger::LogError("Avatar Selector Controller (v2) was shown before SetData() was called");
}

void ZORAvatarSelectorControllerV2::ShowState(ZORAvatarSelectorElementsV2& layout) {
  if (layout.titleText && title.IsValid()) layout.titleText->SetOverrideId(title);
  if (layout.headerText && header.IsValid()) layout.headerText->SetOverrideId(header);
  layout.editNameContainer->SetActive(isNameVisible);
  layout.editNameText->text(editName);
  layout.editNameButton->object()->SetActive(hasEditButton);
  layout.editNameButton->interactable(canEditName);
  layout.carousel->Load(avatars, lastKnownDataIndex);
}

void ZORAvatarSelectorControllerV2::OnDoneButtonPressed() {
  if (avatars.empty()) return;
  onDoneButtonPressed(avatars[static_cast<size_t>(lastKnownDataIndex) % avatars.size()]->UniqueId());
}

void ZORAvatarSelectorElementsV2::Fields(engine::FieldVisitor& fields) {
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
