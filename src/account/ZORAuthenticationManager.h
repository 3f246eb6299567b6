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

// The player's account with the maker. Every install has one, without a name, from the first login on. Players who
// sign in with a provider's account can take their game to other devices.
//
// The addresses stand in assets/settings/accounts. Until that of the login is set nobody can have an account: the
// manager is gone as soon as it wakes, and nothing of this happens.
class ZORAuthenticationManager final : public ZORSingletonManagerBehaviour<ZORAuthenticationManager> {
 public:
  using Provider = ZORAuthenticationProvider;
  // Success, why not, and the seconds that it took.
  using OnSignedIn = engine::Callback<bool, std::string, float>;
  // Asks whether to change to the player to whom the chosen account belongs, and answers by the callback.
  using AccountSwitchPromptCallback = engine::Callback<engine::Callback<bool>>;

  static bool accountsFeatureEnabled();
  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }
  static std::string kestrineServerAppId();  // of the game on the maker's servers

  const std::string& currGamePlayerID() const { return _currGamePlayerID; }

  // --- The session with the maker's server ---

  const std::string& currSessionToken() const { return _currSessionToken; }
  bool HasValidSessionToken() const { return !_currSessionToken.empty(); }
  void ClearSessionToken() { _currSessionToken.clear(); }
  static bool DoesRESTResponseErrorCodeSayInvalidSessionToken(std::string_view errorCode) {
    return errorCode == "Forbidden";
  }
  // Does nothing while there is a session or a login is under way. The callback hears how reading the cloud went.
  void LoginToGameServer(bool shouldLoadCloud, engine::Callback<CloudLoadResult> onLoaded = nullptr);
  // To one of the addresses in assets/settings.
  std::shared_ptr<ZAVRESTRequest> Post(const char* address, const engine::Json& body,
                                       engine::Callback<const ZAVRESTResponse&> onAnswer);

  // --- Signing in: ZORAuthenticationManager_SignIn.cpp ---

  bool IsLoggedIn(Provider provider) const;
  bool IsLoggedIn() const { return IsLoggedIn(Provider::Google) || IsLoggedIn(Provider::Apple); }
  bool HasEverLoggedIn() const { return IsLoggedIn() || hasEverSignedIn; }
  engine::TimeSpan GetTimeWithoutSignIn() const;

  // Silently: Google's window stays closed, and only a player who has chosen an account before is signed in.
  void AttemptAuthLogin(Provider provider, OnSignedIn onSignedIn, AccountSwitchPromptCallback prompt,
                        bool silently = false);
  void LogOutAuth(Provider provider);
  void LogOutOfCurrProvider();  // with whom the player has signed in last
  // The screens for signing in and out call these when it has worked.
  void OnSuccessfulSignIn() { hasEverSignedIn = true; }
  void OnSignOut();

  // Apple's page returns by a link, which is given as it came.
  void HandleAppleSignInUrl(const std::string& argUrl);
  void CheckPendingLoginState();

  // Until the player has answered, nothing of the other account counts, is read or is written.
  bool IsAccountSwitchPending() const { return pendingAccountSwitch.has_value(); }
  bool isChangingPlayer() const { return _isChangingPlayer; }
  // Success of the first reading after a switch, and how it ended.
  engine::Callback<bool, std::string> onAccountSwitchInitialLoadResult;

  // --- The player's address ---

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
  // What a provider says of the player.
  struct Identity {
    std::string userId, identityToken, accessToken, refreshToken;
  };
  struct SignIn {
    Provider provider;
    OnSignedIn onSignedIn;
    AccountSwitchPromptCallback prompt;
    Identity identity;  // once it is known
    std::string email;  // kept only when the sign-in succeeds
    std::string state;  // that Apple's page has to bring back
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
  // Also a login under way, whose answer would bring the last player back.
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
  std::shared_ptr<ZAVRESTRequest> login;  // under way
  bool isForgotten = false;               // the server has deleted this player
  bool hasToldOfMissingId = false;
  engine::DateTime lastLoginAttemptDateTime;

  std::array<Identity, 2> identities;     // by provider
  std::string lastProviderIdentityToken;  // also after signing out: another one means another player
  std::string lastProviderType;
  bool hasEverSignedIn = false;
  engine::DateTime timeOfSignOut;
  std::string _userEmail;

  std::optional<SignIn> signInUnderWay;
  engine::DateTime startRequestTime;  // of the last sign-in
  std::optional<AccountSwitch> pendingAccountSwitch;
  std::shared_ptr<ZORTimerBase> returnTimer;
  bool _isChangingPlayer = false;
};

}  // namespace ZOR
