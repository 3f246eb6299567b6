#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

class ZORToggle;

// A row of tabs, one of which is selected. The selected tab can't be tapped. The template has a tab for the left end,
// one for the right end and one between them, which is copied for further tabs.
class ZORToggleGroup : public engine::Component {
 public:
  using OnToggleGroupSelectionChanged = engine::Callback<int32_t>;

  static constexpr int32_t NONE_SELECTED = -1;
  static constexpr int32_t NONE_SELECTABLE = -2;

  // Called with the index of the selected tab, also when code selects the tab.
  OnToggleGroupSelectionChanged onSelectionChanged;

  // Makes the tabs. Can be called only once, with at least two options.
  void Populate(const std::vector<std::string>& options, int32_t argStartingIndex);
  void Populate(const std::vector<LocString>& options, int32_t argStartingIndex);
  // Makes tabs whose texts are set later.
  void PopulateDynamicTabs(int32_t tabCount, int32_t startTabIndex);
  // Changes the number and the texts of the tabs.
  void RepopulateWithOptions(const std::vector<std::string>& options, int32_t argSelectedIndex);

  // Selects a tab, or the nearest one when there is no such index. NONE_SELECTED selects no tab. NONE_SELECTABLE also
  // makes all tabs impossible to tap.
  void SetToggleActive(int32_t index);
  void SetToggleLabels(const std::vector<std::string>& texts);
  void SetToggleLabels(const std::vector<LocString>& texts);
  void SetInteractable(bool isInteractable);

  bool IsInitialized() const { return !activeToggles.empty(); }
  int32_t GetActiveToggleSize() const { return static_cast<int32_t>(activeToggles.size()); }
  engine::Ref<ZORToggle> GetToggleAtIndex(int32_t index) const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  bool MakeToggles(size_t optionCount);
  engine::Ref<ZORToggle> CopyMiddleToggle(size_t siblingIndex) const;
  void ListenToToggles();
  void OnToggleValueChanged(engine::Ref<ZORToggle> toggle, bool isOn);

  engine::Ref<ZORToggle> leftEndToggle;
  engine::Ref<ZORToggle> middleToggle;  // null in groups that always have two tabs
  engine::Ref<ZORToggle> rightEndToggle;
  std::vector<engine::Ref<ZORToggle>> activeToggles;
};

}  // namespace ZOR
