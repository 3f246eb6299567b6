// make_feasts FOLDER FROM TO writes a file for each feast, with the Sundays on which its weeks begin in these years.
// Each week has at most one feast. If two feasts meet, the one that is later in the list comes a week earlier, so that
// its day is still ahead.
//
// Feasts replace the ordinary holidays of their weeks. A holiday that was replaced in one year takes the week of a
// neighbour in the next year. The Sundays for this are written into Events.xml in the folder above.
#include <unicode/calendar.h>
#include <unicode/timezone.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <vector>

using namespace std::chrono;

namespace {

sys_days GetEaster(year of) {
  const int year = int(of), moon = year % 19, century = year / 100, rest = year % 100;
  const int age = (19 * moon + century - century / 4 - (8 * century + 13) / 25 + 15) % 30;
  const int toSunday = (32 + 2 * (century % 4) + 2 * (rest / 4) - age - rest % 4) % 7;
  const int late = (moon + 11 * age + 22 * toSunday) / 451, day = age + toSunday - 7 * late + 114;
  return sys_days{of / month(unsigned(day / 31)) / unsigned(day % 31 + 1)};
}

// The Moon Festival is on day 15 of the eighth month in the Chinese calendar.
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
    // The last week of Oktoberfest, which ends on the first Sunday of October
    {"Oktoberfest", "OKTOBERFEST", "oktoberfest", [](year y) { return sys_days{y / October / Sunday[1]} - days(1); }},
    {"Halloween", "HALLOWEEN", "halloween", [](year y) { return sys_days{y / October / 31}; }},
    {"Thanksgiving", "THANKSGIVNG", "thanksgiving", [](year y) { return sys_days{y / November / Thursday[4]}; }},
    {"Easter", "EASTER", "easter", GetEaster},
    // Shrove Tuesday
    {"Carnival", "CARNIVAL_WEEK", "carnival", [](year y) { return GetEaster(y) - days(47); }},
};

// --- Ordinary holidays, by their ids, which are the weeks in which they come ---

constexpr int kHolidays = 53;
constexpr int kFurthestWeek = 6;  // a holiday that moves by more weeks would come in the wrong season
// The holidays for the first days of the seasons never give up their week.
const std::set<int> kFixed = {12, 25, 38, 50};

// Week 1 begins on the year's first Sunday.
sys_days GetSunday(year of, int week) {
  return sys_days{of / January / Sunday[1]} + weeks(week - 1);
}

std::vector<std::set<sys_days>> LetHolidaysWander(year from, year to, const std::set<sys_days>& feasts) {
  std::vector<std::set<sys_days>> sundays(kHolidays + 1);
  std::vector<int> missed(kHolidays + 1, 0);  // for how many years in a row each holiday was missed
  for (year y = from; y <= to; y++) {
    std::vector<int> owners(kHolidays + 1, 0);  // the holiday that each week has
    for (int week = 1; week <= kHolidays; week++) {
      const sys_days sunday = GetSunday(y, week);
      if (year_month_day(sunday).year() == y && !feasts.count(sunday)) owners[week] = week;
    }
    std::vector<int> waiting;
    for (int holiday = 1; holiday <= kHolidays; holiday++) {
      if (owners[holiday] == 0 && missed[holiday] > 0) waiting.push_back(holiday);
    }
    std::sort(waiting.begin(), waiting.end(),
              [&](int a, int b) { return missed[a] != missed[b] ? missed[a] > missed[b] : a < b; });
    for (const int holiday : waiting) {
      int best = 0;
      for (int week = 1; week <= kHolidays; week++) {
        const int distance = std::abs(week - holiday);
        const bool isFree = owners[week] == week && missed[week] == 0 && !kFixed.count(week);
        if (isFree && distance <= kFurthestWeek && (best == 0 || distance < std::abs(best - holiday))) best = week;
      }
      if (best == 0) continue;
      owners[best] = holiday;
      sundays[holiday].insert(GetSunday(y, best));
    }
    for (int holiday = 1; holiday <= kHolidays; holiday++) {
      const bool comes = std::find(owners.begin(), owners.end(), holiday) != owners.end();
      missed[holiday] = comes ? 0 : missed[holiday] + 1;
    }
  }
  return sundays;
}

// --- Files ---

std::string ListOf(const std::set<sys_days>& sundays, const char* lineBreak) {
  std::string list;
  int number = 0;
  for (const sys_days sunday : sundays) {
    const year_month_day date(sunday);
    if (number > 0) list += number % 12 == 6 ? lineBreak : ", ";
    list += std::to_string(int(date.year()) * 10000 + unsigned(date.month()) * 100 + unsigned(date.day()));
    number++;
  }
  return list;
}

void WriteHolidays(const std::filesystem::path& path, const std::vector<std::set<sys_days>>& sundays) {
  std::ifstream file(path);
  std::string text, line;
  while (std::getline(file, line)) {
    const size_t id = line.find("definitionId=\"");
    const size_t old = line.find(" sundays=\"");
    if (id != std::string::npos) {
      if (old != std::string::npos) line.erase(old, line.find('"', old + 10) + 1 - old);
      const auto& own = sundays[std::stoi(line.substr(id + 14))];
      if (!own.empty()) line.insert(line.find("/>"), " sundays=\"" + ListOf(own, ", ") + "\"");
    }
    text += line + "\n";
  }
  file.close();
  std::ofstream(path) << text;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "make_feasts FOLDER FROM TO\n";
    return 2;
  }
  const year from(std::stoi(arguments[2])), to(std::stoi(arguments[3]));
  std::set<sys_days> taken;
  for (const Feast& feast : kFeasts) {
    std::set<sys_days> sundays;
    for (year y = from; y <= to; y++) {
      const sys_days day = feast.day(y);
      sys_days sunday = day - (weekday(day) - Sunday);
      while (!taken.insert(sunday).second) sunday -= weeks(1);
      sundays.insert(sunday);
    }
    std::ofstream(std::filesystem::path(arguments[1]) / (std::string(feast.file) + ".xml"))
        << "<!-- The weeks of this holiday begin on these Sundays. Written by tools/feasts. -->\n"
           "<ZORHolidayEventDefinition eventName=\"HOLIDAY_EVENTS_"
        << feast.text << "_TITLE\" motif=\"" << feast.motif << "\" sundays=\"" << ListOf(sundays, ",\n    ")
        << "\"/>\n";
  }
  WriteHolidays(std::filesystem::path(arguments[1]) / "../Events.xml", LetHolidaysWander(from, to, taken));
}
