#include "quarrow/QuarrowDeal.h"

#include <gtest/gtest.h>

#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORMoveData.h"
#include "gamelogic/winningdeals/ZORWinDealParser.h"
#include "harness/FreshGame.h"
#include "quarrow/QuarrowDealCollection.h"
#include "quarrow/QuarrowDealOrder.h"

namespace ZOR {
namespace {

using Type = ZORDealBaseType;

class QuarrowDealTest : public FreshGame {};

std::shared_ptr<ZORWinDealParserResult> Answer(int32_t seed, std::string solution) {
  auto answer = std::make_shared<ZORWinDealParserResult>();
  answer->gameId = 4711;
  answer->deck = GetEncodedDealOrder(GetCardOrderList(GetShuffledDeal(seed, QuarrowAces::AtRandom)));
  answer->solution = std::move(solution);
  return answer;
}

TEST_F(QuarrowDealTest, SeedsRepeat) {
  QuarrowDeal one(Type::Random), other(Type::Random);
  one.CreateRandomShuffle(1);
  other.CreateRandomShuffle(1);
  EXPECT_TRUE(one.IsValidDeal());
  EXPECT_EQ(one.cardOrderList(), other.cardOrderList());
  EXPECT_TRUE(one.GetBoard().AreAllAcesInPosition());
  other.hardModeEnabled(true);
  other.CreateRandomShuffle(1);
  EXPECT_FALSE(other.GetBoard().AreAllAcesInPosition());
}

TEST_F(QuarrowDealTest, NumberedDealsComeFromTheFileAndMissingOnesAreShuffled) {
  const auto first = QuarrowDeal::CreateNumberedDeal(1);
  EXPECT_EQ(first->GetEncodedDealOrder(), QuarrowDeal::GetDealCollection(false).GetDealData(0).encodedDealOrderString);
  EXPECT_GT(first->winRate(), 0.0f);
  const auto missing = QuarrowDeal::CreateNumberedDeal(10'000'001);
  EXPECT_TRUE(missing->IsValidDeal());
  EXPECT_EQ(missing->gameId(), 10'000'001);
  EXPECT_EQ(missing->winRate(), 0.0f);
}

TEST_F(QuarrowDealTest, ServerDealsAreCheckedBeforeTheyAreDealt) {
  auto answer = Answer(3, "0A1B00x");
  answer->extraKeyValues["hardmode"] = "1";
  answer->extraKeyValues["win_rate"] = "37";
  const auto deal = QuarrowDeal::CreateDailyChallengeDeal(answer, engine::DateTime(2024, 3, 5, 13));
  ASSERT_TRUE(deal);
  EXPECT_TRUE(deal->hardModeEnabled());
  EXPECT_FLOAT_EQ(deal->winRate(), 0.37f);
  EXPECT_EQ(deal->date(), engine::DateTime(2024, 3, 5));
  const std::vector<ZORMoveData> expected{
      {0, 10, 1, -1, false, -1}, {1, 11, 1, -1, false, -1}, {0, 0, 0, -1, false, -1}};
  EXPECT_EQ(deal->GetSolutionMoves(), expected);

  for (const char* solution : {"0A1S", "0a", "0!"}) {
    EXPECT_EQ(QuarrowDeal::CreateNumberedDeal(Answer(3, solution))->GetNumSolutionMoves(), 0) << solution;
  }
  answer->deck.resize(answer->deck.size() - 2);
  EXPECT_FALSE(QuarrowDeal::CreateNumberedDeal(answer));
  EXPECT_FALSE(QuarrowDeal::CreateNumberedDeal(nullptr));
}

TEST_F(QuarrowDealTest, AScriptThatDoesNotFitLeavesTheCardsAlone) {
  const auto deal = QuarrowDeal::CreateTutorialDeal("", "7S 2S AC\nAC");
  const QuarrowCard two = QuarrowCard::Of(ZORCardRank::Two, ZORCardSuit::Spades);
  const QuarrowCard ace = QuarrowCard::Of(ZORCardRank::Ace, ZORCardSuit::Clubs);
  std::vector<QuarrowCard> cards{two, ace};
  for (const int32_t index : {-1, 0, 1, 2}) EXPECT_FALSE(deal->PerformCustomMiniShuffle(index, cards));
  EXPECT_EQ(cards, (std::vector<QuarrowCard>{two, ace}));
  cards.push_back({});
  EXPECT_TRUE(deal->PerformCustomMiniShuffle(0, cards));
  EXPECT_EQ(cards, (std::vector<QuarrowCard>{{}, two, ace}));
}

// Each kind of deal saves what it needs and nothing else.
TEST_F(QuarrowDealTest, ComesBackFromTheStore) {
  struct {
    Type type;
    const char* keys[2];    // saved
    const char* others[2];  // not saved
  } const cases[] = {
      {Type::Random, {"RandomSeed", "winRate"}, {"GameId", "Solution"}},
      {Type::Daily, {"Date", "ScoreTable0.Name"}, {"RandomSeed", ""}},
      {Type::Numbered, {"RandomSeed", "GameId"}, {"Date", ""}},
      {Type::WeeklyEvent, {"GameId", "dealEntryPoint"}, {"Solution", "RandomSeed"}},
  };
  for (const auto& c : cases) {
    auto answer = Answer(5, "0A");
    answer->scoreLeaderboard.AddEntry({"Ann", 900, 75, 40});
    const auto deal = QuarrowDeal::CreateWinningDeal(answer, c.type, engine::DateTime(2024, 3, 5));
    deal->SetDealEntryPoint("Menu");
    ZORDictionaryStorage store;
    deal->SaveMyData(store);
    for (const char* key : c.keys) EXPECT_TRUE(store.HasKey(key)) << key;
    for (const char* key : c.others) EXPECT_FALSE(store.HasKey(key)) << key;

    QuarrowDeal loaded;
    loaded.LoadMyData(store);
    loaded.LoadMyData(store);
    ZORDictionaryStorage again;
    loaded.SaveMyData(again);
    EXPECT_EQ(again.GetDictionary(), store.GetDictionary());
    EXPECT_TRUE(loaded.IsValidDeal());
  }
  ZORDictionaryStorage empty;
  QuarrowDeal none;
  none.LoadMyData(empty);
  EXPECT_FALSE(none.IsValidDeal());
}

}  // namespace
}  // namespace ZOR
