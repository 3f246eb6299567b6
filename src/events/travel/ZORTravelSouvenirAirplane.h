#pragma once

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class RectTransform;
}  // namespace engine

namespace ZOR {

// A plane that crosses the screen and pulls a sheet of sky after it. Under the sheet the next screen is put in place.
class ZORTravelSouvenirAirplane final : public engine::Component {
 public:
  // Calls back when nothing but sky is seen. Then it fades and is gone.
  void Fly(float delay, const engine::Callback<>& onScreenCovered);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  static constexpr float AIRPLANE_FLY_DURATION = 1.0f;
  static constexpr float AIRPLANE_FADE_OUT_DURATION = 0.2f;

  void Place(float share);
  void FadeOut();

  engine::Ref<engine::RectTransform> mapBlocker;  // the sheet of sky. Its pivot lies one and a half screens before it
  engine::Ref<engine::CanvasGroup> canvasGroup;
  engine::Ref<engine::SceneObject> particles;  // clouds between plane and sheet
};

}  // namespace ZOR
