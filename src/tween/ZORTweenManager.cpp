#include "tween/ZORTweenManager.h"

#include <algorithm>
#include <iterator>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Log.h"
#include "engine/scene/FrameWait.h"
#include "foundation/ZORLogger.h"

namespace ZOR {

namespace {

// Logs an exception, so that the other tweens still run.
template <class Work>
void LogFailure(Work work) {
  try {
    work();
  } catch (...) {
    ZORLogger::LogErrorFormat("Exception during tween's DoUpdate function: {0}",
                              engine::Describe(std::current_exception()));
  }
}

}  // namespace

void ZORTweenManager::StartTween(Tween argTweenerToAdd) {
  if (!argTweenerToAdd) {
    ZORLogger::LogError("Attempting to add a null tweener");
    return;
  }
  if (!_tweenersToAdd.Add(argTweenerToAdd)) return;
  argTweenerToAdd->OnTweenScheduledToStart();
  if (argTweenerToAdd->delay() > 0.0f) return;
  _blockFrameRateTweenerActive |= argTweenerToAdd->blockFrameRateLimiter();
  argTweenerToAdd->SampleTween(0.0f);
}

bool ZORTweenManager::IsTweenerWaitingToStart(const Tween& argTweener) const {
  if (!argTweener) {
    ZORLogger::LogError("Attempting to check if a null tweener has started");
    return false;
  }
  return _tweenersToAdd.Contains(argTweener);
}

void ZORTweenManager::RemoveTweener(Tween argTweenerToRemove, bool argTweenValueToEnd, bool argCallOnComplete) {
  if (!argTweenerToRemove) {
    ZORLogger::LogError("Attempting to remove a null tweener");
    return;
  }
  if (_tweenersToRemove.Contains(argTweenerToRemove)) return;
  argTweenerToRemove->EndTween(argTweenValueToEnd, argCallOnComplete);
  if (_managedTweeners.Contains(argTweenerToRemove)) _tweenersToRemove.Add(argTweenerToRemove);
  _tweenersToAdd.Remove(argTweenerToRemove);
}

void ZORTweenManager::DropTweener(Tween argTweener, bool argTweenValueToEnd, bool argCallOnComplete) {
  const bool wasOver = argTweener->tweenCompleted();
  argTweener->EndTween(argTweenValueToEnd, argCallOnComplete);
  _tweenersToAdd.Remove(argTweener);
  _tweenersToRemove.Remove(argTweener);
  const bool wasManaged = _managedTweeners.Remove(argTweener);
  if (wasManaged || !wasOver) argTweener->TweenRemovedFromManager();
}

void ZORTweenManager::ResetTweener(Tween argTweenerToReset) {
  if (!argTweenerToReset) {
    ZORLogger::LogError("Attempting to reset a null tweener");
    return;
  }
  _tweenersToRemove.Remove(argTweenerToReset);
  argTweenerToReset->Reset();
}

std::vector<ZORTweenManager::Tween> ZORTweenManager::FindTweeners(uint64_t targetId) const {
  std::vector<Tween> found;
  for (const OrderedSet<Tween>* tweens : {&_managedTweeners, &_tweenersToAdd}) {
    std::copy_if(tweens->begin(), tweens->end(), std::back_inserter(found),
                 [targetId](const Tween& tween) { return tween->targetId() == targetId; });
  }
  return found;
}

void ZORTweenManager::DoFirstUpdate() {
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker({this, &ZORTweenManager::AreBlockFrameRateTweenersActive});
}

void ZORTweenManager::DoUpdate(ZORTimeVals timeVals) {
  for (const Tween& tween : _tweenersToAdd) {
    if (_managedTweeners.Add(tween)) tween->DoFirstUpdate();
  }
  _tweenersToAdd.Clear();

  // Goes through a copy, since TweenRemovedFromManager may change the list. A tween that was reset meanwhile is no
  // longer in the list and stays.
  const std::vector<Tween> ended(_tweenersToRemove.begin(), _tweenersToRemove.end());
  for (const Tween& tween : ended) {
    if (!_tweenersToRemove.Remove(tween)) continue;
    _managedTweeners.Remove(tween);
    LogFailure([&] { tween->TweenRemovedFromManager(); });
  }

  _blockFrameRateTweenerActive = false;
  for (const Tween& managed : _managedTweeners) {
    const Tween tween = managed;  // a copy, since the update may remove the tween
    LogFailure([&] { tween->DoUpdate(timeVals); });
    _blockFrameRateTweenerActive |= tween->blockFrameRateLimiter();
    if (tween->tweenCompleted() && _managedTweeners.Contains(tween)) _tweenersToRemove.Add(tween);
  }
  if (_managedTweeners.begin() != _managedTweeners.end()) engine::FrameWait::AtMost(0.0);
}

ENGINE_COMPONENT(ZORTweenManager)

}  // namespace ZOR
