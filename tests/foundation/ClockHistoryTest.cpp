#include "foundation/ClockHistory.h"

#include <gtest/gtest.h>

#include "foundation/WasClockWrong.h"
#include "foundation/ZORDictionaryStorage.h"
#include "harness/Game.h"

namespace ZOR {
namespace {

using engine::DateTime;

// It was three weeks ahead for an evening. What was noted then is wrong, also when it comes near after a holiday.
TEST(ClockHistoryTest, KnowsTheDatesOfAClockThatWasWrong) {
  Game game;
  const auto at = [](DateTime time) {
    engine::Clock::Hold(time);
    ZORDictionaryStorage store;
    ClockHistory::SaveMyData(store);
    ClockHistory::LoadMyData(store);
  };
  at({2026, 3, 10, 18});
  const DateTime right = ZORDateTime::Now();
  at({2026, 3, 31, 18});
  const DateTime wrong = ZORDateTime::Now();
  EXPECT_FALSE(WasClockWrong(wrong)) << "nobody can tell yet";
  for (const int32_t day : {10, 11, 25, 29}) {
    at({2026, 3, day, 20});
    EXPECT_TRUE(WasClockWrong(wrong)) << day;
    EXPECT_TRUE(WasClockWrong(wrong.date())) << day;
    EXPECT_FALSE(WasClockWrong(right)) << day;
  }
  at({2026, 3, 31, 12});
  EXPECT_FALSE(WasClockWrong(wrong)) << "this one may be some hours behind";

  for (const int32_t day : {11, 13, 18, 25}) at({2026, 4, day, 18});  // ahead again, for two weeks
  const DateTime lastWrong = ZORDateTime::Now();
  at({2026, 4, 16, 20});
  EXPECT_TRUE(WasClockWrong(lastWrong)) << "the right one has come past where the wrong one had begun";
}

}  // namespace
}  // namespace ZOR
