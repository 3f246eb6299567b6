// make_objectives ASSETS writes the lists of objectives for the deals of events. Every run gives the same lists.
//
// The difficulty of a level is the share of a fair player's plays that meet its objective (see QuarrowFairPlayer.h).
// For each level, a deal and a limit are chosen whose share comes close to the wanted one. So every objective can be
// met. No deal comes twice in all lists.

#include <algorithm>
#include <atomic>
#include <cmath>

#include <cstdint>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <iterator>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/Random.h"
#include "quarrow/QuarrowFairPlayer.h"

namespace {

using namespace ZOR;

// The ids of the goals in assets/events/goals.
enum class Goal : int32_t {
  Win = 101,
  Moves = 102,
  Time = 103,
  Undos = 104,
  Hints = 105,
  NoUndo = 106,
  NoHint = 107,
  NoShuffle = 108
};
struct WeightedGoal {
  Goal goal;
  int weight;
};
constexpr WeightedGoal kGoals[] = {{Goal::Moves, 10}, {Goal::Time, 8},   {Goal::Win, 6},   {Goal::NoShuffle, 5},
                                   {Goal::Undos, 3},  {Goal::NoUndo, 2}, {Goal::Hints, 2}, {Goal::NoHint, 2}};

// The share of plays that meet the easiest and the hardest objectives, in percent.
constexpr int kEasyShare = 96;
constexpr int kHardShare = 25;
// The seconds for each move in levels with a time limit: in the hardest levels, and in the easiest ones.
constexpr float kShortSeconds = 3.5f;
constexpr float kLongSeconds = 6.0f;

struct Deal {
  int32_t number = 0;
  std::vector<QuarrowWin> wins;  // sorted by moves, the shortest first
  bool isTaken = false;

  int Share() const { return Percent(wins.size()); }
  int ShareWithoutShuffle() const {
    return Percent(static_cast<size_t>(std::ranges::count(wins, false, &QuarrowWin::wasShuffled)));
  }
  int ShareInMoves(int moves) const {
    return Percent(static_cast<size_t>(
        std::ranges::count_if(wins, [moves](const QuarrowWin& win) { return win.moves <= moves; })));
  }
  static int Percent(size_t plays) { return static_cast<int>(plays * 100 / kQuarrowPlays); }
};

struct Objective {
  size_t deal = 0;
  Goal goal = Goal::Win;
  int value = -1;  // the goal's limit, such as a number of moves; -1 for goals without one
  int share = 0;
};

std::vector<Deal> ReadDeals(const std::string& path) {
  std::ifstream file(path, std::ios::binary);
  const std::string bytes{std::istreambuf_iterator<char>(file), {}};
  constexpr size_t kRecord = QuarrowBoard::kCells + 1;
  std::vector<Deal> deals(bytes.size() / kRecord);
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> workers(std::max(1u, std::thread::hardware_concurrency() / 2));
  for (std::jthread& worker : workers) {
    worker = std::jthread([&] {
      for (size_t i; (i = next++) < deals.size();) {
        QuarrowBoard board;
        for (size_t cell = 0; cell < QuarrowBoard::kCells; ++cell) {
          board.cells[cell].number = static_cast<uint8_t>(bytes[i * kRecord + cell]);
        }
        deals[i] = {.number = static_cast<int32_t>(i) + 1, .wins = PlayOften(board, static_cast<int32_t>(i))};
        std::ranges::sort(deals[i].wins, {}, &QuarrowWin::moves);
      }
    });
  }
  workers.clear();
  return deals;
}

// 1 at the easiest levels, 0 at the hardest.
float Ease(int share) {
  return std::clamp(static_cast<float>(share - kHardShare) / (kEasyShare - kHardShare), 0.0f, 1.0f);
}

// How often the player may undo or ask for hints. At least twice, since the texts use the plural.
int HelpAllowed(int share) {
  return 2 + static_cast<int>(Ease(share) * 3.5f);
}

// Makes an objective for this deal. A limit of moves or time is set so that the wanted share of test plays keeps to the
// limit.
Objective Ask(const Deal& deal, Goal goal, int share) {
  Objective objective{.goal = goal, .share = deal.Share()};
  if (goal == Goal::NoShuffle) objective.share = deal.ShareWithoutShuffle();
  if (goal == Goal::Undos || goal == Goal::Hints) objective.value = HelpAllowed(share);
  if (goal != Goal::Moves && goal != Goal::Time) return objective;
  const size_t plays = static_cast<size_t>(share) * kQuarrowPlays / 100;
  if (plays == 0 || plays > deal.wins.size()) return {.goal = goal, .share = -1000};
  const int moves = deal.wins[plays - 1].moves;
  objective.share = deal.ShareInMoves(moves);
  objective.value = moves;
  if (goal == Goal::Time) {
    const float seconds = static_cast<float>(moves) * std::lerp(kShortSeconds, kLongSeconds, Ease(share));
    objective.value = static_cast<int>(std::ceil(seconds / 10.0f)) * 10;
  }
  return objective;
}

class Author {
 public:
  explicit Author(std::vector<Deal> deals) : deals(std::move(deals)) {}

  // Never picks the goal of the level before.
  Objective Level(int share) {
    Goal goal = last;
    while (goal == last) goal = DrawGoal();
    return Level(share, goal);
  }
  Objective Level(int share, Goal goal) {
    last = goal;
    const size_t start = static_cast<size_t>(random.Next(0, static_cast<int32_t>(deals.size())));
    std::optional<Objective> best;
    for (size_t i = 0; i < deals.size(); ++i) {
      const size_t index = (start + i) % deals.size();
      if (deals[index].isTaken) continue;
      Objective objective = Ask(deals[index], goal, share);
      objective.deal = index;
      if (!best || std::abs(objective.share - share) < std::abs(best->share - share)) best = objective;
      if (std::abs(best->share - share) <= 1) break;
    }
    deals[best->deal].isTaken = true;
    return *best;
  }

  int32_t NumberOf(const Objective& objective) const { return deals[objective.deal].number; }

 private:
  Goal DrawGoal() {
    int total = 0;
    for (const WeightedGoal& each : kGoals) total += each.weight;
    int drawn = random.Next(0, total);
    for (const WeightedGoal& each : kGoals) {
      if ((drawn -= each.weight) < 0) return each.goal;
    }
    return Goal::Win;
  }

  std::vector<Deal> deals;
  engine::Random random{1};
  Goal last = Goal::Win;
};

using Week = std::vector<Objective>;

// Levels get harder towards each souvenir. The first level after a souvenir is easy again, but the levels then get
// harder than those before.
Week SouvenirWeek(Author& author) {
  constexpr int kStages[][2] = {{95, 68}, {84, 55}, {76, 42}};
  Week week;
  for (const auto& [first, last] : kStages) {
    for (int level = 0; level < 10; ++level) week.push_back(author.Level(first + (last - first) * level / 9));
  }
  return week;
}

// The first five levels are very easy and show new players what objectives are. Holidays now have fewer than 50 levels,
// but players of an earlier version may still be in a longer holiday.
Week HolidayWeek(Author& author) {
  Week week;
  for (const Goal goal : {Goal::Win, Goal::Moves, Goal::Win, Goal::Time, Goal::Undos}) {
    week.push_back(author.Level(99, goal));
  }
  while (week.size() < 50) week.push_back(author.Level(92 - static_cast<int>(week.size() - 5) * 50 / 44));
  return week;
}

Week Levels(Author& author, int count, int easiest, int hardest) {
  Week week;
  for (int i = 0; i < count; ++i) week.push_back(author.Level(easiest + (hardest - easiest) * i / (count - 1)));
  return week;
}

void Write(const std::string& path, const std::string& about, const std::vector<Week>& weeks, const Author& author) {
  constexpr size_t kLevelsInLine = 10;
  std::ofstream file(path);
  file << "<!-- " << about << "\n     Written by tools/objectives. -->\n";
  file << "<ZOREventObjectiveScheduledCollection>\n  <scheduledObjectives>\n";
  for (const Week& week : weeks) {
    file << "    <yearObjectives weekObjectives=\"";
    for (size_t level = 0; level < week.size(); ++level) {
      if (level > 0) file << (level % kLevelsInLine == 0 ? ",\n        " : ", ");
      file << author.NumberOf(week[level]) << ' ' << static_cast<int32_t>(week[level].goal);
      if (week[level].value >= 0) file << ' ' << week[level].value;
    }
    file << "\"/>\n";
  }
  file << "  </scheduledObjectives>\n</ZOREventObjectiveScheduledCollection>\n";
  if (!file.flush()) {
    std::cerr << "make_objectives: " << path << " could not be written\n";
    std::exit(1);
  }
  std::cout << path << ": share of plays that meet each level of the first week:";
  for (const Objective& objective : weeks.front()) std::cout << ' ' << objective.share;
  std::cout << '\n';
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 2) {
    std::cerr << "make_objectives ASSETS\n";
    return 1;
  }
  constexpr int kWeeks = 53;
  const std::string assets = argv[1];
  Author author(ReadDeals(assets + "/deals/normal.bin"));

  // Makes the lists of the hardest and the easiest levels first, since few deals suit them and each deal is used only
  // once.
  const Week challenges = Levels(author, 60, 32, 22), easy = Levels(author, 100, 97, 90);
  const Week travel = Levels(author, 200, 85, 60);
  std::vector<Week> souvenirs, holidays;
  for (int week = 0; week < kWeeks; ++week) souvenirs.push_back(SouvenirWeek(author));
  for (int week = 0; week < kWeeks; ++week) holidays.push_back(HolidayWeek(author));

  Write(assets + "/events/travel/Objectives.xml",
        "What the deals of a journey ask for. Any of them may come at any level, so none is very easy or very hard.",
        {travel}, author);
  Write(assets + "/events/travel/SouvenirObjectives.xml",
        "What the deals of a journey to souvenirs ask for, a list for each week. Levels get harder towards each "
        "souvenir.",
        souvenirs, author);
  Write(assets + "/events/holiday/Objectives.xml",
        "What the deals of holidays ask for, a list for each week. Each begins with five very easy levels and gets "
        "harder.",
        holidays, author);
  Write(assets + "/events/holiday/EasyObjectives.xml",
        "Easy objectives for players who have missed one of a holiday's objectives twice.", {easy}, author);
  Write(assets + "/events/holiday/Challenges.xml", "What a holiday's challenge levels ask for.", {challenges}, author);
}
