#include "app/ZORFrameRateLimiter.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "engine/core/Clock.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameWait.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr int32_t NUM_FRAMES_TO_SKIP = 2;
constexpr int32_t IDEAL_FPS_VALUE = 60;
constexpr const char* LAST_BAD_AD_DATE_KEY = "Last_Bad_Ad_Date";

// The frame rates that a display with a given refresh rate can show evenly.
struct DisplayRates {
  int32_t refreshRate;
  int32_t full;
  int32_t idle;
};
constexpr DisplayRates DISPLAY_RATES[] = {{72, 72, 36}, {90, 90, 30}, {144, 72, 36}, {165, 55, 33}};
constexpr DisplayRates OTHER_DISPLAYS = {0, 60, 30};

ZORFrameRateLimiter::Steps StepsFor(int32_t refreshRate) {
  DisplayRates rates = OTHER_DISPLAYS;
  for (const DisplayRates& one : DISPLAY_RATES) {
    if (one.refreshRate == refreshRate) rates = one;
  }
  return {{0, rates.full}, {0, rates.idle}};
}

}  // namespace

ZORFrameRateLimiter::ZORFrameRateLimiter(const Steps& argSteps) : timeFramerateSteps(argSteps) {
  const auto refreshRate = engine::RoundToInt(engine::Screen::refreshRate());
  if (timeFramerateSteps.empty()) {
    timeFramerateSteps = StepsFor(refreshRate);
  } else if (timeFramerateSteps.size() < 2) {
    timeFramerateSteps = {{0, refreshRate}, {0, refreshRate}};
  }
  ResetTimer(0.0f);
}

ZOREvent<>& ZORFrameRateLimiter::OnFrameRateLimiterStarted() {
  static engine::PerGame<ZOREvent<>> event;
  return *event;
}

ZOREvent<>& ZORFrameRateLimiter::OnFrameRateLimiterStopped() {
  static engine::PerGame<ZOREvent<>> event;
  return *event;
}

void ZORFrameRateLimiter::SetFrameRate(int32_t argRate) {
  if (engine::Screen::targetFrameRate() == argRate) return;
  const bool isLimited = argRate >= 1 && argRate < ZORGameManagerBase::DEFAULT_TARGET_FRAME_RATE;
  (isLimited ? OnFrameRateLimiterStarted() : OnFrameRateLimiterStopped()).Trigger();
  engine::Screen::targetFrameRate(argRate);
}

void ZORFrameRateLimiter::UseStep(size_t index) {
  currentFramerateIndex = index;
  SetFrameRate(timeFramerateSteps[index].item2);
}

void ZORFrameRateLimiter::ResetTimer(float argSeconds) {
  UseStep(0);
  timerCount = std::max(timerCount, argSeconds);
}

void ZORFrameRateLimiter::ResetAndPause() {
  ResetTimer(0.0f);
  Pause();
}

void ZORFrameRateLimiter::AddFrameRateLimiterBlocker(engine::Function<bool()> argBlocker) {
  if (std::find(frameRateLimiterBlockers.begin(), frameRateLimiterBlockers.end(), argBlocker) ==
      frameRateLimiterBlockers.end()) {
    frameRateLimiterBlockers.push_back(std::move(argBlocker));
  }
}

void ZORFrameRateLimiter::RemoveFrameRateLimiterBlocker(const engine::Function<bool()>& argBlocker) {
  std::erase(frameRateLimiterBlockers, argBlocker);
}

bool ZORFrameRateLimiter::ShouldBeBlocked() const {
  return std::any_of(frameRateLimiterBlockers.begin(), frameRateLimiterBlockers.end(),
                     [](const engine::Function<bool()>& blocker) { return blocker(); });
}

void ZORFrameRateLimiter::DoFirstUpdate() {
  ZORAdManager::RegisterOnAdParamsReadyCB({this, &ZORFrameRateLimiter::OnAdParamsReady});
}

void ZORFrameRateLimiter::DoUpdate(ZORTimeVals argTimeVals) {
  if (currentFramerateIndex == 0) engine::FrameWait::AtMost(0.0);
  if (ShouldBeBlocked()) {
    if (!frameRateLimiterBlocked) UseStep(0);
    frameRateLimiterBlocked = true;
    return;
  }
  frameRateLimiterBlocked = false;
  if (isPaused) return;

  timerCount -= argTimeVals.deltaGameTime();
  if (ShouldCheckPerformance()) {
    if (framesLeftToSkip < 1) {
      CheckDevicePerformance(argTimeVals.deltaRealTime());
    } else {
      --framesLeftToSkip;
    }
  }
  if (timerCount > 0.0f) return;

  if (currentFramerateIndex == 0) {
    UseStep(1);
    framesLeftToSkip = NUM_FRAMES_TO_SKIP;
    return;
  }
  size_t step = currentFramerateIndex;
  while (step + 1 < timeFramerateSteps.size() &&
         -timerCount >= static_cast<float>(timeFramerateSteps[step + 1].item1)) {
    ++step;
  }
  if (step != currentFramerateIndex) UseStep(step);
}

void ZORFrameRateLimiter::OnAdParamsReady() {
  badAdTrackingIsOn = ZORAdManager::GetAdParamBool("bad_ad_tracking", false);
  gracePeriod = ZORAdManager::GetAdParamInt("bad_ad_grace_period", 30);
  rollingWindowTime = ZORAdManager::GetAdParamInt("bad_ad_rolling_window_time", 30);
  percentThreshold = 0.5f;
  engine::ParseNumber(ZORAdManager::GetAdParamString("bad_ad_percent_threshold", "0.5"), percentThreshold);
}

bool ZORFrameRateLimiter::ShouldCheckPerformance() const {
  if (!badAdTrackingIsOn || hasLoggedBadAdToday || currentFramerateIndex != 0) return false;
  if (engine::Clock::realtimeSinceStartup() <= gracePeriod) return false;
  const auto logic = ZORGameLogic::instance();
  const auto ads = ZORAdManager::instance();
  return logic->IsGameInProgress() && !ads->isShowingAd() && !ZAVUIManagerBase::instance()->IsViewDisplayed();
}

// Measures how long frames take. If frames become much longer than at first, an ad is probably slowing the game down.
// Analytics then get a report.
void ZORFrameRateLimiter::CheckDevicePerformance(float deltaTime) {
  const bool isFilling = framesCounted < rollingWindowTime * IDEAL_FPS_VALUE;
  if (isFilling) ++framesCounted;
  const auto count = static_cast<float>(std::max(framesCounted, 1));
  deltaTimeRollingAverage = (deltaTime + deltaTimeRollingAverage * (count - 1.0f)) / count;
  if (isFilling) return;

  if (deltaTimeBaseline <= 0.0f) {
    deltaTimeBaseline = deltaTimeRollingAverage;
  } else if (deltaTimeBaseline < deltaTimeRollingAverage * percentThreshold) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::BAD_AD,
                                  {{"CachedAdInfo", ZORAdManager::instance()->GetCachedAdInfo()}});
    hasLoggedBadAdToday = true;
    lastBadAdDateTime = ZORDateTime::Now();
  }
}

void ZORFrameRateLimiter::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetDateTime(LAST_BAD_AD_DATE_KEY, lastBadAdDateTime);
}

void ZORFrameRateLimiter::LoadMyData(ZAVIStorageReader& argReader) {
  lastBadAdDateTime = argReader.GetDateTime(LAST_BAD_AD_DATE_KEY, {});
  hasLoggedBadAdToday = lastBadAdDateTime.date() == ZORDateTime::Today();
}

void ZORFrameRateTracker::DoUpdate(ZORTimeVals argTimeVals) {
  ++fpsFrameCount;
  fpsDeltaTime += argTimeVals.deltaRealTime();
  if (fpsDeltaTime < 1.0f) return;
  _fps = static_cast<float>(fpsFrameCount) / fpsDeltaTime;
  fpsFrameCount = 0;
  fpsDeltaTime = 0.0f;
}

}  // namespace ZOR
