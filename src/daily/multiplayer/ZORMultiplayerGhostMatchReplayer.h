#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "daily/multiplayer/ZORMultiplayerGhostMatch.h"
#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

class ZAVIWinningSequence;
class ZORGameLogic;
class ZORWinningAnimationBase;

enum class ZORMultiplayerMatchState : int32_t {
  WaitingForMatchStart = 0,
  WaitingForMatchDeal = 1,
  PlayingMatch = 2,
  MatchEnded = 3,
  MatchEndedWaitingForAnimations = 4,
};

// Races against the recorded games of other players, one match after another: while the player plays the same deal, it
// makes the opponent's moves at the pace in which they were made. The game logic owns it during a match and drives it.
// A game derives from it and says what the moves are worth.
class ZORMultiplayerGhostMatchReplayer : public engine::Object, public virtual ZAVIUpdatable {
 public:
  using MultiplayerMatchState = ZORMultiplayerMatchState;
  using Sequences = std::vector<std::shared_ptr<ZAVIWinningSequence>>;

  static constexpr float MIN_MOVE_DURATION = 0.1f;

  // Clears the table for the first match. The callbacks hear of the end of each match, and of the last one.
  virtual void InitializeReplayer(engine::Ref<ZORGameLogic> argGameLogic,
                                  std::shared_ptr<ZORMultiplayerGhostMatches> argMPMatches,
                                  engine::Callback<> argOnMatchEnded, engine::Callback<> argOnEnded);
  virtual void DealNextMatch() { DoDealNextMatch(); }

  MultiplayerMatchState currentMatchState() const { return _currentMatchState; }
  bool IsPlayingMatch() const { return _currentMatchState == MultiplayerMatchState::PlayingMatch; }
  virtual bool HasMatchEnded() const { return _currentMatchState == MultiplayerMatchState::MatchEnded; }
  virtual bool CanCardsBeTouchedRightNow() const { return IsPlayingMatch(); }
  const ZORMultiplayerGhostMatch& ghostMatch() const { return _ghostMatch; }
  virtual float GetTimeLeft() const { return GetMultiplayerMatchDuration() - matchTime; }
  bool HasMatchTimedOut() const { return matchTime >= GetMultiplayerMatchDuration(); }

  void DoUpdate(ZORTimeVals argTimeVals) override;
  void OnAppPause();
  // The match went on while the player was away.
  void OnAppResume();
  virtual void HandlePlayerMove(const ZORMoveData& argMove) = 0;

  virtual void OnRematchRequested();
  virtual void OnRematchQuit();
  virtual void OnMultiplayerMatchForfeited(bool argSilent) { OnMultiplayerEnd(); }
  virtual void DisplayDisconnectedMessage(engine::Callback<> closeAction);

 protected:
  // --- What a game says ---

  virtual void HandleOpponentMove(const ZORMoveData& argOpponentMove) = 0;
  virtual std::shared_ptr<ZORWinningAnimationBase> GetPlayerWonAnimation() = 0;  // may be missing
  virtual void ShowResultsScreen(engine::Callback<> onTweenInComplete) = 0;
  virtual ZORMultiplayerPlayerState GetPlayerState() const = 0;
  virtual float GetMultiplayerMatchDuration() const = 0;  // seconds

  // --- A match, in the order of the steps ---

  virtual void PrepareForMultiplayerMatch();
  virtual void DoDealNextMatch();
  virtual void OnMatchDealt();
  virtual void UpdateGhostMoves(ZORTimeVals argTimeVals);
  // From the move before it.
  virtual float GetWaitTimeForMove(int32_t argCurrIndex) const;
  virtual void HandleMatchTimedOut() { HandleMatchEnd(); }
  virtual void HandleMatchEnd();
  virtual void OnMultiplayerMatchEnded();
  virtual void StartEndGameAnimations();
  virtual void ReportMatchToServer();
  virtual std::shared_ptr<ZORMultiplayerGhostMatch> GetGhostMatchFromPlayer() const;
  Sequences GetMultiplayerWinningSequences();
  void OnWinningSequencesCompleted() { ShowResultsScreen(nullptr); }
  virtual void OnMultiplayerEnd();

  engine::Ref<ZORGameLogic> gameLogic;
  std::shared_ptr<ZORMultiplayerGhostMatches> ghostMatches;
  MultiplayerMatchState _currentMatchState = MultiplayerMatchState::WaitingForMatchStart;

 private:
  void EnqueueQuickVictorySequence(Sequences& steps) const;
  void EnqueueWinningAnimationSequence(Sequences& steps);
  void EnqueueDailyStreakSequence(Sequences& steps) const;

  ZORMultiplayerGhostMatch _ghostMatch;
  std::vector<ZORMoveData> opponentMoves;
  engine::Callback<> onMatchEnded;
  engine::Callback<> onMultiplayerEnded;
  int32_t currentOpponentMoveIndex = 0;
  float currentOpponentMoveTimer = 0.0f;  // seconds of the match until that move
  float matchTime = 0.0f;
  double timeAtPause = 0.0;
};

}  // namespace ZOR
