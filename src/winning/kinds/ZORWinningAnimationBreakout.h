#pragma once

#include "winning/kinds/ZORWinningAnimationGame.h"

namespace ZOR {

// A bat keeps a ball in play, and the ball knocks one card after another out of a wall.
class ZORWinningAnimationBreakout final : public ZORWinningAnimationGame {
 public:
  static constexpr float BALL_SCALE = 0.5f;

  ZORWinningAnimationBreakout(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  void SetUpGameCard(size_t card, float scale);
  void UpdateBall(float frames);
  void AimAtWall();
  void HitWall();
  void UpdatePlayer(float frames);
  void ResetBall();
  float Chance(float pixels) const;

  float wallBottom = 0.0f;
  engine::Ref<engine::Transform> ballParent;
  engine::Ref<engine::Transform> playerParent;
  float ballSpeedVertical = 0.0f;  // all speeds are per frame
  float ballSpeedHorizontal = 0.0f;
  float playerSpeed = 0.0f;
  bool moveUp = true;
  std::vector<float> ballDirections;  // factors for the ball's sideways speed; each hit takes the last one off the list
};

}  // namespace ZOR
