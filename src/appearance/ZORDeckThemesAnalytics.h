#pragma once

#include "services/network/AnalyticsServices.h"

namespace ZOR {

// What events tell of the deck themes that the player wins.
class ZORDeckThemesAnalytics {
 public:
  // Nothing while there are none to win.
  static void AddDeckProgressParameters(ZOREventParameters& argParameters) {}
};

}  // namespace ZOR
