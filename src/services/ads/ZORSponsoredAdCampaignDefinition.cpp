#include "services/ads/ZORSponsoredAdCampaignDefinition.h"

#include "engine/assets/DefinitionType.h"

namespace ZOR {

ENGINE_DEFINITION(ZORSponsoredAdCampaignDefinition)

void ZORSponsoredAdCampaignDefinition::RewardDefinition::Fields(engine::FieldVisitor& fields) {
  fields("type", type);
  fields("resourceId", resourceId);
}

void ZORSponsoredAdCampaignDefinition::Fields(engine::FieldVisitor& fields) {
  fields("definitionId", definitionId);
  fields("startDateString", startDateString);
  fields("endDateString", endDateString);
  fields("eligibleCountriesCsv", eligibleCountriesCsv);
  fields("rewardDefinitions", rewardDefinitions);
  fields("viewTemplatePath", viewTemplatePath);
}

}  // namespace ZOR
