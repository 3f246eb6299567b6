#pragma once

#include <vector>

#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

class ZORCardStack;

// The rules of the game and all that follows from them.
class QuarrowGameLogic : public ZORGameLogic {
 public:
  // A new player is about to be shown how to play.
  virtual bool waitingForHowToPlayToShow() const = 0;
  virtual int32_t numGamesEverStarted() const = 0;
  virtual void RefreshGapImages() = 0;
  virtual void AttemptToPerformMiniShuffle(engine::Callback<> onComplete = nullptr,
                                           bool overrideMovesAvailCheck = false) = 0;
  virtual void DisplayGameLostAd() = 0;
};

}  // namespace ZOR
