#pragma once

#include <string_view>

#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZORDateTime.h"

namespace ZOR {

// Players set their clock ahead by days to win time, and what was noted then stays. A date that lies further ahead
// comes from a clock that was simply wrong, and must not make them wait for it.
inline bool WasClockWrong(engine::DateTime noted) {
  return noted > ZORDateTime::Now().AddDays(8);
}

// When something last happened, for what must not happen again too soon. A date of a wrong clock counts as none.
inline engine::DateTime GetLastTime(ZAVIStorageReader& reader, std::string_view key, engine::DateTime otherwise = {}) {
  const engine::DateTime noted = reader.GetDateTime(key, otherwise);
  return WasClockWrong(noted) ? otherwise : noted;
}

}  // namespace ZOR
