/*
 * Pins down the helpers for text and numbers. Positions in UTF-8 text are counted in UTF-16 units,
 * parsers report failure by their result, and conversions to whole numbers clamp instead of
 * overflowing. The tests share no state.
 */
#include "engine/core/Text.h"

#include <gtest/gtest.h>

#include "engine/core/Numbers.h"

namespace engine {
namespace {

TEST(Text, CountsAndCutsIn16BitUnits) {
  const std::string text = "aé😀b";
  // The letters take one unit each and the emoji takes two, so 1 + 1 + 2 + 1 = 5.
  EXPECT_EQ(Length16(text), 5u);
  EXPECT_EQ(Part16(text, 1, 3), "é😀");
  EXPECT_EQ(Part16(text, 0, 3), "aé");  // half an emoji is left out
  // Position 3 is the second half of the emoji, which is dropped as well.
  EXPECT_EQ(Part16(text, 3), "b");
  EXPECT_EQ(ToUtf16(text), u"aé😀b");
  EXPECT_EQ(Length16("a\xFF\xC3"), 3u);  // broken bytes count as one unit each
}

TEST(Text, ReadsNumbersOrLeavesThemAlone) {
  int32_t whole = -1;
  EXPECT_TRUE(ParseWhole(" +12\n", whole));
  EXPECT_EQ(whole, 12);
  for (const char* bad : {"", " ", "12.5", "7x", "2147483648", "+-1", "1 2", "0x10"})
    EXPECT_FALSE(ParseWhole(bad, whole)) << bad;
  uint32_t natural = 0;
  EXPECT_FALSE(ParseWhole("-1", natural));
  // The failed attempts above must not have touched the earlier result.
  EXPECT_EQ(whole, 12);

  double number = -1;
  // Commas are skipped as group separators and never read as a decimal point, so this is 15 and
  // not 1.5.
  EXPECT_TRUE(ParseNumber("1,5", number));
  EXPECT_EQ(number, 15.0);
  EXPECT_TRUE(ParseNumber("-1,234.5e1", number));
  EXPECT_EQ(number, -12345.0);
  for (const char* bad : {"", "letters", "inf", "NaN", "Infinity", "1.5.2", "0x1p3", "1.5 5", "-"})
    EXPECT_FALSE(ParseNumber(bad, number)) << bad;
  float small = 0;
  EXPECT_TRUE(ParseNumber("1E-45", small));
  EXPECT_GT(small, 0.0f);
}

TEST(Text, SplitsAndReplaces) {
  using Parts = std::vector<std::string>;
  EXPECT_EQ(Split(" ; a ; ", " ; "), (Parts{"", "a", ""}));
  EXPECT_EQ(Split("1  2 ", " ", EmptyParts::Drop), (Parts{"1", "2"}));
  EXPECT_EQ(Split("", ","), Parts{""});
  EXPECT_EQ(Join(Parts{"a", "", "b"}, ","), "a,,b");
  // The search goes from left to right without overlap: the first two letters become b and the
  // third stays.
  EXPECT_EQ(ReplaceAll("aaa", "aa", "b"), "ba");
  EXPECT_TRUE(EqualsIgnoringCase("Größe", "GRÖßE"));
}

TEST(Numbers, RoundHalvesToEvenAndStayInRange) {
  EXPECT_EQ(RoundToInt(1.5), 2);
  EXPECT_EQ(RoundToInt(2.5), 2);
  EXPECT_EQ(RoundToInt(-0.5), 0);
  // 0.125 is exact in binary, so this is a true tie and goes to the even digit 2.
  EXPECT_DOUBLE_EQ(RoundHalfEven(0.125, 2), 0.12);
  EXPECT_EQ(TruncateToInt(1e30), INT32_MAX);
  EXPECT_EQ(TruncateToInt(-1e30), INT32_MIN);
  EXPECT_EQ(TruncateToInt(std::nan("")), 0);
  EXPECT_EQ(WrapAdd(INT32_MAX, 1), INT32_MIN);
}

}  // namespace
}  // namespace engine
