#pragma once

#include <memory>

#include "gamelogic/ZORStatistics.h"

namespace ZOR {

class QuarrowDeal;

// The statistics of this game. Each figure is counted five times: for all deals, for random deals, for deals that are
// known to have a solution, for normal mode and for hard mode. Tutorial deals aren't counted.
class QuarrowStatistics final : public ZORStatistics {
 public:
  static constexpr const char* STAT_WINS = "wins";
  static constexpr const char* STAT_LOSSES = "losses";
  static constexpr const char* STAT_REPLAYS = "replays";
  static constexpr const char* STAT_GAMES_DEALT = "gamesDealt";
  static constexpr const char* STAT_BEST_SCORE = "bestScore";
  static constexpr const char* STAT_WORST_SCORE = "worstScore";
  static constexpr const char* STAT_AVG_SCORE = "avgScore";
  static constexpr const char* STAT_BEST_TIME = "bestTime";
  static constexpr const char* STAT_WORST_TIME = "worstTime";
  static constexpr const char* STAT_AVG_TIME = "avgTime";
  static constexpr const char* STAT_FEWEST_MOVES = "fewestMoves";
  static constexpr const char* STAT_MOST_MOVES = "mostMoves";
  static constexpr const char* STAT_AVG_MOVES = "avgMoves";
  static constexpr const char* STAT_CURR_WIN_STREAK = "currWinStreak";
  static constexpr const char* STAT_BEST_WIN_STREAK = "bestWinStreak";
  static constexpr const char* STAT_WINS_NO_UNDO = "winsNoUndo";
  static constexpr const char* STAT_WINS_NO_HINTS = "winsNoHints";
  static constexpr const char* STAT_WINS_NO_SHUFFLE = "winsNoShuffle";
  static constexpr const char* STAT_WINS_ONE_SHUFFLE = "winsOneShuffle";
  static constexpr const char* STAT_AVG_HINTS = "avgHints";
  static constexpr const char* STAT_AVG_UNDOS = "avgUndos";
  static constexpr const char* STAT_TOTAL_TIME = "totalTime";

  using ZORStatistics::ZORStatistics;
  static std::shared_ptr<QuarrowStatistics> CreateStatisticsManager();

  static std::string GetStatKeyForGameMode(bool isHardMode, std::string_view argBaseKey);

  int32_t GetBestScore(const QuarrowDeal& deal) const;
  int32_t GetBestTime(const QuarrowDeal& deal) const;
  int32_t GetBestMoves(const QuarrowDeal& deal) const;
  int32_t GetNumGamesEverLost() const { return numGamesEverLost; }
  int32_t GetNumGamesEverReplayed() const { return static_cast<int32_t>(numGamesReplayed); }

  Keys GetKeysForDeal(const ZORDealBase& argDeal, std::string_view argBaseKey) const override;
  void UpdateGameStartedStatistics(std::shared_ptr<ZORDealBase> argDeal, bool argIsReplay) override;
  void UpdateGameLostStatistics(std::shared_ptr<ZORDealBase> argDealLost,
                                const ZORGameLogicState& argGameplayState) override;
  std::shared_ptr<ZORGameWonResult> UpdateGameWonStatistics(std::shared_ptr<ZORDealBase> argDealWon,
                                                            const ZORGameLogicState& logicState) override;
  void ResetGamesPlayed() override;

  // --- Menu and analytics: QuarrowStatistics_Figures.cpp ---

  std::vector<std::shared_ptr<ZORListViewEntryModelBase>> GetEntriesForStatisticsMenu() override;
  void AddPlayerStatsToDictionary(ZORTypedEventParameters& playerDataDictionary) const override;

 private:
  void RaiseWinStreaks(const ZORDealBase& deal);
};

}  // namespace ZOR
