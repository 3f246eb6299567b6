#include "quarrow/QuarrowStatistics.h"

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "foundation/ZORTimers.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowGameWonResults.h"
#include "quarrow/QuarrowScore.h"

namespace ZOR {
namespace {

using Stats = QuarrowStatistics;

template <class Record>
std::unique_ptr<ZORStatistics::Record> MakeRecord(std::string key) {
  return std::make_unique<Record>(std::move(key));
}
std::unique_ptr<ZORStatistics::Record> MakeStreak(std::string key) {
  return std::make_unique<ZORStatistics::IntRecord>(std::move(key), MergeStrategy::None);
}

struct RecordKind {
  const char* baseKey;
  std::unique_ptr<ZORStatistics::Record> (*make)(std::string key);
};
constexpr RecordKind RECORDS[] = {
    {Stats::STAT_WINS, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_LOSSES, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_REPLAYS, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_GAMES_DEALT, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_BEST_SCORE, MakeRecord<ZORStatistics::MaximumRecord>},
    {Stats::STAT_WORST_SCORE, MakeRecord<ZORStatistics::MinimumRecord>},
    {Stats::STAT_AVG_SCORE, MakeRecord<ZORStatistics::AverageRecord>},
    {Stats::STAT_BEST_TIME, MakeRecord<ZORStatistics::MinimumTimeRecord>},
    {Stats::STAT_WORST_TIME, MakeRecord<ZORStatistics::MaximumTimeRecord>},
    {Stats::STAT_AVG_TIME, MakeRecord<ZORStatistics::AverageTimeRecord>},
    {Stats::STAT_FEWEST_MOVES, MakeRecord<ZORStatistics::MinimumRecord>},
    {Stats::STAT_MOST_MOVES, MakeRecord<ZORStatistics::MaximumRecord>},
    {Stats::STAT_AVG_MOVES, MakeRecord<ZORStatistics::AverageRecord>},
    {Stats::STAT_CURR_WIN_STREAK, MakeStreak},
    {Stats::STAT_BEST_WIN_STREAK, MakeRecord<ZORStatistics::MaximumRecord>},
    {Stats::STAT_WINS_NO_UNDO, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_WINS_NO_HINTS, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_WINS_NO_SHUFFLE, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_WINS_ONE_SHUFFLE, MakeRecord<ZORStatistics::CumulativeRecord>},
    {Stats::STAT_AVG_HINTS, MakeRecord<ZORStatistics::AverageRecord>},
    {Stats::STAT_AVG_UNDOS, MakeRecord<ZORStatistics::AverageRecord>},
    {Stats::STAT_TOTAL_TIME, MakeRecord<ZORStatistics::CumulativeTimeRecord>},
};

// The endings of the keys under which statistics are saved. Each ending names the deals that the statistic counts.
constexpr const char* ALL_DEALS = "";
constexpr const char* RANDOM_DEALS = "_deal_random";
constexpr const char* WINNING_DEALS = "_deal_winning";
constexpr const char* NORMAL_MODE = "_normal_mode";
constexpr const char* HARD_MODE = "_hard_mode";

bool Counts(const std::shared_ptr<ZORDealBase>& deal) {
  return deal && deal->type() != ZORDealBase::Type::Tutorial;
}

int32_t SecondsOf(const ZORGameLogicState& state) {
  return engine::TruncateToInt(state.gameplayTimer->time());
}

}  // namespace

std::shared_ptr<QuarrowStatistics> QuarrowStatistics::CreateStatisticsManager() {
  Records records;
  for (const char* group : {ALL_DEALS, RANDOM_DEALS, WINNING_DEALS, NORMAL_MODE, HARD_MODE}) {
    for (const RecordKind& kind : RECORDS) records.push_back(kind.make(std::string(kind.baseKey) + group));
  }
  return engine::Make<QuarrowStatistics>(std::move(records));
}

std::string QuarrowStatistics::GetStatKeyForGameMode(bool isHardMode, std::string_view argBaseKey) {
  return std::string(argBaseKey) + (isHardMode ? HARD_MODE : NORMAL_MODE);
}

ZORStatistics::Keys QuarrowStatistics::GetKeysForDeal(const ZORDealBase& argDeal, std::string_view argBaseKey) const {
  const bool isWinning = argDeal.type() == ZORDealBase::Type::Winning || argDeal.type() == ZORDealBase::Type::Daily;
  const auto* deal = dynamic_cast<const QuarrowDeal*>(&argDeal);
  const std::string key(argBaseKey);
  return {key, key + (isWinning ? WINNING_DEALS : RANDOM_DEALS),
          GetStatKeyForGameMode(deal && deal->hardModeEnabled(), argBaseKey)};
}

int32_t QuarrowStatistics::GetBestScore(const QuarrowDeal& deal) const {
  return GetSingleIntRecord(GetStatKeyForGameMode(deal.hardModeEnabled(), STAT_BEST_SCORE))->value();
}
int32_t QuarrowStatistics::GetBestTime(const QuarrowDeal& deal) const {
  return GetSingleIntRecord(GetStatKeyForGameMode(deal.hardModeEnabled(), STAT_BEST_TIME))->value();
}
int32_t QuarrowStatistics::GetBestMoves(const QuarrowDeal& deal) const {
  return GetSingleIntRecord(GetStatKeyForGameMode(deal.hardModeEnabled(), STAT_FEWEST_MOVES))->value();
}

void QuarrowStatistics::UpdateGameStartedStatistics(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) {
  if (!Counts(argDeal)) return;
  ZORStatistics::UpdateGameStartedStatistics(argDeal, argIsReplay);
  UpdateCumulativeRecord(1, GetKeysForDeal(*argDeal, STAT_GAMES_DEALT));
  if (!argIsReplay) return;
  engine::CountUp(numGamesReplayed);
  UpdateCumulativeRecord(1, GetKeysForDeal(*argDeal, STAT_REPLAYS));
}

void QuarrowStatistics::UpdateGameLostStatistics(std::shared_ptr<ZORDealBase> argDealLost,
                                                 const ZORGameLogicState& argGameplayState) {
  if (!Counts(argDealLost)) return;
  engine::CountUp(numGamesEverLost);
  UpdateCumulativeRecord(1, GetKeysForDeal(*argDealLost, STAT_LOSSES));
  UpdateIntRecord(0, GetKeysForDeal(*argDealLost, STAT_CURR_WIN_STREAK));
  UpdateCumulativeRecord(SecondsOf(argGameplayState), GetKeysForDeal(*argDealLost, STAT_TOTAL_TIME));
}

std::shared_ptr<ZORGameWonResult> QuarrowStatistics::UpdateGameWonStatistics(std::shared_ptr<ZORDealBase> argDealWon,
                                                                             const ZORGameLogicState& logicState) {
  const auto app = QuarrowGameManager::AsGM();
  const QuarrowGameLogic* gameLogic = app ? app->gameLogic.get() : nullptr;
  const int32_t numMiniShuffles = gameLogic ? gameLogic->GetNumMiniShufflesUsed() : 0;
  ZORGameWonFigures won{.wasReplay = logicState.isCurrGameReplay,
                        .score = gameLogic && gameLogic->score() ? gameLogic->score()->value() : 0,
                        .time = SecondsOf(logicState),
                        .moves = logicState.movesMade,
                        .undosUsed = logicState.undosUsed,
                        .hintsUsed = logicState.hintsUsed};
  if (Counts(argDealWon)) {
    const auto count = [&](const char* baseKey, bool applies = true) {
      if (applies) UpdateCumulativeRecord(1, GetKeysForDeal(*argDealWon, baseKey));
    };
    // Updates the best values, and returns true if this value is the best of all deals.
    const auto updateMinMax = [&](const char* baseKey, int32_t value) -> bool {
      return UpdateMinMaxRecord(value, GetKeysForDeal(*argDealWon, baseKey)).front();
    };
    const auto average = [&](const char* baseKey, int32_t value) {
      UpdateAverageRecord(value, GetKeysForDeal(*argDealWon, baseKey));
    };
    engine::CountUp(numGamesEverWon);
    count(STAT_WINS);
    count(STAT_WINS_NO_UNDO, won.undosUsed == 0);
    count(STAT_WINS_NO_HINTS, won.hintsUsed == 0);
    count(STAT_WINS_NO_SHUFFLE, numMiniShuffles == 0);
    count(STAT_WINS_ONE_SHUFFLE, numMiniShuffles == 1);
    won.newBestTime = updateMinMax(STAT_BEST_TIME, won.time);
    won.newBestMoves = updateMinMax(STAT_FEWEST_MOVES, won.moves);
    won.newBestScore = updateMinMax(STAT_BEST_SCORE, won.score);
    updateMinMax(STAT_WORST_SCORE, won.score);
    updateMinMax(STAT_WORST_TIME, won.time);
    updateMinMax(STAT_MOST_MOVES, won.moves);
    average(STAT_AVG_SCORE, won.score);
    average(STAT_AVG_TIME, won.time);
    average(STAT_AVG_MOVES, won.moves);
    average(STAT_AVG_HINTS, won.hintsUsed);
    average(STAT_AVG_UNDOS, won.undosUsed);
    UpdateCumulativeRecord(won.time, GetKeysForDeal(*argDealWon, STAT_TOTAL_TIME));
    RaiseWinStreaks(*argDealWon);
  }
  const auto deal = std::dynamic_pointer_cast<QuarrowDeal>(argDealWon);
  return engine::Make<QuarrowGameWonResults>(won, deal ? deal->winRate() : 0.0f, numMiniShuffles);
}

// Each group of deals has its own win streak.
void QuarrowStatistics::RaiseWinStreaks(const ZORDealBase& deal) {
  const Keys current = GetKeysForDeal(deal, STAT_CURR_WIN_STREAK), best = GetKeysForDeal(deal, STAT_BEST_WIN_STREAK);
  for (size_t group = 0; group < current.size(); ++group) {
    const int32_t streak = GetIntRecord(current[group])->value() + 1;
    UpdateIntRecord(streak, {current[group]});
    UpdateMinMaxRecord(streak, {best[group]});
  }
}

void QuarrowStatistics::ResetGamesPlayed() {
  ZORStatistics::ResetGamesPlayed();
  numGamesReplayed = 0;
  numGamesEverWon = 0;
  numGamesEverLost = 0;
}

}  // namespace ZOR
