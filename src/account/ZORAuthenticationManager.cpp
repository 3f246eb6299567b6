#include "account/ZORAuthenticationManager.h"

#include "account/ZORCloudSaveClientKSCloud.h"
#include "app/ZORGameManagerBase.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/core/Encoding.h"
#include "engine/core/Json.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Secrets.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORNetworkingManager.h"

namespace ZOR {
namespace {

using engine::Json;

constexpr const char* LOGIN_ADDRESS = "accounts/Login";
constexpr double NUM_SECONDS_BETWEEN_KS_LOGIN_ATTEMPTS = 60.0;
constexpr const char* BUILD_TYPE = "ANDROID";

constexpr const char* PLAYER_KEY = "AuthManagerCurrGamePlayerID";
constexpr const char* LAST_TOKEN_KEY = "AuthManagerLastProviderIdentityToken";
constexpr const char* LAST_TYPE_KEY = "AuthManagerLastProviderType";
constexpr const char* EVER_SIGNED_IN_KEY = "AuthManagerEverSignedIn";
constexpr const char* START_REQUEST_KEY = "AuthManagerStartRequestTime";
constexpr const char* SIGN_OUT_KEY = "AuthManagerTimeLastSignOut";
constexpr const char* EMAIL_KEY = "AuthManagerUserEmail";
constexpr const char* PROVIDER_KEYS[] = {"AuthManagerGoogle", "AuthManagerApple"};

}  // namespace

ENGINE_COMPONENT(ZORAuthenticationManager)

bool ZORAuthenticationManager::accountsFeatureEnabled() {
  return !ZORPlatformStrings::ValueOf(LOGIN_ADDRESS).empty();
}
std::string ZORAuthenticationManager::kestrineServerAppId() {
  return ZORPlatformStrings::ValueOf("accounts/AppId");
}

void ZORAuthenticationManager::OnWake() {
  if (!accountsFeatureEnabled()) return object()->Destroy();
  ZORSingletonManagerBehaviour::OnWake();
}

// --- The session with the maker's server ---

std::shared_ptr<ZAVRESTRequest> ZORAuthenticationManager::Post(const char* address, const Json& body,
                                                               engine::Callback<const ZAVRESTResponse&> onAnswer) {
  return ZORNetworkingManager::ExecuteAsyncRESTRequest(
      ZAVRESTMethod::POST, ZORPlatformStrings::ValueOf(address), "", std::move(onAnswer),
      {{"application/json", body.ToText(), ZORParameterType::UploadData}});
}

// An invalid answer is logged without its text, which may contain tokens.
Json ZORAuthenticationManager::ReadAnswer(const ZAVRESTResponse& response) {
  Json answer;
  if (!response.content.empty() && !Json::Parse(response.content, answer)) {
    ZORLogger::LogError("[ZORAuth] Exception while deserializing response content");
  }
  return answer;
}

// Whether the device's id from the maker is known. Every request about an account needs it.
bool ZORAuthenticationManager::IsMakersIdKnown() {
  const bool isKnown = !ZORAdManager::instance()->GetKSXID().empty();
  if (!isKnown && !std::exchange(hasToldOfMissingId, true)) ZORLogger::LogError("ksID is null or empty");
  return isKnown;
}

void ZORAuthenticationManager::LoginToGameServer(bool shouldLoadCloud, engine::Callback<CloudLoadResult> onLoaded) {
  if (HasValidSessionToken() || login || isForgotten || !IsMakersIdKnown()) return;
  lastLoginAttemptDateTime = ZORDateTime::Now();
  login = Post(LOGIN_ADDRESS,
               Json::Object({{"AppId", kestrineServerAppId()},
                             {"GamePlayerId", _currGamePlayerID},
                             {"LinkedIdentityProviders", ProvidersFor({Provider::Google, Provider::Apple})},
                             {"PrivacyId", _currGamePlayerID},
                             {"BuildType", BUILD_TYPE}}),
               {this, [this, shouldLoadCloud, onLoaded](const ZAVRESTResponse& response) {
                  HandleLogin(response, shouldLoadCloud, onLoaded);
                }});
}

void ZORAuthenticationManager::HandleLogin(const ZAVRESTResponse& response, bool shouldLoadCloud,
                                           const engine::Callback<CloudLoadResult>& onLoaded) {
  login = nullptr;
  const Json answer = ReadAnswer(response);
  if (!response.isOk() || answer.kind() != Json::Kind::Object) {
    if (response.statusCode == ZORHttpStatusCode::Forbidden && answer["errorCode"].AsText() == "GDPRDeletion") {
      isForgotten = true;
      ZORGameManagerBase::instance()->DeleteGameData(false);
      ZORUserDataRightsManager::ShowDeleteMyDataFinal();
    }
    return onLoaded(CloudLoadResult::RestRequestFailed);
  }
  const std::string& player = answer["GamePlayerId"].AsText();
  if (player.empty()) ZORLogger::LogError("[ZORAuth] Response content has no game player ID");
  const auto cloud = Available<ZORCloudSaveClientKSCloud>();
  if (!player.empty() && player != _currGamePlayerID) {
    _currGamePlayerID = player;
    // The stored cloud copies belong to the old player.
    if (cloud) cloud->DeleteAllCachedAndSubmittedDataOnDisk();
  }
  _currSessionToken = answer["SessionToken"].AsText();
  if (_currSessionToken.empty()) ZORLogger::LogError("[ZORAuth] Response content has no session token");
  TakeAppleIdentityFrom(answer);
  if (!shouldLoadCloud) return;
  if (!cloud) return onLoaded(CloudLoadResult::UnknownError);
  cloud->LoadLatestCloud({this, [onLoaded](bool, CloudLoadResult result, const std::string&) { onLoaded(result); }});
}

// The server's answer has renewed tokens for Apple, or none when the player has unlinked the account there.
void ZORAuthenticationManager::TakeAppleIdentityFrom(const Json& answer) {
  const Json& providers = answer["LinkedIdentityProviders"];
  if (providers.items().empty()) return;
  Identity& apple = IdentityOf(Provider::Apple);
  const std::string userId = apple.userId;
  apple = {};
  for (const Json& provider : providers.items()) {
    if (provider.kind() != Json::Kind::Object) {
      ZORLogger::LogError("[ZORAuth] Response provider has invalid dictionary");
    }
    if (provider["ProviderType"].AsText() != "APPLE") continue;
    apple = {userId, provider["ProviderIdentityToken"].AsText(), provider["ProviderAccessToken"].AsText(),
             provider["ProviderRefreshToken"].AsText()};
  }
}

void ZORAuthenticationManager::EndSession() {
  if (const auto last = std::exchange(login, nullptr)) last->Cancel();
  ClearSessionToken();
}

void ZORAuthenticationManager::DoUpdate(ZORTimeVals) {
  if (HasValidSessionToken() || login) return;
  const double seconds = (ZORDateTime::Now() - lastLoginAttemptDateTime).totalSeconds();
  // The time is negative when the last attempt was made while the device's clock was ahead.
  if (seconds < 0.0 || seconds > NUM_SECONDS_BETWEEN_KS_LOGIN_ATTEMPTS) LoginToGameServer(true);
}

// --- The player's mail address ---

void ZORAuthenticationManager::SetUserEmail(const std::string& email) {
  _userEmail = email;
  ZORAdManager::instance()->SetUserEmail(email);
}

// --- Saving ---

void ZORAuthenticationManager::PopulatePlayerData(ZORTypedEventParameters& data) const {
  data["parameter_cloud_signed_in"] = IsLoggedIn();
  data["cloud_player_id"] = _currGamePlayerID;
  if (IsLoggedIn()) data["parameter_cloud_save_platform"] = IsLoggedIn(Provider::Apple) ? "APPLE" : "GOOGLE";
}

void ZORAuthenticationManager::SaveMyData(ZAVIStorageWriter& writer) {
  using engine::Secrets;
  writer.SetString(PLAYER_KEY, _currGamePlayerID);
  writer.SetString(LAST_TOKEN_KEY, Secrets::Seal(lastProviderIdentityToken));
  writer.SetString(LAST_TYPE_KEY, lastProviderType);
  writer.SetBool(EVER_SIGNED_IN_KEY, hasEverSignedIn);
  writer.SetDateTime(START_REQUEST_KEY, startRequestTime);
  writer.SetDateTime(SIGN_OUT_KEY, timeOfSignOut);
  for (size_t i = 0; i < identities.size(); ++i) {
    const std::string key = PROVIDER_KEYS[i];
    writer.SetString(key + "UserId", identities[i].userId);
    writer.SetString(key + "IdentityToken", Secrets::Seal(identities[i].identityToken));
    writer.SetString(key + "AccessToken", Secrets::Seal(identities[i].accessToken));
    writer.SetString(key + "RefreshToken", Secrets::Seal(identities[i].refreshToken));
  }
  writer.SetString(EMAIL_KEY, _userEmail);
}

void ZORAuthenticationManager::LoadMyData(ZAVIStorageReader& reader) {
  const auto open = [&reader](const std::string& key) { return engine::Secrets::Open(reader.GetString(key, "")); };
  _currGamePlayerID = reader.GetString(PLAYER_KEY, "");
  if (_currGamePlayerID.empty()) _currGamePlayerID = engine::NewGuid();
  lastProviderIdentityToken = open(LAST_TOKEN_KEY);
  lastProviderType = reader.GetString(LAST_TYPE_KEY, "");
  hasEverSignedIn = reader.GetBool(EVER_SIGNED_IN_KEY, false);
  startRequestTime = reader.GetDateTime(START_REQUEST_KEY, startRequestTime);
  timeOfSignOut = reader.GetDateTime(SIGN_OUT_KEY, ZORDateTime::Now());
  for (size_t i = 0; i < identities.size(); ++i) {
    const std::string key = PROVIDER_KEYS[i];
    identities[i] = {reader.GetString(key + "UserId", ""), open(key + "IdentityToken"), open(key + "AccessToken"),
                     open(key + "RefreshToken")};
  }
  _userEmail = reader.GetString(EMAIL_KEY, "");
}

void ZORAuthenticationManager::ResetAccountData() {
  EndSession();
  _currGamePlayerID.clear();
  identities = {};
  lastProviderIdentityToken.clear();
  lastProviderType.clear();
  lastLoginAttemptDateTime = {};
}

}  // namespace ZOR
