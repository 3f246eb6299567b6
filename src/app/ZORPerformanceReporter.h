#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORTimeVals.h"

namespace ZOR {

// Reports for each minute of play how many frames were slow and how often the phone ran out of memory. The last,
// incomplete minute is reported at the next start.
// This game doesn't use the class.
class ZORPerformanceReporter final : public engine::Object, public virtual ZAVISaveable {
 public:
  static std::shared_ptr<ZORPerformanceReporter> instance();

  // Call this when the remote parameters have arrived.
  void Initialize();
  void CountFrame(ZORTimeVals times);
  void Pause() { isRecording = false; }
  // The first frames after an interruption are always slow, so framesToWait of them aren't counted.
  void Resume(int32_t framesToWait);
  void HandleLowMemoryCallback();
  bool ShouldLogEvents() const { return isInitialized && isRecording && numFramesToWaitBeforeRecording <= 0; }

  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void SendEventsAndReset();

  int32_t numMemoryEvents = 0;
  int32_t numMissedFrames = 0;
  float maxFrameTimeSecs = 0.0f;
  float recordingTimeSecs = 0.0f;
  float sendEventRecordingTimeSecs = 0.0f;
  float loadedTotalTimeSecs = -1.0f;  // length of the last run; negative when that run was reported
  bool isInitialized = false;
  bool isRecording = false;
  int32_t numFramesToWaitBeforeRecording = -1;
};

}  // namespace ZOR
