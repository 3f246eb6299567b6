#include "winning/kinds/ZORWinningAnimationBreakout.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {
namespace {

constexpr size_t MAX_BRICKS = 20;
constexpr size_t MAX_ROWS = 3;
constexpr float BAT_REACH_Y = 0.75f;  // of a card's width
constexpr float BAT_REACH_X = 0.75f;  // of a card's height

}  // namespace

ZORWinningAnimationBreakout::ZORWinningAnimationBreakout(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationGame(argDeck, rects, 5.5f, 0.5f) {}

void ZORWinningAnimationBreakout::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                             const Rects& rects) {
  ZORWinningAnimationGame::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  const float top = playfieldRect.yMax() - cardRect.height / 4.0f;
  AddWall(MAX_BRICKS, MAX_ROWS, top);
  wallBottom = top - wallSize().y;
  const size_t numBricks = cardDestinations.size();
  SetUpGameCard(numBricks + 1, 1.0f);
  SetUpGameCard(numBricks + 2, BALL_SCALE);

  const float direction = engine::Random::General().Next(0, 2) == 0 ? -1.0f : 1.0f;
  const float chance = Chance(0.5f);
  ballSpeedVertical = playfieldRect.height / 60.0f;
  ballSpeedHorizontal = direction * playfieldRect.width / 180.0f + chance;
  playerSpeed = direction * (chance + ballSpeedHorizontal);
  moveUp = true;
  ballDirections = {1.0f, -1.0f, 1.0f, 1.0f, -1.0f, 1.0f, -1.0f, 1.0f};
}

// Adds a lying card in the middle of the lower edge.
void ZORWinningAnimationBreakout::SetUpGameCard(size_t card, float scale) {
  AddDestination(engine::Format("Card# {0}", card), cards[card],
                 {playfieldRect.center().x, playfieldRect.y + cardRect.width, 0.0f}, scale)
      .rotation = engine::FromEuler({0.0f, 0.0f, -90.0f});
}

float ZORWinningAnimationBreakout::Chance(float pixels) const {
  return PhonePixels(engine::Random::General().NextFloat(-pixels, pixels));
}

void ZORWinningAnimationBreakout::BeginAnimation() {
  const std::span players = std::span(cardDestinations).last(2);
  playerParent = Gather("BreakoutPlayer", players[0]->position, players.first(1));
  ballParent = Gather("BreakoutBall", players[1]->position, players.last(1));
  AimAtWall();
  ZORWinningAnimationGame::BeginAnimation();
}

void ZORWinningAnimationBreakout::DoPerformanceUpdate(float deltaTime, float) {
  InFrameSteps(deltaTime * GetPace(), [this](float step) {
    UpdateBall(ToFrames(step));
    UpdatePlayer(ToFrames(step));
  });
}

void ZORWinningAnimationBreakout::UpdateBall(float frames) {
  const float rise = moveUp ? ballSpeedVertical : -ballSpeedVertical;
  ballParent->localPosition(ballParent->localPosition() + glm::vec3(ballSpeedHorizontal, rise, 0.0f) * frames);
  const glm::vec2 toBall = ballParent->localPosition() - playerParent->localPosition();
  if (toBall.y < BAT_REACH_Y * cardRect.width && std::abs(toBall.x) < BAT_REACH_X * cardRect.height) {
    if (!std::exchange(moveUp, true)) AimAtWall();
  }
  if (toBall.y < -cardRect.height) ResetBall();

  const glm::vec2 ball = ballParent->localPosition();
  const glm::vec2 half(cardRect.height * BALL_SCALE / 2.0f, cardRect.width * BALL_SCALE / 2.0f);
  if (ball.x + half.x > playfieldRect.xMax()) ballSpeedHorizontal = -std::abs(ballSpeedHorizontal);
  if (ball.x - half.x < playfieldRect.x) ballSpeedHorizontal = std::abs(ballSpeedHorizontal);
  if (ball.y + half.y > playfieldRect.yMax()) moveUp = false;
  if (ball.y < playfieldRect.y) moveUp = true;
  HitWall();
}

// A time limit leaves no time for balls that miss. So each ball flies at one of the remaining cards.
void ZORWinningAnimationBreakout::AimAtWall() {
  std::vector<CardTargets::Target> left = targets.cards();
  std::erase_if(left, CardTargets::HasVanished);
  if (!IsCutShort() || left.empty()) return;
  const auto& target = left[engine::Random::General().Next(0, static_cast<int32_t>(left.size()))];
  const glm::vec2 ball = ballParent->localPosition();
  ballSpeedHorizontal =
      ballSpeedVertical * (target->position.x - ball.x) / std::max(wallBottom - ball.y, cardRect.height);
  playerSpeed = std::max(std::abs(playerSpeed), std::abs(ballSpeedHorizontal));
}

void ZORWinningAnimationBreakout::HitWall() {
  const glm::vec2 ball = ballParent->localPosition();
  const float height = ball.y - wallBottom;
  if (height <= 0.0f) return;
  const auto rowFromBelow = static_cast<size_t>(height / (wallSpace().y));
  if (rowFromBelow >= targetRows) return;
  if (!targets.Hit(targetRows - 1 - rowFromBelow, ball.x, cardRect.width)) return;
  moveUp = false;
  if (!ballDirections.empty()) {
    ballSpeedHorizontal *= ballDirections.back();
    ballDirections.pop_back();
  }
  const float chance = Chance(0.25f);
  ballSpeedHorizontal += chance;
  playerSpeed += chance;
}

// Moves the bat towards the ball. A bat that is below the ball stands still.
void ZORWinningAnimationBreakout::UpdatePlayer(float frames) {
  const glm::vec3 place = playerParent->localPosition();
  const float reach = std::abs(playerSpeed) * frames;
  const float way = std::clamp(ballParent->localPosition().x - place.x, -reach, reach);
  playerParent->localPosition(place + glm::vec3(way, 0.0f, 0.0f));
}

void ZORWinningAnimationBreakout::ResetBall() {
  moveUp = true;
  ballSpeedHorizontal = playerSpeed = playfieldRect.width / 180.0f + Chance(0.5f);
  ballParent->localPosition({playfieldRect.center().x,
                             playerParent->localPosition().y + 2.0f * BAT_REACH_Y * cardRect.width,
                             ballParent->localPosition().z});
}

ZORWinningAnimationBreakout::Tween ZORWinningAnimationBreakout::MoveCardToEndPosition(Destination& cardDestination) {
  const size_t index = cardDestination.index, numBricks = targets.cards().size();
  glm::vec2 way((index / targetColumns % 2 == 0 ? 2.0f : -2.0f) * playfieldRect.width, 0.0f);
  if (index == numBricks) way = {playfieldRect.width + 2.0f * cardRect.width, 0.0f};
  if (index > numBricks) way = {0.0f, playfieldRect.height + 2.0f * cardRect.height};
  return MoveCardBy(cardDestination, way, endDuration);
}

}  // namespace ZOR
