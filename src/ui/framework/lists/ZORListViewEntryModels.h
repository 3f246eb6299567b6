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

// What the rows of a list view show and do. Whoever opens a list makes one model for each row. To change a row, change
// its model and refresh the row.
//
//   const auto sound = engine::Make<ZORListViewEntryModelToggle>();
//   sound->nameLocString = LocKey::ZOR::SOUND;
//   sound->getCheckBoxValue = {this, &Menu::IsSoundOn};
//   sound->setCheckBoxValue = {this, &Menu::SetSound};

class ZORListViewEntryModelBase : public engine::Object {
 public:
  std::string ID;                    // to find the row again; may be empty
  engine::Function<bool()> visible;  // asked at each refresh; a row without this function always shows

  // The class of the row that shows this model. Each list has one template for each class.
  virtual const std::type_info& viewType() const = 0;
};

// The title of a section. The section has all rows up to the next title, and players can fold it.
class ZORListViewEntryModelHeader : public ZORListViewEntryModelBase {
 public:
  std::string header;  // used when headerLocString isn't set
  LocString headerLocString;
  std::vector<LocArgument> headerLocStringArgs;
  bool isCollapsed = false;
  bool isCollapsible = true;
  engine::Callback<bool> collapsibleStatusChanged;  // called with the new value of isCollapsed

  const std::type_info& viewType() const override;
};

class ZORListViewEntryModelSpacer : public ZORListViewEntryModelBase {
 public:
  const std::type_info& viewType() const override;
};

// A row with a name and, below the name, a description. A text with a key (LocString) replaces the plain text.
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
  int32_t iconImageIndex = -1;  // index in the template's bank of icons (see SettingsIconType), or -1 for no icon
  std::shared_ptr<engine::Sprite> overriddenSettingsIcon;
};

// A row that leads to another screen or does something when it is tapped. Without onSelected, the row only shows its
// text.
class ZORListViewEntryModelLink : public ZORListViewEntryModelSettingWithIcon {
 public:
  bool interactable() const override { return true; }
  const std::type_info& viewType() const override;
};

// A row that switches something on and off.
class ZORListViewEntryModelToggle : public ZORListViewEntryModelSettingWithIcon {
 public:
  engine::Function<bool()> getCheckBoxValue;
  engine::CallbackList<bool> setCheckBoxValue;
  bool displayAsRadioButton = false;  // a tap can switch a radio button on, but not off

  bool interactable() const override { return true; }
  const std::type_info& viewType() const override;
};

class ZORListViewEntryModelToggleLink : public ZORListViewEntryModelToggle {
 public:
  const std::type_info& viewType() const override;
};

// A row that shows a value to read, such as a number of the statistics.
class ZORListViewEntryModelStat : public ZORListViewEntryModelSettingBase {
 public:
  engine::Function<std::string()> stat;

  const std::type_info& viewType() const override;
};

// A row in which the player chooses one of several options. The classes derived from this one only look different.
class ZORListViewEntryModelToggleGroup : public ZORListViewEntryModelSettingBase {
 public:
  std::vector<std::string> multiSelectionOptions;  // used when multiSelectionLocStringOptions is empty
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
