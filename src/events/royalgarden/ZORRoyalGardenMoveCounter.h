#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace engine {
class ClipPlayer;
class Label;
}  // namespace engine

namespace ZOR {

class ZORRoyalGardenWorldSpaceButton2D;

// The sign on the garden's frame that says how many watering cans are left. When the player has none and taps a cell,
// the sign shakes.
class ZORRoyalGardenMoveCounter final : public engine::Component {
 public:
  engine::Callback<> onPressed;

  void SetMoveCount(int32_t argCount);
  void Wiggle();
  bool DoesMoveCounterButtonContainWorldPoint(glm::vec2 argPoint) const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  engine::Ref<engine::Label> moveCounter;
  engine::Ref<engine::ClipPlayer> animationController;
  engine::Ref<ZORRoyalGardenWorldSpaceButton2D> moveCounterButton;
};

}  // namespace ZOR
