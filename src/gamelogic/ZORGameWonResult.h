#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Object.h"

namespace ZOR {

class ZORGameWonExpResult;
class ZORLocalLeaderboardResult;
class ZORPuzzleUpdateResult;
class ZORWinningDealLeaderboardResults;

struct ZORGameWonFigures {
  bool wasReplay = false;
  int32_t score = 0;
  int32_t time = 0;  // in whole seconds
  int32_t moves = 0;
  int32_t undosUsed = 0;
  int32_t hintsUsed = 0;
  bool newBestScore = false;
  bool newBestTime = false;
  bool newBestMoves = false;
};

// The result of a won deal. ZORGameLogic::RecordWin fills in the fields one by one. The celebration, the results screen
// and the prompts read them.
class ZORGameWonResult : public engine::Object {
 public:
  explicit ZORGameWonResult(const ZORGameWonFigures& figures) : _figures(figures) {}

  // True if the same deal was dealt before.
  bool wasReplay() const { return _figures.wasReplay; }
  int32_t score() const { return _figures.score; }
  int32_t time() const { return _figures.time; }
  int32_t moves() const { return _figures.moves; }
  int32_t undosUsed() const { return _figures.undosUsed; }
  int32_t hintsUsed() const { return _figures.hintsUsed; }
  bool newBestScore() const { return _figures.newBestScore; }
  bool newBestTime() const { return _figures.newBestTime; }
  bool newBestMoves() const { return _figures.newBestMoves; }
  bool newPersonalBest() const { return newBestScore() || newBestTime() || newBestMoves(); }

  bool hasViewedLeaderboard() const { return _hasViewedLeaderboard; }
  void MarkLeaderboardViewed() { _hasViewedLeaderboard = true; }

  // These fields stay empty if the win has no such result.
  std::shared_ptr<ZORWinningDealLeaderboardResults> winningDealLeaderboardResults;
  std::vector<std::shared_ptr<ZORLocalLeaderboardResult>> localLeaderboardResults;
  std::shared_ptr<ZORGameWonExpResult> expResult;
  std::shared_ptr<ZORPuzzleUpdateResult> puzzleResult;

 private:
  ZORGameWonFigures _figures;
  bool _hasViewedLeaderboard = false;
};

}  // namespace ZOR
