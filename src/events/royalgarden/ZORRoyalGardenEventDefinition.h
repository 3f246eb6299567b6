#pragma once

#include <memory>
#include <string>

#include "events/core/ZOREventDefinition.h"

namespace ZOR {

// The garden event of one weekend: its name, and the flower that grows in the pots of finished gardens.
class ZORRoyalGardenEventDefinition final : public ZOREventDefinitionSO {
 public:
  bool badgeCollectionOnly() const override { return isBadgeCollectionOnly; }
  std::shared_ptr<engine::Sprite> finishedBadgeSprite() const { return badgeSprite(); }

  // Wherever other events show a picture of their own, this event shows the full flower pot.
  std::shared_ptr<engine::Sprite> GetPicture(std::string_view use) const override;
  ZOREventHubWidgetThemeDefinition GetEventHubTheme() const override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  std::string pictureFolder() const override { return "garden"; }

 private:
  bool isBadgeCollectionOnly = false;
};

}  // namespace ZOR
