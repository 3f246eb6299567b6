#pragma once

#include <cstdint>
#include <memory>

#include "services/network/AppTokenContext.h"

namespace engine {
class FieldVisitor;
}

namespace ZOR {

enum class ZORIdentityServiceEnvironment : int32_t { DefaultForBuildEnvironment, ProductionEnvironment };

// Gets the application token from the maker's identity service. All environments share one token.
struct ZORNetworkAppToken {
  using Environment = ZORIdentityServiceEnvironment;

  engine::Ref<ZORNetworkAppTokenAppIdentityIDs> identityIDs;
  engine::Ref<ZORPlatformStrings> appIdentityBaseUrl;
  engine::Ref<ZORPlatformStrings> appIdentityAppTokenRequest;

  bool IsIdentityEnvironmentConfigured(Environment) const { return static_cast<bool>(appIdentityBaseUrl); }
  AppTokenContext& GetAppTokenContextForEnvironment(Environment environment);
  void GetTokenAsync(engine::DateTime curTime, Environment environment, AppTokenContext::TokenCallback callback);
  void ClearToken(Environment environment);

  void Fields(engine::FieldVisitor& fields);

 private:
  std::shared_ptr<AppTokenContext> defaultAppTokenContext;
};

}  // namespace ZOR
