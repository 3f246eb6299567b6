// Makes the two files of numbered deals: make_deals NORMAL_FILE HARD_FILE. They come out the same on every machine.
//
// A record is the 28 cells of a deal as bytes, then its win rate in percent: the share of kPlays simulated plays that a
// fair player wins. This player knows the rules and looks one move ahead: of the moves that the game itself would hint
// at, he makes the one after which the most moves are open and the most cards are locked, where an open move counts
// twice as much as a locked card and his eye may be wrong by as much as one open move. When he is stuck he takes the
// mini-shuffle; when he is stuck again, he has lost. Deals that he hardly ever wins are left out, so that every deal
// can be won.

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <fstream>
#include <iostream>
#include <set>
#include <thread>
#include <vector>

#include "engine/core/Random.h"
#include "foundation/ListExtensions.h"
#include "quarrow/QuarrowDealOrder.h"
#include "quarrow/QuarrowMiniShuffle.h"
#include "quarrow/QuarrowMoveFinder.h"

namespace {

using namespace ZOR;

constexpr size_t kDeals = 10000;
constexpr int kPlays = 300;
constexpr int kLowestWinRate = 5;

struct RatedDeal {
  QuarrowBoard board;
  int winRate = 0;
};

QuarrowMove ChooseMove(const QuarrowBoard& board, const QuarrowUsefulMoves& moves, engine::Random& random) {
  if (moves.size() == 1) return moves[0];
  QuarrowMove best;
  int bestValue = -1;
  for (const QuarrowMove& move : moves) {
    QuarrowBoard after = board;
    after.Move(move);
    const int value = GetUsefulMovesList(after).size() * 4 + after.GetNumLockedCards(QuarrowLoneAces::Movable) * 2 +
                      random.Next(0, 5);
    if (value <= bestValue) continue;
    best = move;
    bestValue = value;
  }
  return best;
}

bool PlayAndWin(const QuarrowBoard& deal, engine::Random& random) {
  QuarrowBoard board = deal;
  for (bool shuffled = false;; shuffled = true) {
    for (auto moves = GetUsefulMovesList(board); !moves.empty(); moves = GetUsefulMovesList(board)) {
      board.Move(ChooseMove(board, moves, random));
    }
    if (board.HasGameBeenWon()) return true;
    if (shuffled) return false;
    PerformMiniShuffle(board, deal);
  }
}

RatedDeal MakeDeal(int32_t seed, QuarrowAces aces) {
  engine::Random random(seed);
  RatedDeal deal;
  for (int i = 0; i < QuarrowBoard::kCards; ++i) deal.board.cells[i].number = static_cast<uint8_t>(i);
  ListExtensions::SortShuffle(deal.board.cells, random);
  if (aces == QuarrowAces::InFirstColumn) MoveAllAcesFirst(deal.board);
  int wins = 0;
  for (int play = 0; play < kPlays; ++play) wins += PlayAndWin(deal.board, random);
  deal.winRate = (wins * 100 + kPlays / 2) / kPlays;
  return deal;
}

// The deals of the seeds from first on, one after the other, by all processors.
std::vector<RatedDeal> MakeDeals(int32_t first, size_t count, QuarrowAces aces) {
  std::vector<RatedDeal> deals(count);
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> workers(std::max(1u, std::thread::hardware_concurrency()));
  for (std::jthread& worker : workers) {
    worker = std::jthread([&] {
      for (size_t i; (i = next++) < count;) deals[i] = MakeDeal(first + static_cast<int32_t>(i), aces);
    });
  }
  workers.clear();
  return deals;
}

bool WriteFile(const char* path, int32_t firstSeed, QuarrowAces aces) {
  std::string bytes;
  std::set<std::array<QuarrowCard, QuarrowBoard::kCells>> written;
  int bands[11] = {};
  while (written.size() < kDeals) {
    constexpr size_t kBatch = 1000;
    for (const RatedDeal& deal : MakeDeals(firstSeed, kBatch, aces)) {
      if (written.size() == kDeals || deal.winRate < kLowestWinRate) continue;
      if (!written.insert(deal.board.cells).second) continue;
      for (const QuarrowCard card : deal.board.cells) bytes += static_cast<char>(card.number);
      bytes += static_cast<char>(deal.winRate);
      ++bands[deal.winRate / 10];
    }
    firstSeed += kBatch;
  }
  std::cout << path << ": deals by win rate, in steps of ten percent:";
  for (const int count : bands) std::cout << ' ' << count;
  std::cout << '\n';
  return static_cast<bool>(std::ofstream(path, std::ios::binary) << bytes << std::flush);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) {
    std::cerr << "make_deals NORMAL_FILE HARD_FILE\n";
    return 1;
  }
  const bool done =
      WriteFile(argv[1], 0, QuarrowAces::InFirstColumn) && WriteFile(argv[2], 1 << 30, QuarrowAces::AtRandom);
  if (!done) std::cerr << "make_deals: a file could not be written\n";
  return done ? 0 : 1;
}
