#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"

namespace ZOR {

std::shared_ptr<engine::Sprite> ZORRoyalGardenEventDefinition::GetPicture(std::string_view use) const {
  const bool isMotif = use == "hub" || use == "button" || use == "prompt";
  return ZOREventDefinitionSO::GetPicture(isMotif ? "badge" : use);
}

ZOREventHubWidgetThemeDefinition ZORRoyalGardenEventDefinition::GetEventHubTheme() const {
  return {.backgroundColor = {0.733f, 0.878f, 0.612f},
          .headerColor = {0.525f, 0.749f, 0.384f},
          .footerColor = {0.290f, 0.545f, 0.243f}};
}

void ZORRoyalGardenEventDefinition::Fields(engine::FieldVisitor& fields) {
  ZOREventDefinitionSO::Fields(fields);
  fields("badgeCollectionOnly", isBadgeCollectionOnly);
}

ENGINE_DEFINITION(ZORRoyalGardenEventDefinition)

}  // namespace ZOR
