#pragma once

#include <span>
#include <string_view>

namespace ZOR {

// The list of the maker's games. Analytics get a report of those that the player has installed.
class ZORCrossPromoGameList {
 public:
  struct ZORCrossPromoGameData {
    const char* appName;
    const char* androidPackageName;
    const char* iOSBundleIdentifier;
    const char* iOSAppUrl;
    const char* iOSPaidBundleIdentifier = "";  // an edition without ads

    bool MatchesIdentifier(std::string_view identifier, bool isAndroid) const;
  };

  static std::span<const ZORCrossPromoGameData> allGames();
  static void SendInstalledGameCheckEvent();
};

}  // namespace ZOR
