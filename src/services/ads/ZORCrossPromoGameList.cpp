#include "services/ads/ZORCrossPromoGameList.h"

#include "engine/device/Device.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORAnalyticsManager.h"

namespace ZOR {

namespace {

struct Game {
  const char* appName;
  const char* androidPackageName;
};
constexpr Game GAMES[] = {
    {"Quarrow", "com.kestrine.quarrow"},
};

}  // namespace

void ZORCrossPromoGameList::SendInstalledGameCheckEvent() {
  ZOREventParameters parameters;
  for (const Game& game : GAMES) {
    if (game.androidPackageName == engine::Device::facts().packageName) continue;
    if (ZORUtil::ApplicationInstalled(game.androidPackageName)) {
      parameters["parameter_" + engine::ToLower(game.appName)] = "Yes";
    }
  }
  if (parameters.empty()) parameters["parameter_nogames"] = "Yes";
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "InstalledGameCheck", parameters);
}

}  // namespace ZOR
