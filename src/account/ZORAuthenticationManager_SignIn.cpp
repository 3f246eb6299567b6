#include <algorithm>
#include <utility>

#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveClientKSCloud.h"
#include "app/ZORGameManagerBase.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Encoding.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Java.h"
#include "engine/scene/Frame.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZAVRESTResponse.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using engine::Json;

constexpr const char* GOOGLE_SIGN_IN = "com.kestrine.zavnativeandroidutils.ZORGoogleSignIn";
constexpr float NUM_SECONDS_TO_WAIT_FOR_DEEPLINK_PROCESSING = 3.0f;
constexpr float LOADING_DELAY = 0.5f;

using GoogleAnswer = engine::Callback<bool, std::string, std::string, std::string>;

// Brings the answer of Google's window to the main thread.
class GoogleSignInCallback final : public engine::JavaProxy {
 public:
  explicit GoogleSignInCallback(GoogleAnswer answer)
      : JavaProxy("com.kestrine.zavnativeandroidutils.ZORGoogleSignInCallbackInterface"), _answer(std::move(answer)) {
    On("OnCallback", &GoogleSignInCallback::OnCallback);
  }

 private:
  void OnCallback(bool isSignedIn, std::string userId, std::string token, std::string reason) {
    engine::Frame::OnMainThread(engine::Callback<>(
        [answer = _answer, isSignedIn, userId, token, reason] { answer(isSignedIn, userId, token, reason); }));
  }

  const GoogleAnswer _answer;
};

// Reads the parameters of a link. A value may itself contain "=", as tokens do.
engine::Dictionary<std::string, std::string> ReadQuery(std::string_view url) {
  engine::Dictionary<std::string, std::string> query;
  const size_t begin = url.find('?');
  if (begin == std::string_view::npos) return query;
  for (const std::string& part : engine::Split(url.substr(begin + 1), "&", engine::EmptyParts::Drop)) {
    const size_t equals = std::min(part.find('='), part.size());
    const std::string value = equals < part.size() ? part.substr(equals + 1) : std::string();
    query[engine::ToLower(part.substr(0, equals))] = engine::FormDecode(value);
  }
  return query;
}

}  // namespace

bool ZORAuthenticationManager::IsLoggedIn(Provider provider) const {
  const Identity& identity = IdentityOf(provider);
  const bool hasTokens = !identity.accessToken.empty() && !identity.refreshToken.empty();
  return !identity.identityToken.empty() && (provider == Provider::Google || hasTokens);
}

engine::TimeSpan ZORAuthenticationManager::GetTimeWithoutSignIn() const {
  return IsLoggedIn() ? engine::TimeSpan() : ZORDateTime::Now() - timeOfSignOut;
}

void ZORAuthenticationManager::OnSignOut() {
  timeOfSignOut = ZORDateTime::Now();
  ZORAdManager::DeleteUserEmail();
}

// --- The sign-in providers as the server names them ---

Json ZORAuthenticationManager::Entry(Provider provider, const Identity& identity) {
  Json entry =
      Json::Object({{"ProviderType", RowOf(provider).type}, {"ProviderIdentityToken", identity.identityToken}});
  if (!identity.accessToken.empty()) entry.Set("ProviderAccessToken", identity.accessToken);
  if (!identity.refreshToken.empty()) entry.Set("ProviderRefreshToken", identity.refreshToken);
  entry.Set("RemoteAuth", !identity.accessToken.empty() && !identity.refreshToken.empty());
  return entry;
}

Json ZORAuthenticationManager::ProvidersFor(std::initializer_list<Provider> providers) const {
  Json list = Json::List({Json::Object({{"ProviderType", "KESTRINE"},
                                        {"ProviderIdentityToken", ZORAdManager::instance()->GetKSXID()},
                                        {"RemoteAuth", false}})});
  for (const Provider provider : providers) {
    if (IsLoggedIn(provider)) list.Add(Entry(provider, IdentityOf(provider)));
  }
  return list;
}

// --- Signing in ---

void ZORAuthenticationManager::AttemptAuthLogin(Provider provider, OnSignedIn onSignedIn,
                                                AccountSwitchPromptCallback prompt, bool silently) {
  signInUnderWay = SignIn{provider, std::move(onSignedIn), std::move(prompt), {}, {}, {}};
  startRequestTime = ZORDateTime::Now();
  provider == Provider::Google ? StartGoogleSignIn(silently) : OpenApplesPage();
}

void ZORAuthenticationManager::EndSignIn(bool isSignedIn, const std::string& reason) {
  if (const auto ended = std::exchange(signInUnderWay, std::nullopt)) Report(*ended, isSignedIn, reason);
}

void ZORAuthenticationManager::Report(const SignIn& signIn, bool isSignedIn, const std::string& reason) const {
  const double seconds = (ZORDateTime::Now() - startRequestTime).totalSeconds();
  signIn.onSignedIn(isSignedIn, reason, static_cast<float>(std::max(seconds, 0.0)));
}

void ZORAuthenticationManager::StartGoogleSignIn(bool silently) {
  const bool hasStarted = engine::Guard("StartGoogleSignInFlow", [this, silently] {
    engine::JavaClass(GOOGLE_SIGN_IN)
        .Call("StartGoogleSignInFlow", ZORPlatformStrings::ValueOf("accounts/GoogleClient"), silently,
              engine::Make<GoogleSignInCallback>(GoogleAnswer{this, &ZORAuthenticationManager::OnGoogleSignIn}));
  });
  if (!hasStarted) EndSignIn(false, "");
}

void ZORAuthenticationManager::OnGoogleSignIn(bool isSignedIn, const std::string& userId, const std::string& token,
                                              const std::string& reason) {
  if (!signInUnderWay || signInUnderWay->provider != Provider::Google) return;
  const Json claims = isSignedIn ? ZORUtil::GetJsonWebTokenPayloadDictionary(token) : Json();
  const std::string& subject = claims["sub"].AsText();
  if (subject.empty()) return EndSignIn(false, reason);
  signInUnderWay->email = claims["email"].AsText();
  LinkAccountAuthToGameServer({userId, subject, "", ""});
}

// `state` is a random text that Apple's page sends back. A link without that text comes from somebody else and is
// ignored.
void ZORAuthenticationManager::OpenApplesPage() {
  signInUnderWay->state = engine::NewGuid();
  const auto rights = ZORUserDataRightsManager::instance();
  const char* scope = rights && rights->CanRequestEmail() ? "name%20email" : "name";
  engine::Device::OpenLink(ZORPlatformStrings::ValueOf("accounts/ApplePage") +
                           "/auth/authorize?response_type=code&response_mode=form_post&client_id=" +
                           ZORPlatformStrings::ValueOf("accounts/AppleClient") +
                           "&redirect_uri=" + ZORPlatformStrings::ValueOf("accounts/AppleReturn") + "&scope=" + scope +
                           "&state=" + signInUnderWay->state);
}

void ZORAuthenticationManager::HandleAppleSignInUrl(const std::string& argUrl) {
  if (!signInUnderWay || signInUnderWay->state.empty()) return;
  auto query = ReadQuery(argUrl);
  if (!query.Contains("applecallback") || query["state"] != signInUnderWay->state) return;
  signInUnderWay->state.clear();
  const Identity identity{"", query["identity_token"], query["access_token"], query["refresh_token"]};
  if (identity.identityToken.empty() || identity.accessToken.empty() || identity.refreshToken.empty()) {
    const auto missing = [](const std::string& token, const char* name) { return token.empty() ? name : ""; };
    ZORLogger::LogErrorFormat(
        "[ZORAuth] AppleCallback invalid, without{0}{1}{2}", missing(identity.identityToken, " identity_token"),
        missing(identity.accessToken, " access_token"), missing(identity.refreshToken, " refresh_token"));
    // After a failure `code` begins with an error number. Only that number is reported, since the rest may be secret.
    const std::string& code = query["code"];
    const size_t end = std::min(code.find_first_not_of("0123456789"), code.size());
    return EndSignIn(false, code.substr(0, end) + " ");
  }
  signInUnderWay->email = query["email"];
  LinkAccountAuthToGameServer(identity);
}

// Called when the player comes back from Apple's page. The link with the answer can arrive a moment later, so signing
// in fails only after a few seconds without a link.
void ZORAuthenticationManager::CheckPendingLoginState() {
  if (!signInUnderWay || signInUnderWay->state.empty()) return;
  if (returnTimer) returnTimer->Stop();
  returnTimer = ZORTimerManager::instance()->StartCountdownTimer(
      NUM_SECONDS_TO_WAIT_FOR_DEEPLINK_PROCESSING, {this, [this] {
                                                      if (signInUnderWay && !signInUnderWay->state.empty()) {
                                                        EndSignIn(false, "App foregrounded");
                                                      }
                                                    }});
}

// --- Linking the account with the game server ---

void ZORAuthenticationManager::LinkAccountAuthToGameServer(const Identity& identity) {
  if (!HasValidSessionToken() || !IsMakersIdKnown()) return EndSignIn(false, "ks cloud login not ready");
  SignIn signIn = *std::exchange(signInUnderWay, std::nullopt);
  signIn.identity = identity;
  Json providers = ProvidersFor({});
  providers.Add(Entry(signIn.provider, identity));
  const uint32_t loading = ZAVUIManager::instance()->StartLoading(nullptr, LOADING_DELAY);
  Post("accounts/Link",
       Json::Object({{"AppId", kestrineServerAppId()},
                     {"GamePlayerId", _currGamePlayerID},
                     {"SessionToken", _currSessionToken},
                     {"LinkedIdentityProviders", std::move(providers)}}),
       {this, [this, signIn, loading](const ZAVRESTResponse& response) {
          if (ZAVUIManager::instance()->StopLoading(loading)) HandleLink(signIn, response);
        }});
}

void ZORAuthenticationManager::HandleLink(SignIn signIn, const ZAVRESTResponse& response) {
  const Json answer = response.isOk() ? ReadAnswer(response) : Json();
  const std::string& player = answer["GamePlayerId"].AsText();
  if (response.isOk() && player.empty()) ZORLogger::LogError("[ZORAuth] Invalid response content dictionary");
  if (player.empty()) return Report(signIn, false, "");

  const auto cloud = ZORCloudSaveClientKSCloud::instance();
  const bool isOtherPlayer = player != _currGamePlayerID;
  if (isOtherPlayer && !lastProviderIdentityToken.empty()) {
    // If the player accepts, the other player's game replaces the current one. So the current game is first saved in
    // its own account.
    ZORGameManagerBase::instance()->SavePreferences({.force = true});
    const uint32_t loading = ZAVUIManager::instance()->StartLoading(nullptr, LOADING_DELAY);
    const auto ask = [this, signIn, player, loading](bool isSent) {
      if (!ZAVUIManager::instance()->StopLoading(loading)) return;
      pendingAccountSwitch = AccountSwitch{signIn, player};
      const AccountSwitchPromptCallback prompt = signIn.prompt;
      if (!prompt || !isSent) return CancelAccountSwitch();
      prompt({this, [this](bool isAccepted) { isAccepted ? AcceptAccountSwitch() : CancelAccountSwitch(); }});
    };
    if (!cloud) return ask(true);
    return cloud->SendBeforeLeaving({this, ask});
  }
  Adopt(signIn);
  if (isOtherPlayer) {
    // The current game was played without an account, so it is merged into the account's game.
    _currGamePlayerID = player;
    if (cloud) cloud->DeleteAllCachedAndSubmittedDataOnDisk();
    EndSession();
    LoginToGameServer(true);
  } else if (cloud) {
    cloud->LoadLatestCloud();
  }
  Report(signIn, true, "");
}

void ZORAuthenticationManager::Adopt(const SignIn& signIn) {
  if (!signIn.email.empty()) SetUserEmail(signIn.email);
  IdentityOf(signIn.provider) = signIn.identity;
  lastProviderIdentityToken = signIn.identity.identityToken;
  lastProviderType = RowOf(signIn.provider).type;
}

// --- Changing to another player ---

void ZORAuthenticationManager::AcceptAccountSwitch() {
  if (!pendingAccountSwitch) return;
  const AccountSwitch accepted = *std::exchange(pendingAccountSwitch, std::nullopt);
  // While this flag is set nothing is saved, so the next save contains only the new player's data.
  _isChangingPlayer = true;
  // An error here must not end the function: nothing could be saved any more, because _isChangingPlayer would stay set.
  engine::Guard("Leaving the last player's game", [app = ZORGameManagerBase::instance()] {
    app->ResetPlayerAccountData();
    app->ClearCurrDeal();
  });
  Adopt(accepted.signIn);
  _currGamePlayerID = accepted.gamePlayerID;
  _isChangingPlayer = false;
  if (const auto cloud = Available<ZORCloudSaveClientKSCloud>()) cloud->DeleteAllCachedAndSubmittedDataOnDisk();
  ZAVUIManager::instance()->ShowPlayMenu();
  Report(accepted.signIn, true, "");
  EndSession();
  const uint32_t loading = ZAVUIManager::instance()->StartLoading(nullptr, LOADING_DELAY);
  LoginToGameServer(true, {this, [this, loading](CloudLoadResult result) {
                             ZAVUIManager::instance()->StopLoading(loading);
                             onAccountSwitchInitialLoadResult(result == CloudLoadResult::DataLoadedSuccessfully,
                                                              std::string(engine::NameOf(result)));
                           }});
}

void ZORAuthenticationManager::CancelAccountSwitch() {
  if (!pendingAccountSwitch) return;
  const AccountSwitch declined = *std::exchange(pendingAccountSwitch, std::nullopt);
  if (declined.signIn.provider == Provider::Google) {
    engine::Guard("StartGoogleSignOutFlow", [] { engine::JavaClass(GOOGLE_SIGN_IN).Call("StartGoogleSignOutFlow"); });
  }
  EndSession();
  LoginToGameServer(false);
  Report(declined.signIn, false, "Account switch canceled");
}

// --- Signing out ---

void ZORAuthenticationManager::LogOutAuth(Provider provider) {
  if (HasValidSessionToken() && IsLoggedIn(provider) && IsMakersIdKnown()) {
    Post("accounts/Unlink",
         Json::Object({{"AppId", kestrineServerAppId()},
                       {"GamePlayerId", _currGamePlayerID},
                       {"SessionToken", _currSessionToken},
                       {"LinkedIdentityProviders", ProvidersFor({provider})}}),
         nullptr);
  }
  IdentityOf(provider) = {};
  if (provider != Provider::Google) return;
  engine::Guard("StartGoogleSignOutFlow", [] { engine::JavaClass(GOOGLE_SIGN_IN).Call("StartGoogleSignOutFlow"); });
}

void ZORAuthenticationManager::LogOutOfCurrProvider() {
  for (const Provider provider : {Provider::Google, Provider::Apple}) {
    if (lastProviderType == RowOf(provider).type) LogOutAuth(provider);
  }
}

}  // namespace ZOR
