#include "services/network/AppTokenContext.h"

#include "engine/core/Digest.h"
#include "engine/core/Encoding.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "foundation/ZORPlatformStrings.h"
#include "services/network/ZORNetworkAppTokenAppIdentityIDs.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {

namespace {

// The service signs texts with two bytes for each character, the lower byte first.
std::string Utf16Bytes(std::string_view text) {
  std::string bytes;
  for (const char16_t unit : engine::ToUtf16(text)) {
    bytes += static_cast<char>(unit & 0xFF);
    bytes += static_cast<char>(unit >> 8);
  }
  return bytes;
}

}  // namespace

AppTokenContext::AppTokenContext(engine::Ref<ZORNetworkAppTokenAppIdentityIDs> argIdentityIDs,
                                 engine::Ref<ZORPlatformStrings> argAppIdentityBaseUrl,
                                 engine::Ref<ZORPlatformStrings> argAppIdentityAppTokenRequest)
    : identityIDs(argIdentityIDs),
      appIdentityBaseUrl(argAppIdentityBaseUrl),
      appIdentityAppTokenRequest(argAppIdentityAppTokenRequest) {}

void AppTokenContext::GetTokenAsync(engine::DateTime curTime, TokenCallback callback) {
  if (!callback) return;
  if (IsTokenValid(curTime)) {
    callback(std::string(currentToken));  // a copy, since the callback may clear it
    return;
  }
  pendingRefreshCallbacks.push_back(std::move(callback));
  if (!pendingRefreshRequest) RequestToken();
}

bool AppTokenContext::IsTokenValid(engine::DateTime curTime) const {
  return !currentToken.empty() && curTime < tokenExpiration;
}

void AppTokenContext::RequestToken() {
  const std::string nonce = engine::NewGuid();
  const ZORNetworkAppTokenAppIdentityIDs& ids = *identityIDs;
  const std::string signature =
      GenerateIdentitySignature(ids.secretKey, {ids.appID, ids.semanticVersion, ids.appSharedKey, nonce});
  const ZORNetworkingManager::Query query = {{"applicationId", ids.appID},
                                             {"semanticVersion", ids.semanticVersion},
                                             {"sharedKey", ids.appSharedKey},
                                             {"nonce", nonce},
                                             {"signature", signature}};
  const auto request = ZORNetworkingManager::ExecuteAsyncRESTRequest(
      ZAVRESTMethod::GET, appIdentityBaseUrl ? appIdentityBaseUrl->platformValue() : "",
      appIdentityAppTokenRequest ? appIdentityAppTokenRequest->platformValue() : "",
      {this, &AppTokenContext::HandleTokenRefreshResponse}, query);
  // When the request can't be sent, it is null and its handler has been called already.
  if (request) pendingRefreshRequest = request;
}

std::string AppTokenContext::GenerateIdentitySignature(std::string_view hashKey,
                                                       const std::vector<std::string>& content) {
  return engine::ToBase64(engine::HmacSha256(Utf16Bytes(hashKey), Utf16Bytes(engine::Join(content, ","))));
}

void AppTokenContext::HandleTokenRefreshResponse(const ZAVRESTResponse& response) {
  if (response.isOk()) InitializeFromJson(response.content);
  // Cleared before the callbacks run, so that a callback can request a new token.
  pendingRefreshRequest = nullptr;
  const std::vector<TokenCallback> callbacks = std::exchange(pendingRefreshCallbacks, {});
  const std::string token = currentToken;
  for (const TokenCallback& callback : callbacks) {
    engine::Guard("A request with the application token", [&] { callback(token); });
  }
}

void AppTokenContext::InitializeFromJson(std::string_view json) {
  engine::Json answer;
  engine::DateTime expiresAt;
  if (!engine::Json::Parse(json, answer) || !engine::DateTime::Parse(answer["expiresAt"].AsText(), expiresAt)) {
    currentToken.clear();
    return;
  }
  currentToken = answer["token"].AsText();
  // A time without a time zone is in UTC.
  tokenExpiration = expiresAt.ToLocalTime() - engine::TimeSpan::FromMinutes(1);
}

}  // namespace ZOR
