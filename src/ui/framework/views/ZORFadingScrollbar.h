#pragma once

#include <cstdint>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class ScrollView;
}  // namespace engine

namespace ZOR {

// Fades a scrollbar in when its view scrolls, and out when the view has stood still for a while.
class ZORFadingScrollbar : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  enum class State : uint8_t { Showing, Hiding };

  void OnScrolled();
  void SetAlpha(float alpha);

  engine::Ref<engine::ScrollView> targetScrollingArea;
  engine::Ref<engine::Image> targetImage;
  engine::Color colorVisible;  // its alpha is ignored
  bool showOnEnable = false;
  float hideWaitDuration = 0.5f;  // in seconds, after the last movement
  float fadeInSpeed = 3.0f;       // change of alpha in a second
  float fadeOutSpeed = 1.0f;
  State curState = State::Hiding;
  float curAlpha = 0.0f;
  float timeUntilHide = 0.0f;
};

}  // namespace ZOR
