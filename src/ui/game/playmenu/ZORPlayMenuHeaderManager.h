#pragma once

#include <string_view>
#include <vector>

#include "foundation/ZORSingletonManagerBehaviour.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderElements.h"

namespace ZOR {

// Adds a row of tabs above the play menu's buttons. A game that wants tabs derives from this class and overrides
// ConfigureSpecificButton or OnButtonClick.
// This game doesn't use the class.
class ZORPlayMenuHeaderManager : public ZORSingletonManagerBehaviour<ZORPlayMenuHeaderManager> {
 public:
  static constexpr const char* PLAY_MENU_HEADER = "PlayMenuHeader";  // a value for attachLocation

  static bool FeatureIsSupported() { return instance() && instance()->featureSupported; }
  // Null when the manager has no tabs for this layout.
  engine::Ref<engine::Transform> AttachPlayMenuHeaderButtonIfNeeded(const ZORLayout& layout,
                                                                    engine::Ref<engine::Transform> parent,
                                                                    std::string_view attachLocation);
  void DetachPlayMenuHeader(std::string_view attachLocation);
  void DetachAllPlayMenuHeaders();

  // These functions change the tabs in all layouts of the menu at attachLocation.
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
