#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderButton.h"

namespace ZOR {

struct ZORPlayMenuHeaderConfigData {
  std::vector<ZORPlayMenuButtonHeaderData> headerButtonsData;
  engine::Color backgroundColor;  // for the background of the row and the text on the selected tab
  engine::Color uiMatchingColor;  // for the tabs and the text on the other tabs

  void Fields(engine::FieldVisitor& fields);
};

// The row of tabs in the play menu, for one layout.
class ZORPlayMenuHeaderElements final : public ZORPresentedElement {
 public:
  std::string attachLocation;

  void Init(const ZORPlayMenuHeaderConfigData& argConfig, std::string_view argAttachLocation);
  const std::vector<engine::Ref<ZORPlayMenuHeaderButton>>& playMenuHeaderButtons() const {
    return _playMenuHeaderButtons;
  }
  // Null when there is no tab with this name, which is logged as an error.
  engine::Ref<ZORPlayMenuHeaderButton> GetSpecificButton(std::string_view argButtonName) const;
  void SetButtonSelected(std::string_view argButtonName, bool isSelected);
  void SetAllButtonSelected(bool isSelected);
  void SetButtonBadgeShowing(std::string_view argButtonName, bool isShowing);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORPlayMenuHeaderButton> buttonPrefab;
  engine::Ref<engine::Transform> buttonParent;  // arranges the tabs in a row
  engine::Ref<engine::Image> backgroundImage;

  std::vector<engine::Ref<ZORPlayMenuHeaderButton>> _playMenuHeaderButtons;
};

}  // namespace ZOR
