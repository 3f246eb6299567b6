#include "engine/core/DateTime.h"

#include <chrono>
#include <stdexcept>

#include "engine/core/Clock.h"

namespace engine {

namespace {

using Days = std::chrono::days;

constexpr int64_t kDaysBefore1970 = 719'162;
constexpr int64_t kTicksBefore1970 = kDaysBefore1970 * TimeSpan::kTicksPerDay;

constexpr int kKindBit = 62;
constexpr int64_t kTicksMask = (int64_t{1} << kKindBit) - 1;

std::chrono::year_month_day CivilDate(int64_t ticks) {
  return std::chrono::sys_days(Days(ticks / TimeSpan::kTicksPerDay - kDaysBefore1970));
}

int64_t DaysBefore(std::chrono::year_month_day date) {
  return std::chrono::sys_days(date).time_since_epoch().count() + kDaysBefore1970;
}

std::chrono::year_month_day Civil(int32_t year, int32_t month, int32_t day) {
  return std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) / static_cast<int>(day);
}

int64_t Add(int64_t a, int64_t b) {
  int64_t sum;
  if (!__builtin_add_overflow(a, b, &sum)) return sum;
  return b < 0 ? INT64_MIN : INT64_MAX;
}

TimeSpan FromUnits(double count, double millisecondsEach) {
  const double milliseconds = std::round(count * millisecondsEach);
  if (std::isnan(milliseconds)) return {};
  constexpr double kMost = static_cast<double>(INT64_MAX) / TimeSpan::kTicksPerMillisecond;
  if (milliseconds >= kMost) return TimeSpan::MaxValue;
  if (milliseconds <= -kMost) return TimeSpan::MinValue;
  return TimeSpan::FromTicks(static_cast<int64_t>(milliseconds) * TimeSpan::kTicksPerMillisecond);
}

}  // namespace

TimeSpan::TimeSpan(int32_t days, int32_t hours, int32_t minutes, int32_t seconds, int32_t milliseconds) {
  // The sum can't overflow: even the largest int32_t values stay far below the limit.
  _ticks = days * kTicksPerDay + hours * kTicksPerHour + minutes * kTicksPerMinute + seconds * kTicksPerSecond +
           milliseconds * kTicksPerMillisecond;
}

TimeSpan TimeSpan::FromDays(double days) {
  return FromUnits(days, 86'400'000.0);
}
TimeSpan TimeSpan::FromHours(double hours) {
  return FromUnits(hours, 3'600'000.0);
}
TimeSpan TimeSpan::FromMinutes(double minutes) {
  return FromUnits(minutes, 60'000.0);
}
TimeSpan TimeSpan::FromSeconds(double seconds) {
  return FromUnits(seconds, 1000.0);
}
TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
  return FromUnits(milliseconds, 1.0);
}

TimeSpan TimeSpan::operator-(TimeSpan other) const {
  int64_t difference;
  if (!__builtin_sub_overflow(_ticks, other._ticks, &difference)) return FromTicks(difference);
  return other._ticks < 0 ? MaxValue : MinValue;
}

DateTime::DateTime(int32_t year, int32_t month, int32_t day, int32_t hour, int32_t minute, int32_t second,
                   int32_t millisecond, Kind kind)
    : _kind(kind) {
  const bool validTime = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60 &&
                         millisecond >= 0 && millisecond < 1000;
  if (!IsValidDate(year, month, day) || !validTime) throw std::out_of_range("There is no such date");
  const int64_t days = DaysBefore(Civil(year, month, day));
  _ticks = days * TimeSpan::kTicksPerDay + TimeSpan(0, hour, minute, second, millisecond).ticks();
}

DateTime DateTime::FromTicks(int64_t ticks, Kind kind) {
  return {std::clamp<int64_t>(ticks, 0, MaxValue._ticks), kind};
}

int32_t DateTime::DaysInMonth(int32_t year, int32_t month) {
  const auto last = std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) / std::chrono::last;
  return static_cast<int32_t>(static_cast<unsigned>(last.day()));
}

bool DateTime::IsValidDate(int32_t year, int32_t month, int32_t day) {
  return year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= DaysInMonth(year, month);
}

int32_t DateTime::year() const {
  return static_cast<int32_t>(CivilDate(_ticks).year());
}
int32_t DateTime::month() const {
  return static_cast<int32_t>(static_cast<unsigned>(CivilDate(_ticks).month()));
}
int32_t DateTime::day() const {
  return static_cast<int32_t>(static_cast<unsigned>(CivilDate(_ticks).day()));
}

int32_t DateTime::dayOfYear() const {
  return static_cast<int32_t>(_ticks / TimeSpan::kTicksPerDay - DaysBefore(Civil(year(), 1, 1))) + 1;
}

DateTime DateTime::operator+(TimeSpan span) const {
  return FromTicks(Add(_ticks, span.ticks()), _kind);
}

DateTime DateTime::operator-(TimeSpan span) const {
  return FromTicks((TimeSpan::FromTicks(_ticks) - span).ticks(), _kind);
}

DateTime DateTime::AddMonths(int32_t months) const {
  const int64_t sum = int64_t{year()} * 12 + month() - 1 + months;
  if (sum < 12) return MinValue.WithKind(_kind);
  if (sum >= 10'000 * 12) return MaxValue.WithKind(_kind);
  const auto newYear = static_cast<int32_t>(sum / 12);
  const auto newMonth = static_cast<int32_t>(sum % 12 + 1);
  const int32_t newDay = std::min(day(), DaysInMonth(newYear, newMonth));
  return DateTime(newYear, newMonth, newDay).WithKind(_kind) + timeOfDay();
}

DateTime DateTime::ToLocalTime() const {
  if (_kind == Kind::Local) return *this;
  return (*this + Clock::UtcOffset(*this)).WithKind(Kind::Local);
}

DateTime DateTime::ToUniversalTime() const {
  if (_kind == Kind::Utc) return *this;
  return (*this - Clock::LocalOffset(*this)).WithKind(Kind::Utc);
}

DateTime DateTime::FromUnixSeconds(double seconds) {
  return DateTime(kTicksBefore1970, Kind::Utc).AddSeconds(seconds);
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
  return FromUnixSeconds(0).AddMilliseconds(static_cast<double>(milliseconds));
}

int64_t DateTime::ToUnixSeconds() const {
  return _ticks / TimeSpan::kTicksPerSecond - kTicksBefore1970 / TimeSpan::kTicksPerSecond;
}

int64_t DateTime::ToUnixMilliseconds() const {
  return _ticks / TimeSpan::kTicksPerMillisecond - kTicksBefore1970 / TimeSpan::kTicksPerMillisecond;
}

int64_t DateTime::ToBinary() const {
  int64_t ticks = _ticks;
  if (_kind == Kind::Local) ticks -= Clock::LocalOffset(*this).ticks();
  return static_cast<int64_t>(static_cast<uint64_t>(_kind) << kKindBit | static_cast<uint64_t>(ticks & kTicksMask));
}

bool DateTime::FromBinary(int64_t binary, DateTime& date) {
  // The two highest bits hold the kind. Local time has two codes there, and both make the number negative.
  const auto kind = binary < 0 ? Kind::Local : static_cast<Kind>(binary >> kKindBit);
  int64_t ticks = binary & kTicksMask;
  if (kind == Kind::Local) {
    // In the first hours of year 1, the UTC moment of a local time can lie before tick 0. Such ticks were stored as a
    // negative number.
    if (ticks > kTicksMask - TimeSpan::kTicksPerDay) ticks -= kTicksMask + 1;
    ticks += Clock::UtcOffset(FromTicks(ticks, Kind::Utc)).ticks();
  }
  if (ticks < 0 || ticks > MaxValue._ticks) return false;
  date = {ticks, kind};
  return true;
}

}  // namespace engine
