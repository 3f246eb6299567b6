// make_feasts FOLDER FROM TO: a file for each feast, with the Sundays on which its weeks begin in those years. A week
// holds one feast. Where two meet, the later one in the list comes a week early: its day is then still ahead.
#include <unicode/calendar.h>
#include <unicode/timezone.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>

using namespace std::chrono;

namespace {

sys_days GetEaster(year of) {
  const int year = int(of), moon = year % 19, century = year / 100, rest = year % 100;
  const int age = (19 * moon + century - century / 4 - (8 * century + 13) / 25 + 15) % 30;
  const int toSunday = (32 + 2 * (century % 4) + 2 * (rest / 4) - age - rest % 4) % 7;
  const int late = (moon + 11 * age + 22 * toSunday) / 451, day = age + toSunday - 7 * late + 114;
  return sys_days{of / month(unsigned(day / 31)) / unsigned(day % 31 + 1)};
}

// The full moon of the eighth month.
sys_days GetMoonFestival(year of) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::Calendar> moons(icu::Calendar::createInstance(
      icu::TimeZone::createTimeZone("Asia/Shanghai"), icu::Locale("zh@calendar=chinese"), error));
  for (sys_days day = of / September / 1;; day += days(1)) {
    moons->setTime(double(duration_cast<milliseconds>((day + hours(4)).time_since_epoch()).count()), error);
    const bool isFestival = moons->get(UCAL_MONTH, error) == 7 && moons->get(UCAL_DATE, error) == 15;
    if (U_FAILURE(error)) throw std::runtime_error("no Chinese calendar");
    if (isFestival) return day;
  }
}

struct Feast {
  const char* file;
  const char* text;
  const char* motif;
  sys_days (*day)(year);
};

const Feast kFeasts[] = {
    {"Christmas", "CHRISTMAS", "christmas", [](year y) { return sys_days{y / December / 25}; }},
    {"NewYear", "NEW_YEARS", "new_year", [](year y) { return sys_days{(y + years(1)) / January / 1}; }},
    {"Valentines", "VALENTINES_DAY", "valentines_day", [](year y) { return sys_days{y / February / 14}; }},
    {"StPatricks", "ST_PATRICKS_DAY", "st_patricks_day", [](year y) { return sys_days{y / March / 17}; }},
    {"AprilFools", "APRIL_FOOLS", "april_fools", [](year y) { return sys_days{y / April / 1}; }},
    {"EarthDay", "EARTH_DAY", "earth_day", [](year y) { return sys_days{y / April / 22}; }},
    {"MothersDay", "MOTHERS_DAY", "mothers_day", [](year y) { return sys_days{y / May / Sunday[2]}; }},
    {"ChildrensDay", "CHILDRENS_DAY", "childrens_day", [](year y) { return sys_days{y / June / 1}; }},
    {"FathersDay", "FATHERS_DAY", "fathers_day", [](year y) { return sys_days{y / June / Sunday[3]}; }},
    {"FourthOfJuly", "FOURTH_OF_JULY", "fourth_of_july", [](year y) { return sys_days{y / July / 4}; }},
    {"MoonFestival", "MOON_FESTIVAL", "moon_festival", GetMoonFestival},
    // The Sunday after Labor Day
    {"GrandparentsDay", "GRANDPARENTS_DAY", "grandparents_day",
     [](year y) { return sys_days{y / September / Monday[1]} + days(6); }},
    // Its last week, which ends on the first Sunday of October
    {"Oktoberfest", "OKTOBERFEST", "oktoberfest", [](year y) { return sys_days{y / October / Sunday[1]} - days(1); }},
    {"Halloween", "HALLOWEEN", "halloween", [](year y) { return sys_days{y / October / 31}; }},
    {"Thanksgiving", "THANKSGIVNG", "thanksgiving", [](year y) { return sys_days{y / November / Thursday[4]}; }},
    {"Easter", "EASTER", "easter", GetEaster},
    // Shrove Tuesday
    {"Carnival", "CARNIVAL_WEEK", "carnival", [](year y) { return GetEaster(y) - days(47); }},
};

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "make_feasts FOLDER FROM TO\n";
    return 2;
  }
  const year from(std::stoi(arguments[2])), to(std::stoi(arguments[3]));
  std::set<sys_days> taken;
  for (const Feast& feast : kFeasts) {
    std::string sundays;
    for (year y = from; y <= to; y++) {
      const sys_days day = feast.day(y);
      sys_days sunday = day - (weekday(day) - Sunday);
      while (!taken.insert(sunday).second) sunday -= weeks(1);
      const year_month_day date(sunday);
      if (!sundays.empty()) sundays += (int(y) - int(from)) % 12 == 6 ? ",\n    " : ", ";
      sundays += std::to_string(int(date.year()) * 10000 + unsigned(date.month()) * 100 + unsigned(date.day()));
    }
    std::ofstream(std::filesystem::path(arguments[1]) / (std::string(feast.file) + ".xml"))
        << "<!-- The Sundays on which its weeks begin. tools/feasts wrote them. -->\n<ZORHolidayEventDefinition "
           "eventName=\"HOLIDAY_EVENTS_"
        << feast.text << "_TITLE\" motif=\"" << feast.motif << "\" sundays=\"" << sundays << "\"/>\n";
  }
}
