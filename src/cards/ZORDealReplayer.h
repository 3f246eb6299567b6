#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"
#include "foundation/ZAVIUpdatable.h"
#include "gamelogic/ZORMoveData.h"

namespace ZOR {

class ZORDealBase;
class ZORGameLogic;

enum class ZORDealReplayerState : int32_t {
  Stopped = 0,
  WaitingForDeal = 1,   // until the cards are dealt
  WaitingForTimer = 2,  // during the pause before a move
  WaitingForMove = 3,   // until the moved card has landed
  WaitingToEnd = 4,     // until the game logic calls EndReplay
};
enum class ZORDealReplayerSpeed : int32_t { Normal = 1, Double = 2, Triple = 3 };

// Shows on the table how a deal is won, move by move. The player can pause the replay, skip moves and choose the speed.
// The replay has a score and a move count of its own, apart from those of the player's game.
class ZORDealReplayer : public engine::Object, public virtual ZAVIUpdatable {
 public:
  using ReplayState = ZORDealReplayerState;
  using ReplaySpeed = ZORDealReplayerSpeed;

  explicit ZORDealReplayer(ZORGameLogic& argLogic);

  // The callback runs once, at the end, and gets true when the player stopped the replay.
  void ReplaySolution(std::shared_ptr<ZORDealBase> argDealToReplay, engine::Callback<bool> argOnComplete,
                      ReplaySpeed argStartingSpeed = ReplaySpeed::Double);
  // The game logic calls EndReplay when it has cleared the table after the replay.
  void EndReplay() { ResetReplayer(); }

  void StopReplay();
  // Pauses the replay. While the replay is paused, each further call plays one move.
  virtual void PauseReplay();
  void ResumeReplay() { isPaused = false; }
  void ResumeAtSpeed(ReplaySpeed argSpeedToResume);
  void ResumeAtNormalSpeed() { ResumeAtSpeed(ReplaySpeed::Normal); }
  void ResumeAtDoubleSpeed() { ResumeAtSpeed(ReplaySpeed::Double); }
  void ResumeAtTripleSpeed() { ResumeAtSpeed(ReplaySpeed::Triple); }
  void SkipToNextMove();

  virtual bool IsActive() const { return currentState != ReplayState::Stopped; }
  bool IsReplayingMoves() const { return currentState == ReplayState::WaitingForTimer || IsWaitingForMove(); }
  bool IsWaitingForMove() const { return currentState == ReplayState::WaitingForMove; }
  bool IsDoneReplayingMoves() const { return currentState == ReplayState::WaitingToEnd; }

  void DoUpdate(ZORTimeVals timeVals) override;
  // Called when the moved card has landed.
  virtual void OnMovePerformed();

 protected:
  // Hands the next move to the game logic.
  virtual void PerformNextMove();
  // Returns the next move of the solution, or null when no move is left.
  const ZORMoveData* BeginNextMove();
  // Returns a callback for the end of the move that has just begun. The callback does nothing if another move has begun
  // by then.
  engine::Callback<> WhenMoveEnds();

  const engine::Ref<ZORGameLogic> gameLogic;

 private:
  void ResetReplayer();
  void ResetForNextMove();
  bool IsSolved() const { return !replayMoves.empty() && moveIndex >= replayMoves.size(); }
  void GoOn();
  void ShowControls();
  void OnReplayComplete(bool argReplayWasStopped);

  std::shared_ptr<ZORDealBase> dealBeingReplayed;
  ReplayState currentState = ReplayState::Stopped;
  ReplaySpeed currentSpeed = ReplaySpeed::Double;
  engine::Callback<bool> onReplayCompleteCB;
  std::vector<ZORMoveData> replayMoves;
  bool isPaused = false;
  size_t moveIndex = 0;
  float waitTime = 0.0f;
};

}  // namespace ZOR
