#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace engine {
class Graphic;
class SceneObject;
}  // namespace engine

namespace ZOR {

class ZORTweenerBase;

// Covers the whole screen, so that nothing below can be touched. The cover is invisible unless SetDimmed makes it dark.
// This game doesn't use the class.
class ZORInputBlocker final : public engine::Object {
 public:
  // The template is an object as large as the screen, with a graphic that takes touches.
  explicit ZORInputBlocker(engine::Ref<engine::SceneObject> argTemplate) : _inputBlockerTemplate(argTemplate) {}

  void SetEnabled(bool enabled);
  // Darkens the screen slowly, or lights it at once. The action runs after that, but not when nothing changes.
  void SetDimmed(bool dimmed, engine::Callback<> onAnimationCompleteAction = nullptr);

 private:
  static constexpr engine::Color DIM_COLOR{0.0f, 0.0f, 0.0f, 0.75f};
  static constexpr float DIM_ANIM_IN_TIME = 0.13f;

  void RemoveBlocker();

  engine::Ref<engine::SceneObject> _inputBlockerTemplate;
  engine::Ref<engine::SceneObject> _inputBlockerObject;
  engine::Ref<engine::Graphic> _inputBlockerImage;
  bool _enabled = false;
  bool _dimmed = false;
  std::shared_ptr<ZORTweenerBase> _dimTweener;
};

}  // namespace ZOR
