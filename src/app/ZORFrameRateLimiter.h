#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/PerGame.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZAVIUpdatable.h"
#include "foundation/ZOREvent.h"
#include "foundation/ZORTuple.h"

namespace ZOR {

// Saves the battery by lowering the frame rate while nothing moves. Code that moves something calls ResetTimer, or adds
// a blocker that returns true as long as the full rate is needed. The class also reports ads that slow the game down.
class ZORFrameRateLimiter : public engine::Object, public virtual ZAVIUpdatable, public virtual ZAVISaveable {
 public:
  // Each step is a number of idle seconds and the frame rate from then on. The first step is the full rate, and the
  // second one begins as soon as the timer has run out.
  using Steps = std::vector<ZORIntTuple>;

  // Without steps, the refresh rate of the display decides which frame rates are used. With a single step, the frame
  // rate never falls.
  explicit ZORFrameRateLimiter(const Steps& argSteps = {});

  // Sets the full frame rate for at least argSeconds.
  void ResetTimer(float argSeconds);
  // While the limiter is paused, the frame rate stays as it is.
  void Pause() { isPaused = true; }
  void Resume() { isPaused = false; }
  void ResetAndPause();

  void AddFrameRateLimiterBlocker(engine::Function<bool()> argBlocker);
  void RemoveFrameRateLimiterBlocker(const engine::Function<bool()>& argBlocker);
  bool ShouldBeBlocked() const;
  bool IsBlocked() const { return frameRateLimiterBlocked; }

  static void SetFrameRate(int32_t argRate);
  // Triggered when the target rate falls below 60 frames a second, or rises to 60 again.
  static ZOREvent<>& OnFrameRateLimiterStarted();
  static ZOREvent<>& OnFrameRateLimiterStopped();

  virtual void OnAdParamsReady();
  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;

 private:
  void UseStep(size_t index);
  bool ShouldCheckPerformance() const;
  void CheckDevicePerformance(float deltaTime);

  Steps timeFramerateSteps;
  size_t currentFramerateIndex = 0;
  float timerCount = 0.0f;
  bool isPaused = false;
  std::vector<engine::Function<bool()>> frameRateLimiterBlockers;
  bool frameRateLimiterBlocked = false;

  // Set by remote parameters.
  bool badAdTrackingIsOn = false;
  int32_t gracePeriod = 30;
  int32_t rollingWindowTime = 30;
  float percentThreshold = 0.5f;

  int32_t framesLeftToSkip = 0;
  int32_t framesCounted = 0;
  float deltaTimeRollingAverage = 0.0f;
  float deltaTimeBaseline = 0.0f;  // 0 until it is measured
  engine::DateTime lastBadAdDateTime;
  bool hasLoggedBadAdToday = false;
};

// Measures the number of frames per second.
class ZORFrameRateTracker : public virtual ZAVIUpdatable {
 public:
  float fps() const { return _fps; }
  void DoUpdate(ZORTimeVals argTimeVals) override;

 private:
  int32_t fpsFrameCount = 0;
  float fpsDeltaTime = 0.0f;
  float _fps = 0.0f;
};

}  // namespace ZOR
