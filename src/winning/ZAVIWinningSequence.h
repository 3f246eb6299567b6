#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

// A step after a win, such as its words or the celebration of the cards. Each object serves for one win: the queue
// starts it, skips it or lets go of it.
class ZAVIWinningSequence : public virtual ZAVIUpdatable {
 public:
  // Whether a tap may end it while it plays.
  virtual bool canBeSkipped() const = 0;
  // Whether the step is skipped together with an earlier one, before it has played.
  virtual bool canBeAutoSkipped() const = 0;

  // The callback runs once, when the step is done. One that has nothing to show is done at once.
  virtual void StartSequence(engine::Callback<> argOnComplete) = 0;
  // Ends it. Unless that is immediate, it may take its time to leave.
  virtual void CancelSequence(bool argPerformCallback, bool argImmediate) = 0;
  // Called in place of StartSequence when the step is skipped: leaves everything as if it had played.
  virtual void SkipSequence() = 0;
  // Whether header and toolbar are away while the step plays.
  virtual bool HidesHUD() const = 0;
  // In seconds, as far as that is known.
  virtual float GetDuration() const = 0;
};

// A step that has its own answer to a tap.
class ZAVITapToSkip {
 public:
  virtual ~ZAVITapToSkip() = default;
  // Answers whether it used the tap.
  virtual bool PerformTapToSkip() = 0;
};

}  // namespace ZOR
