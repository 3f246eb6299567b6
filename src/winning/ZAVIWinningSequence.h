#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

// A step after a win, such as the words "You won" or the animation of the cards. Each win gets new steps, and
// ZORWinningSequenceQueue plays them one after another.
class ZAVIWinningSequence : public virtual ZAVIUpdatable {
 public:
  // Whether a tap may end the step while it plays.
  virtual bool canBeSkipped() const = 0;
  // Whether the step is also left out when the player skips an earlier step.
  virtual bool canBeAutoSkipped() const = 0;

  // The callback runs once, when the step is done. A step that has nothing to show is done at once.
  virtual void StartSequence(engine::Callback<> argOnComplete) = 0;
  // Ends the step. Unless argImmediate is set, the step may first play an animation in which it leaves.
  virtual void CancelSequence(bool argPerformCallback, bool argImmediate) = 0;
  // Called instead of StartSequence when the step is left out. Afterwards the screen must look as if the step had
  // played.
  virtual void SkipSequence() = 0;
  // Whether header and toolbar stay hidden while the step plays.
  virtual bool HidesHUD() const = 0;
  // In seconds. This may be an estimate.
  virtual float GetDuration() const = 0;
};

// A step that handles taps itself.
class ZAVITapToSkip {
 public:
  virtual ~ZAVITapToSkip() = default;
  // Returns whether the step has used the tap.
  virtual bool PerformTapToSkip() = 0;
};

}  // namespace ZOR
