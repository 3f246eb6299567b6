#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "ui/framework/localisation/LocString.h"

namespace ZOR {

class ZORToggle;

// A row of tabs, one of which is selected; that one can't be tapped again. Its template has a left and a right end and
// one tab between them, which is copied as often as the options need.
class ZORToggleGroup : public engine::Component {
 public:
  using OnToggleGroupSelectionChanged = engine::Callback<int32_t>;

  static constexpr int32_t NONE_SELECTED = -1;
  static constexpr int32_t NONE_SELECTABLE = -2;

  // Gets the index, also when code selects another tab of a group that is built.
  OnToggleGroupSelectionChanged onSelectionChanged;

  // Builds the tabs, once, from at least two options. Texts with a key follow the language.
  void Populate(const std::vector<std::string>& options, int32_t argStartingIndex);
  void Populate(const std::vector<LocString>& options, int32_t argStartingIndex);
  // For a caller who fills in the texts later.
  void PopulateDynamicTabs(int32_t tabCount, int32_t startTabIndex);
  // Another number of tabs, or other texts.
  void RepopulateWithOptions(const std::vector<std::string>& options, int32_t argSelectedIndex);

  // Takes NONE_SELECTED, NONE_SELECTABLE or a tab. An index out of range selects the nearest tab.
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
  engine::Ref<ZORToggle> middleToggle;  // may be missing
  engine::Ref<ZORToggle> rightEndToggle;
  std::vector<engine::Ref<ZORToggle>> activeToggles;
};

}  // namespace ZOR
