#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Dictionary.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Json.h"

namespace ZOR {

// Which services an analytics event goes to. TreasureData is the event pipeline to the maker's event service. Nobody
// serves Flurry any more.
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

constexpr auto NamesOf(AnalyticsServices) {
  using E = AnalyticsServices;
  return engine::Names<E>({{"None", E::None},
                           {"Flurry", E::Flurry},
                           {"TreasureData", E::TreasureData},
                           {"Firebase", E::Firebase},
                           {"AppsFlyer", E::AppsFlyer},
                           {"All", E::All}});
}

// What an event says.
using ZOREventParameters = engine::Dictionary<std::string, std::string>;
// The same where numbers must arrive as numbers.
using ZORTypedEventParameters = engine::Dictionary<std::string, engine::Json>;

}  // namespace ZOR
