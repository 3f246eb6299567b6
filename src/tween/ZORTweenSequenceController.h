#pragma once

#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"

namespace ZOR {

class ZORAudioRequest;
class ZORTweenerBase;

// Tweens and sounds that are one animated moment: they start together, are sped up, ended or cancelled together, and
// report once when all tweens have finished. After that the sequence is empty and can be filled anew. Made by
// engine::Make; while it plays, nobody else need hold it.
class ZORTweenSequenceController final : public engine::Object,
                                         public std::enable_shared_from_this<ZORTweenSequenceController> {
 public:
  using Tween = std::shared_ptr<ZORTweenerBase>;

  engine::CallbackList<> onSequenceStarted;
  // Both get whether it was cancelled and whether that was an undo. The clean-up comes first.
  engine::CallbackList<bool, bool> onSequenceCleanup;
  engine::CallbackList<bool, bool> onSequenceCompleted;

  bool isPlaying() const { return _isPlaying; }

  // One added while it plays isn't started, but is waited for.
  void AddTweener(Tween argTweener);
  void AddTweeners(const std::vector<Tween>& argTweeners);
  // Sounds that were started elsewhere. The sequence only stops them with itself: those that can't be interrupted as
  // long as they still wait for their delay.
  void AddAudioRequest(std::shared_ptr<ZORAudioRequest> argRequest, bool argIsInterruptible = true);
  void AddAudioRequests(const std::vector<std::shared_ptr<ZORAudioRequest>>& argRequests,
                        bool argIsInterruptible = true);

  void StartSequence();
  // Stops all tweens, where they are or at their end values, and completes as cancelled. Nothing when it isn't playing.
  void CancelSequence(bool isUndoCancel = false, bool callOnComplete = false, bool tweenValuesToEnd = false);
  // Stops all and cleans up, without completing.
  void ForceCleanupSequence(bool isCancelled, bool isUndo);
  // Ends all tweens, the last one first, and completes.
  void EndTweeners(bool argTweenValueToEnd, bool argCallOnComplete, bool argIsCancelled, bool argIsUndo);
  void ResetTweeners();
  void SetSpeedMultiplier(float argTimeScale);
  // The longest delay and duration; there and back counts twice.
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
