#pragma once

#include "tween/ZORTweenSequenceController.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Plays a whole sequence as one tween, which can have a delay and be part of another sequence. The tween ends when its
// duration has passed and the sequence is over.
// This game doesn't use the class.
class ZORSequenceTweener final : public ZORTweenerBase {
 public:
  explicit ZORSequenceTweener(std::shared_ptr<ZORTweenSequenceController> argSequence, float argDelay = 0.0f);

  void CancelSequenceTweener(bool isUndoCancel = false, bool callTweenersOnComplete = false);

  void OnTweenScheduledToStart() override;
  void CleanupTweenForReuse() override;

 protected:
  void PerformTween(float argTweenFactor, bool isFinished) override {}
  bool IsTweenReadyToEnd() override;

 private:
  void StartSequence();

  std::shared_ptr<ZORTweenSequenceController> _tweenSequence;
};

}  // namespace ZOR
