#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORTimeVals.h"

namespace ZOR {

// Reports how often the game was slow, and how often the phone ran out of memory, a minute of play at a time. What the
// end of the game cuts short is reported at the next start. Remote parameters switch it on; this game doesn't start it.
class ZORPerformanceReporter final : public engine::Object, public virtual ZAVISaveable {
 public:
  static std::shared_ptr<ZORPerformanceReporter> instance();

  // Once the remote parameters are known.
  void Initialize();
  void CountFrame(ZORTimeVals times);
  void Pause() { isRecording = false; }
  // The first frames after an interruption are slow by nature.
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
  float loadedTotalTimeSecs = -1.0f;  // of the last run; negative once it is reported
  bool isInitialized = false;
  bool isRecording = false;
  int32_t numFramesToWaitBeforeRecording = -1;
};

}  // namespace ZOR
