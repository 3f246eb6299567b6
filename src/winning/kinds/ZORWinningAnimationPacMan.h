#pragma once

#include "winning/kinds/ZORWinningAnimationGame.h"

namespace ZOR {

// Two cards form a mouth, which runs through rows of smaller cards and eats them.
class ZORWinningAnimationPacMan final : public ZORWinningAnimationGame {
 public:
  static constexpr int32_t ROW_COUNT = 5;
  static constexpr int32_t COL_COUNT = 5;
  static constexpr float PACMAN_SCALE = 0.8f;
  static constexpr float MOUTH_SPEED = 7.0f;  // degrees a frame
  static constexpr float MOUTH_OPEN_ANGLE = 30.0f;

  ZORWinningAnimationPacMan(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  static constexpr size_t DOT_COUNT = ROW_COUNT * COL_COUNT;

  void Run(float seconds);
  void Chew(float seconds);

  engine::Ref<engine::Transform> pacmanParent;
  glm::vec3 pacmanPos{0.0f};
  int32_t pacmanRow = 0;
  float pacmanSpeed = 0.0f;
  bool pacmanMovingRight = true;
  float currentMouthAngle = MOUTH_OPEN_ANGLE;
  bool mouthOpening = false;
};

}  // namespace ZOR
