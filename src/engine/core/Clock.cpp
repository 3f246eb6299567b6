#include "engine/core/Clock.h"

#include <unicode/basictz.h>
#include <unicode/timezone.h>
#include <unicode/unistr.h>

#include <chrono>
#include <ctime>

#include "engine/core/Log.h"
#include "engine/core/PerGame.h"

namespace engine {

namespace {

constexpr double SECONDS_BETWEEN_LOOKS_FOR_ZONE = 10.0;

// Seconds since the device started. Unlike std::chrono::steady_clock, this clock also runs while the device sleeps.
double SinceBoot() {
  timespec now;
  clock_gettime(CLOCK_BOOTTIME, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

struct Times {
  float delta = 0.0f;
  float unscaledDelta = 0.0f;
  float smoothDelta = 0.0f;
  float scale = 1.0f;
  double time = 0.0;
  double unscaledTime = 0.0;
  int64_t frame = 0;

  std::optional<DateTime> heldDate;
  double heldRealTime = 0.0;
  double start = SinceBoot();

  std::shared_ptr<const icu::BasicTimeZone> zone;
  bool isZoneChosen = false;
  double nextLookForZone = SECONDS_BETWEEN_LOOKS_FOR_ZONE;
};

Times& State() {
  static PerGame<Times> times;
  return *times;
}

std::shared_ptr<const icu::BasicTimeZone> Basic(icu::TimeZone* zone) {
  const std::shared_ptr<icu::TimeZone> owner(zone);
  return std::dynamic_pointer_cast<const icu::BasicTimeZone>(owner);
}

const icu::BasicTimeZone& Zone() {
  auto& zone = State().zone;
  if (!zone) zone = Basic(icu::TimeZone::detectHostTimeZone());
  if (!zone) zone = Basic(icu::TimeZone::createTimeZone("UTC"));
  return *zone;
}

// Asks the operating system for the device's own zone, since ICU's tables may lack a country's latest rules.
TimeSpan OffsetAt(int64_t unixMilliseconds) {
  if (!State().isZoneChosen) {
    const std::time_t seconds = unixMilliseconds / 1000;
    std::tm local{};
    localtime_r(&seconds, &local);
    return TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
  }
  int32_t standard = 0, daylight = 0;
  UErrorCode status = U_ZERO_ERROR;
  Zone().getOffset(static_cast<double>(unixMilliseconds), false, standard, daylight, status);
  return TimeSpan::FromMilliseconds(standard + daylight);
}

}  // namespace

float Clock::deltaTime() {
  return State().delta;
}
float Clock::unscaledDeltaTime() {
  return State().unscaledDelta;
}
float Clock::smoothDeltaTime() {
  return State().smoothDelta;
}
double Clock::time() {
  return State().time;
}
double Clock::unscaledTime() {
  return State().unscaledTime;
}
int64_t Clock::frameCount() {
  return State().frame;
}
float Clock::timeScale() {
  return State().scale;
}
void Clock::timeScale(float scale) {
  State().scale = scale;
}

double Clock::realtimeSinceStartup() {
  const Times& times = State();
  if (times.heldDate) return times.heldRealTime;
  return SinceBoot() - times.start;
}

DateTime Clock::UtcNow() {
  if (const auto& held = State().heldDate) return *held;
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  const int64_t ticks = std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100;
  return DateTime::FromUnixSeconds(0).AddTicks(ticks);
}

DateTime Clock::Now() {
  return UtcNow().ToLocalTime();
}

std::string Clock::zone() {
  icu::UnicodeString id;
  std::string name;
  return Zone().getID(id).toUTF8String(name);
}

void Clock::zone(const std::string& name) {
  const auto zone = Basic(icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(name)));
  if (!zone || *zone == icu::TimeZone::getUnknown()) {
    LogError("Unknown time zone " + name);
    return;
  }
  State().zone = zone;
  State().isZoneChosen = true;
}

void Clock::LookForZone() {
  if (State().isZoneChosen) return;
  State().zone = nullptr;
  tzset();
}

TimeSpan Clock::UtcOffset(DateTime utc) {
  return OffsetAt(utc.ToUnixMilliseconds());
}

// Returns the offset that is in force at a local time. When clocks skip an hour in spring, the times within that hour
// get the offset from before the change.
TimeSpan Clock::LocalOffset(DateTime local) {
  constexpr int64_t kDay = 24 * 60 * 60 * 1000;
  const int64_t time = local.ToUnixMilliseconds();
  const TimeSpan next = OffsetAt(time + kDay);
  const bool hasBegun = OffsetAt(time - static_cast<int64_t>(next.totalMilliseconds())) == next;
  return hasBegun ? next : OffsetAt(time - kDay);
}

void Clock::Advance(double seconds) {
  Times& times = State();
  times.unscaledDelta = static_cast<float>(seconds);
  times.delta = static_cast<float>(seconds * times.scale);
  times.smoothDelta = times.frame == 0 ? times.delta : times.smoothDelta + (times.delta - times.smoothDelta) * 0.2f;
  times.unscaledTime += seconds;
  times.time += seconds * times.scale;
  ++times.frame;
  if (times.heldDate) Wait(seconds);
  if (times.unscaledTime < times.nextLookForZone) return;
  times.nextLookForZone = times.unscaledTime + SECONDS_BETWEEN_LOOKS_FOR_ZONE;
  LookForZone();  // nothing reports that a laptop woke up in another zone
}

void Clock::Hold(DateTime utcNow) {
  State().heldRealTime = frameCount() == 0 ? 0.0 : realtimeSinceStartup();  // begins at 0 in every test
  State().heldDate = utcNow.WithKind(DateTime::Kind::Utc);
}

void Clock::Wait(double seconds) {
  Times& times = State();
  if (!times.heldDate) return;
  times.heldRealTime += seconds;
  *times.heldDate += TimeSpan::FromTicks(static_cast<int64_t>(std::llround(seconds * TimeSpan::kTicksPerSecond)));
}

}  // namespace engine
