#pragma once

#include <cstdint>

#include "engine/core/Object.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"

namespace ZOR {

// How a win placed on the leaderboards of its deal. Ranks count from 1; -1 means none.
class ZORWinningDealLeaderboardResults : public engine::Object {
 public:
  ZORWinningDealLeaderboardResults(int32_t argBestScoreRank, int32_t argBestTimeRank, int32_t argBestMovesRank,
                                   int32_t argFirstPlayRank)
      : bestScoreRank(argBestScoreRank),
        newBestScore(argBestScoreRank != ZORWinDealLeaderboard::INVALID_RANK),
        bestMovesRank(argBestMovesRank),
        newBestMoves(argBestMovesRank != ZORWinDealLeaderboard::INVALID_RANK),
        firstPlayRank(argFirstPlayRank),
        newBestFirstPlay(argFirstPlayRank != ZORWinDealLeaderboard::INVALID_RANK),
        bestTimeRank(newBestScore ? argBestTimeRank : ZORWinDealLeaderboard::INVALID_RANK),
        numRankedLeaderboards(newBestScore + newBestMoves + newBestFirstPlay),
        newBestOnLeaderboards(numRankedLeaderboards > 0) {}

  int32_t bestScoreRank;
  bool newBestScore;
  int32_t bestMovesRank;
  bool newBestMoves;
  int32_t firstPlayRank;
  bool newBestFirstPlay;
  int32_t bestTimeRank;           // on the leaderboard of scores
  int32_t numRankedLeaderboards;  // without the time
  bool newBestOnLeaderboards;
};

}  // namespace ZOR
