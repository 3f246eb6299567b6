// make_deals FOLDER has made the files in assets/deals. Players know deals by their number or day, so these files must
// never change again, not even by a byte. Each deal takes 29 bytes: its 28 cells, then its win rate in percent (see
// QuarrowFairPlayer.h).

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <fstream>
#include <iostream>
#include <optional>
#include <set>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/Random.h"
#include "foundation/ListExtensions.h"
#include "quarrow/QuarrowDealOrder.h"
#include "quarrow/QuarrowFairPlayer.h"

namespace {

using namespace ZOR;

struct RatedDeal {
  QuarrowBoard board;
  int winRate = 0;
  int seedOfOtherPlays = 0;
};

// Says which deals go into one of the files, and how many.
struct Collection {
  const char* name;
  int32_t firstSeed;
  QuarrowAces aces;
  size_t count;
  bool (*suits)(const RatedDeal& deal);
};

// Leaves out deals that a simulated player hardly ever wins, so that every deal can be won.
bool SuitsANumber(const RatedDeal& deal) {
  return deal.winRate >= 5;
}

// A daily deal must not be too hard, since the gold trophy needs a win on every day of a month. Winning without the
// mini-shuffle must be possible too, since the best crown needs such a win.
bool SuitsADay(const RatedDeal& deal) {
  return deal.winRate >= 40 && deal.winRate <= 90 &&
         MeasureWinRate(deal.board, deal.seedOfOtherPlays, QuarrowShuffles::None) >= 5;
}

constexpr size_t kDaysInFourYears = 1461;
constexpr Collection kCollections[] = {
    {"normal.bin", 0, QuarrowAces::InFirstColumn, 10000, SuitsANumber},
    {"hard.bin", 1 << 30, QuarrowAces::AtRandom, 10000, SuitsANumber},
    {"normaldays.bin", 1 << 28, QuarrowAces::InFirstColumn, kDaysInFourYears, SuitsADay},
    {"harddays.bin", 1 << 29, QuarrowAces::AtRandom, kDaysInFourYears, SuitsADay},
};
// The win rates of the first five numbered deals, with which many players begin. The deals after the tutorial are
// chosen in assets/areas/managers.xml.
constexpr int kFirstWinRates[] = {95, 90, 85, 80, 75};

// Makes a deal and measures its win rate. Returns nothing if the collection doesn't accept the deal.
std::optional<RatedDeal> MakeDeal(int32_t seed, const Collection& collection) {
  engine::Random random(seed);
  RatedDeal deal;
  for (int i = 0; i < QuarrowBoard::kCards; ++i) deal.board.cells[i].number = static_cast<uint8_t>(i);
  ListExtensions::SortShuffle(deal.board.cells, random);
  if (collection.aces == QuarrowAces::InFirstColumn) MoveAllAcesFirst(deal.board);
  deal.winRate = MeasureWinRate(deal.board, random.Next());
  deal.seedOfOtherPlays = random.Next();
  if (!collection.suits(deal)) return std::nullopt;
  return deal;
}

// Makes a deal for each seed from "first" on. All processors share the work.
std::vector<std::optional<RatedDeal>> MakeDeals(int32_t first, size_t count, const Collection& collection) {
  std::vector<std::optional<RatedDeal>> deals(count);
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> workers(std::max(1u, std::thread::hardware_concurrency()));
  for (std::jthread& worker : workers) {
    worker = std::jthread([&] {
      for (size_t i; (i = next++) < count;) deals[i] = MakeDeal(first + static_cast<int32_t>(i), collection);
    });
  }
  workers.clear();
  return deals;
}

std::vector<RatedDeal> ChooseDeals(const Collection& collection) {
  constexpr size_t kBatch = 1000;
  std::vector<RatedDeal> chosen;
  std::set<std::array<QuarrowCard, QuarrowBoard::kCells>> seen;
  for (int32_t seed = collection.firstSeed; chosen.size() < collection.count; seed += kBatch) {
    for (const std::optional<RatedDeal>& deal : MakeDeals(seed, kBatch, collection)) {
      if (deal && seen.insert(deal->board.cells).second) chosen.push_back(*deal);
    }
  }
  chosen.resize(collection.count);
  return chosen;
}

void PutEasyDealsFirst(std::vector<RatedDeal>& deals) {
  auto place = deals.begin();
  for (const int winRate : kFirstWinRates) {
    const auto has = [winRate](const RatedDeal& deal) { return deal.winRate == winRate; };
    const auto found = std::find_if(place, deals.end(), has);
    if (found != deals.end()) std::iter_swap(place++, found);
  }
}

bool WriteDeals(const std::string& path, const std::vector<RatedDeal>& deals) {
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
  if (argc != 2) {
    std::cerr << "make_deals FOLDER\n";
    return 1;
  }
  for (const Collection& collection : kCollections) {
    std::vector<RatedDeal> deals = ChooseDeals(collection);
    if (collection.suits == SuitsANumber) PutEasyDealsFirst(deals);
    if (WriteDeals(std::string(argv[1]) + "/" + collection.name, deals)) continue;
    std::cerr << "make_deals: " << collection.name << " could not be written\n";
    return 1;
  }
}
