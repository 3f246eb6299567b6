#pragma once

#include "ui/framework/lists/ZORListViewEntryBase.h"

namespace engine {
class Label;
class SceneObject;
class Toggle;
}  // namespace engine

namespace ZOR {

class LocalizeText;
class ZORHotSwapImage;
class ZORLongPressButton;
class ZORToggleGroup;

// All kinds of rows except titles. ZORListViewEntryModels.h says what each kind is for.

class ZORListViewEntryViewSpacer : public ZORListViewEntryBase {};

class ZORListViewEntryViewSettingBase : public ZORListViewEntryBase {
 public:
  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  void AddBadgeToButton(int32_t badgeCount) override;
  void RemoveBadgeFromButton() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void ListEntryPressed();
  void OnWake() override;

  engine::Ref<ZORLongPressButton> button;  // covers the whole row

 private:
  engine::Ref<engine::Label> nameLabel;
  engine::Ref<LocalizeText> nameLocalizeText;
  engine::Ref<engine::Label> descriptionLabel;  // null if the row shows no description
  engine::Ref<LocalizeText> descriptionLocalizeText;
};

class ZORListViewEntryViewSettingWithIcon : public ZORListViewEntryViewSettingBase {
 public:
  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void SetIcon(int32_t iconSwapIndex);

  engine::Ref<ZORHotSwapImage> icon;  // null if the row has no icon; the icon's parent is hidden together with the icon
};

class ZORListViewEntryViewLink : public ZORListViewEntryViewSettingWithIcon {
 public:
  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::SceneObject> arrow;  // null if the row has no arrow
};

class ZORListViewEntryViewToggle : public ZORListViewEntryViewSettingWithIcon {
 public:
  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void ListEntryPressed() override;

 private:
  void OnCheckBoxValueChanged(bool value);

  engine::Ref<engine::Toggle> checkBox;
  engine::Ref<engine::Toggle> radioCheckBox;
};

class ZORListViewEntryViewToggleLink : public ZORListViewEntryViewToggle {};

class ZORListViewEntryViewStat : public ZORListViewEntryViewSettingBase {
 public:
  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> statLabel;
};

class ZORListViewEntryViewToggleGroup : public ZORListViewEntryViewSettingBase {
 public:
  void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void OnMultiSelectionValueChanged(int32_t index);

  engine::Ref<ZORToggleGroup> toggleGroup;
};

class ZORListViewEntryViewToggleGroupExpand : public ZORListViewEntryViewToggleGroup {};
class ZORListViewEntryViewToggleGroupLarge : public ZORListViewEntryViewToggleGroup {};

}  // namespace ZOR
