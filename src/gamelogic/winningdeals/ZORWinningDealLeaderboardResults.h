#pragma once

#include <cstdint>

#include "engine/core/Object.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboard.h"

namespace ZOR {

// The ranks of a win on the leaderboards of its deal. Ranks start with 1, and -1 means no rank.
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
  int32_t bestTimeRank;           // the rank by time among the entries of the score leaderboard
  int32_t numRankedLeaderboards;  // doesn't count the rank by time
  bool newBestOnLeaderboards;
};

}  // namespace ZOR
