#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace ZOR {

// The picture of an event, with the event's year or the time that is left.
class ZOREventIconWidget : public engine::Component {
 public:
  engine::Ref<engine::Image> icon() const { return _icon; }
  void SetIcon(std::shared_ptr<engine::Sprite> sprite);
  void SetYearText(const std::string& text);
  void SetYearTextVisible(bool isVisible);
  void SetTimerText(const std::string& text);
  void SetTimerTextVisible(bool isVisible);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::Image> _icon;
  // All three may be missing.
  engine::Ref<engine::Label> yearLabel;
  engine::Ref<engine::Label> timerLabel;
  engine::Ref<engine::SceneObject> timerContainer;
};

}  // namespace ZOR
