#include "events/core/ZOREventDefinition.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "goals/ZORObjectiveHeaderTheme.h"

namespace ZOR {

void ZOREventHubWidgetThemeDefinition::Fields(engine::FieldVisitor& fields) {
  fields("backgroundColor", backgroundColor);
  fields("headerColor", headerColor);
  fields("footerColor", footerColor);
}

std::shared_ptr<engine::Sprite> ZOREventDefinitionSO::GetPicture(std::string_view use) const {
  auto found = pictures.find(use);
  if (found == pictures.end())
    found = pictures.emplace(std::string(use), ZORAssetBundleResource<engine::Sprite>()).first;
  return found->second.GetAsset({"Events/" + pictureFolder(), _motif + "_" + std::string(use)});
}

ZOREventBadgeLook ZOREventDefinitionSO::GetBadgeLook(const ZOREventRewardsStatus&) const {
  return {.badge = badgeSprite()};
}

void ZOREventDefinitionSO::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("definitionId", _definitionId);
  fields("eventName", eventName);
  fields("motif", _motif);
  fields("eventHubTheme", eventHubTheme);
  fields("headerTheme", headerTheme);
}

void ZOREventDefinitionCollectionSO::Fields(engine::FieldVisitor& fields) {
  engine::Definition::Fields(fields);
  fields("eventDefinitions", eventDefinitions);
}

ENGINE_DEFINITION(ZOREventDefinitionCollectionSO)

}  // namespace ZOR
