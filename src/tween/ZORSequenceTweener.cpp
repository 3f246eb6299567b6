#include "tween/ZORSequenceTweener.h"

#include <utility>

namespace ZOR {

ZORSequenceTweener::ZORSequenceTweener(std::shared_ptr<ZORTweenSequenceController> argSequence, float argDelay)
    : _tweenSequence(std::move(argSequence)) {
  if (!_tweenSequence) {
    EndTween(false, false);
    return;
  }
  duration(_tweenSequence->CalculateTotalDuration());
  delay(argDelay);
  onTweenBegan += {this, &ZORSequenceTweener::StartSequence};
  onTweenCompleted += {this, [this] { CancelSequenceTweener(false, true); }};
  onTweenCleanup += {this, [this] { CancelSequenceTweener(false, true); }};
}

void ZORSequenceTweener::CancelSequenceTweener(bool isUndoCancel, bool callTweenersOnComplete) {
  const auto sequence = std::exchange(_tweenSequence, nullptr);
  if (!sequence) return;
  if (sequence->isPlaying()) {
    sequence->CancelSequence(isUndoCancel, callTweenersOnComplete);
  } else if (!tweenStarted()) {
    sequence->ForceCleanupSequence(true, isUndoCancel);
  }
}

void ZORSequenceTweener::OnTweenScheduledToStart() {
  if (delay() <= 0.0f) StartSequence();
}

void ZORSequenceTweener::CleanupTweenForReuse() {
  ZORTweenerBase::CleanupTweenForReuse();
  _tweenSequence = nullptr;
}

bool ZORSequenceTweener::IsTweenReadyToEnd() {
  return tweenFactor() < 0.0f || !_tweenSequence || !_tweenSequence->isPlaying();
}

void ZORSequenceTweener::StartSequence() {
  if (_tweenSequence && !tweenCompleted() && !_tweenSequence->isPlaying()) _tweenSequence->StartSequence();
}

}  // namespace ZOR
