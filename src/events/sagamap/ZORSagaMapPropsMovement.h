#pragma once

#include "engine/scene/Component.h"

namespace engine {
class AnimationClip;
class ClipPlayer;
}  // namespace engine

namespace ZOR {

// Lets something on a map move now and then, such as a gull or a puff of smoke. Between two movements the map isn't
// drawn again, which spares the battery.
class ZORSagaMapPropsMovement final : public engine::Component {
 public:
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnFrame() override;

 private:
  void Rest();

  engine::Ref<engine::AnimationClip> clip;
  float minPause = 4.0f;
  float maxPause = 12.0f;

  engine::Ref<engine::ClipPlayer> player;
  float untilNext = 0.0f;
};

}  // namespace ZOR
