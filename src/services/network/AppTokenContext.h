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

// Keeps the application token until shortly before it expires, in memory only. All who ask for one while it is being
// fetched share that one request. Its address and its answer are secrets, so nothing of them is logged.
class AppTokenContext final : public engine::Object {
 public:
  using TokenCallback = engine::Callback<const std::string&>;

  AppTokenContext(engine::Ref<ZORNetworkAppTokenAppIdentityIDs> argIdentityIDs,
                  engine::Ref<ZORPlatformStrings> argAppIdentityBaseUrl,
                  engine::Ref<ZORPlatformStrings> argAppIdentityAppTokenRequest);

  // Answers at once or later: with a token that is valid at this time or, when no new one can be had, with the one held
  // so far, which is empty when there was none.
  void GetTokenAsync(engine::DateTime curTime, TokenCallback callback);
  bool IsTokenValid(engine::DateTime curTime) const;
  // Whoever asks next gets a new one.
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
  engine::DateTime tokenExpiration;  // a minute before the service's
  std::vector<TokenCallback> pendingRefreshCallbacks;
  std::shared_ptr<ZAVRESTRequest> pendingRefreshRequest;
};

}  // namespace ZOR
