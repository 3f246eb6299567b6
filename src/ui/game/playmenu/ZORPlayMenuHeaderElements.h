#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "ui/framework/views/ZORMultiLayoutElementBase.h"
#include "ui/game/playmenu/ZORPlayMenuHeaderButton.h"

namespace ZOR {

struct ZORPlayMenuHeaderConfigData {
  std::vector<ZORPlayMenuButtonHeaderData> headerButtonsData;
  engine::Color backgroundColor;  // of the strip, and of what stands on the selected tab
  engine::Color uiMatchingColor;  // of the tabs, and of what stands on the others

  void Fields(engine::FieldVisitor& fields);
};

// A row of tabs, for the shapes of screen that its layout type names.
class ZORPlayMenuHeaderElements final : public ZORPresentedElement {
 public:
  std::string attachLocation;

  void Init(const ZORPlayMenuHeaderConfigData& argConfig, std::string_view argAttachLocation);
  const std::vector<engine::Ref<ZORPlayMenuHeaderButton>>& playMenuHeaderButtons() const {
    return _playMenuHeaderButtons;
  }
  // The first of that name. Missing, and an error, when there is none.
  engine::Ref<ZORPlayMenuHeaderButton> GetSpecificButton(std::string_view argButtonName) const;
  void SetButtonSelected(std::string_view argButtonName, bool isSelected);
  void SetAllButtonSelected(bool isSelected);
  void SetButtonBadgeShowing(std::string_view argButtonName, bool isShowing);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<ZORPlayMenuHeaderButton> buttonPrefab;
  engine::Ref<engine::Transform> buttonParent;  // arranges them
  engine::Ref<engine::Image> backgroundImage;

  std::vector<engine::Ref<ZORPlayMenuHeaderButton>> _playMenuHeaderButtons;
};

}  // namespace ZOR
