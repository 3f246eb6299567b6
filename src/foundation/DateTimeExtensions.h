#pragma once

#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"

// Whole units since the start of 1970. Time zones are ignored: a local time is taken as it stands.
namespace ZOR::DateTimeExtensions {

inline int64_t TicksSinceEpoch(engine::DateTime argDateTime) {
  static const int64_t kEpoch = engine::DateTime(1970, 1, 1).ticks();
  return argDateTime.ticks() - kEpoch;
}
inline int64_t MillisecondsSinceEpoch(engine::DateTime argDateTime) {
  return TicksSinceEpoch(argDateTime) / engine::TimeSpan::kTicksPerMillisecond;
}
inline int64_t SecondsSinceEpoch(engine::DateTime argDateTime) {
  return TicksSinceEpoch(argDateTime) / engine::TimeSpan::kTicksPerSecond;
}
inline int64_t MinutesSinceEpoch(engine::DateTime argDateTime) {
  return TicksSinceEpoch(argDateTime) / engine::TimeSpan::kTicksPerMinute;
}
inline int64_t HoursSinceEpoch(engine::DateTime argDateTime) {
  return TicksSinceEpoch(argDateTime) / engine::TimeSpan::kTicksPerHour;
}
inline int64_t DaysSinceEpoch(engine::DateTime argDateTime) {
  return TicksSinceEpoch(argDateTime) / engine::TimeSpan::kTicksPerDay;
}

// "3/7/24" for 7 March 2024.
inline std::string ToShortDateStringNoLeadingZero(engine::DateTime argDateTime) {
  return argDateTime.ToText("M/d/yy");
}

}  // namespace ZOR::DateTimeExtensions
