#pragma once

#include "winning/kinds/ZORWinningAnimationGame.h"

namespace ZOR {

// A ship at the lower edge shoots at a formation of cards, which marches from side to side and sinks.
class ZORWinningAnimationSpaceInvaders final : public ZORWinningAnimationGame {
 public:
  static constexpr float PLAYER_SCALE = 0.8f;
  static constexpr float BULLET_SCALE = 0.1f;
  static constexpr float PLAYER_SHOOT_TIME_OFFSET = 0.25f;

  ZORWinningAnimationSpaceInvaders(engine::Ref<ZORDeck> argDeck, const Rects& rects);
  void Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck, const Rects& rects) override;

 protected:
  void BeginAnimation() override;
  void DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) override;
  Tween MoveCardToEndPosition(Destination& cardDestination) override;

 private:
  void SetUpEnemies();
  void SetUpPlayer();
  void MoveEnemies(float frames);
  void MovePlayer(float frames);
  void MoveBullets(float frames);
  void ChoosePlayerDestination();

  engine::Ref<engine::Transform> enemyContainer;
  glm::vec3 enemyContainerCenter{0.0f};
  float enemyReach = 0.0f;   // how far the formation marches to either side
  float enemyXSpeed = 0.0f;  // movement per frame
  bool enemyMovingRight = true;

  Destinations playerCards;
  float playerCenter = 0.0f;
  float playerDestination = 0.0f;
  bool playerMovingRight = true;

  Destinations bullets;  // in the order in which they are fired
  size_t numFired = 0;
  float timeSinceLastShot = 0.0f;
};

}  // namespace ZOR
