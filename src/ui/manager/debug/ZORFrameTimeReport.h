#pragma once

#include <vector>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZORTimeVals.h"

namespace engine {
class Label;
}

namespace ZOR {

class ZORButton;

// Records how long frames take and shows a report, for developers of the game. Whoever shows this component must call
// RecordUpdate in each frame.
// This game doesn't use the class.
class ZORFrameTimeReport final : public engine::Component {
 public:
  void ShowGatheringUI();
  void RecordUpdate(ZORTimeVals times);
  void ShowReportUI();
  bool isRecording() const { return _isRecording; }

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  struct FrameRecord {
    float actualDelta = 0.0f;
    float targetDelta = 0.0f;
  };

  void Record(bool isOn);
  void Stop();
  void Close();

  engine::Ref<engine::SceneObject> parentGather;
  engine::Ref<engine::SceneObject> parentReport;
  engine::Ref<ZORButton> buttonRecord;
  engine::Ref<ZORButton> buttonStop;
  engine::Ref<ZORButton> closeButton;
  engine::Ref<engine::Label> runLabel;
  engine::Ref<engine::Label> minFrameLabel;
  engine::Ref<engine::Label> avgFrameLabel;
  engine::Ref<engine::Label> maxFrameLabel;
  engine::Ref<engine::Label> numMissedLabel;
  engine::Ref<engine::Label> totalFramesLabel;
  engine::Ref<engine::Label> frameHitPercentLabel;
  engine::Ref<engine::Label> timesOutputLabel;
  engine::Ref<engine::Label> greenCount;
  engine::Ref<engine::Label> orangeCount;
  engine::Ref<engine::Label> redCount;
  engine::Color goodColor{1.0f, 1.0f, 1.0f, 1.0f};
  engine::Color warningColor{1.0f, 1.0f, 1.0f, 1.0f};
  engine::Color badColor{1.0f, 1.0f, 1.0f, 1.0f};

  double nextOnTopCheckTimestamp = 0.0;
  bool _isRecording = false;
  std::vector<FrameRecord> frames;
};

}  // namespace ZOR
