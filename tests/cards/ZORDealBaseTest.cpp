#include "cards/ZORDealBase.h"

#include "cards/CardTable.h"
#include "cards/ZORDeck.h"
#include "gamelogic/ZORMoveData.h"

namespace ZOR {
namespace {

struct PlainDeal : ZORDealBase {
  explicit PlainDeal(engine::Ref<ZORDeck> deck) : ZORDealBase(Type::Random), deck(deck) {}
  engine::Ref<ZORDeck> GetDeck() const override { return deck; }
  std::string GetAnalyticsNameForLayout() const override { return {}; }
  std::vector<ZORMoveData> GetSolutionMoves() const override { return {}; }
  int32_t GetNumSolutionMoves() const override { return 0; }
  engine::Ref<ZORDeck> deck;
};

using ZORDealBaseTest = CardTable;

TEST_F(ZORDealBaseTest, ShufflesTheCardsOfTheDeck) {
  const auto deck = Add<PlainDeck>("Deck");
  deck->RebuildDeck(std::array{ZORCardSuit::Spades, ZORCardSuit::Hearts},
                    std::array{ZORCardRank::Ace, ZORCardRank::Two});
  PlainDeal deal(deck);
  static_cast<ZORDealBase&>(deal).CreateRandomShuffle(1);
  EXPECT_EQ(deal.GetEncodedDealOrder(), "21241411");  // a seed must always give the same order
  EXPECT_EQ(deal.randomSeed(), 1);
  EXPECT_EQ(deal.GetCard(3), deck->myCards()[0]);
  EXPECT_EQ(deal.GetCard(4), nullptr);
  deal.LoadEncodedDealOrder("K1");
  EXPECT_EQ(deal.GetCard(0), nullptr);
}

}  // namespace
}  // namespace ZOR
