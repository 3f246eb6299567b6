#pragma once

#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/ui/RecyclingList.h"

namespace engine {
class Image;
class Label;
class LayoutElement;
}  // namespace engine

namespace ZOR {

class ZORButton;
class ZORToggleGroup;
enum class ZORGender : int32_t;
struct ZORTitleData;

// A row of the list of titles.
struct ZORTitleCellData {
  enum class TitleState : uint8_t { Unlocked, Selected, Locked };

  TitleState cellStatus = TitleState::Unlocked;
  const ZORTitleData* source = nullptr;
  std::string titleName;
  std::string lvlUnlock;  // the level that unlocks a locked title
  bool isNew = false;
};

class ZORTitleScrollListCell : public engine::RecyclingListCell {
 public:
  engine::Callback<engine::Ref<ZORTitleScrollListCell>> viewClicked;

  const ZORTitleCellData& data() const { return _data; }
  void data(const ZORTitleCellData& data);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::SceneObject> selectedCheck;
  engine::Ref<engine::SceneObject> newBadge;
  engine::Ref<engine::Image> selectedCellBG;
  engine::Ref<ZORButton> buttonCell;
  engine::Color normalBGColor;
  engine::Color selectedBGColor;
  engine::Ref<engine::Label> titleName;
  engine::Ref<engine::Label> titleLvl;
  engine::Color textColorNormal;
  engine::Color textColorLocked;

  ZORTitleCellData _data;
};

// The list in which players choose their title. It shows all earned titles, and the next one with a hidden name. When
// the language has female and male titles, two tabs choose between them.
class ZORTitleScrollList : public engine::Component, public virtual engine::RecyclingListDelegate {
 public:
  static constexpr int32_t NUM_LOCKED_TITLES_TO_DISPLAY = 1;

  engine::Callback<const ZORTitleData&> titleSelected;
  engine::Callback<ZORGender> genderSelected;  // must store the choice
  engine::Callback<float> scrollPercentChanged;

  void GenerateListData();
  void ReloadListData();
  void ScrollToSelectedItem();
  void ScrollToPercent(float argPercent);
  void StopScrolling();
  bool IsScrolling() const { return enhancedScrollView->IsScrolling(); }
  void SetTabAreaVisible(bool argVisible) { areTabsAvailable = argVisible; }
  float GetScrollViewTotalHeight() const;

  int GetNumberOfCells(engine::RecyclingList&) override { return static_cast<int>(listData.size()); }
  float GetCellViewSize(engine::RecyclingList&, int) override { return CellHeight(); }
  engine::Ref<engine::RecyclingListCell> GetCellView(engine::RecyclingList& list, int dataIndex, int) override;
  void Fields(engine::FieldVisitor& fields) override;

  // Hides all letters: "Gap Whisperer" becomes "••• •••••••••".
  static std::string ObfuscateLockedTitleName(const std::string& argName, char32_t argMask);

 private:
  float CellHeight() const;
  void ShowTabs();
  void ShowCells();
  void HandleCellClicked(engine::Ref<ZORTitleScrollListCell> cell);
  void HandleGenderToggleChanged(int32_t index);
  void OnScrolled(engine::RecyclingList& list, float position);

  engine::Ref<ZORToggleGroup> toggleGender;
  engine::Ref<engine::RecyclingList> enhancedScrollView;
  engine::Ref<ZORTitleScrollListCell> cellPrefab;
  engine::Ref<engine::LayoutElement> scrollArea;  // its height follows the number of rows
  int32_t maxItemsBeforeScrolling = 5;
  float nextItemTeasePercentage = 0.5f;  // how much of a further row is visible, to show that the list scrolls

  std::vector<ZORTitleCellData> listData;
  bool areTabsAvailable = true;
};

}  // namespace ZOR
