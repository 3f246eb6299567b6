#pragma once

#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// Fans of 13 cards open until they are wheels, which roll and bounce through the playfield.
class ZORWinningAnimationBouncingBall final : public ZORWinningAnimationCascade {
 public:
  static constexpr float BALL_CARD_RADIUS_RATIO = 1.4f;
  static constexpr float MIN_Y_VEL_FACTOR_PORTRAIT = 1.6f;
  static constexpr float MIN_Y_VEL_FACTOR_LANDSCAPE = 2.0f;
  static constexpr float MAX_Y_VEL_FACTOR = 1.5f;
  static constexpr float GRAVITY_FACTOR = 5.0f;
  static constexpr float ROTATION_FROM_VEL_FACTOR = 0.5729578f;
  static constexpr float BOUNCE_Y_DECAY = 0.95f;
  static constexpr float BOUNCE_X_DECAY = 0.92f;
  static constexpr float END_TWEEN_DURATION = 0.5f;
  static constexpr size_t CARDS_PER_BALL = 13;

  ZORWinningAnimationBouncingBall(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  void DoEndAnimation() override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  struct Ball {
    engine::Ref<engine::Transform> sceneObject;
    glm::vec2 velocity;
    float fanAmount;  // 0 for a closed fan, 1 for a whole wheel
  };

  void MakeBalls();
  void Fan(size_t ball);
  void Move(Ball& ball, float seconds);
  Destination::Place PlaceOnBall(float angle) const;

  std::vector<Ball> balls;
  float ballRadius = 0.0f;
};

}  // namespace ZOR
