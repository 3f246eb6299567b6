#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class Culture;

enum class DayOfWeek : int32_t { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A length of time in ticks of 100 ns. It never overflows: a result that is too long becomes the longest possible span.
class TimeSpan {
 public:
  static constexpr int64_t kTicksPerMillisecond = 10'000;
  static constexpr int64_t kTicksPerSecond = 10'000'000;
  static constexpr int64_t kTicksPerMinute = 60 * kTicksPerSecond;
  static constexpr int64_t kTicksPerHour = 60 * kTicksPerMinute;
  static constexpr int64_t kTicksPerDay = 24 * kTicksPerHour;

  constexpr TimeSpan() = default;
  TimeSpan(int32_t hours, int32_t minutes, int32_t seconds) : TimeSpan(0, hours, minutes, seconds) {}
  TimeSpan(int32_t days, int32_t hours, int32_t minutes, int32_t seconds, int32_t milliseconds = 0);
  static constexpr TimeSpan FromTicks(int64_t ticks) {
    TimeSpan span;
    span._ticks = ticks;
    return span;
  }
  // Rounded to the millisecond.
  static TimeSpan FromDays(double days);
  static TimeSpan FromHours(double hours);
  static TimeSpan FromMinutes(double minutes);
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMilliseconds(double milliseconds);

  static const TimeSpan Zero, MinValue, MaxValue;

  constexpr int64_t ticks() const { return _ticks; }
  // The parts, as in "3 days, 4 hours": all negative in a negative span.
  constexpr int32_t days() const { return static_cast<int32_t>(_ticks / kTicksPerDay); }
  constexpr int32_t hours() const { return static_cast<int32_t>(_ticks / kTicksPerHour % 24); }
  constexpr int32_t minutes() const { return static_cast<int32_t>(_ticks / kTicksPerMinute % 60); }
  constexpr int32_t seconds() const { return static_cast<int32_t>(_ticks / kTicksPerSecond % 60); }
  constexpr int32_t milliseconds() const { return static_cast<int32_t>(_ticks / kTicksPerMillisecond % 1000); }
  // The whole span in one unit.
  constexpr double totalDays() const { return static_cast<double>(_ticks) / kTicksPerDay; }
  constexpr double totalHours() const { return static_cast<double>(_ticks) / kTicksPerHour; }
  constexpr double totalMinutes() const { return static_cast<double>(_ticks) / kTicksPerMinute; }
  constexpr double totalSeconds() const { return static_cast<double>(_ticks) / kTicksPerSecond; }
  constexpr double totalMilliseconds() const { return static_cast<double>(_ticks) / kTicksPerMillisecond; }

  TimeSpan operator-(TimeSpan other) const;
  TimeSpan operator-() const { return TimeSpan() - *this; }
  TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
  constexpr auto operator<=>(const TimeSpan&) const = default;

  // Writes the span like "1.02:03:04.5000000". Days and fractions of a second are left out when they are zero.
  std::string ToText() const;

 private:
  int64_t _ticks = 0;
};

inline constexpr TimeSpan TimeSpan::Zero{};
inline constexpr TimeSpan TimeSpan::MinValue = TimeSpan::FromTicks(INT64_MIN);
inline constexpr TimeSpan TimeSpan::MaxValue = TimeSpan::FromTicks(INT64_MAX);

enum class DateTimeKind : int32_t { Unspecified, Utc, Local };

// A date with a time, in ticks of 100 ns since the start of year 1, up to the end of year 9999. It never overflows: a
// result outside this range becomes its first or last date. The kind matters only for conversions; comparisons and
// differences use the ticks alone.
class DateTime {
 public:
  using Kind = DateTimeKind;

  // The earliest date, which stands for "none" in many places.
  constexpr DateTime() = default;
  // Throws std::out_of_range when there is no such date.
  DateTime(int32_t year, int32_t month, int32_t day, int32_t hour = 0, int32_t minute = 0, int32_t second = 0,
           int32_t millisecond = 0, Kind kind = Kind::Unspecified);
  static DateTime FromTicks(int64_t ticks, Kind kind = Kind::Unspecified);

  static const DateTime MinValue, MaxValue;

  static int32_t DaysInMonth(int32_t year, int32_t month);
  static bool IsValidDate(int32_t year, int32_t month, int32_t day);

  constexpr int64_t ticks() const { return _ticks; }
  constexpr Kind kind() const { return _kind; }
  int32_t year() const;
  int32_t month() const;
  int32_t day() const;
  int32_t dayOfYear() const;
  DayOfWeek dayOfWeek() const { return static_cast<DayOfWeek>((_ticks / TimeSpan::kTicksPerDay + 1) % 7); }
  int32_t hour() const { return timeOfDay().hours(); }
  int32_t minute() const { return timeOfDay().minutes(); }
  int32_t second() const { return timeOfDay().seconds(); }
  int32_t millisecond() const { return timeOfDay().milliseconds(); }
  // Midnight of the same day.
  DateTime date() const { return FromTicks(_ticks - timeOfDay().ticks(), _kind); }
  constexpr TimeSpan timeOfDay() const { return TimeSpan::FromTicks(_ticks % TimeSpan::kTicksPerDay); }

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const;
  TimeSpan operator-(const DateTime& other) const { return TimeSpan::FromTicks(_ticks - other._ticks); }
  DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
  DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
  DateTime AddTicks(int64_t ticks) const { return *this + TimeSpan::FromTicks(ticks); }
  // Rounded to the millisecond.
  DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
  DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
  DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
  DateTime AddMilliseconds(double milliseconds) const { return *this + TimeSpan::FromMilliseconds(milliseconds); }
  // Keeps the day of the month, or takes the last day of a month that is too short.
  DateTime AddMonths(int32_t months) const;

  constexpr bool operator==(const DateTime& other) const { return _ticks == other._ticks; }
  constexpr std::strong_ordering operator<=>(const DateTime& other) const { return _ticks <=> other._ticks; }

  // Marks the same date and time as another kind, without converting anything.
  DateTime WithKind(Kind kind) const { return FromTicks(_ticks, kind); }
  // Converts by the device's time zone. A date without a kind counts as UTC when it becomes local, and as local when it
  // becomes UTC.
  DateTime ToLocalTime() const;
  DateTime ToUniversalTime() const;

  // Seconds or milliseconds since 1970-01-01, as UTC.
  static DateTime FromUnixSeconds(double seconds);
  static DateTime FromUnixMilliseconds(int64_t milliseconds);
  int64_t ToUnixSeconds() const;
  int64_t ToUnixMilliseconds() const;

  // Stores a date as one whole number, with the kind in the two highest bits. A local date is stored as its UTC moment.
  int64_t ToBinary() const;
  static bool FromBinary(int64_t binary, DateTime& date);

  // Writes the date by a pattern. One letter names a standard pattern (d D t T g G f F M Y s u o R); longer ones are
  // made of parts, such as "yyyy-MM-dd HH:mm".
  std::string ToText(std::string_view pattern = "G") const;
  std::string ToText(std::string_view pattern, const Culture& culture) const;

  // Reads any usual form: ISO 8601, or month/day/year with or without a time. A text that names its zone gives local
  // time.
  static bool Parse(std::string_view text, DateTime& date);
  // Reads a text that has exactly this pattern, in the invariant culture.
  static bool Parse(std::string_view text, std::string_view pattern, DateTime& date);

 private:
  constexpr DateTime(int64_t ticks, Kind kind) : _ticks(ticks), _kind(kind) {}

  int64_t _ticks = 0;
  Kind _kind = Kind::Unspecified;
};

inline constexpr DateTime DateTime::MinValue{};
inline constexpr DateTime DateTime::MaxValue{3'155'378'975'999'999'999, DateTimeKind::Unspecified};

}  // namespace engine
