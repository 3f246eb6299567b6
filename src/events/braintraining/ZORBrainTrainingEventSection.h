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

// The part of the event's page that shows one of the two games, with its points.
class ZORBrainTrainingEventSection final : public engine::Component {
 public:
  engine::Ref<engine::Button> groupImageButton;
  engine::Ref<engine::RectTransform> brainStartPosition;  // where points start to fly
  engine::Ref<engine::RectTransform> brainAwardAnimationTargetPosition;
  engine::Ref<engine::RectTransform> pointRectTransform;  // the number of points, which can shake

  void Configure(const ZORBrainTrainingEventGameType& type, const std::string& description);
  // bar says how far the bar is filled, from 0 to 1.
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
