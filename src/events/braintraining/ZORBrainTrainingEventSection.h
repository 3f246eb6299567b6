#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Label;
class RectTransform;
class Slider;
}  // namespace engine

namespace ZOR {

struct ZORBrainTrainingEventGameType;

// One of the two games on the event's page: what it brings points for, and how many there are.
class ZORBrainTrainingEventSection final : public engine::Component {
 public:
  engine::Ref<engine::Button> groupImageButton;
  engine::Ref<engine::RectTransform> brainStartPosition;  // points come out of here
  engine::Ref<engine::RectTransform> brainAwardAnimationTargetPosition;
  engine::Ref<engine::RectTransform> pointRectTransform;  // the figures: they shake

  void Configure(const ZORBrainTrainingEventGameType& type, const std::string& description);
  // From 0 to 1 beside the words.
  void SetPoints(float bar, const std::string& text);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Label> headerText;
  engine::Ref<engine::Label> descText;
  engine::Ref<engine::Image> brainFillImage;
  engine::Ref<engine::Label> pointText;
  engine::Ref<engine::Slider> pointSlider;
};

}  // namespace ZOR
