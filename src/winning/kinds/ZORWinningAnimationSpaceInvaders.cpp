#include "winning/kinds/ZORWinningAnimationSpaceInvaders.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "foundation/TransformExtensions.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {
namespace {

constexpr size_t MAX_ENEMIES = 30;
constexpr size_t MAX_ENEMY_ROWS = 4;
constexpr size_t MAX_BULLETS = 50;
constexpr float MAX_PERFORMANCE = 5.0f;
// Pixels per frame, on the screen of a phone.
constexpr float ENEMY_Y_SPEED = 0.1f;
constexpr float ENEMY_X_SPEED_DELTA = 0.001f;

}  // namespace

ZORWinningAnimationSpaceInvaders::ZORWinningAnimationSpaceInvaders(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationGame(argDeck, rects, MAX_PERFORMANCE, 0.5f) {
  beginCardDuration = 0.3f;
  beginInBetweenCardDelay = 0.01f;
}

void ZORWinningAnimationSpaceInvaders::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                  const Rects& rects) {
  ZORWinningAnimationGame::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  SetUpEnemies();
  SetUpPlayer();
  performanceDuration = std::min(static_cast<float>(bullets.size()) * PLAYER_SHOOT_TIME_OFFSET, MAX_PERFORMANCE);
}

void ZORWinningAnimationSpaceInvaders::SetUpEnemies() {
  const float top = playfieldRect.yMax() - 0.25f * cardRect.height - 0.1f * playfieldRect.height;
  AddWall(MAX_ENEMIES, MAX_ENEMY_ROWS, top);
  enemyReach = (playfieldRect.width - wallSize().x) / 2.0f;
  enemyContainerCenter = {playfieldRect.center().x, top - wallSize().y / 2.0f, 0.0f};
  enemyXSpeed = playfieldRect.width / 180.0f;
  enemyMovingRight = true;
}

// Makes the player's ship of two cards: the body covers the wings, and the wings cover the cards that are the bullets.
void ZORWinningAnimationSpaceInvaders::SetUpPlayer() {
  const size_t numEnemies = cardDestinations.size();
  playerCenter = playfieldRect.center().x;
  playerMovingRight = true;
  ChoosePlayerDestination();
  const size_t numBullets = std::min(cards.size() - numEnemies - 2, MAX_BULLETS);
  for (size_t i = 0; i < numBullets; ++i) {
    AddDestination(engine::Format("Bullet{0}", i), cards[numEnemies + 2 + i],
                   {playerCenter, playfieldRect.y + 0.75f * cardRect.height, 0.0f}, BULLET_SCALE);
  }
  bullets.assign(cardDestinations.begin() + static_cast<std::ptrdiff_t>(numEnemies), cardDestinations.end());
  AddDestination("PlayerWings", cards[numEnemies + 1], {playerCenter, playfieldRect.y + 0.4f * cardRect.width, 0.0f},
                 PLAYER_SCALE)
      .rotation = engine::FromEuler({0.0f, 0.0f, 90.0f});
  AddDestination("PlayerBody", cards[numEnemies], {playerCenter, playfieldRect.y + 0.4f * cardRect.height, 0.0f},
                 PLAYER_SCALE);
  playerCards.assign(cardDestinations.end() - 2, cardDestinations.end());
  numFired = 0;
  timeSinceLastShot = 0.0f;
}

void ZORWinningAnimationSpaceInvaders::ChoosePlayerDestination() {
  const float way = engine::Random::General().NextFloat() * enemyReach;
  playerDestination = playfieldRect.center().x + (playerMovingRight ? way : -way);
}

void ZORWinningAnimationSpaceInvaders::BeginAnimation() {
  enemyContainer = Gather("enemyContainer", enemyContainerCenter, targets.cards());
  ZORWinningAnimationGame::BeginAnimation();
}

void ZORWinningAnimationSpaceInvaders::DoPerformanceUpdate(float deltaTime, float) {
  InFrameSteps(deltaTime * GetPace(), [this](float step) {
    const float frames = ToFrames(step);
    MoveEnemies(frames);
    MovePlayer(frames);
    MoveBullets(frames);
    timeSinceLastShot += step;
    if (timeSinceLastShot <= PLAYER_SHOOT_TIME_OFFSET || numFired == bullets.size()) return;
    ++numFired;
    timeSinceLastShot = 0.0f;
  });
}

void ZORWinningAnimationSpaceInvaders::MoveEnemies(float frames) {
  enemyContainerCenter.y -= PhonePixels(ENEMY_Y_SPEED) * frames;
  enemyContainerCenter.x += (enemyMovingRight ? enemyXSpeed : -enemyXSpeed) * frames;
  enemyContainer->localPosition(enemyContainerCenter);
  const float offset = enemyContainerCenter.x - playfieldRect.center().x;
  if (std::abs(offset) > enemyReach) enemyMovingRight = offset < 0.0f;
  enemyXSpeed += PhonePixels(ENEMY_X_SPEED_DELTA) * frames;
}

void ZORWinningAnimationSpaceInvaders::MovePlayer(float frames) {
  const float way = playfieldRect.width / 120.0f * frames;
  playerCenter += playerMovingRight ? way : -way;
  for (const auto& card : playerCards) TransformExtensions::SetLocalPositionX(*card->destination, playerCenter);
  if (playerMovingRight ? playerCenter < playerDestination : playerCenter > playerDestination) return;
  playerMovingRight = !playerMovingRight;
  ChoosePlayerDestination();
}

void ZORWinningAnimationSpaceInvaders::MoveBullets(float frames) {
  const float space = wallSpace().y;
  const float bottom = enemyContainerCenter.y - space * static_cast<float>(targetRows) / 2.0f + cardRect.height / 2.0f;
  for (size_t i = 0; i < bullets.size(); ++i) {
    engine::Transform& bullet = *bullets[i]->destination;
    if (i >= numFired) {
      TransformExtensions::SetLocalPositionX(bullet, playerCenter);
      continue;
    }
    if (CardTargets::HasVanished(bullets[i])) continue;
    const glm::vec3 place = bullet.localPosition() + glm::vec3(0.0f, playfieldRect.height / 60.0f * frames, 0.0f);
    bullet.localPosition(place);
    const float height = place.y + BULLET_SCALE * cardRect.height - bottom;
    if (height <= 0.0f) continue;
    const auto rowFromBelow = static_cast<size_t>(height / space);
    if (rowFromBelow >= targetRows || targets.Hit(targetRows - 1 - rowFromBelow, place.x, 0.6f * cardRect.width)) {
      CardTargets::Vanish(bullets[i]);
    }
  }
}

ZORWinningAnimationSpaceInvaders::Tween ZORWinningAnimationSpaceInvaders::MoveCardToEndPosition(
    Destination& cardDestination) {
  const size_t index = cardDestination.index, firstBullet = targets.cards().size();
  const bool isPlayer = index >= firstBullet + bullets.size();
  if (isPlayer || (index >= firstBullet && index < firstBullet + numFired)) {
    return MoveCardBy(cardDestination, {0.0f, screenRect.height + 2.0f * cardRect.height}, endDuration);
  }
  if (index >= firstBullet) cardDestination.card->transform()->localScale(glm::vec3(0.0f));
  const float way = 2.0f * screenRect.width;
  return MoveCardBy(cardDestination, {index / targetColumns % 2 == 0 ? way : -way, 0.0f}, endDuration);
}

}  // namespace ZOR
