#include "winning/ZORWinningSequenceQueue.h"

#include "engine/core/Log.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimerManager.h"
#include "ui/framework/audio/ZORAudioManager.h"

namespace ZOR {

void ZORWinningSequenceQueue::Enqueue(const std::vector<Step>& argSequenceToAdd) {
  for (const Step& step : argSequenceToAdd) {
    if (step) winningSequences.push_back(step);
  }
}

void ZORWinningSequenceQueue::InsertAtFront(Step argSequenceToInsert) {
  winningSequences.push_front(std::move(argSequenceToInsert));
}

void ZORWinningSequenceQueue::BeginSequences(engine::Callback<> argOnComplete, WinningSequenceHandler argOnStart,
                                             WinningSequenceHandler argOnEnd) {
  onCompleteCB = std::move(argOnComplete);
  onSequenceStart = std::move(argOnStart);
  onSequenceEnd = std::move(argOnEnd);
  if (winningSequencesTimer) winningSequencesTimer->Stop();
  winningSequencesTimer =
      ZORTimerManager::instance()->StartCountupTimer(ZORCountupTimer::INFINITE_COUNT_UP_TIME, nullptr);
  PerformNextQueuedWinningSequence();
}

void ZORWinningSequenceQueue::PerformNextQueuedWinningSequence() {
  if (winningSequences.empty()) return OnSequencesCompleted(true);
  _currWinningSequence = winningSequences.front();
  winningSequences.pop_front();
  Run([this](ZAVIWinningSequence& step) {
    onSequenceStart(step);
    step.StartSequence({this, [this, started = engine::Ref(&step)] { OnSequenceCompleted(started); }});
  });
}

// A step that fails must not hold up the others, since all buttons are off until the last step has ended.
template <class Work>
void ZORWinningSequenceQueue::Run(Work work) {
  const Step step = _currWinningSequence;
  try {
    work(*step);
  } catch (...) {
    ZORLogger::LogException("WinningSequence", "A step after a win failed");
    engine::Guard("ending a step after a win", [&step] { step->CancelSequence(false, true); });
    OnSequenceCompleted(step);
  }
}

// A step that was cancelled or skipped may still report its end. Such a late report is ignored.
void ZORWinningSequenceQueue::OnSequenceCompleted(const engine::Ref<ZAVIWinningSequence>& step) {
  if (!_currWinningSequence || step != _currWinningSequence.get()) return;
  onSequenceEnd(*step);
  PerformNextQueuedWinningSequence();
}

// Resets the whole queue before the callback runs, since the callback may start new steps.
void ZORWinningSequenceQueue::OnSequencesCompleted(bool argPerformComplete) {
  if (winningSequencesTimer) winningSequencesTimer->Stop();
  winningSequencesTimer = nullptr;
  _currWinningSequence = nullptr;
  winningSequences.clear();
  const engine::Callback<> onComplete = std::exchange(onCompleteCB, nullptr);
  onSequenceStart = nullptr;
  onSequenceEnd = nullptr;
  if (argPerformComplete) onComplete();
}

void ZORWinningSequenceQueue::SkipSequence() {
  if (!_currWinningSequence || !_currWinningSequence->canBeSkipped()) return;
  if (const auto audio = ZORAudioManager::instance()) audio->Hush();
  CancelCurrentSequence(false);
  while (!winningSequences.empty() && winningSequences.front()->canBeAutoSkipped()) {
    const Step step = winningSequences.front();
    winningSequences.pop_front();
    step->SkipSequence();
  }
  PerformNextQueuedWinningSequence();
}

void ZORWinningSequenceQueue::CancelCurrentSequence(bool argPerformCallback) {
  const Step step = _currWinningSequence;
  if (step) step->CancelSequence(argPerformCallback, true);
  // The callback of the cancelled step may have started the next step already.
  if (_currWinningSequence == step) _currWinningSequence = nullptr;
}

void ZORWinningSequenceQueue::CancelAllSequences(bool argPerformComplete) {
  CancelCurrentSequence(false);
  OnSequencesCompleted(argPerformComplete);
}

void ZORWinningSequenceQueue::DoUpdate(ZORTimeVals timeVals) {
  if (_currWinningSequence) Run([timeVals](ZAVIWinningSequence& step) { step.DoUpdate(timeVals); });
}

}  // namespace ZOR
