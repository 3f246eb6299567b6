#include "services/network/ZORNetworkAppTokenAppIdentityIDs.h"

#include "engine/assets/DefinitionType.h"
#include "engine/core/Text.h"
#include "engine/scene/Fields.h"

namespace ZOR {

ENGINE_DEFINITION(ZORNetworkAppTokenAppIdentityIDs)

ZORNetworkAppTokenAppIdentityIDs::ZORNetworkAppTokenAppIdentityIDs()
    : appSharedKey(engine::ToLower(QUARROW_APP_SHARED_KEY)), secretKey(engine::ToLower(QUARROW_APP_SECRET_KEY)) {}

void ZORNetworkAppTokenAppIdentityIDs::Fields(engine::FieldVisitor& fields) {
  fields("gameID", gameID);
  fields("appID", appID);
  fields("appName", appName);
  fields("appVersionID", appVersionID);
  fields("semanticVersion", semanticVersion);
}

void ZORNetworkAppTokenAppIdentityIDs::OnFieldsChanged() {
  for (std::string* id : {&gameID, &appID, &appVersionID}) *id = engine::ToLower(*id);
}

}  // namespace ZOR
