#include <gtest/gtest.h>

#include <cmath>
#include <span>

#include "engine/audio/Audio.h"
#include "harness/TableGame.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowFairPlayer.h"
#include "quarrow/QuarrowTableauCardStack.h"

namespace ZOR {
namespace {

// Returns the loudness in decibels below full scale. The loudest 0.4 seconds count, since the ear takes that long to
// judge.
double LoudnessOf(std::span<const int16_t> samples) {
  constexpr size_t kWindow = 2 * 4 * engine::Audio::kSilentFrequency / 10, kStep = kWindow / 4;
  double loudest = 1e-9;
  for (size_t at = 0; at + kWindow <= samples.size(); at += kStep) {
    double sum = 0.0;
    for (const int16_t sample : samples.subspan(at, kWindow)) sum += std::pow(sample / 32768.0, 2.0);
    loudest = std::max(loudest, sum / kWindow);
  }
  return 10.0 * std::log10(loudest);
}

TEST(SoundOfADealTest, GetsLouderFromCardsOverRowsToTheWin) {
  AlmostWonGame game;
  const auto deal = QuarrowDeal::CreateNumberedDeal(1);
  QuarrowBoard board = deal->GetBoard();
  const std::vector<QuarrowMove> moves = FindSolution(board);
  deal->SetType(ZORDealBase::Type::Random);
  std::vector<int16_t> samples;
  engine::Audio::Record(&samples);
  game.logic()->DealGame(deal, false);
  game.Step();
  ASSERT_TRUE(game.RunUntil([&] { return game.logic()->gameState() == ZORGameLogic::State::Normal; }));
  game.Run(1.0);

  size_t firstCards = 0, win = 0;
  for (const QuarrowMove move : moves) {
    if (move == moves[5]) firstCards = samples.size();
    win = samples.size();
    game.Tap(game.logic()
                 ->GetTableau(QuarrowBoard::Row(move.from), QuarrowBoard::Column(move.from))
                 ->GetTopCard()
                 ->object());
    board.Move(move);
    game.Run(board.HasGameBeenWon() ? 3.0 : 1.2);
  }
  engine::Audio::Record(nullptr);
  ASSERT_TRUE(board.HasGameBeenWon());
  const std::span<const int16_t> all = samples;
  const double rows = LoudnessOf(all.first(win));
  EXPECT_GT(rows, LoudnessOf(all.first(firstCards)) + 1.0) << "dealing and the first moves";
  EXPECT_GT(LoudnessOf(all.subspan(win)), rows + 3.0);
  EXPECT_LT(std::ranges::max(samples), 32000) << "it is cut off";
}

TEST(SoundOfADealTest, FourRowsInASecondAreNotTooLoud) {
  TableGame game("AS 2S 3S 4S 5S -- 6H AH 2H 3H 4H 5H -- 6S AC 2C 3C 4C 5C -- 6D AD 2D 3D 4D 5D -- 6C");
  std::vector<int16_t> samples;
  engine::Audio::Record(&samples);
  for (const char* card : {"6S", "6H", "6C", "6D"}) {
    game.Tap(game.Card(card)->object());
    game.Run(0.2);
  }
  game.Run(2.0);
  engine::Audio::Record(nullptr);
  ASSERT_TRUE(game.logic()->GetBoard().HasGameBeenWon());
  EXPECT_LT(std::ranges::max(samples), 32000) << "it is cut off";
}

}  // namespace
}  // namespace ZOR
