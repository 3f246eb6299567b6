#include "quarrow/QuarrowDealCollection.h"

#include <gtest/gtest.h>

#include <numeric>
#include <set>

#include "engine/assets/Assets.h"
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

TEST(QuarrowDealCollection, ReadsRecordsAndRefusesWhatIsNone) {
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
    for (const int count : bands) EXPECT_GT(count, 100);  // so that goals find deals in any range
  }
}

}  // namespace
}  // namespace ZOR
