#include "tween/ZORTweenSequenceController.h"

#include <algorithm>
#include <utility>

#include "engine/core/PerGame.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/audio/ZORAudioRequest.h"

namespace ZOR {

namespace {

// Keeps sequences in memory while they play.
engine::PerGame<std::vector<std::shared_ptr<ZORTweenSequenceController>>> PlayingSequences;

}  // namespace

void ZORTweenSequenceController::AddTweener(Tween argTweener) {
  argTweener->onTweenCompleted += {this, &ZORTweenSequenceController::CheckIfAllTweensCompleted};
  _activeTweeners.push_back(std::move(argTweener));
}

void ZORTweenSequenceController::AddTweeners(const std::vector<Tween>& argTweeners) {
  for (const Tween& tween : argTweeners) AddTweener(tween);
}

void ZORTweenSequenceController::AddAudioRequest(std::shared_ptr<ZORAudioRequest> argRequest, bool argIsInterruptible) {
  _activeSequenceAudioRequests.push_back({std::move(argRequest), argIsInterruptible});
}

void ZORTweenSequenceController::AddAudioRequests(const std::vector<std::shared_ptr<ZORAudioRequest>>& argRequests,
                                                  bool argIsInterruptible) {
  for (const auto& request : argRequests) AddAudioRequest(request, argIsInterruptible);
}

void ZORTweenSequenceController::StartSequence() {
  if (_isPlaying) return;
  _isPlaying = true;
  PlayingSequences->push_back(shared_from_this());
  onSequenceStarted.Trigger();
  for (size_t i = 0; i < _activeTweeners.size(); ++i) Tween(_activeTweeners[i])->Start();
  if (_isPlaying && _activeTweeners.empty()) HandleSequenceCompleted(false, false);
}

void ZORTweenSequenceController::CancelSequence(bool isUndoCancel, bool callOnComplete, bool tweenValuesToEnd) {
  if (!_isPlaying) return;
  StopAllTweeners(tweenValuesToEnd, callOnComplete);
  StopAllAudioRequests();
  HandleSequenceCompleted(true, isUndoCancel);
}

void ZORTweenSequenceController::ForceCleanupSequence(bool isCancelled, bool isUndo) {
  HandleCleanupSequence(isCancelled, isUndo);
}

void ZORTweenSequenceController::EndTweeners(bool argTweenValueToEnd, bool argCallOnComplete, bool argIsCancelled,
                                             bool argIsUndo) {
  // EndTween may run callbacks that remove tweens from the list, so the list can become shorter during the loop.
  for (size_t i = _activeTweeners.size(); i-- > 0;) {
    if (i < _activeTweeners.size()) Tween(_activeTweeners[i])->EndTween(argTweenValueToEnd, argCallOnComplete);
  }
  HandleSequenceCompleted(argIsCancelled, argIsUndo);
}

void ZORTweenSequenceController::ResetTweeners() {
  for (const Tween& tween : _activeTweeners) tween->Reset();
}

void ZORTweenSequenceController::SetSpeedMultiplier(float argTimeScale) {
  for (const Tween& tween : _activeTweeners) tween->SetSpeedMultiplier(argTimeScale);
}

float ZORTweenSequenceController::CalculateTotalDuration() const {
  float longest = 0.0f;
  for (const Tween& tween : _activeTweeners) {
    const float passes = tween->style() == ZORTweenerBase::PlayStyle::PingPongOnce ? 2.0f : 1.0f;
    longest = std::max(longest, tween->delay() + tween->duration() * passes);
  }
  return longest;
}

void ZORTweenSequenceController::CheckIfAllTweensCompleted() {
  const size_t finished = std::erase_if(_activeTweeners, [](const Tween& tween) { return tween->tweenCompleted(); });
  // `finished` is 0 when a tween has ended that was removed from this sequence earlier.
  if (finished > 0 && _activeTweeners.empty()) HandleSequenceCompleted(false, false);
}

void ZORTweenSequenceController::HandleCleanupSequence(bool isCancelled, bool isUndo) {
  StopAllTweeners(false, false);
  StopAllAudioRequests();
  onSequenceCleanup.Trigger(isCancelled, isUndo);
}

void ZORTweenSequenceController::HandleSequenceCompleted(bool isCancelled, bool isUndo) {
  const auto self = shared_from_this();
  HandleCleanupSequence(isCancelled, isUndo);
  _isPlaying = false;
  std::erase(*PlayingSequences, self);
  onSequenceCompleted.Trigger(isCancelled, isUndo);
}

void ZORTweenSequenceController::StopAllTweeners(bool tweenValuesToEnd, bool callOnComplete) {
  const std::vector<Tween> stopped = _activeTweeners;
  for (const Tween& tween : stopped) {
    ZORTweenManager::instance()->DropTweener(tween, tweenValuesToEnd, callOnComplete);
  }
  _activeTweeners.clear();
}

void ZORTweenSequenceController::StopAllAudioRequests() {
  const std::vector<AudioRequest> stopped = std::exchange(_activeSequenceAudioRequests, {});
  for (const AudioRequest& sound : stopped) {
    if (sound.isInterruptible || sound.request->remainingDelay > 0.0f) {
      ZORAudioManager::instance()->StopRequest(sound.request);
    }
  }
}

}  // namespace ZOR
