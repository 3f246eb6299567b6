#include "ui/game/progression/ZORTitleScrollList.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "goals/progression/ZORProgressionManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/widgets/ZORButton.h"
#include "ui/framework/widgets/ZORToggleGroup.h"

namespace ZOR {

namespace {

using TitleState = ZORTitleCellData::TitleState;

constexpr int32_t FEMALE_TAB = 0;
constexpr int32_t MALE_TAB = 1;

int32_t GetToggleIndexForGender(ZORGender gender) {
  return gender == ZORGender::Male ? MALE_TAB : FEMALE_TAB;
}

ZORGender GetGenderForToggleIndex(int32_t index) {
  return index == FEMALE_TAB ? ZORGender::Female : ZORGender::Male;
}

bool IsBlank(char32_t character) {
  return character == U' ' || character == U'\u00A0' || character == U'\u3000';
}

}  // namespace

// --- A row ---

ENGINE_COMPONENT(ZORTitleScrollListCell)

void ZORTitleScrollListCell::Fields(engine::FieldVisitor& fields) {
  engine::RecyclingListCell::Fields(fields);
  fields.Needs("selectedCheck", selectedCheck);
  fields.Needs("newBadge", newBadge);
  fields.Needs("selectedCellBG", selectedCellBG);
  fields.Needs("buttonCell", buttonCell);
  fields("normalBGColor", normalBGColor);
  fields("selectedBGColor", selectedBGColor);
  fields.Needs("titleName", titleName);
  fields.Needs("titleLvl", titleLvl);
  fields("textColorNormal", textColorNormal);
  fields("textColorLocked", textColorLocked);
}

void ZORTitleScrollListCell::OnWake() {
  engine::RecyclingListCell::OnWake();
  buttonCell->onClick.Subscribe({this, [this] { viewClicked(this); }});
}

void ZORTitleScrollListCell::data(const ZORTitleCellData& data) {
  _data = data;
  const bool isLocked = data.cellStatus == TitleState::Locked;
  const bool isSelected = data.cellStatus == TitleState::Selected;
  titleName->text(data.titleName);
  titleName->color(isLocked ? textColorLocked : textColorNormal);
  titleLvl->object()->SetActive(isLocked);
  titleLvl->text(data.lvlUnlock);
  newBadge->SetActive(data.isNew);
  selectedCheck->SetActive(isSelected);
  selectedCellBG->color(isSelected ? selectedBGColor : normalBGColor);
  buttonCell->interactable(!isLocked);
}

// --- The list ---

ENGINE_COMPONENT(ZORTitleScrollList)

void ZORTitleScrollList::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("toggleGender", toggleGender);
  fields.Needs("enhancedScrollView", enhancedScrollView);
  fields("cellPrefab", cellPrefab);
  fields.Needs("scrollArea", scrollArea);
  fields("maxItemsBeforeScrolling", maxItemsBeforeScrolling);
  fields("nextItemTeasePercentage", nextItemTeasePercentage);
}

float ZORTitleScrollList::CellHeight() const {
  return cellPrefab->rectTransform()->size().y;
}

float ZORTitleScrollList::GetScrollViewTotalHeight() const {
  return CellHeight() * static_cast<float>(listData.size());
}

std::string ZORTitleScrollList::ObfuscateLockedTitleName(const std::string& argName, char32_t argMask) {
  std::string masked;
  for (size_t place = 0; place < argName.size();) {
    const char32_t character = engine::NextCharacter(argName, place);
    engine::Append(masked, IsBlank(character) ? character : argMask);
  }
  return masked;
}

void ZORTitleScrollList::GenerateListData() {
  const auto progression = ZORProgressionManager::instance();
  // Uses the level that the progression bar shows, which may still be lower than the player's real level.
  const std::vector<const ZORTitleData*> earned =
      progression->GetTitlesAvailableForLevel(progression->GetDeltaCurrentLevel());
  const std::string mask = ZORLocalization::Get(LocKey::ZOR::PROGRESSION_LOCKED_TITLE_CHAR);
  size_t start = 0;
  const char32_t maskCharacter = mask.empty() ? U'?' : engine::NextCharacter(mask, start);

  listData.clear();
  int32_t numLocked = 0;
  for (const ZORTitleData& title : progression->GetAllTitles()) {
    if (numLocked == NUM_LOCKED_TITLES_TO_DISPLAY) break;
    ZORTitleCellData row{.source = &title,
                         .titleName = progression->GetPlayerTitleForData(title),
                         .isNew = progression->IsTitleNew(title.titleID)};
    if (title.titleID == progression->GetSelectedTitleID()) {
      row.cellStatus = TitleState::Selected;
    } else if (std::ranges::find(earned, &title) == earned.end()) {
      row.cellStatus = TitleState::Locked;
      row.titleName = ObfuscateLockedTitleName(row.titleName, maskCharacter);
      row.lvlUnlock = ZORLocalization::Get(LocKey::ZOR::PROGRESSION_BAR_LEVEL,
                                           LocalizationExtensions::ToDelimitedString(title.levelEarned));
      ++numLocked;
    }
    listData.push_back(std::move(row));
  }
  const auto numRows = static_cast<float>(listData.size());
  const auto most = static_cast<float>(maxItemsBeforeScrolling);
  scrollArea->preferredHeight(CellHeight() * (numRows < most ? numRows : most + nextItemTeasePercentage));
}

void ZORTitleScrollList::ReloadListData() {
  ShowTabs();
  enhancedScrollView->dataDelegate(this);
  enhancedScrollView->scrollerScrolled = {this, &ZORTitleScrollList::OnScrolled};
  enhancedScrollView->ReloadData();
}

// Titles have a female and a male wording, with a tab for each. Selects the tab of the wording that is shown, even when
// the player has never chosen one.
void ZORTitleScrollList::ShowTabs() {
  if (!toggleGender) return;
  const auto progression = ZORProgressionManager::instance();
  toggleGender->object()->SetActive(areTabsAvailable && !progression->AreAllTitlesGenderNeutral());
  const int32_t tab = GetToggleIndexForGender(progression->GetTitleGenderShown());
  if (toggleGender->IsInitialized()) return toggleGender->SetToggleActive(tab);
  toggleGender->Populate(std::vector<LocString>{LocKey::ZOR::PROGRESSION_FEMALE, LocKey::ZOR::PROGRESSION_MALE}, tab);
  toggleGender->onSelectionChanged = {this, &ZORTitleScrollList::HandleGenderToggleChanged};
}

void ZORTitleScrollList::HandleGenderToggleChanged(int32_t index) {
  const auto progression = ZORProgressionManager::instance();
  const ZORGender gender = GetGenderForToggleIndex(index);
  if (gender == progression->GetTitleGenderShown()) return;
  genderSelected(gender);
  for (ZORTitleCellData& row : listData) {
    if (row.cellStatus != TitleState::Locked) row.titleName = progression->GetPlayerTitleForData(*row.source);
  }
  ShowCells();
}

engine::Ref<engine::RecyclingListCell> ZORTitleScrollList::GetCellView(engine::RecyclingList& list, int dataIndex,
                                                                       int) {
  const auto cell = list.GetCellView(cellPrefab).As<ZORTitleScrollListCell>();
  cell->viewClicked = {this, &ZORTitleScrollList::HandleCellClicked};
  cell->data(listData[static_cast<size_t>(dataIndex)]);
  return cell;
}

void ZORTitleScrollList::ShowCells() {
  for (const auto& cell : enhancedScrollView->activeCells()) {
    cell.As<ZORTitleScrollListCell>()->data(listData[static_cast<size_t>(cell->dataIndex())]);
  }
}

void ZORTitleScrollList::HandleCellClicked(engine::Ref<ZORTitleScrollListCell> cell) {
  for (ZORTitleCellData& row : listData) {
    if (row.cellStatus == TitleState::Selected) row.cellStatus = TitleState::Unlocked;
  }
  ZORTitleCellData& clicked = listData[static_cast<size_t>(cell->dataIndex())];
  clicked.cellStatus = TitleState::Selected;
  clicked.isNew = false;
  ShowCells();
  titleSelected(*clicked.source);
}

// --- Scrolling ---

void ZORTitleScrollList::ScrollToSelectedItem() {
  const auto selected = std::ranges::find(listData, TitleState::Selected, &ZORTitleCellData::cellStatus);
  if (selected == listData.end()) return;
  const auto index = static_cast<int32_t>(selected - listData.begin());
  enhancedScrollView->JumpToDataIndex(std::max(index - maxItemsBeforeScrolling / 2, 0));
}

void ZORTitleScrollList::ScrollToPercent(float argPercent) {
  enhancedScrollView->scrollPosition(GetScrollViewTotalHeight() * argPercent);
}

void ZORTitleScrollList::StopScrolling() {
  enhancedScrollView->LinearVelocity(0.0f);
}

void ZORTitleScrollList::OnScrolled(engine::RecyclingList&, float position) {
  if (!listData.empty()) scrollPercentChanged(position / GetScrollViewTotalHeight());
}

}  // namespace ZOR
