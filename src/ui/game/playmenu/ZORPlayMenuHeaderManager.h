#pragma once

#include <string_view>
#include <vector>

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderElements.h"

namespace ZOR {

// The row of tabs above the play menu's buttons, in each of its layouts. A game that wants one says what its tabs do by
// overriding ConfigureSpecificButton or OnButtonClick. Without that a tap only selects the tab, so this game has none.
class ZORPlayMenuHeaderManager : public ZORSingletonManagerBehaviour<ZORPlayMenuHeaderManager> {
 public:
  static constexpr const char* PLAY_MENU_HEADER = "PlayMenuHeader";  // where it stands

  static bool FeatureIsSupported() { return instance() && instance()->featureSupported; }
  // Missing when there is none for the layout.
  engine::Ref<engine::Transform> AttachPlayMenuHeaderButtonIfNeeded(const ZORLayout& layout,
                                                                    engine::Ref<engine::Transform> parent,
                                                                    std::string_view attachLocation);
  void DetachPlayMenuHeader(std::string_view attachLocation);
  void DetachAllPlayMenuHeaders();

  // On every header at that place.
  void SetButtonSelected(std::string_view argButtonName, bool isSelected, std::string_view attachLocation);
  void SetAllButtonSelected(bool isSelected, std::string_view attachLocation);
  void SetButtonBadgeShowing(std::string_view argButtonName, bool isShowing, std::string_view attachLocation);
  std::vector<engine::Ref<ZORPlayMenuHeaderElements>> GetExistingHeaders(std::string_view attachLocation) const;
  std::vector<engine::Ref<ZORPlayMenuHeaderButton>> GetButtonsByName(std::string_view argButtonName,
                                                                     std::string_view attachLocation) const;
  bool IsPlayMenuHeaderActive(const ZORLayout& layout) const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual void OnButtonClick(const ZORPlayMenuButtonHeaderData& argData, std::string_view attachLocation);
  virtual void ConfigureSpecificButton(ZORPlayMenuHeaderButton& argButton, std::string_view attachLocation) {}

 private:
  bool featureSupported = false;
  std::vector<engine::Ref<ZORPlayMenuHeaderElements>> layoutPrefabs;
  ZORPlayMenuHeaderConfigData defaultConfig;

  std::vector<engine::Ref<ZORPlayMenuHeaderElements>> activeInstances;
};

}  // namespace ZOR
