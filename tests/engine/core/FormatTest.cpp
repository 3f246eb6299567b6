#include "engine/core/Format.h"

#include <gtest/gtest.h>

#include "engine/core/Json.h"

namespace engine {
namespace {

enum class Suit { Spades, Hearts };
constexpr auto NamesOf(Suit) {
  return Names<Suit>({{"Spades", Suit::Spades}, {"Hearts", Suit::Hearts}});
}

Culture In(const char* name) {
  Culture culture;
  EXPECT_TRUE(Culture::Find(name, culture)) << name;
  return culture;
}

TEST(Format, PutsArgumentsIntoTheirPlaces) {
  EXPECT_EQ(Format("{1} of {0}, {{0}}", 7, "three"), "three of 7, {0}");
  EXPECT_EQ(Format("[{0,4}|{1,-4}|{2,1}]", 7, "é", "long"), "[   7|é   |long]");
  EXPECT_EQ(Format("{0} {1} {2}", true, Suit::Hearts, nullptr), "True Hearts ");
  EXPECT_EQ(Format("{0}:{1:D2}:{2:00}", 1, 2, 3), "1:02:03");
  EXPECT_EQ(Format("{0:yyyy-MM-dd}", DateTime(2024, 3, 7)), "2024-03-07");
  EXPECT_EQ(Format("{0:N1} {1}", Json(1234.56), Json("x")), "1,234.6 x");
}

TEST(Format, AnswersABadTextAsItIs) {
  for (const char* bad : {"{1}", "{0", "}", "{}", "{x}", "{0:D2}", "{0,x}", "{-1}", "{99999999999999999999}"}) {
    EXPECT_EQ(Format(bad, 1.5), bad);
    const FormatArg arg(1.5);
    EXPECT_THROW(FormatStrictly(Culture::Invariant(), bad, {&arg, 1}), FormatError) << bad;
  }
}

TEST(Format, WritesNumbers) {
  struct Case {
    FormatArg number;
    const char* format;
    const char* text;
  };
  const Case cases[] = {
      {1234567, "N0", "1,234,567"},
      {-1234.565, "N2", "-1,234.57"},
      {999.995, "N2", "1,000.00"},
      {0.5, "N0", "1"},
      {2.675, "F2", "2.68"},
      {-0.001, "F2", "0.00"},
      {0.00000012, "F8", "0.00000012"},
      {1e20, "F0", "100000000000000000000"},
      {7, "D4", "0007"},
      {-7, "D2", "-07"},
      {INT64_MIN, "", "-9223372036854775808"},
      {UINT64_MAX, "", "18446744073709551615"},
      {255, "X4", "00FF"},
      {-1, "x", "ffffffff"},
      {0.256, "P1", "25.6 %"},
      {0.1f, "", "0.1"},
      {16777216.0f, "", "1.6777216E+07"},
      {0.0001, "", "0.0001"},
      {1.5e-7, "", "1.5E-07"},
      {123456789012345.0, "", "123456789012345"},
      {1234.5, "G2", "1.2E+03"},
      {1234.5, "#,##0.00", "1,234.50"},
      {0.5, "0.##", "0.5"},
      {3, " 0", " 3"},
      {0.42, "0%", "42%"},
      {std::nan(""), "N2", "NaN"},
  };
  for (const Case& each : cases) EXPECT_EQ(each.number.ToText(each.format, {}), each.text) << each.format;
}

TEST(Format, WordsFollowTheirNumber) {
  const char* text = "{0} {0:plural RU|one=ход|few=хода|many=ходов}, {1:plural EN|one=card|other=cards}";
  EXPECT_EQ(Format(text, 21, 1), "21 ход, card");
  EXPECT_EQ(Format(text, 3, 2), "3 хода, cards");
  EXPECT_EQ(Format(text, "1 011", "1"), "1 011 ходов, card");
  EXPECT_EQ(Format("{0:plural PL|one=karta|few=karty|other=kart}", 5), "kart");
}

TEST(Format, FollowsTheCulture) {
  EXPECT_EQ(Format(In("de-DE"), "{0:N2}", 1234.5), "1.234,50");
  EXPECT_EQ(Format(In("en-IN"), "{0:N0}", 12345678), "1,23,45,678");
  EXPECT_EQ(Format(In("fr-FR"), "{0:N0}", 1234), "1\u202F234");
  EXPECT_EQ(Format(In("de-DE"), "{0:P0}", 0.5), "50\u00A0%");
  EXPECT_EQ(Format(In("tr-TR"), "{0:P0}", 0.5), "%50");

  NumberFormat tight = In("de-DE").numberFormat();
  tight.percentBlank.clear();
  EXPECT_EQ(FormatNumber(0.256, "P1", tight), "25,6%");
}

TEST(Culture, IsFoundByNameOrLanguage) {
  EXPECT_EQ(In("DE-at").name(), "de-AT");
  EXPECT_EQ(In("zh-HK").name(), "zh-HK");
  Culture none;
  for (const char* unknown : {"de-JP", "PT-BR-US", "xx-YY", "de", ""})
    EXPECT_FALSE(Culture::Find(unknown, none)) << unknown;
  EXPECT_EQ(none, Culture::Invariant());
  EXPECT_EQ(Culture::OfLanguage("FR").name(), "fr-FR");
  EXPECT_EQ(Culture::OfLanguage("PT-BR").name(), "pt-BR");
  EXPECT_EQ(Culture::OfLanguage("ZH-HANT").name(), "zh-TW");
  EXPECT_EQ(Culture::OfLanguage("ES-419").name(), "es-419");
  EXPECT_EQ(Culture::OfLanguage("nonsense"), Culture::Invariant());
}

TEST(Culture, SortsAndChangesCaseAsItsReadersExpect) {
  EXPECT_LT(Culture::Invariant().Compare("a", "B"), 0);
  EXPECT_LT(Culture::Invariant().Compare("s[0]", "sd"), 0);
  EXPECT_LT(Culture::Invariant().Compare("ä", "z"), 0);
  EXPECT_GT(In("sv-SE").Compare("ä", "z"), 0);
  EXPECT_EQ(In("tr-TR").ToUpper("i"), "İ");
  EXPECT_EQ(Culture::Invariant().ToTitleCase("märz in NYC"), "März In NYC");
}

}  // namespace
}  // namespace engine
