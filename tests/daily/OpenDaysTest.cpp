#include "daily/challenges/OpenDays.h"

#include <gtest/gtest.h>

#include <string>

namespace ZOR {
namespace {

// Each month has 20 days and a character for each day: "." is an open day, "x" a day that is won, and a blank lies
// outside the range.
TEST(OpenDays, ComeForwardsFirstAndThenBackwards) {
  const struct {
    const char* month;
    int32_t from, today, count;
    const char* found;
  } cases[] = {
      {"....................", 10, 10, 3, "10 11 12"},
      {"..........x.x.......", 10, 10, 3, "10 12 14"},
      {".........xxxxxxxxxxx", 15, 12, 3, "9 8 7"},
      {".........xxxxxxxxxx.", 15, 12, 3, "20 9 8"},
      {"     ...............", 2, 19, 3, "19 20 18"},  // a start before the range is replaced by today
      {"..........          ", 15, 8, 2, "10 9"},      // a start after the range
      {"xxxxxxxxxxxxxxxxxxxx", 10, 10, 3, ""},
      {"....................", 10, 10, 0, ""},
      {"....................", 19, 10, 99, "19 20 18 17 16 15 14 13 12 11 10 9 8 7 6 5 4 3 2 1"},
      {"                    ", 10, 10, 3, ""},
  };
  const engine::DateTime first(2025, 6, 1);
  for (const auto& c : cases) {
    const std::string month = c.month;
    const auto begin = month.find_first_not_of(' '), end = month.find_last_not_of(' ');
    const bool isEmpty = begin == std::string::npos;
    const ZORDayRange range{first.AddDays(isEmpty ? 1 : static_cast<double>(begin)),
                            first.AddDays(isEmpty ? 0 : static_cast<double>(end))};
    std::string found;
    for (const engine::DateTime day :
         FindOpenDays(range, engine::DateTime(2025, 6, c.from, 13), engine::DateTime(2025, 6, c.today, 13), c.count,
                      [&month](engine::DateTime date) { return month[static_cast<size_t>(date.day() - 1)] == '.'; })) {
      found += (found.empty() ? "" : " ") + std::to_string(day.day());
    }
    EXPECT_EQ(found, c.found) << month << " from " << c.from;
  }
}

}  // namespace
}  // namespace ZOR
