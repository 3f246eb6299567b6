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
  int32_t time = 0;  // whole seconds of play
  int32_t moves = 0;
  int32_t undosUsed = 0;
  int32_t hintsUsed = 0;
  bool newBestScore = false;
  bool newBestTime = false;
  bool newBestMoves = false;
};

// What one won deal brought. The win fills it step by step; the steps after the win, the results screen and the prompts
// read it until the next win. A game may add figures of its own.
class ZORGameWonResult : public engine::Object {
 public:
  explicit ZORGameWonResult(const ZORGameWonFigures& figures) : _figures(figures) {}

  // The same deal had been dealt again.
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

  // Each of these stays empty when the win had nothing to do with it.
  std::shared_ptr<ZORWinningDealLeaderboardResults> winningDealLeaderboardResults;
  std::vector<std::shared_ptr<ZORLocalLeaderboardResult>> localLeaderboardResults;
  std::shared_ptr<ZORGameWonExpResult> expResult;
  std::shared_ptr<ZORPuzzleUpdateResult> puzzleResult;

 private:
  ZORGameWonFigures _figures;
  bool _hasViewedLeaderboard = false;
};

}  // namespace ZOR
