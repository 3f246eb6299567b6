#include "foundation/ClockHistory.h"

#include "engine/core/PerGame.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {

namespace {

constexpr const char* LAST_DATE_KEY = "LastDateOfClock";
constexpr const char* AFTER_LEAP_KEY = "DateAfterLeapOfClock";

struct History {
  engine::DateTime last;
  engine::DateTime utcAfterLeap;  // which no journey sets back
};
engine::PerGame<History> TheHistory;

}  // namespace

void ClockHistory::Follow() {
  if (HasLeapt(TheHistory->last)) TheHistory->utcAfterLeap = ZORDateTime::UtcNow();
  TheHistory->last = ZORDateTime::Now();
}

bool ClockHistory::IsFromWrongLeap(engine::DateTime noted, double hours) {
  const engine::DateTime leap = TheHistory->utcAfterLeap;
  return leap > ZORDateTime::UtcNow().AddHours(hours) && noted.ToUniversalTime() >= leap;
}

void ClockHistory::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(LAST_DATE_KEY, TheHistory->last);
  writer.SetDateTime(AFTER_LEAP_KEY, TheHistory->utcAfterLeap);
}

void ClockHistory::LoadMyData(ZAVIStorageReader& reader) {
  TheHistory->last = reader.GetDateTime(LAST_DATE_KEY, {});
  TheHistory->utcAfterLeap = reader.GetDateTime(AFTER_LEAP_KEY, {});
  Follow();
}

}  // namespace ZOR
