// Makes the two files of numbered deals: make_deals NORMAL_FILE HARD_FILE. They come out the same on every machine. A
// record is the 28 cells of a deal as bytes, then its win rate in percent, see FairPlayer.h.

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <fstream>
#include <iostream>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include "FairPlayer.h"
#include "engine/core/Random.h"
#include "foundation/ListExtensions.h"
#include "quarrow/QuarrowDealOrder.h"

namespace {

using namespace ZOR;

constexpr size_t kDeals = 10000;
// Deals that a fair player hardly ever wins are left out, so that every deal can be won.
constexpr int kLowestWinRate = 5;
// The first deals of a file: those that a new player gets after the tutorial.
constexpr int kFirstWinRates[] = {95, 90, 85, 80, 75};

struct RatedDeal {
  QuarrowBoard board;
  int winRate = 0;
};

RatedDeal MakeDeal(int32_t seed, QuarrowAces aces) {
  engine::Random random(seed);
  RatedDeal deal;
  for (int i = 0; i < QuarrowBoard::kCards; ++i) deal.board.cells[i].number = static_cast<uint8_t>(i);
  ListExtensions::SortShuffle(deal.board.cells, random);
  if (aces == QuarrowAces::InFirstColumn) MoveAllAcesFirst(deal.board);
  deal.winRate = MeasureWinRate(deal.board, random.Next());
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

std::vector<RatedDeal> ChooseDeals(int32_t firstSeed, QuarrowAces aces) {
  constexpr size_t kBatch = 1000;
  std::vector<RatedDeal> chosen;
  std::set<std::array<QuarrowCard, QuarrowBoard::kCells>> seen;
  for (int32_t seed = firstSeed; chosen.size() < kDeals; seed += kBatch) {
    for (const RatedDeal& deal : MakeDeals(seed, kBatch, aces)) {
      if (deal.winRate >= kLowestWinRate && seen.insert(deal.board.cells).second) chosen.push_back(deal);
    }
  }
  chosen.resize(kDeals);
  auto place = chosen.begin();
  for (const int winRate : kFirstWinRates) {
    const auto has = [winRate](const RatedDeal& deal) { return deal.winRate == winRate; };
    const auto found = std::find_if(place, chosen.end(), has);
    if (found != chosen.end()) std::iter_swap(place++, found);
  }
  return chosen;
}

bool WriteDeals(const char* path, const std::vector<RatedDeal>& deals) {
  std::string bytes;
  int bands[11] = {};
  for (const RatedDeal& deal : deals) {
    for (const QuarrowCard card : deal.board.cells) bytes += static_cast<char>(card.number);
    bytes += static_cast<char>(deal.winRate);
    ++bands[deal.winRate / 10];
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
  const bool done = WriteDeals(argv[1], ChooseDeals(0, QuarrowAces::InFirstColumn)) &&
                    WriteDeals(argv[2], ChooseDeals(1 << 30, QuarrowAces::AtRandom));
  if (!done) std::cerr << "make_deals: a file could not be written\n";
  return done ? 0 : 1;
}
