#pragma once

#include "winning/ZORWinningStep.h"

namespace ZOR {

// A step made of two callbacks. The action gets a callback that it must call when it is done. The clean-up runs once,
// however the step ends, and gets true when the step was interrupted.
class ZORSequenceableAction final : public ZORWinningStep {
 public:
  ZORSequenceableAction(engine::Callback<engine::Callback<>> argSequencedAction,
                        engine::Callback<bool> argCleanupAction, bool argCanBeSkipped, bool argCanBeAutoSkipped);

  bool canBeSkipped() const override { return _canBeSkipped; }
  void canBeSkipped(bool can) { _canBeSkipped = can; }
  bool canBeAutoSkipped() const override { return _canBeAutoSkipped; }
  void canBeAutoSkipped(bool can) { _canBeAutoSkipped = can; }
  void StartSequence(engine::Callback<> argOnComplete) override;
  void CancelSequence(bool argPerformCallback, bool argImmediate) override;
  void SkipSequence() override { CleanUp(true); }
  float GetDuration() const override { return 0.0f; }

 private:
  void Finish();
  void CleanUp(bool isInterrupted);

  engine::Callback<engine::Callback<>> sequencedAction;
  engine::Callback<bool> cleanupAction;
  bool _canBeSkipped;
  bool _canBeAutoSkipped;
};

}  // namespace ZOR
