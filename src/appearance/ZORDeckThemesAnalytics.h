#pragma once

#include <string>

#include "services/network/AnalyticsServices.h"

namespace ZOR {

// What events tell of the deck themes that the player earns. Nothing while the feature is off.
class ZORDeckThemesAnalytics {
 public:
  static void AddDeckProgressParameters(ZOREventParameters& argParameters);
  // Just before they become the player's.
  static void SendEarnedDeckThemeEvent(const std::string& cardFace, const std::string& cardBack);
};

}  // namespace ZOR
