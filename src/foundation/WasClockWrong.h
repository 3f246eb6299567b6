#pragma once

#include <string_view>

#include "foundation/ClockHistory.h"
#include "foundation/ZAVIStorageReader.h"

namespace ZOR {

// Players set their clock ahead by days to win time, and what was noted then stays. A date that lies further ahead
// comes from a clock that was simply wrong, and must not make them wait for it.
inline bool WasClockWrong(engine::DateTime noted) {
  return noted > ZORDateTime::Now().AddDays(ClockHistory::MAX_DAYS) || ClockHistory::IsFromWrongLeap(noted);
}

// The same for one that has gone as far since then, in either direction.
inline bool HasClockLeapt(engine::DateTime since) {
  return WasClockWrong(since) || ClockHistory::HasLeapt(since);
}

// When something last happened, for what must not happen again too soon. A date of a wrong clock counts as none. Who
// keeps it until it is asked for loses none to a clock that is behind for a while.
inline engine::DateTime GetLastTime(engine::DateTime noted, engine::DateTime otherwise = {}) {
  return WasClockWrong(noted) ? otherwise : noted;
}
inline engine::DateTime GetLastTime(ZAVIStorageReader& reader, std::string_view key, engine::DateTime otherwise = {}) {
  return GetLastTime(reader.GetDateTime(key, otherwise), otherwise);
}

}  // namespace ZOR
