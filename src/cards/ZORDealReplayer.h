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
  WaitingForDeal = 1,   // the cards come
  WaitingForTimer = 2,  // the pause before a move
  WaitingForMove = 3,   // a card flies
  WaitingToEnd = 4,     // the game logic tidies up
};
enum class ZORDealReplayerSpeed : int32_t { Normal = 1, Double = 2, Triple = 3 };

// Shows on the table how a deal is won, move by move, while the player watches, waits, or steps through it. It deals
// the deal anew; what the cards do meanwhile is counted apart from the player's own game.
class ZORDealReplayer : public engine::Object, public virtual ZAVIUpdatable {
 public:
  using ReplayState = ZORDealReplayerState;
  using ReplaySpeed = ZORDealReplayerSpeed;

  explicit ZORDealReplayer(ZORGameLogic& argLogic);

  // The callback runs once at the end and hears whether the player stopped it.
  void ReplaySolution(std::shared_ptr<ZORDealBase> argDealToReplay, engine::Callback<bool> argOnComplete,
                      ReplaySpeed argStartingSpeed = ReplaySpeed::Double);
  // The game logic is done with the table.
  void EndReplay() { ResetReplayer(); }

  void StopReplay();
  // When the replay is paused already, this plays one move, and the pause goes on.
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
  // The move in the air has ended.
  virtual void OnMovePerformed();

 protected:
  // Hands the next move to the game logic.
  virtual void PerformNextMove();
  // Takes the next move off the solution; null when there is none left.
  const ZORMoveData* BeginNextMove();
  // For the move that has just begun. It counts only while that move is awaited.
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
