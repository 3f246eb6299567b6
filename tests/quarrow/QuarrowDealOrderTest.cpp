#include "quarrow/QuarrowDealOrder.h"

#include <gtest/gtest.h>

namespace ZOR {
namespace {

TEST(QuarrowDealOrder, SeedsGiveWholeDealsWithTheAcesWhereTheModeWantsThem) {
  int outside = 0;
  for (int32_t seed = -50; seed < 50; ++seed) {
    const QuarrowBoard normal = GetShuffledDeal(seed, QuarrowAces::InFirstColumn);
    const QuarrowBoard hard = GetShuffledDeal(seed, QuarrowAces::AtRandom);
    EXPECT_TRUE(normal.IsWhole() && hard.IsWhole());
    EXPECT_TRUE(normal.AreAllAcesInPosition());
    outside += !hard.AreAllAcesInPosition();
    for (int row = 0; row < QuarrowBoard::kRows; ++row) {
      const int first = QuarrowBoard::Cell(row, 0);
      if (hard.cells[first].IsAce()) {
        EXPECT_EQ(normal.cells[first], hard.cells[first]);
      }
    }
  }
  EXPECT_GT(outside, 90);
}

TEST(QuarrowDealOrder, OnlyWholeOrdersAreDealt) {
  const std::string rows[] = {"11213141516171", "12223242526272", "13233343536373", "142434445464"};
  const std::string first3 = rows[0] + rows[1] + rows[2];
  const std::pair<std::string, bool> cases[] = {
      {first3 + rows[3] + "K4", true},     // any rank above Six is a gap
      {first3 + rows[3], false},           // too short
      {first3 + rows[3] + "7171", false},  // too long
      {first3 + rows[3] + "64", false},    // a card twice
      {first3 + "7424344454" + "6474", false},
      {first3 + rows[3] + "?1", false},
      {first3 + "15" + rows[3].substr(2) + "71", false},  // no such suit
  };
  for (const auto& [text, dealt] : cases) {
    std::vector<ZORDealBaseCardRankSuit> order;
    LoadEncodedDealOrderIntoList(text, order);
    QuarrowBoard board;
    EXPECT_EQ(GetDealtBoard(order, board), dealt) << text;
    if (!dealt) continue;
    QuarrowBoard again;
    EXPECT_TRUE(GetDealtBoard(GetCardOrderList(board), again));
    EXPECT_EQ(again, board);
  }
}

}  // namespace
}  // namespace ZOR
