#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"

namespace ZOR {

class ZAVRESTRequest;
class ZAVRESTResponse;
class ZORNetworkAppTokenAppIdentityIDs;
class ZORPlatformStrings;

// Gets the application token and keeps it in memory until shortly before it expires. Callers that need a token at the
// same time share one request. The request and its answer are secret, so they are never logged.
class AppTokenContext final : public engine::Object {
 public:
  using TokenCallback = engine::Callback<const std::string&>;

  AppTokenContext(engine::Ref<ZORNetworkAppTokenAppIdentityIDs> argIdentityIDs,
                  engine::Ref<ZORPlatformStrings> argAppIdentityBaseUrl,
                  engine::Ref<ZORPlatformStrings> argAppIdentityAppTokenRequest);

  // Calls back with a token that is valid at curTime, at once or when the service has answered. If no new token can be
  // had, the callback gets the old one, or an empty text.
  void GetTokenAsync(engine::DateTime curTime, TokenCallback callback);
  bool IsTokenValid(engine::DateTime curTime) const;
  // The next call of GetTokenAsync requests a new token.
  void ClearToken() { currentToken.clear(); }

  static std::string GenerateIdentitySignature(std::string_view hashKey, const std::vector<std::string>& content);

 private:
  void RequestToken();
  void HandleTokenRefreshResponse(const ZAVRESTResponse& response);
  void InitializeFromJson(std::string_view json);

  const engine::Ref<ZORNetworkAppTokenAppIdentityIDs> identityIDs;
  const engine::Ref<ZORPlatformStrings> appIdentityBaseUrl;
  const engine::Ref<ZORPlatformStrings> appIdentityAppTokenRequest;

  std::string currentToken;
  engine::DateTime tokenExpiration;  // one minute before the real expiration
  std::vector<TokenCallback> pendingRefreshCallbacks;
  std::shared_ptr<ZAVRESTRequest> pendingRefreshRequest;
};

}  // namespace ZOR
