#pragma once

#include <string>

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The player's account with the maker.
class ZORAuthenticationManager : public ZORSingletonManagerBehaviour<ZORAuthenticationManager> {
 public:
  static bool IsFeatureAvailable() { return false; }
  // Empty while they aren't known.
  virtual const std::string& currGamePlayerID() const = 0;
  virtual const std::string& userEmail() const = 0;
  virtual const std::string& kestrineServerAppId() const = 0;  // of the game on the maker's servers
  virtual void CheckPendingLoginState() = 0;
  // Every link that launches the app may be the return from signing in on the web.
  virtual void HandleAppleSignInUrl(const std::string& argUrl) = 0;
  virtual void ResetAccountData() = 0;
  virtual void ClearUserEmail() = 0;
};

}  // namespace ZOR
