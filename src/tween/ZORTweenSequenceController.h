#pragma once

#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"

namespace ZOR {

class ZORAudioRequest;
class ZORTweenerBase;

// Tweens and sounds that belong together. They start, speed up, end and are cancelled together, and the sequence
// reports once when all tweens have ended. Then it is empty and can be filled again. Create sequences by engine::Make.
// A sequence stays in memory while it plays.
class ZORTweenSequenceController final : public engine::Object,
                                         public std::enable_shared_from_this<ZORTweenSequenceController> {
 public:
  using Tween = std::shared_ptr<ZORTweenerBase>;

  engine::CallbackList<> onSequenceStarted;
  // Listeners get two flags: whether the sequence was cancelled, and whether an undo has cancelled the sequence.
  // onSequenceCleanup is triggered first.
  engine::CallbackList<bool, bool> onSequenceCleanup;
  engine::CallbackList<bool, bool> onSequenceCompleted;

  bool isPlaying() const { return _isPlaying; }

  // A tween that is added to a playing sequence isn't started, but the sequence waits for its end.
  void AddTweener(Tween argTweener);
  void AddTweeners(const std::vector<Tween>& argTweeners);
  // Adds sounds that other code has started. The sequence stops them when it ends, except sounds that aren't
  // interruptible and play already.
  void AddAudioRequest(std::shared_ptr<ZORAudioRequest> argRequest, bool argIsInterruptible = true);
  void AddAudioRequests(const std::vector<std::shared_ptr<ZORAudioRequest>>& argRequests,
                        bool argIsInterruptible = true);

  void StartSequence();
  // Stops all tweens, either where they are or at their end values, and reports the sequence as cancelled. Does nothing
  // when the sequence isn't playing.
  void CancelSequence(bool isUndoCancel = false, bool callOnComplete = false, bool tweenValuesToEnd = false);
  // Stops everything and triggers onSequenceCleanup, but not onSequenceCompleted.
  void ForceCleanupSequence(bool isCancelled, bool isUndo);
  // Ends all tweens, the last one first, and reports the end of the sequence.
  void EndTweeners(bool argTweenValueToEnd, bool argCallOnComplete, bool argIsCancelled, bool argIsUndo);
  void ResetTweeners();
  void SetSpeedMultiplier(float argTimeScale);
  // The time of the longest tween, with its delay. PingPongOnce counts two passes.
  float CalculateTotalDuration() const;

 private:
  struct AudioRequest {
    std::shared_ptr<ZORAudioRequest> request;
    bool isInterruptible;
  };

  void CheckIfAllTweensCompleted();
  void HandleCleanupSequence(bool isCancelled, bool isUndo);
  void HandleSequenceCompleted(bool isCancelled, bool isUndo);
  void StopAllTweeners(bool tweenValuesToEnd, bool callOnComplete);
  void StopAllAudioRequests();

  bool _isPlaying = false;
  std::vector<Tween> _activeTweeners;
  std::vector<AudioRequest> _activeSequenceAudioRequests;
};

}  // namespace ZOR
