#include "care/ZORHelpshiftConfig.h"

#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "foundation/ZORPlatformStrings.h"

namespace ZOR {

ENGINE_DEFINITION(ZORHelpshiftConfig)

void ZORHelpshiftConfig::Fields(engine::FieldVisitor& fields) {
  fields("apiKey", apiKey);
  fields("domainName", domainName);
  fields("appID", appID);
}

}  // namespace ZOR
