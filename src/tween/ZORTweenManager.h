#pragma once

#include <memory>
#include <vector>

#include "foundation/OrderedSet.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Runs all tweens. Each frame adds new tweens, removes those that have ended, and updates the others in the order in
// which they were started. A tween that is started or removed meanwhile waits for the next frame.
class ZORTweenManager final : public ZORSingletonManagerBehaviour<ZORTweenManager> {
 public:
  using Tween = std::shared_ptr<ZORTweenerBase>;

  // Shows the first value of the tween at once, unless it has a delay.
  void StartTween(Tween argTweenerToAdd);
  bool IsTweenerWaitingToStart(const Tween& argTweener) const;
  // Ends a tween now, and removes it at the next update. Does nothing when the tween is being removed already.
  void RemoveTweener(Tween argTweenerToRemove, bool argTweenValueToEnd = true, bool argCallOnComplete = true);
  // Ends and removes a tween at once, and cleans it up. Sequences stop their tweens this way.
  void DropTweener(Tween argTweener, bool argTweenValueToEnd, bool argCallOnComplete);
  // Plays a tween again that has ended but may not be removed yet.
  void ResetTweener(Tween argTweenerToReset);

  // Finds the tweens of an object. Those that run already come first.
  template <class T>
  std::vector<Tween> GetTweenersForTarget(const engine::Ref<T>& argTarget) const {
    return argTarget ? FindTweeners(argTarget.id()) : std::vector<Tween>();
  }
  template <class T>
  bool HasTweenersForTarget(const engine::Ref<T>& argTarget) const {
    return !GetTweenersForTarget(argTarget).empty();
  }
  template <class T>
  void RemoveTweenersForTarget(const engine::Ref<T>& argTarget, bool argTweenValueToEnd = true,
                               bool argCallOnComplete = true) {
    for (const Tween& tween : GetTweenersForTarget(argTarget)) {
      RemoveTweener(tween, argTweenValueToEnd, argCallOnComplete);
    }
  }

  // Whether a tween is running that needs the full frame rate.
  bool AreBlockFrameRateTweenersActive() const { return _blockFrameRateTweenerActive; }

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;

 private:
  std::vector<Tween> FindTweeners(uint64_t targetId) const;

  OrderedSet<Tween> _managedTweeners;
  OrderedSet<Tween> _tweenersToAdd;
  OrderedSet<Tween> _tweenersToRemove;
  bool _blockFrameRateTweenerActive = false;
};

}  // namespace ZOR
