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

// Lets the player compete with recorded games of other players. Both play the same deal, and the opponent's moves come
// at the speed of the recording. Derived classes decide what the moves are worth. ZORGameLogic owns and updates this
// object during a match.
// This game doesn't use the class.
class ZORMultiplayerGhostMatchReplayer : public engine::Object, public virtual ZAVIUpdatable {
 public:
  using MultiplayerMatchState = ZORMultiplayerMatchState;
  using Sequences = std::vector<std::shared_ptr<ZAVIWinningSequence>>;

  static constexpr float MIN_MOVE_DURATION = 0.1f;

  // Clears the table for the first match. The first callback runs after each match, the second one after the last
  // match.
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
  // Makes the moves for which the opponent had time while the app was paused.
  void OnAppResume();
  virtual void HandlePlayerMove(const ZORMoveData& argMove) = 0;

  virtual void OnRematchRequested();
  virtual void OnRematchQuit();
  virtual void OnMultiplayerMatchForfeited(bool argSilent) { OnMultiplayerEnd(); }
  virtual void DisplayDisconnectedMessage(engine::Callback<> closeAction);

 protected:
  // --- For derived classes to override ---

  virtual void HandleOpponentMove(const ZORMoveData& argOpponentMove) = 0;
  virtual std::shared_ptr<ZORWinningAnimationBase> GetPlayerWonAnimation() = 0;  // may return null
  virtual void ShowResultsScreen(engine::Callback<> onTweenInComplete) = 0;
  virtual ZORMultiplayerPlayerState GetPlayerState() const = 0;
  virtual float GetMultiplayerMatchDuration() const = 0;  // in seconds

  // --- A match, in the order of the steps ---

  virtual void PrepareForMultiplayerMatch();
  virtual void DoDealNextMatch();
  virtual void OnMatchDealt();
  virtual void UpdateGhostMoves(ZORTimeVals argTimeVals);
  // The seconds between the previous move and this one.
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
  float currentOpponentMoveTimer = 0.0f;  // seconds until the opponent's next move
  float matchTime = 0.0f;
  double timeAtPause = 0.0;
};

}  // namespace ZOR
