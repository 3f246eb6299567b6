/*
 * Converts dates from and to timestamps, texts and compact numbers, and does the calendar
 * arithmetic for months, weekdays and weeks. The functions keep no state; two of them also depend
 * on the surroundings, namely the player's language and today's date. The week functions call each
 * other: a date before week 1 is looked up as the last week of the previous year, and the number
 * of weeks in a year is the week of 31 December.
 */
#include <cstdlib>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

using engine::DateTime;
using engine::DayOfWeek;

int32_t ZORUtil::GetNumberOfDaysFromSeconds(int32_t argSeconds, bool argRoundToNearestInt) {
  const float days = static_cast<float>(argSeconds) / static_cast<float>(NUM_SECONDS_IN_DAY);
  // 80000 seconds are about 0.93 days, which gives 1 when rounded and 0 when truncated.
  return argRoundToNearestInt ? engine::RoundToInt(days) : engine::TruncateToInt(days);
}

std::string ZORUtil::GetUserFriendlyTimeString(int32_t secondsCount) {
  const int32_t hours = secondsCount / 3600;
  // These are all the minutes, not those left over from the hours. The long form therefore takes
  // them modulo 60: 90061 seconds are 1501 minutes and give "25:01:01".
  const int32_t minutes = secondsCount / 60;
  const int32_t seconds = secondsCount % 60;
  return hours != 0 ? engine::Format("{0}:{1:D2}:{2:D2}", hours, minutes % 60, seconds)
                    : engine::Format("{0}:{1:D2}", minutes, seconds);
}

std::string ZORUtil::GetCultureAppropriateDateTimeString(DateTime date) {
  const engine::Culture& culture = ZORLocalization::currentCulture();
  // American English gets a fixed pattern with a year of two digits; other cultures use their own
  // short pattern.
  return engine::EqualsIgnoringCase(culture.name(), "en-US") ? date.ToText("M/d/yy") : date.ToText("d", culture);
}

DateTime ZORUtil::DateFromUnixTimestamp(double timestamp) {
  return DateTime::FromUnixSeconds(timestamp).ToLocalTime();
}

DateTime ZORUtil::DateFromJavaTimestamp(int64_t millisTimestamp) {
  return DateTime::FromUnixMilliseconds(millisTimestamp).ToLocalTime();
}

DateTime ZORUtil::DateFromTimeIntervalSinceReferenceDate(double timestamp) {
  // The starting point is marked as UTC so that the conversion to local time shifts it correctly.
  return DateTime(2001, 1, 1, 0, 0, 0, 0, DateTime::Kind::Utc).AddSeconds(timestamp).ToLocalTime();
}

DateTime ZORUtil::DateFromMonthDayYearString(std::string_view dateString, char splitChar) {
  if (dateString.empty()) return {};
  // A single char has no terminating zero, so it is passed as a view of length 1.
  const std::vector<std::string> parts = engine::Split(dateString, {&splitChar, 1});
  int32_t month = 0, day = 0, year = 0;
  // The date is tested before it is constructed, because the constructor throws for a date that
  // doesn't exist. Parts after the third are ignored.
  if (parts.size() >= 3 && engine::ParseWhole(parts[0], month) && engine::ParseWhole(parts[1], day) &&
      engine::ParseWhole(parts[2], year) && DateTime::IsValidDate(year, month, day)) {
    return DateTime(year, month, day);
  }
  ZORLogger::LogErrorFormat("Error parsing Date String: {0}", dateString);
  return {};
}

int32_t ZORUtil::ConvertDateToInt(DateTime date) {
  return date.year() * 10000 + date.month() * 100 + date.day();
}

DateTime ZORUtil::ConvertIntToDate(int32_t compactDate) {
  // 20240305 splits into 2024, 202403 % 100 = 3 and 5. The constructor does the checking.
  return DateTime(compactDate / 10000, compactDate / 100 % 100, compactDate % 100);
}

int32_t ZORUtil::GetMonthDifference(DateTime date1, DateTime date2) {
  // Days don't count: 31 January to 1 February is one month. November 2023 to February 2024 is 12
  // + 2 - 11 = 3.
  return std::abs((date2.year() - date1.year()) * 12 + date2.month() - date1.month());
}

DateTime ZORUtil::GetFirstDayOfMonth(DateTime date) {
  return DateTime(date.year(), date.month(), 1);
}

DateTime ZORUtil::GetLastDayOfMonth(DateTime date) {
  return DateTime(date.year(), date.month(), DateTime::DaysInMonth(date.year(), date.month()));
}

DateTime ZORUtil::GetFirstDayOfYear(DateTime date) {
  return DateTime(date.year(), 1, 1);
}

DateTime ZORUtil::GetLastDayOfYear(DateTime date) {
  return DateTime(date.year(), 12, 31);
}

DateTime ZORUtil::FindNextDayAfterDate(DateTime startingDate, DayOfWeek targetDayOfWeek) {
  const int32_t days = static_cast<int32_t>(targetDayOfWeek) - static_cast<int32_t>(startingDate.dayOfWeek());
  // The difference lies between -6 and 6. Zero or less means that the day has already come this
  // week, so a week is added: from Wednesday to Monday is -2 + 7 = 5 days.
  return startingDate.AddDays(days > 0 ? days : days + 7);
}

DateTime ZORUtil::FindNextDayAfterToday(DayOfWeek targetDayOfWeek) {
  return FindNextDayAfterDate(ZORDateTime::Today(), targetDayOfWeek);
}

DayOfWeek ZORUtil::GetDayOfWeekBefore(DayOfWeek dayOfWeek) {
  // Adding 6 is the same as subtracting 1 modulo 7, but never gives a negative number: 0 becomes
  // 6.
  return static_cast<DayOfWeek>((static_cast<int32_t>(dayOfWeek) + 6) % 7);
}

int32_t ZORUtil::GetWeekOfYear(DateTime date, CalendarWeekRule calendarWeekRule, DayOfWeek firstDayOfWeek) {
  const int32_t day = date.dayOfYear() - 1;
  const int32_t firstOfJanuary = static_cast<int32_t>(GetFirstDayOfYear(date).dayOfWeek());
  const int32_t firstOfWeek = static_cast<int32_t>(firstDayOfWeek);
  if (calendarWeekRule == CalendarWeekRule::FirstDay) {
    // Adds the days of week 1 that lie before 1 January. If the year begins on a Wednesday and
    // weeks on Sunday, these are 3, so 5 January gives (4 + 3) / 7 + 1 = 2.
    return (day + (firstOfJanuary - firstOfWeek + 14) % 7) / 7 + 1;
  }

  // How many days of January come before week 1. The number is negative when week 1 began in December.
  const int32_t daysNeeded = calendarWeekRule == CalendarWeekRule::FirstFullWeek ? 7 : 4;
  // The days from 1 January to the first start of a week. Adding 14 keeps the left side of %
  // positive.
  int32_t daysBefore = (firstOfWeek - firstOfJanuary + 14) % 7;
  // If the incomplete week at the start of the year has enough days, it is week 1 itself. With 1
  // January on a Wednesday and weeks from Monday, 5 days are enough for the four-day rule, so the
  // value becomes -2 and 1 January is in week 1. A full week is never reached here, as the value
  // is at most 6.
  if (daysBefore != 0 && daysBefore >= daysNeeded) daysBefore -= 7;
  if (day >= daysBefore) return (day - daysBefore) / 7 + 1;
  // This goes no deeper than one more call, since 31 December always comes after the start of week
  // 1. The lower limit keeps the year valid for dates in year 1.
  return GetTotalNumberOfWeeksInYear(std::max(date.year() - 1, 1), calendarWeekRule, firstDayOfWeek);
}

int32_t ZORUtil::GetTotalNumberOfWeeksInYear(int32_t year, CalendarWeekRule calendarWeekRule,
                                             DayOfWeek firstDayOfWeek) {
  return GetWeekOfYear(DateTime(year, 12, 31), calendarWeekRule, firstDayOfWeek);
}

DateTime ZORUtil::GetStartDateForWeekOfYear(int32_t weekNumber, int32_t year) {
  const DateTime firstOfJanuary(year, 1, 1);
  // Week numbers outside 1 to 54 are moved to the nearest end.
  const int32_t weeks = std::clamp(weekNumber - 1, 0, 53);
  // Relies on Sunday being 0. 1 January 2024 is a Monday, so week 1 gives 0 - 1 + 7 = 6 days
  // later, which is Sunday 7 January.
  return firstOfJanuary.AddDays(7 * weeks - static_cast<int32_t>(firstOfJanuary.dayOfWeek()) + 7);
}

}  // namespace ZOR
