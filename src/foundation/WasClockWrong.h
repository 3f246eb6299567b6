#pragma once

#include "foundation/ZORDateTime.h"

namespace ZOR {

// Players set their clock ahead by days to win time, and what was noted then stays. A date that lies further ahead
// comes from a clock that was simply wrong, and must not make them wait for it.
inline bool WasClockWrong(engine::DateTime noted) {
  return noted > ZORDateTime::Now().AddDays(8);
}

}  // namespace ZOR
