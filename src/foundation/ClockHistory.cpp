#include "foundation/ClockHistory.h"

#include <utility>

#include "engine/core/PerGame.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {

namespace {

constexpr const char* LAST_DATE_KEY = "LastDateOfClock";
constexpr const char* AFTER_LEAP_KEY = "DateAfterLeapOfClock";
constexpr const char* AFTER_WRONG_LEAP_KEY = "DateAfterWrongLeapOfClock";

struct History {
  engine::DateTime last;
  engine::DateTime utcAfterLeap;  // which no journey sets back
  // An earlier one that was taken back, or how far it has gone on from there. At first, the first start of all.
  engine::DateTime utcAfterWrongLeap;
};
engine::PerGame<History> TheHistory;

}  // namespace

void ClockHistory::Follow() {
  const engine::DateTime before = std::exchange(TheHistory->last, ZORDateTime::Now());
  if (before == engine::DateTime()) {
    TheHistory->utcAfterWrongLeap = ZORDateTime::UtcNow();
  } else if (HasLeapt(before)) {
    const engine::DateTime leap = std::exchange(TheHistory->utcAfterLeap, ZORDateTime::UtcNow());
    if (leap > TheHistory->utcAfterLeap) TheHistory->utcAfterWrongLeap = leap;
  } else if (before > TheHistory->last.AddDays(1)) {
    // Back by days: where it had leapt not long ago, it was wrong up to there.
    const engine::DateTime wrong = before.ToUniversalTime();
    if (wrong < TheHistory->utcAfterLeap.AddDays(MAX_DAYS)) TheHistory->utcAfterWrongLeap = wrong;
  }
}

bool ClockHistory::IsFromWrongLeap(engine::DateTime noted, double hours) {
  const auto isFrom = [&](engine::DateTime leap) {  // whose day may have been noted by its midnight
    return leap > ZORDateTime::UtcNow().AddHours(hours) && noted.ToUniversalTime() >= leap.AddHours(-hours);
  };
  return isFrom(TheHistory->utcAfterLeap) || isFrom(TheHistory->utcAfterWrongLeap);
}

void ClockHistory::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(LAST_DATE_KEY, TheHistory->last);
  writer.SetDateTime(AFTER_LEAP_KEY, TheHistory->utcAfterLeap);
  writer.SetDateTime(AFTER_WRONG_LEAP_KEY, TheHistory->utcAfterWrongLeap);
}

void ClockHistory::LoadMyData(ZAVIStorageReader& reader) {
  TheHistory->last = reader.GetDateTime(LAST_DATE_KEY, {});
  TheHistory->utcAfterLeap = reader.GetDateTime(AFTER_LEAP_KEY, {});
  TheHistory->utcAfterWrongLeap = reader.GetDateTime(AFTER_WRONG_LEAP_KEY, {});
  Follow();
}

}  // namespace ZOR
