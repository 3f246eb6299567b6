#pragma once

#include <memory>
#include <string>

#include "events/core/ZOREventDefinition.h"

namespace ZOR {

// A weekend's garden: its name, and the flower that grows in the pots of those who finish it.
class ZORRoyalGardenEventDefinition final : public ZOREventDefinitionSO {
 public:
  bool badgeCollectionOnly() const override { return isBadgeCollectionOnly; }
  std::shared_ptr<engine::Sprite> finishedBadgeSprite() const { return badgeSprite(); }

  // The full pot stands for the event wherever others have a motif.
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;
  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string pictureFolder() const override { return "garden"; }

 private:
  bool isBadgeCollectionOnly = false;
};

}  // namespace ZOR
