#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"

#include <gtest/gtest.h>

#include "foundation/ZORDictionaryStorage.h"
#include "gamelogic/ZORGameWonResult.h"

namespace ZOR {
namespace {

using Board = ZORWinDealLeaderboard;

// Returns the names with their values, the best first, as in "Ann 900, Me 800".
std::string Text(const Board& board) {
  std::string text;
  for (const ZORWinDealLeaderboardEntry& entry : board.entries()) {
    if (!text.empty()) text += ", ";
    const bool byMoves = board.leaderboardType() == Board::LeaderboardType::BestMoves;
    text += entry.name() + " " + std::to_string(byMoves ? entry.moves() : entry.score());
  }
  return text;
}

TEST(ZORWinDealLeaderboard, EntersWinsInOrder) {
  using enum ZORWinDealLeaderboardType;
  struct {
    ZORWinDealLeaderboardType type;
    std::vector<std::pair<const char*, int32_t>> before;
    int32_t value;
    int32_t rank;
    const char* after;
  } const cases[] = {
      {BestScore, {{"A", 900}, {"B", 800}, {"C", 700}}, 800, 2, "A 900, Me 800, B 800, C 700"},
      {BestScore, {{"A", 900}, {"B", 800}}, 100, -1, "A 900, B 800, Me 100"},  // there are only two places
      {BestScore, {{"A", 900}, {"B", 800}, {"Old", 700}}, 850, 2, "A 900, Me 850, B 800"},
      {BestScore, {{"Me", 900}, {"B", 800}}, 850, -1, "Me 900, B 800"},
      {BestMoves, {{"Me", 40}, {"B", 50}}, 40, -1, "Me 40, B 50"},
      {BestMoves, {{"Me", 40}, {"B", 50}}, 39, 1, "Me 39, B 50"},
      {FirstPlay, {}, 5, 1, "Me 5"},
  };
  for (const auto& c : cases) {
    Board board(c.type);
    board.numSlots(2);
    for (const auto& [name, value] : c.before) board.AddEntry({name, value, 60, value});
    const ZORGameWonResult result({.score = c.value, .time = 60, .moves = c.value});
    EXPECT_EQ(board.UpdateWithResults(result, {"Me", "Old"}), c.rank) << c.after;
    EXPECT_EQ(Text(board), c.after);
    EXPECT_EQ(board.UpdateWithResults(result, {""}), -1);
  }
}

TEST(ZORWinDealLeaderboard, RanksTimesOnTheBoardOfScores) {
  Board board(Board::LeaderboardType::BestScore);
  EXPECT_EQ(board.GetBestValue(Board::SortedValue::Time, Board::SortedDir::Descending), INT32_MAX);
  board.AddEntry({"A", 900, 75, 40});
  board.AddEntry({"M\te\n", 800, 60, 40});
  board.AddEntry({"C", 700, 55, 40});
  EXPECT_EQ(board.GetTimeRank({"Me"}), 2);
  EXPECT_EQ(board.GetTimeRank({"Nobody"}), -1);
  EXPECT_EQ(board.GetBestValue(Board::SortedValue::Time, Board::SortedDir::Descending), 55);
}

TEST(ZORWinDealLeaderboard, AWrongCountInTheStoreEndsWithTheEntries) {
  Board board(Board::LeaderboardType::BestMoves);
  board.AddEntry({"A", 900, 75, 40});
  ZORDictionaryStorage store;
  board.SaveMyData(store);
  store.SetInt("NumEntries", 2'000'000'000);
  Board loaded(Board::LeaderboardType::BestScore);
  loaded.LoadMyData(store);
  EXPECT_EQ(loaded.ToString(), board.ToString());
}

}  // namespace
}  // namespace ZOR
