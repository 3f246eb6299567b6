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
      {20261220, "Christmas"},        // 25 December is a Friday
      {20261227, "New Year"},         // 1 January is a Friday
      {20270207, "Carnival"},         // Shrove Tuesday is 9 February
      {20270214, "Valentine’s Day"},  // 14 February is a Sunday
      {20270321, "Easter"},           // Easter is on 28 March, but April Fools' Day takes that week
      {20270328, "April Fools’ Day"},
      {20270509, "Mother’s Day"},
      {20270912, "Moon Festival"},      // on 15 September
      {20270905, "Grandparents’ Day"},  // on 12 September, but the Moon Festival takes that week
      {20271121, "Thanksgiving"},       // on 25 November
      {20280409, "Easter"},             // Easter is on 16 April, but Earth Day takes that week
      {20310413, "Easter"},             // on 13 April
      {20331225, "Christmas"},
      {20340101, "New Year"},
      {20381121, "Thanksgiving"},  // on 25 November
  };
  for (const auto& [sunday, feast] : known) EXPECT_EQ(feasts[sunday], feast) << sunday;
}

// Feasts take weeks away from other holidays, but each holiday must come again within four years.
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
