#pragma once

#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// Wheels of 13 cards that turn each other.
class ZORWinningAnimationGears final : public ZORWinningAnimationCascade {
 public:
  static constexpr float GEAR_ROTATION_SPEED = 143.23946f;  // degrees a second
  static constexpr float GEAR_LEAVE_TIME = 0.91f;

  using ZORWinningAnimationCascade::ZORWinningAnimationCascade;
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  struct Gear {
    glm::vec2 position;
    bool reverseDirection;
    engine::Ref<engine::Transform> sceneObject;
  };
  static constexpr size_t CARDS_PER_GEAR = 13;

  std::vector<Gear> gears;
};

}  // namespace ZOR
