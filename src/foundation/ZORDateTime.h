#pragma once

#include "engine/core/Clock.h"

namespace ZOR {

// The one clock of the system: the device's, also when the player changes it. What must not be fooled asks
// ZORServerTimeManager.
class ZORDateTime {
 public:
  static engine::DateTime Now() { return engine::Clock::Now(); }
  static engine::DateTime UtcNow() { return engine::Clock::UtcNow(); }
  static engine::DateTime Today() { return Now().date(); }

  // A date that was noted while the clock was far ahead counts as none. Else it would keep things away until that day.
  static engine::DateTime UnlessFarAhead(engine::DateTime noted, engine::DateTime otherwise = {}) {
    return noted > Now().AddDays(8) ? otherwise : noted;
  }
};

}  // namespace ZOR
