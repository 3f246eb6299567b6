#pragma once

#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"

namespace ZOR {

class ZORTweenerBase;

// Reports once when all of its tweens, and those of its inner trackers, have ended. Unlike a sequence, a tracker
// doesn't stay in memory by itself, so keep it until it has reported.
// This game doesn't use the class.
class ZORTweenTracker final : public engine::Object {
 public:
  using Tween = std::shared_ptr<ZORTweenerBase>;

  explicit ZORTweenTracker(const std::vector<Tween>& argTweeners = {}) { TrackTweeners(argTweeners); }

  engine::CallbackList<> onAllTweensComplete;

  // Ignores missing and completed tweens.
  void TrackTweeners(const std::vector<Tween>& argTweeners);
  void TrackTweener(Tween argTween);
  void TrackOtherTracker(std::shared_ptr<ZORTweenTracker> argOtherTracker);

  bool HasActiveTweeners() const { return !_activeTweeners.empty(); }
  bool AreAllTweensComplete() const;
  void StartAllTweens(bool argStartNestedTrackers = false);
  void StopAllTweens(bool argCallOnAllTweensComplete = false, bool argTweenValuesToEnd = true,
                     bool argCallTweenersOnComplete = false);

 private:
  template <class T>
  void Forget(std::vector<std::shared_ptr<T>>& tracked, const engine::Ref<T>& done);
  void Complete();

  std::vector<Tween> _activeTweeners;
  std::vector<std::shared_ptr<ZORTweenTracker>> _nestedTweenTrackers;
};

}  // namespace ZOR
