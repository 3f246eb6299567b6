#include <gtest/gtest.h>

#include "cards/ZORDealAsset.h"
#include "cards/ZORDealBaseCardRankSuit.h"

namespace ZOR {
namespace {

std::vector<ZORDealBaseCardRankSuit> Read(std::string_view text) {
  std::vector<ZORDealBaseCardRankSuit> list;
  LoadEncodedDealOrderIntoList(text, list);
  return list;
}

TEST(DealOrderText, ReadsWhatItWrites) {
  std::vector<ZORDealBaseCardRankSuit> all;
  for (int suit = 1; suit <= 4; ++suit) {
    for (int rank = 1; rank <= 13; ++rank) all.emplace_back(ZORCardRank{rank}, ZORCardSuit{suit});
  }
  EXPECT_EQ(Read(GetEncodedDealOrder(all)), all);
  EXPECT_EQ(GetEncodedDealOrder({{ZORCardRank::Ace, ZORCardSuit::Spades},
                                 {ZORCardRank::Ten, ZORCardSuit::Hearts},
                                 {ZORCardRank::King, ZORCardSuit::Clubs}}),
            "11T4K3");
}

TEST(DealOrderText, ReadsBrokenTextWithoutFailing) {
  EXPECT_EQ(Read("A1 T4K3 x"), Read("11T4K3"));
  EXPECT_EQ(Read("x9"), (std::vector<ZORDealBaseCardRankSuit>{{ZORCardRank::None, ZORCardSuit{9}}}));
  EXPECT_EQ(Read("0?"), (std::vector<ZORDealBaseCardRankSuit>{{}}));
  EXPECT_EQ(GetEncodedDealOrder({{}}), "10");
}

TEST(DealOrderText, DesignersWriteSuitsAsLetters) {
  EXPECT_EQ(ZORDealAsset::GetEncodedStringForDeal("AS 2H\n\n  Td 7t 5"), "A124T27550");
}

}  // namespace
}  // namespace ZOR
