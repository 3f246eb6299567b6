#include <gtest/gtest.h>

#include <set>

#include "cards/ZORDealAsset.h"
#include "engine/assets/Assets.h"
#include "harness/FreshGame.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowDealCollection.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"

namespace ZOR {
namespace {

// Plays on from a board in every possible way, until no card can move.
struct AllWays {
  explicit AllWays(const QuarrowBoard& board) { Play(board, 0); }

  void Play(const QuarrowBoard& board, int moves) {
    if (!seen.insert(board.cells).second) return;
    const QuarrowUsefulMoves useful = GetUsefulMovesList(board);
    if (useful.empty()) {
      ends.push_back(board);
      longest = std::max(longest, moves);
    }
    for (const QuarrowMove& move : useful) {
      QuarrowBoard after = board;
      after.Move(move);
      Play(after, moves + 1);
    }
  }
  bool AllWin() const {
    return std::all_of(ends.begin(), ends.end(), [](const QuarrowBoard& end) { return end.HasGameBeenWon(); });
  }

  std::set<std::array<QuarrowCard, QuarrowBoard::kCells>> seen;
  std::vector<QuarrowBoard> ends;
  int longest = 0;
};

class TutorialDeals : public FreshGame {
 protected:
  static std::shared_ptr<QuarrowDeal> Load(const std::string& name) {
    const auto asset = engine::Assets::Load<ZORDealAsset>("deals/" + name);
    if (!asset) return engine::Make<QuarrowDeal>();
    return QuarrowDeal::CreateTutorialDeal(asset->GetEncodedStringForDeal(), asset->extraText);
  }
  static QuarrowBoard MiniShuffle(const QuarrowDeal& deal, const QuarrowBoard& board) {
    std::vector<QuarrowCard> cards = GetMiniShuffleCards(board);
    EXPECT_TRUE(deal.PerformCustomMiniShuffle(0, cards));
    QuarrowBoard after = board;
    PerformMoves(after, GetMiniShuffleMoves(board, cards));
    return after;
  }
};

TEST_F(TutorialDeals, TheFirstIsWonWhateverThePlayerDoes) {
  const auto deal = Load("Tutorial1");
  ASSERT_TRUE(deal->IsValidDeal());
  QuarrowBoard board = deal->GetBoard();
  const AllWays ways(board);
  EXPECT_TRUE(ways.AllWin());
  EXPECT_LE(ways.longest, 10);
  EXPECT_TRUE(AllWays(MiniShuffle(*deal, board)).AllWin());
  for (int i = 0; i < 3; ++i) {
    ASSERT_EQ(GetUsefulMovesList(board).size(), 1);
    board.Move(GetUsefulMovesList(board)[0]);
  }
}

TEST_F(TutorialDeals, TheSecondBeginsWithASixThatLeavesAUsefulGap) {
  const auto deal = Load("Tutorial2");
  ASSERT_TRUE(deal->IsValidDeal());
  const QuarrowBoard board = deal->GetBoard();
  int dead = 0;
  for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
    dead += board.GetDesiredRankForGapImage(cell) == ZORCardRank::Seven;
  }
  EXPECT_EQ(dead, 3);
  const QuarrowUsefulMoves moves = GetUsefulMovesList(board);
  ASSERT_EQ(moves.size(), 1);
  EXPECT_TRUE(board.cells[moves[0].from].IsSix());
  EXPECT_TRUE(board.cells[moves[0].from + 1].IsGap());
  EXPECT_TRUE(AllWays(board).AllWin());
  EXPECT_TRUE(AllWays(MiniShuffle(*deal, board)).AllWin());
}

TEST_F(TutorialDeals, TheThirdIsOnlyWonWithItsMiniShuffle) {
  const auto deal = Load("Tutorial3");
  ASSERT_TRUE(deal->IsValidDeal());
  const AllWays ways(deal->GetBoard());
  EXPECT_LE(ways.longest, 8);
  for (const QuarrowBoard& stuck : ways.ends) {
    EXPECT_FALSE(stuck.HasGameBeenWon());
    EXPECT_TRUE(AllWays(MiniShuffle(*deal, stuck)).AllWin());
  }
}

TEST_F(TutorialDeals, TheNextOnesAreEasyAndGetHarder) {
  float winRate = 1.0f;
  for (int32_t index = 0; index < 5; ++index) {
    const auto deal = QuarrowDeal::CreateDealWithIndex(index, QuarrowDeal::Type::Random, false);
    EXPECT_LT(deal->winRate(), winRate);
    winRate = deal->winRate();
  }
  EXPECT_GE(winRate, 0.75f);
}

TEST_F(TutorialDeals, TheHardTrialIsHardModeButEasilyWon) {
  const auto deal = Load("HardTrial");
  ASSERT_TRUE(deal->IsValidDeal());
  const QuarrowBoard board = deal->GetBoard();
  for (int row = 0; row < QuarrowBoard::kRows; ++row) EXPECT_FALSE(board.cells[QuarrowBoard::Cell(row, 0)].IsAce());
  EXPECT_NEAR(MeasureWinRate(board, 1), 98, 2);
}

// New players get some easy deals after the tutorial. These aren't among the first numbered deals, which players may
// choose later and shouldn't know already.
TEST_F(TutorialDeals, EasyDealsFollowThatAreNotAmongTheFirstNumbers) {
  const AlmostWonGame game;
  const std::vector<int32_t>& indexes = QuarrowGameManager::AsGM()->postTutorialInitialDeals;
  EXPECT_EQ(std::set(indexes.begin(), indexes.end()).size(), 5u);
  for (const int32_t index : indexes) {
    EXPECT_GE(index, 1000);
    EXPECT_GE(QuarrowDeal::CreateDealWithIndex(index, ZORDealBase::Type::Random, false)->winRate(), 0.75f);
  }
}

}  // namespace
}  // namespace ZOR
