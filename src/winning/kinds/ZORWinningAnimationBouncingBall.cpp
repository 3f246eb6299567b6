#include "winning/kinds/ZORWinningAnimationBouncingBall.h"

#include <algorithm>
#include <cmath>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {
namespace {

constexpr float BALLS_PER_SECOND = 2.0f;  // how many piles of cards begin to open into balls in a second
constexpr float FAN_SPEED = 1.5f;
constexpr float LOWEST = 180.0f;  // the lowest place on a ball, as an angle in degrees

}  // namespace

ZORWinningAnimationBouncingBall::ZORWinningAnimationBouncingBall(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  useDestinationZFor2DAnimation = true;
  isLaidOutInPlace = true;
  performanceDuration += beginDuration;
  beginDuration = 0.0f;
}

void ZORWinningAnimationBouncingBall::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                 const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  balls.clear();
  MakeBalls();
}

void ZORWinningAnimationBouncingBall::MakeBalls() {
  ballRadius = BALL_CARD_RADIUS_RATIO * cardRect.height;
  const float side = std::min(playfieldRect.width, playfieldRect.height);
  const float minUp = playfieldRect.height * (isPortrait ? MIN_Y_VEL_FACTOR_PORTRAIT : MIN_Y_VEL_FACTOR_LANDSCAPE);
  engine::Random& random = engine::Random::General();
  const size_t ballCount = cards.size() <= ZORDeck::NUM_CARDS_IN_STANDARD_DECK ? 4 : 8;
  for (size_t ball = 0; ball < ballCount; ++ball) {
    const float sideways = random.NextFloat(-side, side);
    balls.push_back({nullptr, {sideways, random.NextFloat(minUp, minUp * MAX_Y_VEL_FACTOR)}, 0.0f});
    for (size_t i = 0; i < CARDS_PER_BALL; ++i) {
      const size_t index = cardDestinations.size();
      AddDestination(engine::Format("Card{0}", i), cards[index], {0.0f, 0.0f, static_cast<float>(index)});
    }
  }
}

ZORWinningAnimationBouncingBall::Destination::Place ZORWinningAnimationBouncingBall::PlaceOnBall(float angle) const {
  return Destination::PlaceOnCircle(glm::vec3(0.0f), ballRadius - cardRect.height / 2.0f, angle);
}

// Each ball begins as a pile of cards, which later opens like a fan.
void ZORWinningAnimationBouncingBall::BeginAnimation() {
  for (size_t ball = 0; ball < balls.size(); ++ball) {
    balls[ball].fanAmount = 0.0f;
    balls[ball].sceneObject = Gather(engine::Format("Ball{0}", ball), glm::vec3(playfieldRect.center(), 0.0f),
                                     std::span(cardDestinations).subspan(ball * CARDS_PER_BALL, CARDS_PER_BALL));
    Fan(ball);
  }
}

void ZORWinningAnimationBouncingBall::Fan(size_t ball) {
  for (size_t i = 0; i < CARDS_PER_BALL; ++i) {
    const Destination& destination = *cardDestinations[ball * CARDS_PER_BALL + i];
    const float part = static_cast<float>(CARDS_PER_BALL - 1 - i) / CARDS_PER_BALL;
    const Destination::Place place = PlaceOnBall(LOWEST - part * 360.0f * balls[ball].fanAmount);
    destination.destination->localPosition({place.position.x, place.position.y, destination.position.z});
    destination.destination->localRotation(place.rotation);
    destination.card->transform()->localPosition(glm::vec3(0.0f));
    destination.card->FlipToSideRotationOnly(ZORCardSide::Front);
    destination.card->ResetScaleToNormal();
  }
}

void ZORWinningAnimationBouncingBall::DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) {
  const size_t numBalls = std::min(static_cast<size_t>(BALLS_PER_SECOND * elapsedPerformanceTime), balls.size());
  for (size_t i = 0; i < numBalls; ++i) {
    Ball& ball = balls[i];
    if (ball.fanAmount < 1.0f) {
      ball.fanAmount = std::min(ball.fanAmount + FAN_SPEED * deltaTime, 1.0f);
      Fan(i);
    } else {
      InFrameSteps(deltaTime, [&](float step) { Move(ball, step); });
    }
  }
}

void ZORWinningAnimationBouncingBall::Move(Ball& ball, float seconds) {
  engine::Transform& place = *ball.sceneObject;
  place.localRotation(place.localRotation() *
                      engine::FromEuler({0.0f, 0.0f, -ROTATION_FROM_VEL_FACTOR * ball.velocity.x * seconds}));
  glm::vec3 position = place.localPosition() + glm::vec3(ball.velocity * seconds, 0.0f);
  if (position.x < playfieldRect.x + ballRadius) ball.velocity.x = std::abs(ball.velocity.x);
  if (position.x > playfieldRect.xMax() - ballRadius) ball.velocity.x = -std::abs(ball.velocity.x);
  if (position.y < playfieldRect.y + ballRadius) {
    position.y = playfieldRect.y + ballRadius;
    ball.velocity *= glm::vec2(BOUNCE_X_DECAY, -BOUNCE_Y_DECAY);
  }
  place.localPosition(position);
  ball.velocity.y -= GRAVITY_FACTOR * playfieldRect.height * seconds;
}

// Each ball consists of cards. The cards come together in a pile while the ball drops out of the playfield.
void ZORWinningAnimationBouncingBall::DoEndAnimation() {
  CancelAllTweeners(false);
  for (const auto& destination : cardDestinations) MoveCardToEndPosition(*destination);
  const float below = std::min(playfieldRect.y, screenRect.y) - ballRadius;
  for (const Ball& ball : balls) {
    const glm::vec3 from = ball.sceneObject->localPosition();
    AnimateToPosition(from, {from.x, below, from.z}, ball.sceneObject, {.duration = END_TWEEN_DURATION});
  }
}

ZORWinningAnimationBouncingBall::Tween ZORWinningAnimationBouncingBall::MoveCardToEndPosition(
    Destination& cardDestination) {
  const Ball& ball = balls[cardDestination.index / CARDS_PER_BALL];
  const engine::Ref<engine::Transform> node = cardDestination.destination;
  const Destination::Place lowest = PlaceOnBall(LOWEST - ball.sceneObject->localEulerAngles().z);
  AnimateToRotation(node->localEulerAngles(), engine::ToEuler(lowest.rotation), node, Turn::AsGiven,
                    {.duration = END_TWEEN_DURATION});
  return AnimateToPosition(node->localPosition(), {lowest.position.x, lowest.position.y, node->localPosition().z}, node,
                           {.duration = END_TWEEN_DURATION});
}

}  // namespace ZOR
