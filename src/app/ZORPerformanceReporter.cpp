#include "app/ZORPerformanceReporter.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/PerGame.h"
#include "engine/scene/Frame.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

constexpr int32_t NUM_FRAMES_FROM_INITIALIZATION_TO_WAIT = 120;
constexpr const char* MEMORY_COUNT_KEY = "LowMemoryEventCount";
constexpr const char* MISSED_FRAME_COUNT_KEY = "MissedFrameCount";
constexpr const char* TIME_RECORDED_KEY = "SecondsRecorded";
constexpr const char* TOTAL_TIME_KEY = "TotalSecondsPlayed";

float SecondsSinceStart() {
  return static_cast<float>(engine::Clock::realtimeSinceStartup());
}

std::string Minutes(float seconds) {
  return engine::Format(ZORLocalization::currentCulture(), "{0:F2}", seconds / 60.0f);
}

}  // namespace

std::shared_ptr<ZORPerformanceReporter> ZORPerformanceReporter::instance() {
  static engine::PerGame<std::shared_ptr<ZORPerformanceReporter>> only;
  if (!*only) *only = engine::Make<ZORPerformanceReporter>();
  return *only;
}

void ZORPerformanceReporter::Initialize() {
  if (!ZORAdManager::GetAdParamBool("SendPerformanceEvents", false)) return;
  maxFrameTimeSecs = static_cast<float>(ZORAdManager::GetAdParamInt("PerformanceMaxFrameTimeMs", 200)) / 1000.0f;
  sendEventRecordingTimeSecs = static_cast<float>(ZORAdManager::GetAdParamInt("PerformanceSliceTimeSecs", 60));
  if (!isInitialized) engine::Frame::onLowMemory() += {this, &ZORPerformanceReporter::HandleLowMemoryCallback};
  isInitialized = isRecording = true;
  numFramesToWaitBeforeRecording = NUM_FRAMES_FROM_INITIALIZATION_TO_WAIT;
}

void ZORPerformanceReporter::CountFrame(ZORTimeVals times) {
  if (!isInitialized || !isRecording) return;
  if (loadedTotalTimeSecs > 0.0f) SendEventsAndReset();
  if (numFramesToWaitBeforeRecording > 0) {
    numFramesToWaitBeforeRecording--;
    return;
  }
  constexpr float kTolerance = 0.0001f;
  if (times.deltaGameTime() >= maxFrameTimeSecs - kTolerance) numMissedFrames++;
  recordingTimeSecs += times.deltaRealTime();
  if (recordingTimeSecs >= sendEventRecordingTimeSecs) SendEventsAndReset();
}

void ZORPerformanceReporter::SendEventsAndReset() {
  const float total = loadedTotalTimeSecs > 0.0f ? loadedTotalTimeSecs : SecondsSinceStart();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "GamePerformanceReport",
                                {{"MissedFrames", std::to_string(numMissedFrames)},
                                 {"LowMemoryWarnings", std::to_string(numMemoryEvents)},
                                 {"PerfSliceTimeMins", Minutes(recordingTimeSecs)},
                                 {"PerfTotalTimeMins", Minutes(total)}});
  recordingTimeSecs = 0.0f;
  numMissedFrames = numMemoryEvents = 0;
  loadedTotalTimeSecs = -1.0f;
}

void ZORPerformanceReporter::HandleLowMemoryCallback() {
  if (ShouldLogEvents()) numMemoryEvents++;
}

void ZORPerformanceReporter::Resume(int32_t framesToWait) {
  if (std::exchange(isRecording, true)) return;
  numFramesToWaitBeforeRecording = std::max(numFramesToWaitBeforeRecording, framesToWait);
}

void ZORPerformanceReporter::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(MEMORY_COUNT_KEY, numMemoryEvents);
  writer.SetInt(MISSED_FRAME_COUNT_KEY, numMissedFrames);
  writer.SetFloat(TIME_RECORDED_KEY, recordingTimeSecs);
  writer.SetFloat(TOTAL_TIME_KEY, SecondsSinceStart());
}

void ZORPerformanceReporter::LoadMyData(ZAVIStorageReader& reader) {
  numMemoryEvents = reader.GetInt(MEMORY_COUNT_KEY, 0);
  numMissedFrames = reader.GetInt(MISSED_FRAME_COUNT_KEY, 0);
  recordingTimeSecs = reader.GetFloat(TIME_RECORDED_KEY, 0.0f);
  loadedTotalTimeSecs = reader.GetFloat(TOTAL_TIME_KEY, -1.0f);
}

}  // namespace ZOR
