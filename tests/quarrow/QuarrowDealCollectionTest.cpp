#include "quarrow/QuarrowDealCollection.h"

#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "engine/assets/Assets.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORMoveData.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowDealOrder.h"

namespace ZOR {
namespace {

std::string Record(int winRate) {
  std::string record(29, '\0');
  std::iota(record.begin(), record.end(), '\0');
  std::fill(record.begin() + 24, record.begin() + 28, static_cast<char>(24));
  record[28] = static_cast<char>(winRate);
  return record;
}

TEST(QuarrowDealCollection, ReadsRecordsAndRefusesDamagedOnes) {
  std::string broken = Record(50);
  broken[3] = 25;
  const QuarrowDealCollection deals(Record(57) + broken + Record(100) + "x");
  EXPECT_EQ(deals.GetSize(), 3);
  const auto deal = deals.GetDealData(0);
  EXPECT_EQ(deal.encodedDealOrderString, "11213141516112223242526213233343536314243444546471717171");
  EXPECT_FLOAT_EQ(deal.dealWinPercent, 0.57f);
  EXPECT_FLOAT_EQ(deals.GetDealData(2).dealWinPercent, 1.0f);
  for (const int32_t index : {-1, 1, 3}) EXPECT_TRUE(deals.GetDealData(index).encodedDealOrderString.empty());
}

TEST(QuarrowDealCollection, FindsRecordsByTheirReportedBytes) {
  const QuarrowDealCollection deals(Record(10) + Record(20) + Record(30));
  const std::string text = deals.GetDealOrderAsByteString(1);
  EXPECT_EQ(text, "0,1,2,3,4,5,6,7,8,9,10,11,12,13,14,15,16,17,18,19,20,21,22,23,24,24,24,24,20");
  EXPECT_EQ(deals.GetDealIndexByDealOrderBytes(1, text), 1);
  EXPECT_EQ(deals.GetDealIndexByDealOrderBytes(7, text), 1);
  for (const std::string& bad : {text + ",1", text.substr(2), "256" + text.substr(1), "x" + text.substr(1)}) {
    EXPECT_EQ(deals.GetDealIndexByDealOrderBytes(1, bad), -1) << bad;
  }
}

TEST(QuarrowDealCollection, DrawsOnlyRecordsWithinTheWinRates) {
  const QuarrowDealCollection deals(Record(39) + Record(40) + Record(60) + Record(61));
  for (int i = 0; i < 50; ++i) {
    const int32_t index = deals.AttemptToGetRandomDealIndexWithinWinRate(40, 60);
    EXPECT_TRUE(index == 1 || index == 2) << index;
  }
  EXPECT_EQ(deals.AttemptToGetRandomDealIndexWithinWinRate(62, 100), -1);
  EXPECT_EQ(QuarrowDealCollection().AttemptToGetRandomDealIndexWithinWinRate(0, 100), -1);
}

TEST(DealsFiles, HoldTenThousandDifferentDealsOfEveryDifficulty) {
  for (const bool hard : {false, true}) {
    std::string bytes;
    ASSERT_TRUE(engine::Assets::ReadFile(hard ? "deals/hard.bin" : "deals/normal.bin", bytes));
    const QuarrowDealCollection deals(bytes);
    ASSERT_GE(deals.GetSize(), 10000);
    std::set<std::string> seen;
    int bands[10] = {};
    for (int32_t index = 0; index < deals.GetSize(); ++index) {
      const auto [text, winRate] = deals.GetDealData(index);
      std::vector<ZORDealBaseCardRankSuit> order;
      LoadEncodedDealOrderIntoList(text, order);
      QuarrowBoard board;
      ASSERT_TRUE(GetDealtBoard(order, board));
      ASSERT_TRUE(seen.insert(text).second);
      ASSERT_TRUE(hard || board.AreAllAcesInPosition());
      ASSERT_GT(winRate, 0.0f);
      ++bands[std::min(9, static_cast<int>(winRate * 10.0f))];
    }
    for (const int count : bands) EXPECT_GT(count, 100);  // goals ask for deals with a certain win rate
  }
}

// Saved games, goals and events name a deal by its number or day. If one of these files changed, they would all get
// other cards.
TEST(DealsFiles, StayAsTheyAre) {
  const std::pair<const char*, const char*> digests[] = {{"normal.bin", "585bf5e90fdd5ce40a4fb001ad0cdfc1"},
                                                         {"hard.bin", "943aae67bfabc7f1b1b71833c4cbf766"},
                                                         {"normaldays.bin", "f269ebcb31c3680e902048195ce5bcf2"},
                                                         {"harddays.bin", "0ba30abdf0184fb7dcf8bea58f184b32"}};
  for (const auto& [name, digest] : digests) {
    std::string bytes;
    ASSERT_TRUE(engine::Assets::ReadFile(std::string("deals/") + name, bytes));
    EXPECT_EQ(ZORUtil::CalcMD5(bytes), digest) << name;
  }
}

TEST(DealsFiles, HaveADealForEachDayThatCanBeWonWithoutTheMiniShuffle) {
  const engine::DateTime first(2027, 1, 1);
  std::set<std::string> seen;
  for (int day = 0; day < 1461; ++day) {
    for (const bool hard : {false, true}) {
      const auto deal = QuarrowDeal::CreateDailyChallengeDeal(first.AddDays(day), hard);
      ASSERT_TRUE(deal->IsValidDeal());
      ASSERT_TRUE(seen.insert(deal->GetEncodedDealOrder()).second);
      deal->FindSolutionIfNeeded();
      QuarrowBoard board = deal->GetBoard();
      for (const ZORMoveData& move : deal->GetSolutionMoves()) {
        const QuarrowMove made{static_cast<int8_t>(move.fromStackIdx), static_cast<int8_t>(move.toStackIdx)};
        ASSERT_TRUE(board.CanMoveBeMade(made)) << "day " << day << ", hard " << hard;
        board.Move(made);
      }
      ASSERT_TRUE(board.HasGameBeenWon()) << "day " << day << ", hard " << hard;
    }
  }
  EXPECT_EQ(QuarrowDeal::CreateDailyChallengeDeal(first, false)->GetEncodedDealOrder(),
            QuarrowDeal::CreateDailyChallengeDeal(first.AddDays(1461).AddHours(23), false)->GetEncodedDealOrder());
}

}  // namespace
}  // namespace ZOR
