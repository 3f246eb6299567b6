#include "ui/framework/lists/ZORListViewEntryViews.h"

#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/lists/ZORListViewEntryModels.h"
#include "ui/framework/lists/ZORListViewEntryViewHeader.h"
#include "ui/framework/localisation/LocalizeText.h"
#include "ui/framework/widgets/ZORHotSwapImage.h"
#include "ui/framework/widgets/ZORLongPressButton.h"
#include "ui/framework/widgets/ZORToggleGroup.h"
#include "ui/manager/badges/ZORBadge.h"

namespace ZOR {

ENGINE_COMPONENT(ZORListViewEntryViewSpacer)
ENGINE_COMPONENT(ZORListViewEntryViewLink)
ENGINE_COMPONENT(ZORListViewEntryViewToggle)
ENGINE_COMPONENT(ZORListViewEntryViewToggleLink)
ENGINE_COMPONENT(ZORListViewEntryViewStat)
ENGINE_COMPONENT(ZORListViewEntryViewToggleGroup)
ENGINE_COMPONENT(ZORListViewEntryViewToggleGroupExpand)
ENGINE_COMPONENT(ZORListViewEntryViewToggleGroupLarge)

// Connects each kind of model with the class of row that shows it.
#define SHOWN_BY(KIND)                                                  \
  const std::type_info& ZORListViewEntryModel##KIND::viewType() const { \
    return typeid(ZORListViewEntryView##KIND);                          \
  }
SHOWN_BY(Header)
SHOWN_BY(Spacer)
SHOWN_BY(Link)
SHOWN_BY(Toggle)
SHOWN_BY(ToggleLink)
SHOWN_BY(Stat)
SHOWN_BY(ToggleGroup)
SHOWN_BY(ToggleGroupExpand)
SHOWN_BY(ToggleGroupLarge)
#undef SHOWN_BY

namespace {

using Model = std::shared_ptr<ZORListViewEntryModelBase>;

void PlaySettingChanged() {
  if (const auto hooks = ZORCoreAudioHooks::instance()) hooks->defaultSettingChangedSound.Play();
}

}  // namespace

void ZORListViewEntryBase::PopulateWithData(Model model) {
  _dataModel = std::move(model);
  if (_dataModel->visible) object()->SetActive(_dataModel->visible());
}

// --- Rows with a name ---

void ZORListViewEntryViewSettingBase::OnWake() {
  button->onClick += {this, &ZORListViewEntryViewSettingBase::ListEntryPressed};
}

void ZORListViewEntryViewSettingBase::PopulateWithData(Model model) {
  ZORListViewEntryBase::PopulateWithData(std::move(model));
  const auto& row = ModelAs<ZORListViewEntryModelSettingBase>();
  if (row.nameLocString.IsValid()) {
    nameLocalizeText->SetOverrideId(row.nameLocString, row.nameLocStringArgs);
  } else {
    nameLocalizeText->SetPlainText(row.name);
  }
  if (row.descriptionLocString.IsValid()) {
    descriptionLocalizeText->SetOverrideId(row.descriptionLocString, row.descriptionLocStringArgs);
  } else if (descriptionLocalizeText) {
    descriptionLocalizeText->SetPlainText(row.description);
  } else if (!row.description.empty()) {
    ZORLogger::LogErrorFormat("The template of the row '{0}' has no label for its description", name());
  }
  if (descriptionLabel) descriptionLabel->object()->SetActive(!descriptionLabel->text().empty());
  button->interactable(row.interactable());
  button->onLongPress = row.onLongPressed;
}

void ZORListViewEntryViewSettingBase::ListEntryPressed() {
  ModelAs<ZORListViewEntryModelSettingBase>().onSelected.Trigger();
}

void ZORListViewEntryViewSettingBase::AddBadgeToButton(int32_t badgeCount) {
  ZORBadge::Attach(button)->SetContent(badgeCount == 0 ? "•" : std::to_string(badgeCount));
}

void ZORListViewEntryViewSettingBase::RemoveBadgeFromButton() {
  ZORBadge::Remove(button);
}

void ZORListViewEntryViewSettingBase::Fields(engine::FieldVisitor& fields) {
  ZORListViewEntryBase::Fields(fields);
  fields("nameLabel", nameLabel);
  fields.Needs("nameLocalizeText", nameLocalizeText);
  fields("descriptionLabel", descriptionLabel);
  fields("descriptionLocalizeText", descriptionLocalizeText);
  fields("button", button);
}

void ZORListViewEntryViewSettingWithIcon::PopulateWithData(Model model) {
  ZORListViewEntryViewSettingBase::PopulateWithData(std::move(model));
  SetIcon(ModelAs<ZORListViewEntryModelSettingWithIcon>().iconImageIndex);
}

void ZORListViewEntryViewSettingWithIcon::SetIcon(int32_t iconSwapIndex) {
  if (!icon) return;
  if (const auto& own = ModelAs<ZORListViewEntryModelSettingWithIcon>().overriddenSettingsIcon) {
    icon->SetTargetImage(own);
    return;
  }
  icon->transform()->parent()->object()->SetActive(iconSwapIndex >= 0);
  if (iconSwapIndex >= 0) icon->SwapTo(iconSwapIndex);
}

void ZORListViewEntryViewSettingWithIcon::Fields(engine::FieldVisitor& fields) {
  ZORListViewEntryViewSettingBase::Fields(fields);
  fields("icon", icon);
}

void ZORListViewEntryViewLink::PopulateWithData(Model model) {
  ZORListViewEntryViewSettingWithIcon::PopulateWithData(std::move(model));
  const bool leadsSomewhere = !ModelAs<ZORListViewEntryModelLink>().onSelected.empty();
  button->interactable(leadsSomewhere);
  if (arrow) arrow->SetActive(leadsSomewhere);
}

void ZORListViewEntryViewLink::Fields(engine::FieldVisitor& fields) {
  ZORListViewEntryViewSettingWithIcon::Fields(fields);
  fields("arrow", arrow);
}

void ZORListViewEntryViewStat::PopulateWithData(Model model) {
  ZORListViewEntryViewSettingBase::PopulateWithData(std::move(model));
  statLabel->text(ModelAs<ZORListViewEntryModelStat>().stat());
}

void ZORListViewEntryViewStat::Fields(engine::FieldVisitor& fields) {
  ZORListViewEntryViewSettingBase::Fields(fields);
  fields.Needs("statLabel", statLabel);
}

// --- On or off ---

void ZORListViewEntryViewToggle::PopulateWithData(Model model) {
  ZORListViewEntryViewSettingWithIcon::PopulateWithData(std::move(model));
  const auto& row = ModelAs<ZORListViewEntryModelToggle>();
  const engine::Callback<bool> listener(this, &ZORListViewEntryViewToggle::OnCheckBoxValueChanged);
  for (const auto& toggle : {checkBox, radioCheckBox}) {
    toggle->isOn(row.getCheckBoxValue());
    toggle->onValueChanged -= listener;
    const bool isInUse = toggle == (row.displayAsRadioButton ? radioCheckBox : checkBox);
    if (isInUse) toggle->onValueChanged += listener;
    toggle->object()->SetActive(isInUse);
  }
}

void ZORListViewEntryViewToggle::ListEntryPressed() {
  for (const auto& toggle : {checkBox, radioCheckBox}) toggle->isOn(!toggle->isOn());
}

void ZORListViewEntryViewToggle::OnCheckBoxValueChanged(bool value) {
  const auto& row = ModelAs<ZORListViewEntryModelToggle>();
  if (value == row.getCheckBoxValue()) return;
  // A tap can't switch off a radio button. The button goes off when another one is chosen.
  if (row.displayAsRadioButton && !value) return Refresh();
  row.setCheckBoxValue.Trigger(value);
  PlaySettingChanged();
}

void ZORListViewEntryViewToggle::Fields(engine::FieldVisitor& fields) {
  ZORListViewEntryViewSettingWithIcon::Fields(fields);
  fields("checkBox", checkBox);
  fields("radioCheckBox", radioCheckBox);
}

// --- One of several ---

void ZORListViewEntryViewToggleGroup::PopulateWithData(Model model) {
  ZORListViewEntryViewSettingBase::PopulateWithData(std::move(model));
  const auto& row = ModelAs<ZORListViewEntryModelToggleGroup>();
  const int32_t selection = row.getSelection();
  const bool isLocalised = !row.multiSelectionLocStringOptions.empty();
  if (!toggleGroup->IsInitialized()) {
    if (isLocalised) {
      toggleGroup->Populate(row.multiSelectionLocStringOptions, selection);
    } else {
      toggleGroup->Populate(row.multiSelectionOptions, selection);
    }
    toggleGroup->onSelectionChanged = {this, &ZORListViewEntryViewToggleGroup::OnMultiSelectionValueChanged};
  } else if (isLocalised) {
    toggleGroup->SetToggleLabels(row.multiSelectionLocStringOptions);
    toggleGroup->SetToggleActive(selection);
  } else {
    toggleGroup->RepopulateWithOptions(row.multiSelectionOptions, selection);
  }
}

void ZORListViewEntryViewToggleGroup::OnMultiSelectionValueChanged(int32_t index) {
  const auto& row = ModelAs<ZORListViewEntryModelToggleGroup>();
  if (index == row.getSelection()) return;
  row.setSelection.Trigger(index);
  PlaySettingChanged();
}

void ZORListViewEntryViewToggleGroup::Fields(engine::FieldVisitor& fields) {
  ZORListViewEntryViewSettingBase::Fields(fields);
  fields.Needs("toggleGroup", toggleGroup);
}

}  // namespace ZOR
