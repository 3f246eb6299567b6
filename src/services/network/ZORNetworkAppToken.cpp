#include "services/network/ZORNetworkAppToken.h"

#include "engine/scene/Fields.h"
#include "foundation/ZORPlatformStrings.h"
#include "services/network/ZORNetworkAppTokenAppIdentityIDs.h"

namespace ZOR {

AppTokenContext& ZORNetworkAppToken::GetAppTokenContextForEnvironment(Environment) {
  if (!defaultAppTokenContext) {
    defaultAppTokenContext = engine::Make<AppTokenContext>(identityIDs, appIdentityBaseUrl, appIdentityAppTokenRequest);
  }
  return *defaultAppTokenContext;
}

void ZORNetworkAppToken::GetTokenAsync(engine::DateTime curTime, Environment environment,
                                       AppTokenContext::TokenCallback callback) {
  GetAppTokenContextForEnvironment(environment).GetTokenAsync(curTime, std::move(callback));
}

void ZORNetworkAppToken::ClearToken(Environment environment) {
  GetAppTokenContextForEnvironment(environment).ClearToken();
}

void ZORNetworkAppToken::Fields(engine::FieldVisitor& fields) {
  fields("identityIDs", identityIDs);
  fields.Needs("appIdentityBaseUrl", appIdentityBaseUrl);
  fields.Needs("appIdentityAppTokenRequest", appIdentityAppTokenRequest);
}

}  // namespace ZOR
