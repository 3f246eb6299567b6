#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/core/Object.h"
#include "winning/ZAVIWinningSequence.h"

namespace ZOR {

class ZORTimerBase;

// Plays the steps after a win one after another. When a step fails, the queue logs the error and goes on with the next
// step.
class ZORWinningSequenceQueue final : public engine::Object, public virtual ZAVIUpdatable {
 public:
  using Step = std::shared_ptr<ZAVIWinningSequence>;
  using WinningSequenceHandler = engine::Callback<ZAVIWinningSequence&>;

  // The waiting steps, the next one first. The running step isn't among them.
  const std::deque<Step>& GetWinningSequences() const { return winningSequences; }
  int32_t Length() const { return static_cast<int32_t>(winningSequences.size()); }
  const Step& currWinningSequence() const { return _currWinningSequence; }
  void currWinningSequence(Step step) { _currWinningSequence = std::move(step); }
  bool IsSequencePlaying() const { return _currWinningSequence != nullptr; }
  // Returns the first waiting step of this type, or null.
  template <class T>
  std::shared_ptr<T> GetSequenceOfType() const {
    for (const Step& step : winningSequences) {
      if (auto found = std::dynamic_pointer_cast<T>(step)) return found;
    }
    return nullptr;
  }

  // Null steps are left out.
  void Enqueue(const std::vector<Step>& argSequenceToAdd);
  void InsertAtFront(Step argSequenceToInsert);
  // Plays the waiting steps. argOnStart gets each step that starts, argOnEnd each step that has ended by itself.
  void BeginSequences(engine::Callback<> argOnComplete, WinningSequenceHandler argOnStart = nullptr,
                      WinningSequenceHandler argOnEnd = nullptr);
  // Ends the running step and plays the next one for which canBeAutoSkipped() is false.
  void SkipSequence();
  void CancelCurrentSequence(bool argPerformCallback);
  void CancelAllSequences(bool argPerformComplete);

  // Counts the seconds since the first step began. Null while no step plays.
  engine::Ref<ZORTimerBase> winningSequencesTimer;

  void DoUpdate(ZORTimeVals timeVals) override;

 private:
  void PerformNextQueuedWinningSequence();
  template <class Work>
  void Run(Work work);
  void OnSequenceCompleted(const engine::Ref<ZAVIWinningSequence>& step);
  void OnSequencesCompleted(bool argPerformComplete);

  std::deque<Step> winningSequences;
  Step _currWinningSequence;
  engine::Callback<> onCompleteCB;
  WinningSequenceHandler onSequenceStart;
  WinningSequenceHandler onSequenceEnd;
};

}  // namespace ZOR
