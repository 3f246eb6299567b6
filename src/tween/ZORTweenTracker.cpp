#include "tween/ZORTweenTracker.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

void ZORTweenTracker::TrackTweeners(const std::vector<Tween>& argTweeners) {
  for (const Tween& tween : argTweeners) TrackTweener(tween);
}

void ZORTweenTracker::TrackTweener(Tween argTween) {
  if (!argTween || argTween->tweenCompleted()) return;
  const engine::Ref<ZORTweenerBase> tween = argTween;
  argTween->onTweenCompleted += {this, [this, tween] { Forget(_activeTweeners, tween); }};
  _activeTweeners.push_back(std::move(argTween));
}

void ZORTweenTracker::TrackOtherTracker(std::shared_ptr<ZORTweenTracker> argOtherTracker) {
  if (!argOtherTracker || !argOtherTracker->HasActiveTweeners()) return;
  const engine::Ref<ZORTweenTracker> tracker = argOtherTracker;
  argOtherTracker->onAllTweensComplete += {this, [this, tracker] { Forget(_nestedTweenTrackers, tracker); }};
  _nestedTweenTrackers.push_back(std::move(argOtherTracker));
}

bool ZORTweenTracker::AreAllTweensComplete() const {
  return std::all_of(_activeTweeners.begin(), _activeTweeners.end(),
                     [](const Tween& tween) { return tween->tweenCompleted(); });
}

void ZORTweenTracker::StartAllTweens(bool argStartNestedTrackers) {
  for (const Tween& tween : std::vector(_activeTweeners)) tween->Start();
  if (!argStartNestedTrackers) return;
  for (const auto& tracker : std::vector(_nestedTweenTrackers)) tracker->StartAllTweens(true);
}

void ZORTweenTracker::StopAllTweens(bool argCallOnAllTweensComplete, bool argTweenValuesToEnd,
                                    bool argCallTweenersOnComplete) {
  if (!argCallOnAllTweensComplete) onAllTweensComplete.Clear();
  for (const Tween& tween : std::vector(_activeTweeners)) tween->Remove(argTweenValuesToEnd, argCallTweenersOnComplete);
  _activeTweeners.clear();
  for (const auto& tracker : std::vector(_nestedTweenTrackers)) {
    tracker->StopAllTweens(argCallOnAllTweensComplete, argTweenValuesToEnd, argCallTweenersOnComplete);
  }
  _nestedTweenTrackers.clear();
  Complete();
}

template <class T>
void ZORTweenTracker::Forget(std::vector<std::shared_ptr<T>>& tracked, const engine::Ref<T>& done) {
  std::erase_if(tracked, [&done](const std::shared_ptr<T>& one) { return done == one.get(); });
  if (_activeTweeners.empty() && _nestedTweenTrackers.empty()) Complete();
}

void ZORTweenTracker::Complete() {
  const auto listeners = std::exchange(onAllTweensComplete, {});
  engine::Guard("onAllTweensComplete", [&] { listeners.Trigger(); });
}

}  // namespace ZOR
