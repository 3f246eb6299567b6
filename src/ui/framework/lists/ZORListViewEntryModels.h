#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "ui/framework/localisation/LocString.h"

namespace engine {
class Sprite;
}

namespace ZOR {

// What the rows of a list view show and do. Whoever opens a list makes one model a row and keeps them if it wants to
// change them: a row shows what its model says when it is refreshed.
//
//   const auto sound = engine::Make<ZORListViewEntryModelToggle>();
//   sound->nameLocString = LocKey::ZOR::SOUND;
//   sound->getCheckBoxValue = {this, &Menu::IsSoundOn};
//   sound->setCheckBoxValue = {this, &Menu::SetSound};

class ZORListViewEntryModelBase : public engine::Object {
 public:
  std::string ID;                    // to find the row again; may be empty
  engine::Function<bool()> visible;  // asked whenever the row is refreshed; not set: it always shows

  // The kind of entry view that shows it. Each list has one template of a kind.
  virtual const std::type_info& viewType() const = 0;
};

// A title. The rows up to the next one are its section, which it can fold away.
class ZORListViewEntryModelHeader : public ZORListViewEntryModelBase {
 public:
  std::string header;  // counts when there is no localised one
  LocString headerLocString;
  std::vector<LocArgument> headerLocStringArgs;
  bool isCollapsed = false;
  bool isCollapsible = true;
  engine::Callback<bool> collapsibleStatusChanged;  // the player folded it, or unfolded it

  const std::type_info& viewType() const override;
};

class ZORListViewEntryModelSpacer : public ZORListViewEntryModelBase {
 public:
  const std::type_info& viewType() const override;
};

// A row with a name and, below it, a description. Texts with a key take the place of plain ones.
class ZORListViewEntryModelSettingBase : public ZORListViewEntryModelBase {
 public:
  std::string name;
  LocString nameLocString;
  std::vector<LocArgument> nameLocStringArgs;
  std::string description;
  LocString descriptionLocString;
  std::vector<LocArgument> descriptionLocStringArgs;
  engine::CallbackList<> onSelected;
  engine::CallbackList<> onLongPressed;

  // Whether the row as a whole can be tapped.
  virtual bool interactable() const { return false; }
};

class ZORListViewEntryModelSettingWithIcon : public ZORListViewEntryModelSettingBase {
 public:
  int32_t iconImageIndex = -1;  // of the template's bank, see SettingsIconType; -1: no icon
  std::shared_ptr<engine::Sprite> overriddenSettingsIcon;
};

// Leads somewhere, or does something. Without onSelected it is a mere line of text.
class ZORListViewEntryModelLink : public ZORListViewEntryModelSettingWithIcon {
 public:
  bool interactable() const override { return true; }
  const std::type_info& viewType() const override;
};

// On or off.
class ZORListViewEntryModelToggle : public ZORListViewEntryModelSettingWithIcon {
 public:
  engine::Function<bool()> getCheckBoxValue;
  engine::CallbackList<bool> setCheckBoxValue;
  bool displayAsRadioButton = false;  // which can't be switched off by a tap

  bool interactable() const override { return true; }
  const std::type_info& viewType() const override;
};

class ZORListViewEntryModelToggleLink : public ZORListViewEntryModelToggle {
 public:
  const std::type_info& viewType() const override;
};

// A number of the statistics, or whatever else has a value to read.
class ZORListViewEntryModelStat : public ZORListViewEntryModelSettingBase {
 public:
  engine::Function<std::string()> stat;

  const std::type_info& viewType() const override;
};

// One of several. The three kinds differ in how they are drawn.
class ZORListViewEntryModelToggleGroup : public ZORListViewEntryModelSettingBase {
 public:
  std::vector<std::string> multiSelectionOptions;  // counts when there are no localised ones
  std::vector<LocString> multiSelectionLocStringOptions;
  engine::Function<int32_t()> getSelection;
  engine::CallbackList<int32_t> setSelection;

  const std::type_info& viewType() const override;
};

class ZORListViewEntryModelToggleGroupExpand : public ZORListViewEntryModelToggleGroup {
 public:
  const std::type_info& viewType() const override;
};

class ZORListViewEntryModelToggleGroupLarge : public ZORListViewEntryModelToggleGroup {
 public:
  const std::type_info& viewType() const override;
};

}  // namespace ZOR
