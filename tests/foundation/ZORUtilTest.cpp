#include "foundation/ZORUtil.h"

#include <gtest/gtest.h>

#include "cards/ZORCardValues.h"
#include "engine/core/Encoding.h"
#include "foundation/StringExtensions.h"
#include "foundation/ZORByteReader.h"

namespace ZOR {
namespace {

using engine::DateTime;
using engine::DayOfWeek;

TEST(ZORUtil, WeeksOfTheYearByEachRule) {
  // The expected weeks were counted on a printed calendar.
  struct Case {
    DateTime date;
    DayOfWeek first;
    int firstDay, fullWeek, fourDays;
  };
  const Case cases[] = {
      {{2026, 1, 1}, DayOfWeek::Sunday, 1, 52, 53},     // a Thursday
      {{2026, 1, 1}, DayOfWeek::Monday, 1, 52, 1},      //
      {{2026, 1, 3}, DayOfWeek::Sunday, 1, 52, 53},     //
      {{2026, 1, 4}, DayOfWeek::Sunday, 2, 1, 1},       //
      {{2026, 12, 31}, DayOfWeek::Monday, 53, 52, 53},  // never week 1 of the next year
      {{2024, 12, 30}, DayOfWeek::Monday, 53, 53, 53},  // a Monday
      {{2023, 1, 1}, DayOfWeek::Sunday, 1, 1, 1},       // a Sunday
      {{2023, 1, 1}, DayOfWeek::Monday, 1, 52, 52},     //
      {{2021, 1, 3}, DayOfWeek::Monday, 1, 52, 53},     // after a year of 53 weeks
      {{2024, 2, 29}, DayOfWeek::Sunday, 9, 8, 9},
  };
  for (const Case& c : cases) {
    const std::string name = c.date.ToText("yyyy-MM-dd") + " from " + std::to_string(static_cast<int>(c.first));
    EXPECT_EQ(ZORUtil::GetWeekOfYear(c.date, CalendarWeekRule::FirstDay, c.first), c.firstDay) << name;
    EXPECT_EQ(ZORUtil::GetWeekOfYear(c.date, CalendarWeekRule::FirstFullWeek, c.first), c.fullWeek) << name;
    EXPECT_EQ(ZORUtil::GetWeekOfYear(c.date, CalendarWeekRule::FirstFourDayWeek, c.first), c.fourDays) << name;
  }
  EXPECT_EQ(ZORUtil::GetStartDateForWeekOfYear(1, 2023), DateTime(2023, 1, 8));
  EXPECT_EQ(ZORUtil::GetStartDateForWeekOfYear(2, 2026), DateTime(2026, 1, 11));
}

TEST(ZORUtil, Dates) {
  const DateTime wednesday(2026, 3, 4, 15, 30);
  EXPECT_EQ(ZORUtil::FindNextDayAfterDate(wednesday, DayOfWeek::Wednesday), DateTime(2026, 3, 11, 15, 30));
  EXPECT_EQ(ZORUtil::FindNextDayAfterDate(wednesday, DayOfWeek::Thursday), DateTime(2026, 3, 5, 15, 30));
  EXPECT_EQ(ZORUtil::FindNextDayAfterDate(wednesday, DayOfWeek::Sunday), DateTime(2026, 3, 8, 15, 30));
  EXPECT_EQ(ZORUtil::GetMonthDifference({2024, 1, 2}, {2023, 12, 15}), 1);
  EXPECT_EQ(ZORUtil::GetLastDayOfMonth({2024, 2, 3, 4}), DateTime(2024, 2, 29));

  EXPECT_EQ(ZORUtil::DateFromMonthDayYearString("3/5/2024"), DateTime(2024, 3, 5));
  EXPECT_EQ(ZORUtil::DateFromMonthDayYearString("3-5-2024-x", '-'), DateTime(2024, 3, 5));
  for (const char* wrong : {"", "3/5", "2/30/2024", "a/5/2024"}) {
    EXPECT_EQ(ZORUtil::DateFromMonthDayYearString(wrong), DateTime::MinValue) << wrong;
  }
  EXPECT_EQ(ZORUtil::ConvertIntToDate(ZORUtil::ConvertDateToInt({2025, 11, 9})), DateTime(2025, 11, 9));
  EXPECT_THROW(ZORUtil::ConvertIntToDate(20251340), std::out_of_range);

  EXPECT_EQ(ZORUtil::GetNumberOfDaysFromSeconds(129600), 2);
  EXPECT_EQ(ZORUtil::GetNumberOfDaysFromSeconds(216000), 2);
  EXPECT_EQ(ZORUtil::GetNumberOfDaysFromSeconds(86399, false), 0);
  EXPECT_EQ(ZORUtil::GetUserFriendlyTimeString(59), "0:59");
  EXPECT_EQ(ZORUtil::GetUserFriendlyTimeString(3599), "59:59");
  EXPECT_EQ(ZORUtil::GetUserFriendlyTimeString(90061), "25:01:01");
}

TEST(ZORUtil, SignaturesFollowTheServersOrder) {
  EXPECT_EQ(ZORUtil::CalcMD5("grün🂡"), ZORUtil::CalcMD5("gr?n?"));
  EXPECT_EQ(ZORUtil::CalcMD5(""), "d41d8cd98f00b204e9800998ecf8427e");

  const engine::Dictionary<std::string, std::string> parameters{{"b", "2"}, {"B2", "3"}, {"_z", "0"}, {"a", "x y"}};
  EXPECT_EQ(ZORUtil::CalcServerSignatureFromDictionary(parameters), ZORUtil::CalcMD5("_z=0&a=x%20y&b=2&B2=3"));
  EXPECT_EQ(ZORUtil::CalcServerSignatureFromDictionary(parameters, ZORUtil::SignedText::ValuesOnly, "sa lt"),
            ZORUtil::CalcMD5("0x%20y23sa lt"));
}

TEST(ZORUtil, TokensAreReadAndNeverLogged) {
  const std::string payload = R"({"sub":"me?>","n":1})";
  const std::string token = "h." + ZORUtil::Base64UrlEncode(payload) + ".s";
  EXPECT_EQ(token.find_first_of("+/="), std::string::npos);
  EXPECT_EQ(ZORUtil::GetJsonWebTokenPayloadDictionary(token)["sub"].AsText(), "me?>");
  EXPECT_EQ(ZORUtil::GetJsonWebTokenPayloadDictionary(ZORUtil::GenerateRandomJwt("a@b.c"))["name"].AsText(), "a@b.c");
  EXPECT_TRUE(ZORUtil::GetJsonWebTokenPayloadDictionary("h." + ZORUtil::Base64UrlEncode("[1]")).isNull());
  for (const char* wrong : {"", "nodot", "a.bbbbb.c", "a.!!!!.c"}) {
    EXPECT_EQ(ZORUtil::GetJsonWebTokenPayloadDictionary(wrong), engine::Json::Object()) << wrong;
  }
}

TEST(ZORUtil, ListsAsTexts) {
  const std::vector<int32_t> numbers{3, 0, -2};
  EXPECT_EQ(ZORUtil::SerializeIntArrayToString(numbers), "3 0 -2 ");
  EXPECT_EQ(ZORUtil::DeserializeStringToIntArray("3  0 -2 "), numbers);
  EXPECT_EQ(ZORUtil::DeserializeStringToIntArray("7x 1"), (std::vector<int32_t>{0, 1}));
  EXPECT_EQ(ZORUtil::SerializeBoolArrayToString({true, false}), "10");
  EXPECT_EQ(ZORUtil::DeserializeStringToBoolArray("10x"), (std::vector<bool>{true, false, false}));
  const std::vector<std::string> texts{"a", "", "b"};
  EXPECT_EQ(ZORUtil::SerializeStringArrayToSingleString(texts, '|'), "a||b|");
  EXPECT_EQ(ZORUtil::DeserializeStringToStringArray("a||b|", '|'), (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(ZORUtil::ParseListOfIntArraysFromString("1 2 3 4 5 6", 3).size(), 2u);
  EXPECT_TRUE(ZORUtil::ParseListOfIntArraysFromString("1 2 3 4 5 6 7", 3).empty());
}

TEST(ZORUtil, ReadsJsonObjectsByType) {
  const auto event = ZORUtil::DeserializeJSonStringToDictionary(
      R"({"n":5,"f":5.0,"t":"x","d":"3/5/2024","l":[1,2],"m":[1,"a"],"e":[],"o":[{"n":1}],"z":null})");
  ASSERT_TRUE(event);
  EXPECT_EQ(event->TryGetInt("n"), 5);
  EXPECT_THROW(event->TryGetInt("f"), std::runtime_error);
  EXPECT_EQ(event->TryGetInt("f", 7), 7);
  EXPECT_EQ(event->TryGetInt("absent", 7), 7);
  EXPECT_THROW(event->TryGetString("z"), std::runtime_error);
  EXPECT_EQ(event->TryGetDate("d"), DateTime(2024, 3, 5));
  EXPECT_THROW(event->TryGetDate("t"), std::runtime_error);
  EXPECT_EQ(event->TryGetListOfInt("l"), (std::vector<int32_t>{1, 2}));
  EXPECT_EQ(event->TryGetListOfInt("m", std::vector<int32_t>{9}), std::vector<int32_t>{9});
  EXPECT_THROW(event->TryGetListOfInt("e"), std::runtime_error);
  EXPECT_EQ(event->TryGetListOfDictionary("o")[0].TryGetInt("n"), 1);
  EXPECT_FALSE(ZORUtil::DeserializeJSonStringToDictionary("[1]"));
  EXPECT_FALSE(ZORUtil::DeserializeJSonStringToDictionary("{"));
}

TEST(ZORUtil, ReadsAddressParameters) {
  struct Case {
    const char* url;
    const char* value;
  };
  for (const Case& c : {Case{"?a=1&b=2", "2"}, Case{"x://y?b=2/", "2/"}, Case{"?b=2#top", ""}, Case{"?B=1&b=2", "1"},
                        Case{"?ab=2", ""}, Case{"?b", ""}, Case{"", ""}}) {
    EXPECT_EQ(ZORUtil::GetUrlParamByName("b", c.url), c.value) << c.url;
  }
}

TEST(ZORUtil, CardsAsNumbers) {
  for (int32_t deck : {0, 2}) {
    for (int32_t card = 1; card <= 52; ++card) {
      const auto [rank, suit, foundDeck] = ZORUtil::GetRankSuitDeckFromMappedNumber(card + 100 * deck);
      EXPECT_EQ(foundDeck, deck);
      EXPECT_EQ(ZORUtil::MapRankSuitDeckToNumber(rank, suit, deck), card + 100 * deck);
    }
  }
  EXPECT_EQ(ZORUtil::MapRankSuitToNumber(ZORCardRank::King, ZORCardSuit::Spades), 13);
  EXPECT_EQ(ZORUtil::MapRankSuitToNumber(ZORCardRank::Ace, ZORCardSuit::Diamonds), 14);
  EXPECT_EQ(ZORUtil::GetRankSuitFromMappedNumber(0).rank, ZORCardRank::King);
}

TEST(StringExtensions, NeverSplitsACharacter) {
  EXPECT_EQ(StringExtensions::Reverse("a🂡ü"), "ü🂡a");
  EXPECT_EQ(StringExtensions::Truncate("abcdef", 4, "…"), "abc…");
  EXPECT_EQ(StringExtensions::Truncate("abcdef", 6, "…"), "abcdef");
  EXPECT_EQ(StringExtensions::Truncate("ab🂡f", 4, "…"), "ab…");  // the emoji of a card counts as two characters
  EXPECT_EQ(StringExtensions::RemoveEmojis("a😀©ªb"), "aªb");
  EXPECT_EQ(StringExtensions::AllIndicesOf("aaaa", "aa"), (std::vector<size_t>{0, 2}));
  EXPECT_EQ(StringExtensions::IndexOf("xab", "AB", 0, true), 1u);
  EXPECT_EQ(StringExtensions::IndexOf("xxab", "abc", 0, true), std::string::npos);
  EXPECT_EQ(StringExtensions::ToInt32(" 12 "), 12);
  EXPECT_EQ(StringExtensions::ToInt32("2147483648", -1), -1);
  EXPECT_EQ(StringExtensions::ToFloat("1,5"), 15.0f);
}

TEST(ZORByteReader, StopsBeforeTheEnd) {
  ZORByteReader reader(std::string_view("\1\0\0\0\xff\xff", 6));
  EXPECT_EQ(reader.ReadInt32Safe(), 1);
  EXPECT_EQ(reader.ReadInt32Safe(-5), -5);
  EXPECT_EQ(reader.ReadBytesSafe(3, 7), (std::vector<uint32_t>{255, 255, 7}));
}

}  // namespace
}  // namespace ZOR
