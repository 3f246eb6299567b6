#include "ui/manager/debug/ZORFrameTimeReport.h"

#include <algorithm>
#include <limits>

#include "engine/core/Clock.h"
#include "engine/core/Format.h"
#include "engine/render/Screen.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZORButton.h"

namespace ZOR {

ENGINE_COMPONENT(ZORFrameTimeReport)

namespace {

constexpr float kFastestTarget = 0.0166f;

std::string RgbOf(const engine::Color& color) {
  const auto byte = [](float part) { return static_cast<int32_t>(part * 255.0f + 0.5f); };
  return engine::Format("{0:X2}{1:X2}{2:X2}", byte(color.r), byte(color.g), byte(color.b));
}

}  // namespace

void ZORFrameTimeReport::OnWake() {
  buttonRecord->onClick += {this, [this] { Record(true); }};
  buttonStop->onClick += {this, &ZORFrameTimeReport::Stop};
  closeButton->onClick += {this, &ZORFrameTimeReport::Close};
}

void ZORFrameTimeReport::ShowGatheringUI() {
  frames.clear();
  object()->SetActive(true);
  parentGather->SetActive(true);
  parentReport->SetActive(false);
  Record(false);
}

void ZORFrameTimeReport::Record(bool isOn) {
  _isRecording = isOn;
  buttonRecord->object()->SetActive(!isOn);
  buttonStop->object()->SetActive(isOn);
}

void ZORFrameTimeReport::Stop() {
  _isRecording = false;
  parentGather->SetActive(false);
  ShowReportUI();
}

void ZORFrameTimeReport::Close() {
  _isRecording = false;
  object()->SetActive(false);
}

void ZORFrameTimeReport::RecordUpdate(ZORTimeVals times) {
  if (engine::Clock::realtimeSinceStartup() >= nextOnTopCheckTimestamp) {
    nextOnTopCheckTimestamp += 1.0;
    transform()->SetAsLastSibling();
  }
  if (!_isRecording) return;
  const float target = 1.0f / static_cast<float>(engine::Screen::targetFrameRate());
  frames.push_back({times.deltaGameTime(), std::max(kFastestTarget, target)});
}

void ZORFrameTimeReport::ShowReportUI() {
  struct Class {
    const char* prefix;
    const engine::Color& color;
    engine::Label& label;
    int32_t count = 0;
  };
  Class classes[] = {
      {"G: ", goodColor, *greenCount}, {"W: ", warningColor, *orangeCount}, {"B: ", badColor, *redCount}};
  float least = std::numeric_limits<float>::infinity(), most = -least, sum = 0.0f;
  std::string times;
  for (const FrameRecord& frame : frames) {
    const size_t badness = frame.actualDelta > 5.0f * frame.targetDelta   ? 2
                           : frame.actualDelta > 2.0f * frame.targetDelta ? 1
                                                                          : 0;
    classes[badness].count++;
    times += engine::Format("<color=#{1}>{0:F1}</color> ", frame.actualDelta * 1000.0f, RgbOf(classes[badness].color));
    least = std::min(least, frame.actualDelta);
    most = std::max(most, frame.actualDelta);
    sum += frame.actualDelta;
  }
  const auto total = static_cast<float>(frames.size());
  const int32_t missed = classes[1].count + classes[2].count;
  runLabel->text("AC2 Treasure Helpshift ");
  timesOutputLabel->text(times);
  minFrameLabel->text(engine::Format("Min: {0:F1}", least * 1000.0f));
  avgFrameLabel->text(engine::Format("Avg: {0:F1}", sum / total * 1000.0f));
  maxFrameLabel->text(engine::Format("Max: {0:F1}", most * 1000.0f));
  numMissedLabel->text(engine::Format("Missed: {0}", missed));
  totalFramesLabel->text(engine::Format("Total: {0}", frames.size()));
  frameHitPercentLabel->text(engine::Format("Percent: {0:P1}", static_cast<float>(missed) / total));
  for (const Class& one : classes) {
    one.label.text(engine::Format("<color=#{0}>{1}:{2}</color>", RgbOf(one.color), one.prefix, one.count));
  }
  parentReport->SetActive(true);
}

void ZORFrameTimeReport::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("parentGather", parentGather);
  fields.Needs("parentReport", parentReport);
  fields.Needs("buttonRecord", buttonRecord);
  fields.Needs("buttonStop", buttonStop);
  fields.Needs("closeButton", closeButton);
  fields.Needs("runLabel", runLabel);
  fields.Needs("minFrameLabel", minFrameLabel);
  fields.Needs("avgFrameLabel", avgFrameLabel);
  fields.Needs("maxFrameLabel", maxFrameLabel);
  fields.Needs("numMissedLabel", numMissedLabel);
  fields.Needs("totalFramesLabel", totalFramesLabel);
  fields.Needs("frameHitPercentLabel", frameHitPercentLabel);
  fields.Needs("timesOutputLabel", timesOutputLabel);
  fields.Needs("greenCount", greenCount);
  fields.Needs("orangeCount", orangeCount);
  fields.Needs("redCount", redCount);
  fields("goodColor", goodColor);
  fields("warningColor", warningColor);
  fields("badColor", badColor);
}

}  // namespace ZOR
