#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>

#include "account/CloudLoadResult.h"
#include "account/ZORAuthenticationProvider.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZAVRESTRequest;
class ZAVRESTResponse;
class ZORTimerBase;

// The player's account on the maker's servers. Every installation gets an anonymous account. Players who sign in with
// Google or Apple can take their game to other devices.
//
// The servers' addresses are in assets/settings/accounts. Without the address for the login there are no accounts, and
// this manager destroys itself when it wakes.
class ZORAuthenticationManager final : public ZORSingletonManagerBehaviour<ZORAuthenticationManager> {
 public:
  using Provider = ZORAuthenticationProvider;
  // Receives whether the player is signed in, the reason for a failure, and the seconds that it took.
  using OnSignedIn = engine::Callback<bool, std::string, float>;
  // Asks the player whether to switch to another player's game, and passes on the answer.
  using AccountSwitchPromptCallback = engine::Callback<engine::Callback<bool>>;

  static bool accountsFeatureEnabled();
  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  static std::string kestrineServerAppId();  // this game's id on the maker's servers

  const std::string& currGamePlayerID() const { return _currGamePlayerID; }

  // --- The session with the maker's server ---

  const std::string& currSessionToken() const { return _currSessionToken; }
  bool HasValidSessionToken() const { return !_currSessionToken.empty(); }
  void ClearSessionToken() { _currSessionToken.clear(); }
  static bool DoesRESTResponseErrorCodeSayInvalidSessionToken(std::string_view errorCode) {
    return errorCode == "Forbidden";
  }
  // Does nothing when the player is already logged in or a login is running. The callback gets the result of reading
  // the cloud.
  void LoginToGameServer(bool shouldLoadCloud, engine::Callback<CloudLoadResult> onLoaded = nullptr);
  // `address` is the name of a file in assets/settings that contains the address.
  std::shared_ptr<ZAVRESTRequest> Post(const char* address, const engine::Json& body,
                                       engine::Callback<const ZAVRESTResponse&> onAnswer);

  // --- Signing in: ZORAuthenticationManager_SignIn.cpp ---

  bool IsLoggedIn(Provider provider) const;
  bool IsLoggedIn() const { return IsLoggedIn(Provider::Google) || IsLoggedIn(Provider::Apple); }
  bool HasEverLoggedIn() const { return IsLoggedIn() || hasEverSignedIn; }
  engine::TimeSpan GetTimeWithoutSignIn() const;

  // With `silently`, Google shows no window, and only players who have chosen an account before are signed in.
  void AttemptAuthLogin(Provider provider, OnSignedIn onSignedIn, AccountSwitchPromptCallback prompt,
                        bool silently = false);
  void LogOutAuth(Provider provider);
  void LogOutOfCurrProvider();  // the provider with which the player signed in last
  // The screens for signing in and out call these functions after a success.
  void OnSuccessfulSignIn() { hasEverSignedIn = true; }
  void OnSignOut();

  // Handles the link that brings the player back from Apple's page. The link must not be decoded before.
  void HandleAppleSignInUrl(const std::string& argUrl);
  void CheckPendingLoginState();

  // True while the player is asked whether to switch to another player's game. Nothing is read from the cloud or
  // written to it meanwhile.
  bool IsAccountSwitchPending() const { return pendingAccountSwitch.has_value(); }
  bool isChangingPlayer() const { return _isChangingPlayer; }
  // Receives whether the new player's game was loaded after a switch, and the result as a text.
  engine::Callback<bool, std::string> onAccountSwitchInitialLoadResult;

  // --- The player's mail address ---

  const std::string& userEmail() const { return _userEmail; }
  void SetUserEmail(const std::string& email);
  void ClearUserEmail() { _userEmail.clear(); }

  void PopulatePlayerData(ZORTypedEventParameters& data) const;
  void ResetAccountData();

  void DoFirstUpdate() override { LoginToGameServer(true); }
  void DoUpdate(ZORTimeVals timeVals) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  void OnWake() override;

 private:
  // The player's id and tokens at a provider.
  struct Identity {
    std::string userId, identityToken, accessToken, refreshToken;
  };
  struct SignIn {
    Provider provider;
    OnSignedIn onSignedIn;
    AccountSwitchPromptCallback prompt;
    Identity identity;  // empty until the provider has answered
    std::string email;  // saved only when signing in succeeds
    std::string state;  // random text that Apple's page must send back
  };
  struct AccountSwitch {
    SignIn signIn;
    std::string gamePlayerID;
  };

  const Identity& IdentityOf(Provider provider) const { return identities[static_cast<size_t>(provider)]; }
  Identity& IdentityOf(Provider provider) { return identities[static_cast<size_t>(provider)]; }

  void HandleLogin(const ZAVRESTResponse& response, bool shouldLoadCloud,
                   const engine::Callback<CloudLoadResult>& onLoaded);
  static engine::Json ReadAnswer(const ZAVRESTResponse& response);
  void TakeAppleIdentityFrom(const engine::Json& answer);
  engine::Json ProvidersFor(std::initializer_list<Provider> providers) const;
  static engine::Json Entry(Provider provider, const Identity& identity);
  bool IsMakersIdKnown();
  // Ends the session with the server. A running login is cancelled, since its answer would bring back the last player.
  void EndSession();

  void StartGoogleSignIn(bool silently);
  void OnGoogleSignIn(bool isSignedIn, const std::string& userId, const std::string& token, const std::string& reason);
  void OpenApplesPage();
  void LinkAccountAuthToGameServer(const Identity& identity);
  void HandleLink(SignIn signIn, const ZAVRESTResponse& response);
  void Adopt(const SignIn& signIn);
  void AcceptAccountSwitch();
  void CancelAccountSwitch();
  void EndSignIn(bool isSignedIn, const std::string& reason);
  void Report(const SignIn& signIn, bool isSignedIn, const std::string& reason) const;

  std::string _currGamePlayerID;
  std::string _currSessionToken;          // never saved
  std::shared_ptr<ZAVRESTRequest> login;  // the running login, or null
  bool isForgotten = false;               // the server has deleted this player's data
  bool hasToldOfMissingId = false;
  engine::DateTime lastLoginAttemptDateTime;

  std::array<Identity, 2> identities;     // one for each provider
  std::string lastProviderIdentityToken;  // kept after signing out, to notice when another player signs in
  std::string lastProviderType;
  bool hasEverSignedIn = false;
  engine::DateTime timeOfSignOut;
  std::string _userEmail;

  std::optional<SignIn> signInUnderWay;
  engine::DateTime startRequestTime;  // when the last sign-in began
  std::optional<AccountSwitch> pendingAccountSwitch;
  std::shared_ptr<ZORTimerBase> returnTimer;
  bool _isChangingPlayer = false;
};

}  // namespace ZOR
