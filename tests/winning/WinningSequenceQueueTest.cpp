#include "winning/ZORWinningSequenceQueue.h"

#include <stdexcept>

#include "engine/core/Clock.h"
#include "harness/FreshGame.h"
#include "winning/ZORSequenceableAction.h"

namespace ZOR {
namespace {

// Notes what happens to it, and completes when the test says so.
struct FakeStep : ZORWinningStep {
  FakeStep(std::string& argLog, std::string argName) : log(argLog), name(std::move(argName)) {}
  bool canBeSkipped() const override { return isSkippable; }
  bool canBeAutoSkipped() const override { return isAutoSkippable; }
  void StartSequence(engine::Callback<> onComplete) override {
    log += name + "+ ";
    ZORWinningStep::StartSequence(onComplete);
    late = onComplete;
    if (fails) throw std::runtime_error(name);
    if (isDoneAtOnce) Complete();
  }
  void CancelSequence(bool performCallback, bool immediate) override {
    log += name + "x ";
    ZORWinningStep::CancelSequence(performCallback, immediate);
  }
  void SkipSequence() override { log += name + "/ "; }
  void DoUpdate(ZORTimeVals) override {
    if (failsLater) throw std::runtime_error(name);
  }
  float GetDuration() const override { return 0.0f; }
  using ZORWinningStep::Complete;

  std::string& log;
  std::string name;
  engine::Callback<> late;
  bool isSkippable = true, isAutoSkippable = false, isDoneAtOnce = false, fails = false, failsLater = false;
};

class WinningSequenceQueue : public FreshGame {
 protected:
  std::shared_ptr<FakeStep> Enqueue(const std::string& name) {
    const auto step = engine::Make<FakeStep>(log, name);
    queue->Enqueue({nullptr, step});
    return step;
  }
  void Begin() {
    queue->BeginSequences(engine::Callback<>([this] { log += "end"; }),
                          ZORWinningSequenceQueue::WinningSequenceHandler([this] { ++numStarted; }),
                          ZORWinningSequenceQueue::WinningSequenceHandler([this] { ++numEnded; }));
  }
  void Wait(float seconds) { timers->DoUpdate({seconds, seconds}); }

  engine::Ref<ZORTimerManager> timers = Add<ZORTimerManager>();
  std::shared_ptr<ZORWinningSequenceQueue> queue = engine::Make<ZORWinningSequenceQueue>();
  std::string log;
  int numStarted = 0, numEnded = 0;
};

TEST_F(WinningSequenceQueue, PlaysStepsInOrderAndThenCallsBack) {
  const auto first = Enqueue("a");
  Enqueue("b")->isDoneAtOnce = true;
  const auto third = Enqueue("c");
  Begin();
  EXPECT_EQ(queue->Length(), 2);
  first->Complete();
  first->Complete();  // completing a step twice changes nothing
  EXPECT_EQ(log, "a+ b+ c+ ");
  third->Complete();
  EXPECT_EQ(log, "a+ b+ c+ end");
  EXPECT_EQ(numStarted, 3);
  EXPECT_EQ(numEnded, 3);
  EXPECT_FALSE(queue->IsSequencePlaying());
}

TEST_F(WinningSequenceQueue, ASkipAlsoSkipsTheFollowingStepsIfAllowed) {
  const auto skipped = Enqueue("a");
  Enqueue("b")->isAutoSkippable = true;
  Enqueue("c")->isAutoSkippable = true;
  Enqueue("d")->isSkippable = false;
  Begin();
  queue->SkipSequence();
  EXPECT_EQ(log, "a+ ax b/ c/ d+ ");
  skipped->late();  // the skipped step reports its end only now, and the queue must ignore this
  queue->SkipSequence();
  EXPECT_EQ(log, "a+ ax b/ c/ d+ ");
  EXPECT_EQ(numEnded, 0);
}

TEST_F(WinningSequenceQueue, GoesOnAfterStepsThatFail) {
  Enqueue("a")->fails = true;
  const auto later = Enqueue("b");
  later->failsLater = true;
  Enqueue("c");
  Begin();
  EXPECT_EQ(log, "a+ ax b+ ");
  queue->DoUpdate(ZORTimeVals::ONE);
  EXPECT_EQ(log, "a+ ax b+ bx c+ ");
}

TEST_F(WinningSequenceQueue, CancellingWithCallbackLeavesTheNextStepPlaying) {
  Enqueue("a");
  const auto next = Enqueue("b");
  Begin();
  queue->CancelCurrentSequence(true);
  EXPECT_EQ(queue->currWinningSequence(), next);
  queue->CancelAllSequences(false);
  EXPECT_EQ(log, "a+ ax b+ bx ");
}

TEST_F(WinningSequenceQueue, ItsEndMayBeginFurtherSteps) {
  Enqueue("a")->isDoneAtOnce = true;
  queue->BeginSequences({queue, [this] {
                           Enqueue("b");
                           Begin();
                         }});
  EXPECT_EQ(log, "a+ b+ ");
  EXPECT_TRUE(queue->IsSequencePlaying());
}

// Timers end when their step is skipped. A step that is complete lives on until its timers have ended.
TEST_F(WinningSequenceQueue, StepsOwnWhatTheyStart) {
  struct Waiting : FakeStep {
    using FakeStep::FakeStep;
    void StartSequence(engine::Callback<> onComplete) override {
      FakeStep::StartSequence(onComplete);
      After(1.0f, [this] { log += name + "! "; });
    }
  };
  const auto add = [this](const std::string& name) {
    const auto step = engine::Make<Waiting>(log, name);
    queue->Enqueue({step});
    return engine::Ref<FakeStep>(step);
  };
  add("a");
  const auto stays = add("b");
  Begin();
  queue->SkipSequence();
  stays->Complete();
  Wait(0.1f);  // timers begin with the next update
  Wait(1.1f);
  EXPECT_EQ(log, "a+ ax b+ endb! ");
  Wait(0.1f);
  Wait(0.1f);
  engine::Leftovers::Free();
  EXPECT_FALSE(stays);
}

TEST_F(WinningSequenceQueue, ActionsCleanUpOnce) {
  engine::Callback<> onDone;
  const auto add = [&](bool hasAction) {
    engine::Callback<engine::Callback<>> action;
    if (hasAction) action = engine::Callback<engine::Callback<>>([&onDone](engine::Callback<> done) { onDone = done; });
    queue->Enqueue({engine::Make<ZORSequenceableAction>(
        action, engine::Callback<bool>([this](bool isInterrupted) { log += isInterrupted ? "cut " : "done "; }), true,
        false)});
  };
  add(true);
  add(true);
  add(false);  // without an action, the step is complete at once
  Begin();
  onDone();
  queue->SkipSequence();
  onDone();
  EXPECT_EQ(log, "done cut done end");
}

}  // namespace
}  // namespace ZOR
