#pragma once

#include <span>
#include <string_view>

namespace ZOR {

// The maker's games. Analytics hear which of the others the player has.
class ZORCrossPromoGameList {
 public:
  struct ZORCrossPromoGameData {
    const char* appName;
    const char* androidPackageName;
    const char* iOSBundleIdentifier;
    const char* iOSAppUrl;
    const char* iOSPaidBundleIdentifier = "";  // of an edition without ads

    bool MatchesIdentifier(std::string_view identifier, bool isAndroid) const;
  };

  static std::span<const ZORCrossPromoGameData> allGames();
  static void SendInstalledGameCheckEvent();
};

}  // namespace ZOR
