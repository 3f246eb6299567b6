#include "gamelogic/ZORGameState.h"

#include <gtest/gtest.h>

#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORGameLogicState.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"

namespace ZOR {
namespace {

struct State : ZORGameState {
  void SaveUndoStack(ZAVIStorageWriter& writer) override { writer.SetString(MOVES_KEY, SerializeMoves(movesStack)); }
  void LoadUndoStack(ZAVIStorageReader& reader) override {
    movesStack = DeserializeMoves(reader.GetString(MOVES_KEY, ""));
  }
};

class ZORGameStateTest : public testing::Test {
 protected:
  ZORGameStateTest() {
    State state;
    state.layoutId = 1;
    state.cards = {{1, 4, 0, 0}, {6, 2, -1, -1}};
    state.movesStack = {{3, 12, 1, -1, false, 1.5f}, {0, 3, 1, 2, false, 2.25f}};
    state.SaveMyData(store);
  }
  State Load() {
    State state;
    state.LoadMyData(store);
    return state;
  }
  ZORDictionaryStorage store;
};

TEST_F(ZORGameStateTest, ComesBackWithItsCardsAndMoves) {
  EXPECT_EQ(store.GetString("GameStateCards", ""), "1 4 0 0 6 2 -1 -1 ");
  const State loaded = Load();
  EXPECT_FALSE(loaded.loadingError());
  EXPECT_EQ(loaded.cards, (std::vector<ZORGameStateCard>{{1, 4, 0, 0}, {6, 2, -1, -1}}));
  ASSERT_EQ(loaded.movesStack.size(), 2u);
  EXPECT_EQ(loaded.movesStack.back(), (ZORMoveData{0, 3, 1, 2, false, 2.25f}));
  // Old saves contain only the moves that can be undone, not all moves.
  EXPECT_EQ(loaded.totalMovesStack, loaded.movesStack);
}

TEST_F(ZORGameStateTest, TellsWhereTheCardsOfTheTableLie) {
  struct : ZORGameLogicState {
    std::shared_ptr<ZORDealBase> currDealBase() const override { return deal; }
    void currDealBase(std::shared_ptr<ZORDealBase> value) override { deal = std::move(value); }
    std::shared_ptr<ZORDealBase> deal;
  } logicState;
  TableGame game("AS 2S -- 5H 3S 4S 5S  6S AD 2D 3D 4D 5D 6D  AC 2C 3C 4C 5C 6C AH  2H 3H 4H 6H -- -- --");
  State state;
  state.PopulateFromCurrentGame(*game.playfield(), logicState);
  EXPECT_TRUE(state.cards.empty()) << "without a deal";

  logicState.deal = engine::Make<QuarrowDeal>();
  state.PopulateFromCurrentGame(*game.playfield(), logicState);
  EXPECT_EQ(state.cards.size(), 52u);
  for (const ZORGameStateCard& card : state.cards) {
    if (card.suit != static_cast<int32_t>(ZORCardSuit::Hearts)) continue;
    if (card.rank == 5) {
      EXPECT_EQ(card, (ZORGameStateCard{5, card.suit, 3, 0, ZORGameStateCard::SIDE_SHOWING_FRONT}));
    } else if (card.rank > 6) {
      EXPECT_EQ(card.stackIndex, -1);
    }
  }
}

TEST_F(ZORGameStateTest, ABrokenStoreIsNoGame) {
  const std::pair<const char*, const char*> broken[] = {
      {"GameStateCards", "1 4 0 0 6 2 1"},
      {"GameStateCards", ""},
      {"GameStateUndos", "{\"moveData\":[{\"fromStackIdx\":"},
      {"GameStateTotalMoves", "{\"moveData\":7}"},
  };
  for (const auto& [key, text] : broken) {
    const std::string whole = store.GetString(key, "");
    store.SetString(key, text);
    EXPECT_TRUE(Load().loadingError()) << key << ": " << text;
    store.SetString(key, whole);
  }
  store.DeleteKey("GameStateLayoutId");
  EXPECT_TRUE(Load().loadingError());
}

}  // namespace
}  // namespace ZOR
