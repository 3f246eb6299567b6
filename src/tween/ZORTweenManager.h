#pragma once

#include <memory>
#include <vector>

#include "foundation/OrderedSet.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "tween/ZORTweenerBase.h"

namespace ZOR {

// Runs every tween: once a frame it takes in those that were started, drops those that ended and updates the rest in
// the order in which they came. What is started or removed during its pass takes effect at its next update.
class ZORTweenManager final : public ZORSingletonManagerBehaviour<ZORTweenManager> {
 public:
  using Tween = std::shared_ptr<ZORTweenerBase>;

  // A tween without delay shows its first value at once.
  void StartTween(Tween argTweenerToAdd);
  bool IsTweenerWaitingToStart(const Tween& argTweener) const;
  // Ends the tween now and drops it at the next update. Nothing when it is being dropped already.
  void RemoveTweener(Tween argTweenerToRemove, bool argTweenValueToEnd = true, bool argCallOnComplete = true);
  // Ends a tween and drops it at once, clean-up included. For sequences, which stop all of theirs together.
  void DropTweener(Tween argTweener, bool argTweenValueToEnd, bool argCallOnComplete);
  // Plays a tween again that has ended and may still be waiting to be dropped.
  void ResetTweener(Tween argTweenerToReset);

  // The tweens on an object, running ones first.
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

  // Whether a tween runs that needs the full frame rate.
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
