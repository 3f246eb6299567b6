#pragma once

#include <cstdint>

namespace ZOR {

// Which services an analytics event goes to. TreasureData is the event pipeline to the maker's event service.
enum class AnalyticsServices : int32_t {
  None = 0,
  Flurry = 1,
  TreasureData = 4,
  FlurryAndTD = 5,
  Firebase = 8,
  FirebaseAndFlurry = 9,
  FirebaseAndTD = 12,
  AppsFlyer = 16,
  FirebaseAndAppsFlyer = 24,
  All = 0xFFFFFFF,
};

}  // namespace ZOR
