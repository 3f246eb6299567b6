// The rows of the statistics menu, and the figures that are sent to analytics.

#include "daily/ZORDailyChallengesManager.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "goals/progression/ZORProgressionManager.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMenuRows.h"
#include "quarrow/QuarrowStatistics.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Stats = QuarrowStatistics;

// Finds the statistics of either normal or hard mode. A base key like "wins" is the same for both modes.
class Mode {
 public:
  Mode(const Stats& argStats, bool argIsHard) : stats(argStats), isHard(argIsHard) {}

  const Stats::Record& Get(const char* baseKey) const { return *stats.GetRecord(Key(baseKey)); }
  int32_t Count(const char* baseKey) const { return stats.GetSingleIntRecord(Key(baseKey))->value(); }
  const Stats::AverageRecord& Average(const char* baseKey) const { return *stats.GetAverageRecord(Key(baseKey)); }

 private:
  std::string Key(const char* baseKey) const { return Stats::GetStatKeyForGameMode(isHard, baseKey); }

  const Stats& stats;
  const bool isHard;
};

// --- The statistics menu ---

std::string Value(const Mode& mode, const char* baseKey) {
  return mode.Get(baseKey).ValueString();
}
std::string Rounded(const Mode& mode, const char* baseKey) {
  return mode.Average(baseKey).IntValueString();
}
// Returns a text like "3 (75.00%)".
std::string WithShare(const Mode& mode, const char* baseKey, int32_t whole) {
  const std::string value = Value(mode, baseKey);
  if (whole < 1) return value;
  const float share = static_cast<float>(mode.Count(baseKey)) / static_cast<float>(whole);
  return engine::Format("{0} ({1})", value,
                        ZORLocalization::ToPercent(share, Stats::GetWinPercentagePrecisionForGames(whole)));
}
std::string WithShareOfGames(const Mode& mode, const char* baseKey) {
  return WithShare(mode, baseKey, mode.Count(Stats::STAT_WINS) + mode.Count(Stats::STAT_LOSSES));
}
std::string WithShareOfWins(const Mode& mode, const char* baseKey) {
  return WithShare(mode, baseKey, mode.Count(Stats::STAT_WINS));
}

struct ModeFigure {
  const char* id;
  LocString name;
  const char* baseKey;
  std::string (*read)(const Mode& mode, const char* baseKey) = Value;
};
const ModeFigure MODE_FIGURES[] = {
    {"WonGames", LocKey::ZOR::GAMES_WON, Stats::STAT_WINS, WithShareOfGames},
    {"LostGames", LocKey::ZOR::GAMES_LOST, Stats::STAT_LOSSES},
    {"HighScore", LocKey::ZOR::HIGH_SCORE, Stats::STAT_BEST_SCORE},
    {"AverageScore", LocKey::ZOR::AVERAGE_SCORE, Stats::STAT_AVG_SCORE, Rounded},
    {"CurrentWinningStreak", LocKey::ZOR::CURRENT_WINNING_STREAK, Stats::STAT_CURR_WIN_STREAK},
    {"LongestWinningStreak", LocKey::ZOR::LONGEST_WINNING_STREAK, Stats::STAT_BEST_WIN_STREAK},
    {"FewestWinningMoves", LocKey::ZOR::FEWEST_WINNING_MOVES, Stats::STAT_FEWEST_MOVES},
    {"MostWinningMoves", LocKey::ZOR::MOST_WINNING_MOVES, Stats::STAT_MOST_MOVES},
    {"AverageWinningMoves", LocKey::ZOR::AVERAGE_WINNING_MOVES, Stats::STAT_AVG_MOVES, Rounded},
    {"StatWinsNoUndo", LocKey::ZOR::STAT_WINS_NO_UNDO, Stats::STAT_WINS_NO_UNDO},
    {"StatWinsNoShuffle", LocKey::Game::STAT_WINS_NO_SHUFFLE, Stats::STAT_WINS_NO_SHUFFLE, WithShareOfWins},
    {"StatWinsOneShuffle", LocKey::Game::STAT_WINS_ONE_SHUFFLE, Stats::STAT_WINS_ONE_SHUFFLE, WithShareOfWins},
    {"ShortestWinningTime", LocKey::ZOR::SHORTEST_WINNING_TIME, Stats::STAT_BEST_TIME},
    {"LongestWinningTime", LocKey::ZOR::LONGEST_WINNING_TIME, Stats::STAT_WORST_TIME},
    {"AverageWinningTime", LocKey::ZOR::AVERAGE_WINNING_TIME, Stats::STAT_AVG_TIME},
};

// Don't store this reference, because loading a saved game creates new statistics.
const Stats& Current() {
  return *QuarrowGameManager::AsGM()->gameLogic->stats();
}

// --- For analytics ---

engine::Json Plain(const Mode& mode, const char* baseKey) {
  const auto* average = dynamic_cast<const Stats::AverageRecord*>(&mode.Get(baseKey));
  return average ? engine::Json(average->value()) : engine::Json(mode.Count(baseKey));
}
engine::Json WinsAndLosses(const Mode& mode, const char*) {
  return mode.Count(Stats::STAT_WINS) + mode.Count(Stats::STAT_LOSSES);
}
engine::Json Sum(const Mode& mode, const char* baseKey) {
  return mode.Average(baseKey).sum();
}

struct PlayerStat {
  const char* name;
  const char* baseKey;
  engine::Json (*read)(const Mode& mode, const char* baseKey) = Plain;
};
constexpr PlayerStat PLAYER_STATS[] = {
    {"stat_totaltime", Stats::STAT_TOTAL_TIME},           {"stat_totalwins", Stats::STAT_WINS},
    {"stat_totalwinsandlosses", nullptr, WinsAndLosses},  {"stat_totalwintime", Stats::STAT_AVG_TIME, Sum},
    {"stat_winnoundos", Stats::STAT_WINS_NO_UNDO},        {"stat_winnoshuffle", Stats::STAT_WINS_NO_SHUFFLE},
    {"stat_winoneshuffle", Stats::STAT_WINS_ONE_SHUFFLE}, {"stat_shortestwintime", Stats::STAT_BEST_TIME},
    {"stat_currwinstreak", Stats::STAT_CURR_WIN_STREAK},  {"stat_highestscore", Stats::STAT_BEST_SCORE},
    {"stat_winsnohints", Stats::STAT_WINS_NO_HINTS},      {"stat_bestmoves", Stats::STAT_FEWEST_MOVES},
    {"stat_longestwintime", Stats::STAT_WORST_TIME},      {"stat_highestwinstreak", Stats::STAT_BEST_WIN_STREAK},
    {"stat_averagescore", Stats::STAT_AVG_SCORE},         {"stat_averagetime", Stats::STAT_AVG_TIME},
    {"stat_averagemoves", Stats::STAT_AVG_MOVES},
};

}  // namespace

std::vector<QuarrowMenuRows::Row> QuarrowStatistics::GetEntriesForStatisticsMenu() {
  using namespace QuarrowMenuRows;
  using Settings = QuarrowUserSettings;
  std::vector<Row> rows;
  for (const bool isHard : {false, true}) {
    rows.push_back(
        isHard ? Section("hard_Mode_Statistics", LocKey::Game::HARD_MODE, &Settings::statisticsHardModeHeaderCollapsed)
               : Section("normal_Mode_Statistics", LocKey::Game::NORMAL_MODE,
                         &Settings::statisticsNormalModeHeaderCollapsed));
    for (const ModeFigure& figure : MODE_FIGURES) {
      const auto read = [&figure, isHard] { return figure.read(Mode(Current(), isHard), figure.baseKey); };
      rows.push_back(Figure(figure.id, figure.name, engine::Function<std::string()>(read)));
    }
  }

  const auto add = [&rows](std::initializer_list<Row> section) { rows.insert(rows.end(), section); };
  if (const auto daily = Available<ZORDailyChallengesManager>()) {
    using Archives = ZORDailyChallengesArchives;
    const auto archives = daily->archives();
    add({Section("DailyChallenge", LocKey::ZOR::DAILY_CHALLENGE),
         Figure("Crowns", LocKey::ZOR::CROWNS, archives, &Archives::totalChallengesCompleted),
         Figure("Trophies", LocKey::ZOR::TROPHIES, archives, &Archives::GetTotalNumberOfTrophiesEarned)});
  }
  if (const auto jigsaw = Available<ZORJigsawEventsManager>()) {
    using Jigsaw = ZORJigsawEventsManager;
    add({Section("JigsawEvents", LocKey::ZOR::PUZZLE_EVENTS_JIGSAW_EVENTS_STATISTICS),
         Figure("JigsawEventsPiecesEarned", LocKey::ZOR::PUZZLE_EVENTS_JIGSAW_STATISTICS_PIECES_EARNED, jigsaw,
                &Jigsaw::GetTotalNumPiecesEarned),
         Figure("JigsawEventsPuzzlesCompleted", LocKey::ZOR::PUZZLE_EVENTS_JIGSAW_STATISTICS_PUZZLES_COMPLETED, jigsaw,
                &Jigsaw::GetNumPuzzlesCompleted),
         Figure("JigsawEventsBadgesEarned", LocKey::ZOR::EVENTS_BADGES_EARNED, jigsaw, &Jigsaw::GetNumRewardsEarned)});
  }
  if (const auto garden = Available<ZORRoyalGardenEventsManager>()) {
    using Garden = ZORRoyalGardenEventsManager;
    add({Section("RoyalGardenEvents", LocKey::ZOR::ROYAL_GARDEN_EVENT_STATS_HEADER),
         Figure("RoyalGardenEventsGardensCompleted", LocKey::ZOR::ROYAL_GARDEN_EVENT_GARDENS_COMPLETED, garden,
                &Garden::GetNumGardensCompleted),
         Figure("RoyalGardenEventsBadgesEarned", LocKey::ZOR::EVENTS_BADGES_EARNED, garden,
                &Garden::GetNumRewardsEarned)});
  }
  if (const auto progression = Available<ZORProgressionManager>()) {
    using Progression = ZORProgressionManager;
    add({Section("LEVELING", LocKey::ZOR::LEVELING, &Settings::statisticsLevelingHeaderCollapsed),
         Figure("LEVEL", LocKey::ZOR::LEVEL, progression, &Progression::GetPlayerLevel),
         Figure("TOTAL_XP", LocKey::ZOR::TOTAL_XP, progression, &Progression::GetTotalPlayerExp),
         Figure("XP_TO_NEXT_LEVEL", LocKey::ZOR::XP_TO_NEXT_LEVEL, progression,
                &Progression::GetRemainingExpThresholdForNextPlayerLevel)});
  }
  rows.insert(rows.end(), AddedStatistics().begin(), AddedStatistics().end());
  return rows;
}

void QuarrowStatistics::AddPlayerStatsToDictionary(ZORTypedEventParameters& playerDataDictionary) const {
  ZORStatistics::AddPlayerStatsToDictionary(playerDataDictionary);
  const Mode normal(*this, false), hard(*this, true);
  for (const PlayerStat& stat : PLAYER_STATS) {
    playerDataDictionary[stat.name] = stat.read(normal, stat.baseKey);
    playerDataDictionary[std::string(stat.name) + "_hardmode"] = stat.read(hard, stat.baseKey);
  }
  if (const auto daily = Available<ZORDailyChallengesManager>()) {
    playerDataDictionary["stat_totaldailychallengeswon"] = daily->archives()->totalChallengesCompleted();
    playerDataDictionary["stat_totaldailychallengetrophies"] = daily->archives()->GetTotalNumberOfTrophiesEarned();
  }
}

}  // namespace ZOR
