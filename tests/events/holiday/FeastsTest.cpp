#include <gtest/gtest.h>

#include <map>
#include <set>
#include <string>

#include "engine/assets/Assets.h"
#include "events/core/ZOREventSchedule.h"
#include "events/holiday/ZORHolidayEventDefinition.h"

namespace ZOR {
namespace {

constexpr int32_t WEEKS = 53;

// Each feast comes once a year up to 2040, at its time.
TEST(FeastsTest, ComeEachYearWhenTheyAreCelebrated) {
  const auto all = engine::Assets::Load<ZORHolidayEventDefinitionCollectionSO>("events/holiday/Events");
  std::map<int32_t, std::string> feasts;
  std::map<std::string, int> times;
  std::set<std::string> ordinary;
  for (const auto& event : all->GetEventDefinitions()) {
    const std::string name = event->GetEventName().Get();
    if (event->definitionId() <= WEEKS) ordinary.insert(name);
    if (ordinary.contains(name)) continue;
    feasts[event->definitionId()] = name;
    times[name]++;
  }
  EXPECT_EQ(times.size(), 17u);
  for (const auto& [feast, years] : times) EXPECT_EQ(years, 15) << feast;

  const std::map<int32_t, std::string> known = {
      {20261220, "Christmas"},        // the 25th is a Friday
      {20261227, "New Year"},         // a Friday, too
      {20270207, "Carnival"},         // Shrove Tuesday is the 9th
      {20270214, "Valentine’s Day"},  // on a Sunday
      {20270321, "Easter"},           // the 28th; its week is that of April Fools' Day
      {20270328, "April Fools’ Day"},
      {20270509, "Mother’s Day"},
      {20270912, "Moon Festival"},      // the 15th
      {20270905, "Grandparents’ Day"},  // the 12th, but the moon takes that week
      {20271121, "Thanksgiving"},       // the 25th
      {20280409, "Easter"},             // the 16th, Earth Day's week
      {20310413, "Easter"},             // on the 13th
      {20331225, "Christmas"},
      {20340101, "New Year"},
      {20381121, "Thanksgiving"},  // the 25th
  };
  for (const auto& [sunday, feast] : known) EXPECT_EQ(feasts[sunday], feast) << sunday;
}

// They take the weeks of others, which come again all the same.
TEST(FeastsTest, LeaveRoomForEveryOtherHoliday) {
  const auto all = engine::Assets::Load<ZORHolidayEventDefinitionCollectionSO>("events/holiday/Events");
  std::map<int32_t, std::string> byId;
  for (const auto& event : all->GetEventDefinitions()) byId[event->definitionId()] = event->GetEventName().Get();
  std::map<std::string, int32_t> lastYears;
  for (int32_t week = 1; week <= WEEKS; week++) lastYears[byId[week]] = 2025;
  for (engine::DateTime sunday(2026, 1, 4); sunday.year() <= 2040; sunday = sunday.AddDays(7)) {
    const int32_t id = sunday.year() * 10'000 + sunday.month() * 100 + sunday.day();
    const std::string& name = byId[byId.contains(id) ? id : ZOREventSchedule::GetWeekIndexForDate(sunday)];
    if (!lastYears.contains(name)) continue;
    EXPECT_LE(sunday.year() - lastYears[name], 4) << name;
    lastYears[name] = sunday.year();
  }
  for (const auto& [name, year] : lastYears) EXPECT_GE(year, 2037) << name;
}

}  // namespace
}  // namespace ZOR
