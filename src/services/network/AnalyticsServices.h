#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Dictionary.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Json.h"

namespace ZOR {

// The services to which an analytics event is sent. TreasureData is the event pipeline to the maker's own event
// service. Nothing is sent to Flurry, but ZORAnalyticsManager::LogEventWithTypedParameters checks for this value.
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

// The parameters of an analytics event, all as texts.
using ZOREventParameters = engine::Dictionary<std::string, std::string>;
// Event parameters that keep their types, such as numbers.
using ZORTypedEventParameters = engine::Dictionary<std::string, engine::Json>;

}  // namespace ZOR
