#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class RectTransform;
}  // namespace engine

namespace ZOR {

// A plane that flies across the screen and pulls a picture of the sky behind it. The next screen opens while the sky
// covers everything.
class ZORTravelSouvenirAirplane final : public engine::Component {
 public:
  // Calls onScreenCovered when the sky covers the whole screen. Then the sky fades, and the plane is destroyed.
  void Fly(float delay, const engine::Callback<>& onScreenCovered);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  static constexpr float AIRPLANE_FLY_DURATION = 1.0f;
  static constexpr float AIRPLANE_FADE_OUT_DURATION = 0.2f;

  void Place(float share);
  void FadeOut();

  // The sky, which hangs one and a half screens behind the plane.
  engine::Ref<engine::RectTransform> mapBlocker;
  engine::Ref<engine::CanvasGroup> canvasGroup;
  engine::Ref<engine::SceneObject> particles;  // clouds between the plane and the sky
};

}  // namespace ZOR
