#include "winning/ZORSequenceableAction.h"

namespace ZOR {

ZORSequenceableAction::ZORSequenceableAction(engine::Callback<engine::Callback<>> argSequencedAction,
                                             engine::Callback<bool> argCleanupAction, bool argCanBeSkipped,
                                             bool argCanBeAutoSkipped)
    : sequencedAction(std::move(argSequencedAction)),
      cleanupAction(std::move(argCleanupAction)),
      _canBeSkipped(argCanBeSkipped),
      _canBeAutoSkipped(argCanBeAutoSkipped) {}

void ZORSequenceableAction::StartSequence(engine::Callback<> argOnComplete) {
  ZORWinningStep::StartSequence(std::move(argOnComplete));
  const engine::Callback<> onDone = WhileItLasts([this] { Finish(); });
  if (sequencedAction.CanRun()) {
    sequencedAction(onDone);
  } else {
    onDone();
  }
}

void ZORSequenceableAction::Finish() {
  CleanUp(false);
  Complete();
}

void ZORSequenceableAction::CancelSequence(bool argPerformCallback, bool argImmediate) {
  CleanUp(true);
  ZORWinningStep::CancelSequence(argPerformCallback, argImmediate);
}

void ZORSequenceableAction::CleanUp(bool isInterrupted) {
  std::exchange(cleanupAction, nullptr)(isInterrupted);
}

}  // namespace ZOR
