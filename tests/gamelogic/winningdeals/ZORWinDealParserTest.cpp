#include "gamelogic/winningdeals/ZORWinDealParser.h"

#include <gtest/gtest.h>

namespace ZOR {
namespace {

TEST(ZORWinDealParser, ReadsBothForms) {
  const char* const texts[] = {
      R"( <?xml version="1.0"?><!DOCTYPE plist SYSTEM "http://nowhere.invalid/x.dtd">
        <plist><dict>
          <key> id </key><integer> 4711 </integer>
          <key>deck</key><string>1121</string> <key>solution</key><string>0A</string>
          <key>layout</key><integer>1</integer> <key>maxNumberOfScores</key><string>25</string>
          <key>scores</key><array>
            <array><string>Ann</string><integer>900</integer><integer>40</integer><integer>75</integer></array>
          </array>
          <key>strange</key><array><array><string>Bob</string></array></array>
        </dict></plist> )",
      R"(<answer><deal>
          <id>4711</id><deck> 1121 </deck><solution>0A</solution><layout>1</layout>
          <maxNumberOfScores>3</maxNumberOfScores><maxNumberOfScores>25</maxNumberOfScores>
          <scores><i><moves>40</moves><rank>1</rank><alias>Ann</alias><time>75</time><score>900</score></i></scores>
        </deal></answer>)",
  };
  for (const char* text : texts) {
    const auto result = ZORWinDealParser::ParseXml(text);
    ASSERT_TRUE(result) << text;
    EXPECT_EQ(result->ToString(),
              "[ZORWinDealParserResult\n  Id = 4711\n  Deck = 1121\n  Solution = 0A\n"
              "  Best scores\n    Name:Ann Score:900 Time:75 Moves:40\n  Best moves\n  Best firstplays\n"
              "  Extras =\n    maxNumberOfScores = 25\n]");
    EXPECT_EQ(result->layout, 1);
  }
}

TEST(ZORWinDealParser, ReturnsNothingForInvalidTexts) {
  const std::string good = "<deal><id>x</id><deck>1</deck><solution>0</solution></deal>";
  EXPECT_TRUE(ZORWinDealParser::ParseXml(good));
  const std::string cases[] = {
      "", "no text", good.substr(0, 40), "<deal><id>-1</id><deck>1</deck><solution>0</solution></deal>",
      "<deal><id>1</id><deck>1</deck></deal>", good + std::string(200'000, ' ') + "<!-- -->",
      // This text would grow to a gigabyte if the parser expanded its entities.
      "<!DOCTYPE x [<!ENTITY a \"aaaaaaaaaa\"><!ENTITY b \"&a;&a;&a;&a;&a;&a;&a;&a;&a;&a;\">]><deal><id>1</id></deal>"};
  for (const std::string& text : cases) EXPECT_FALSE(ZORWinDealParser::ParseXml(text)) << text.substr(0, 80);
}

// A large answer has three leaderboards with a hundred long names each.
TEST(ZORWinDealParser, ReadsTheLargestDealsAndTheDeepest) {
  std::string names;
  for (int i = 0; i < 300; ++i) {
    names +=
        "<i><alias>ЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖ</alias><score>1000</score><time>100</"
        "time><moves>x</moves></i>";
  }
  const std::string values = "<id>1</id><deck>1</deck><solution>0</solution>";
  const auto large = ZORWinDealParser::ParseXml("<deal>" + values + "<scores>" + names + "</scores></deal>");
  ASSERT_TRUE(large);
  EXPECT_EQ(large->scoreLeaderboard.entries().at(0).time(), 100);
  EXPECT_EQ(large->scoreLeaderboard.entries().at(0).moves(), 0) << "no number, and logged";

  std::string deep, end;
  for (int i = 0; i < 18'000; ++i) deep += "<a>", end += "</a>";
  EXPECT_TRUE(ZORWinDealParser::ParseXml(deep + "<deal>" + values + "</deal>" + end));
  EXPECT_TRUE(ZORWinDealParser::ParseXml("<deal>" + values + deep + end + "</deal>"));
  EXPECT_FALSE(ZORWinDealParser::ParseXml("<dict>" + deep + end + "</dict>"));
}

}  // namespace
}  // namespace ZOR
