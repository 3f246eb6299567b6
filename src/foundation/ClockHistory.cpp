#include "foundation/ClockHistory.h"

#include <utility>

#include "engine/core/PerGame.h"
#include "foundation/ZAVIStorageReader.h"
#include "foundation/ZAVIStorageWriter.h"

namespace ZOR {

namespace {

constexpr const char* LAST_DATE_KEY = "ClockLastDate";
constexpr const char* BEFORE_LEAP_KEY = "ClockBeforeLeap";
constexpr const char* AFTER_LEAP_KEY = "ClockAfterLeap";
constexpr const char* WHEN_WRONG_KEY = "ClockWhenWrong";

struct History {
  engine::DateTime last;
  // In UTC, which no journey sets back. Whenever the clock is before one of them, it was wrong from that date on.
  engine::DateTime utcBeforeLeap, utcAfterLeap;
  engine::DateTime utcWhenWrong;  // at first the first start, later a leap that was taken back, or its last date
};
engine::PerGame<History> TheHistory;

}  // namespace

void ClockHistory::Follow() {
  const engine::DateTime before = std::exchange(TheHistory->last, ZORDateTime::Now());
  if (before == engine::DateTime()) {
    TheHistory->utcWhenWrong = ZORDateTime::UtcNow();
  } else if (HasLeapt(before)) {
    const engine::DateTime leap = std::exchange(TheHistory->utcAfterLeap, ZORDateTime::UtcNow());
    TheHistory->utcBeforeLeap = before.ToUniversalTime();
    if (leap > TheHistory->utcAfterLeap) TheHistory->utcWhenWrong = leap;
  } else if (before > TheHistory->last.AddDays(1)) {
    // Back by days, and nearer to where it would be without its leap: it was wrong up to there.
    const engine::DateTime wrong = before.ToUniversalTime(), now = ZORDateTime::UtcNow();
    const engine::DateTime withoutLeap = TheHistory->utcBeforeLeap + (wrong - TheHistory->utcAfterLeap);
    if (now > withoutLeap.AddDays(-1) && now - withoutLeap < wrong - now) TheHistory->utcWhenWrong = wrong;
  }
}

bool ClockHistory::IsFromWrongLeap(engine::DateTime noted) {
  const auto isFrom = [&](engine::DateTime wrong) {  // whose day may have been noted by its midnight
    return wrong > ZORDateTime::UtcNow().AddDays(1) && noted.ToUniversalTime() >= wrong.AddDays(-1);
  };
  return isFrom(TheHistory->utcAfterLeap) || isFrom(TheHistory->utcWhenWrong);
}

void ClockHistory::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetDateTime(LAST_DATE_KEY, TheHistory->last);
  writer.SetDateTime(BEFORE_LEAP_KEY, TheHistory->utcBeforeLeap);
  writer.SetDateTime(AFTER_LEAP_KEY, TheHistory->utcAfterLeap);
  writer.SetDateTime(WHEN_WRONG_KEY, TheHistory->utcWhenWrong);
}

void ClockHistory::LoadMyData(ZAVIStorageReader& reader) {
  TheHistory->last = reader.GetDateTime(LAST_DATE_KEY, {});
  TheHistory->utcAfterLeap = reader.GetDateTime(AFTER_LEAP_KEY, {});
  TheHistory->utcBeforeLeap = reader.GetDateTime(BEFORE_LEAP_KEY, TheHistory->utcAfterLeap.AddDays(-MAX_DAYS));
  TheHistory->utcWhenWrong = reader.GetDateTime(WHEN_WRONG_KEY, {});
  Follow();
}

}  // namespace ZOR
