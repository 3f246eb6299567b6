#include <benchmark/benchmark.h>

#include "engine/core/Random.h"
#include "quarrow/QuarrowDealOrder.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"

namespace ZOR {
namespace {

void UsefulMoves(benchmark::State& state) {
  const QuarrowBoard board = GetShuffledDeal(1, QuarrowAces::InFirstColumn);
  for (auto _ : state) benchmark::DoNotOptimize(GetUsefulMovesList(board));
}
BENCHMARK(UsefulMoves);

void LockedCards(benchmark::State& state) {
  const QuarrowBoard board = GetShuffledDeal(1, QuarrowAces::AtRandom);
  for (auto _ : state) benchmark::DoNotOptimize(board.GetNumLockedCards(QuarrowLoneAces::Movable));
}
BENCHMARK(LockedCards);

void WholeDealAtRandom(benchmark::State& state) {
  const QuarrowBoard deal = GetShuffledDeal(1, QuarrowAces::AtRandom);
  engine::Random random(1);
  for (auto _ : state) {
    QuarrowBoard board = deal;
    for (int round = 0; round < 2; ++round) {
      for (auto moves = GetUsefulMovesList(board); !moves.empty(); moves = GetUsefulMovesList(board)) {
        board.Move(moves[random.Next(0, moves.size())]);
      }
      if (round == 0) PerformMiniShuffle(board, deal);
    }
    benchmark::DoNotOptimize(board);
  }
}
BENCHMARK(WholeDealAtRandom);

}  // namespace
}  // namespace ZOR
