#include "engine/core/Log.h"
#include "engine/scene/FrameWait.h"
#include "foundation/ZORTimerManager.h"
#include "harness/FreshGame.h"

namespace ZOR {
namespace {

class ZORTimerTest : public FreshGame {
 protected:
  void SetUp() override { Add<ZORTimerManager>(); }

  // In a long frame, the game's time passes more slowly than real time.
  void Frame(float seconds = 0.1f) {
    ZORTimerManager::instance()->DoUpdate({std::min(seconds, 0.2f), seconds});
    engine::Leftovers::Free();
  }
  OnTimerCompleteCallback Count() {
    return OnTimerCompleteCallback([this] { ++calls; });
  }

  int calls = 0;
};

TEST_F(ZORTimerTest, EachKindCompletesInItsFrame) {
  const auto timers = ZORTimerManager::instance();
  const auto countdown = timers->StartCountdownTimer(2.0f, Count());
  const auto countup = timers->StartCountupTimer(2.0f, Count());
  const auto endless = timers->StartCountupTimer(ZORCountupTimer::INFINITE_COUNT_UP_TIME, Count());
  const auto frames = timers->StartFrameTimer(2, Count());
  Frame(1.5f);
  EXPECT_EQ(calls, 0);
  EXPECT_FLOAT_EQ(countdown->time(), 0.5f);
  Frame(1.5f);
  EXPECT_EQ(calls, 3);
  EXPECT_EQ(countdown->time(), 0.0f);
  EXPECT_EQ(countup->time(), 2.0f);
  EXPECT_EQ(frames->currentState(), ZORTimerBase::States::Stop);
  EXPECT_FLOAT_EQ(endless->time(), 3.0f);
  Frame(1.5f);
  EXPECT_EQ(calls, 3);
}

TEST_F(ZORTimerTest, AnIntervalTicksAsOftenAsItPassedAndNotAfterItsStop) {
  const auto timer = ZORTimerManager::instance()->StartIntervalTimer(0.5f, Count());
  Frame(1.6f);
  EXPECT_EQ(calls, 3);
  EXPECT_EQ(timer->nextIntervalTime(), 2.0f);

  int ticks = 0;
  ZORTimerManager::instance()->StartIntervalTimer(0.5f,
                                                  OnTimerCompleteCallback([&ticks](engine::Ref<ZORTimerBase> self) {
                                                    ++ticks;
                                                    self->Stop();
                                                  }));
  Frame(1.6f);
  EXPECT_EQ(ticks, 1);
}

TEST_F(ZORTimerTest, PauseStopAndRestart) {
  const auto timer = ZORTimerManager::instance()->StartCountdownTimer(0.25f, Count());
  timer->Start();  // starting a timer twice in a frame changes nothing
  Frame();
  timer->Pause();
  Frame(5.0f);
  timer->Start();
  Frame();
  EXPECT_EQ(calls, 0);
  timer->Stop();
  Frame();
  EXPECT_EQ(calls, 0);

  // The owner starts the stopped timer again, up to three frames later.
  for (int framesBetween = 0; framesBetween < 4; ++framesBetween) {
    calls = 0;
    for (int i = 0; i < framesBetween; ++i) Frame();
    timer->SetTime(0.15f);
    timer->SetTimerState(ZORTimerBase::States::NotStarted);
    timer->Start();
    Frame();
    Frame();
    EXPECT_EQ(calls, 1) << framesBetween;
  }
}

TEST_F(ZORTimerTest, AStoppedTimerIsLetGoAndOneStartedByACallbackWaitsAFrame) {
  engine::Ref<ZORTimerBase> second;
  const engine::Ref<ZORTimerBase> first = ZORTimerManager::instance()->StartFrameTimer(
      1,
      OnTimerCompleteCallback([this, &second] { second = ZORTimerManager::instance()->StartFrameTimer(1, Count()); }));
  Frame();
  EXPECT_TRUE(second);
  EXPECT_EQ(calls, 0);
  Frame();
  EXPECT_EQ(calls, 1);
  Frame();
  Frame();
  EXPECT_FALSE(first);
  EXPECT_FALSE(second);
}

// While nothing moves, the game waits between frames. The wait must not make a new timer late.
TEST_F(ZORTimerTest, ATimerThatACallbackStartsIsNotLate) {
  ZORTimerManager::instance()->StartCountdownTimer(
      0.1f, OnTimerCompleteCallback([this] { ZORTimerManager::instance()->StartCountdownTimer(0.3f, Count()); }));
  engine::FrameWait::Take();
  Frame();
  EXPECT_EQ(engine::FrameWait::Take(), 0.0);
  Frame(0.0f);
  EXPECT_NEAR(engine::FrameWait::Take(), 0.3, 0.001);
}

TEST_F(ZORTimerTest, OnlyTheFirstCopyOfAManagerCounts) {
  const auto first = ZORTimerManager::instance();
  int errors = 0;
  engine::LogLines() += engine::CallbackList<engine::LogLevel, const std::string&>::Listener(
      [&errors](engine::LogLevel, const std::string& line) { errors += line == "Singleton object already exists!"; });
  Add<ZORTimerManager>();
  EXPECT_EQ(errors, 1);
  EXPECT_EQ(ZORTimerManager::instance(), first);
  first->object()->Destroy();
  EXPECT_FALSE(ZORTimerManager::instance());
  engine::Leftovers::Free();
  EXPECT_THROW(ZORTimerManager::instance()->StartFrameTimer(1, nullptr), engine::MissingReference);
  Add<ZORTimerManager>();
  EXPECT_TRUE(ZORTimerManager::instance());
}

}  // namespace
}  // namespace ZOR
