#include <gtest/gtest.h>

#include <map>

#include "engine/device/Input.h"

#include "events/braintraining/BrainTrainingGame.h"
#include "foundation/ZORDictionaryStorage.h"

namespace ZOR {
namespace {

using engine::Screen;
using Memory = ZORMiniGameMemory;

class MemoryGameTest : public testing::Test {
 protected:
  static engine::Ref<ZORCard> Card(size_t index) { return BrainTrainingGame::memory().cards()[index]; }
  static bool IsUp(size_t index) { return Card(index)->sideShown() == ZORCardSide::Front; }
};

TEST_F(MemoryGameTest, TwelvePairsOfDifferentRanksTurnBackUnlessTheyMatch) {
  BrainTrainingGame game;
  game.OpenMemory();
  const auto cards = game.memory().cardDataList();
  ASSERT_EQ(std::ssize(cards), Memory::NUM_CARDS);
  std::map<ZORCardRank, int32_t> ranks;
  std::map<ZORCardSuit, int32_t> suits;
  for (const auto& card : cards) {
    ranks[card.rank]++;
    suits[card.suit]++;
  }
  EXPECT_EQ(ranks.size(), 12u);
  for (const auto& [rank, count] : ranks) EXPECT_EQ(count, 2) << engine::NameOf(rank);
  for (const auto& [suit, count] : suits) EXPECT_EQ(count, 6) << engine::NameOf(suit);
  EXPECT_FALSE(game.logic()->CanCardsBeTouchedRightNow());

  const size_t partner = game.PartnerOf(0), other = partner == 1 ? 2 : 1;
  game.TapCard(0);
  game.TapCard(0);
  EXPECT_TRUE(IsUp(0));
  game.TapCard(other);
  EXPECT_TRUE(IsUp(other));
  game.TapCard(partner);  // while the other two cards still lie face up
  game.Run(1.5);
  EXPECT_FALSE(IsUp(0));
  EXPECT_FALSE(IsUp(other));
  EXPECT_TRUE(IsUp(partner));
  game.TapCard(0);
  game.Run(2.0);
  EXPECT_TRUE(IsUp(0));
  EXPECT_TRUE(IsUp(partner));
  EXPECT_EQ(game.memory().GetNumberOfCardsMatched(), 1);
  EXPECT_EQ(game.Pairs(), 1);
  game.SavePicture("memory_pair");
}

TEST_F(MemoryGameTest, ACardCanBeTurnedWhileOthersAreStillDealt) {
  BrainTrainingGame game;
  game.OpenPage();
  game.Tap("Play");
  ASSERT_TRUE(game.RunUntil([&] { return game.memory().IsActive() && Card(3)->object()->isActiveInTree(); }, 5.0));
  game.Run(0.8);
  game.TapCard(0);
  game.TapCard(Memory::NUM_CARDS - 1);
  EXPECT_TRUE(IsUp(0));
  EXPECT_FALSE(IsUp(Memory::NUM_CARDS - 1)) << "still on its way";
}

TEST_F(MemoryGameTest, AllPairsLeadBackToThePageAndTheNextGameIsANewOne) {
  BrainTrainingGame game;
  game.OpenMemory();
  game.FindPairs(12);
  EXPECT_EQ(game.Pairs(), 12);
  EXPECT_TRUE(game.RunUntil([&] { return !game.memory().IsActive(); }, 6.0));
  EXPECT_FALSE(game.memory().HasGameInProgress());
  EXPECT_EQ(game.manager()->GetNumMiniGamesCompleted(), 1);
  game.SettlePage();
  ASSERT_TRUE(game.page());
  game.SavePicture("memory_won_page");
  game.Tap("Play");
  game.Run(3.0);
  EXPECT_EQ(game.memory().GetNumberOfCardsMatched(), 0);
  EXPECT_TRUE(game.memory().HasGameInProgress());
}

TEST_F(MemoryGameTest, AGameThatIsClosedRightAfterItsLastPairIsWon) {
  BrainTrainingGame game;
  game.OpenMemory();
  game.FindPairs(12);
  game.Tap("Close");
  game.SettlePage();
  EXPECT_EQ(game.manager()->GetNumMiniGamesCompleted(), 1);
  game.Tap("Play");
  game.Run(3.0);
  game.FindPairs(1);
  game.Run(3.0);
  EXPECT_TRUE(game.memory().IsActive()) << "one pair isn't all";
}

TEST_F(MemoryGameTest, KeepsItsCardsWhenItIsLeftOrTheDeviceIsTurned) {
  constexpr Screen::Device UPRIGHT{.width = 720, .height = 1280}, LYING{.width = 1280, .height = 720};
  BrainTrainingGame game(UPRIGHT);
  game.OpenPage();
  game.Tap("Play");
  game.Run(0.8);  // the cards are still being dealt
  game.Resize(LYING);
  game.Run(0.5);
  game.FindPairs(3);
  game.Resize(UPRIGHT);
  game.Run(1.0);
  EXPECT_EQ(game.memory().GetNumberOfCardsMatched(), 3);
  for (const auto& card : game.memory().cards()) {  // the last cards were still turning over when the screen turned
    EXPECT_EQ(card->transform()->localScale(), card->GetNormalScale());
  }
  game.TapCard(0);
  game.PressKey(engine::Key::Escape);
  game.Run(0.1);
  game.Resize(LYING);
  game.SettlePage();
  ASSERT_TRUE(game.page());
  EXPECT_FALSE(game.memory().IsActive());
  const auto before = game.memory().cardDataList();
  game.Tap("Play");
  game.Run(1.0);
  EXPECT_EQ(game.memory().GetNumberOfCardsMatched(), 3);
  game.FindPairs(9);
  EXPECT_TRUE(game.RunUntil([&] { return !game.memory().IsActive(); }, 6.0));
}

TEST_F(MemoryGameTest, OnlyACompleteSavedGameIsLoaded) {
  BrainTrainingGame game;
  ZORDictionaryStorage store;
  game.OpenMemory();
  game.FindPairs(10);
  game.memory().SaveMyData(store);
  ZORBrainTrainingMemory loaded(nullptr);
  loaded.LoadMyData(store);
  loaded.LoadMyData(store);  // loading a second time must change nothing
  EXPECT_EQ(std::ssize(loaded.cardDataList()), Memory::NUM_CARDS);
  EXPECT_EQ(loaded.GetNumberOfCardsMatched(), 10);

  const std::string cards = store.GetString(Memory::CARD_LIST_DATA_STRING_KEY, "");
  const std::string facing = store.GetString(Memory::IS_FACING_FRONT_DATA_STRING_KEY, "");
  const std::pair<std::string, std::string> broken[] = {{cards, ""},
                                                        {cards, facing.substr(1)},
                                                        {cards + "1111", facing + "00"},
                                                        {"XX" + cards.substr(2), facing},
                                                        {cards, std::string(23, '0') + "1"}};
  for (const auto& [order, flags] : broken) {
    store.SetString(Memory::CARD_LIST_DATA_STRING_KEY, order);
    store.SetString(Memory::IS_FACING_FRONT_DATA_STRING_KEY, flags);
    loaded.LoadMyData(store);
    EXPECT_FALSE(loaded.HasGameInProgress()) << order << " " << flags;
  }
}

}  // namespace
}  // namespace ZOR
