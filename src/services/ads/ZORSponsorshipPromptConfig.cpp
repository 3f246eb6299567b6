#include "services/ads/ZORSponsorshipPromptConfig.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "services/ads/ZORSponsorshipPromptController.h"

namespace ZOR {

ENGINE_DEFINITION(ZORSponsorshipPromptConfig)

void ZORSponsorshipPromptConfig::Fields(engine::FieldVisitor& fields) {
  fields("ID", ID);
  fields("sponsorshipName", sponsorshipName);
  fields("CTAButtonName", CTAButtonName);
  fields("bottomCloseButtonName", bottomCloseButtonName);
  fields("promptTemplate", promptTemplate);
  fields("CTAButtonURL", CTAButtonURL);
}

}  // namespace ZOR
