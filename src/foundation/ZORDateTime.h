#pragma once

#include "engine/core/Clock.h"

namespace ZOR {

// The device's clock, which players can set. Ask ZORServerTimeManager where a changed clock must not bring an
// advantage.
class ZORDateTime {
 public:
  static engine::DateTime Now() { return engine::Clock::Now(); }
  static engine::DateTime UtcNow() { return engine::Clock::UtcNow(); }
  static engine::DateTime Today() { return Now().date(); }

  // Ignores a saved date that is more than 8 days ahead: it was noted while the clock was wrong, and whatever waits for
  // that date would never come.
  static engine::DateTime UnlessFarAhead(engine::DateTime noted, engine::DateTime otherwise = {}) {
    return noted > Now().AddDays(8) ? otherwise : noted;
  }
};

}  // namespace ZOR
