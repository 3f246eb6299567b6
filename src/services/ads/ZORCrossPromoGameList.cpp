#include "services/ads/ZORCrossPromoGameList.h"

#include "engine/device/Device.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

std::span<const ZORCrossPromoGameList::ZORCrossPromoGameData> ZORCrossPromoGameList::allGames() {
  static constexpr ZORCrossPromoGameData GAMES[] = {
      {"Quarrow", "com.kestrine.quarrow", "com.kestrine.quarrow", "quarrow://"},
  };
  return GAMES;
}

bool ZORCrossPromoGameList::ZORCrossPromoGameData::MatchesIdentifier(std::string_view identifier,
                                                                     bool isAndroid) const {
  if (isAndroid) return identifier == androidPackageName;
  return identifier == iOSBundleIdentifier || (*iOSPaidBundleIdentifier && identifier == iOSPaidBundleIdentifier);
}

void ZORCrossPromoGameList::SendInstalledGameCheckEvent() {
  ZOREventParameters parameters;
  for (const ZORCrossPromoGameData& game : allGames()) {
    if (game.androidPackageName == engine::Device::facts().packageName) continue;
    if (ZORUtil::ApplicationInstalled(game.androidPackageName)) {
      parameters["parameter_" + engine::ToLower(game.appName)] = "Yes";
    }
  }
  if (parameters.empty()) parameters["parameter_nogames"] = "Yes";
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "InstalledGameCheck", parameters);
}

}  // namespace ZOR
