#include "winning/kinds/ZORWinningAnimationPacMan.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {

ZORWinningAnimationPacMan::ZORWinningAnimationPacMan(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  isLaidOutInPlace = true;
  beginDuration = 1.0f;
  performanceDuration = 5.1f;
  endDuration = 0.1f;
  beginCardDuration = 0.3f;
  beginInBetweenCardDelay = 0.01f;
}

void ZORWinningAnimationPacMan::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                           const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  dotCards.Begin(COL_COUNT);
  const glm::vec2 space = playfieldRect.size() / glm::vec2(COL_COUNT + 1, ROW_COUNT + 1);
  const float top = playfieldRect.yMax() - cardRect.height / 2.0f;
  for (int32_t row = 0; row < ROW_COUNT; ++row) {
    for (int32_t column = 0; column < COL_COUNT; ++column) {
      const glm::vec2 place(playfieldRect.center().x + space.x * static_cast<float>(column - COL_COUNT / 2),
                            top - space.y * static_cast<float>(row));
      AddDestination(engine::Format("Row{0}Col{1}", row, column), cards[cardDestinations.size()],
                     glm::vec3(place, 0.0f), DOT_SCALE);
      dotCards.Add(cardDestinations.back());
    }
  }
  pacmanRow = ROW_COUNT - 1;
  pacmanPos = {playfieldRect.x, top - space.y * static_cast<float>(pacmanRow), 0.0f};
  for (const char* name : {"PacmanJaw", "PacmanFace"}) {
    AddDestination(name, cards[cardDestinations.size()], pacmanPos, PACMAN_SCALE);
  }
}

void ZORWinningAnimationPacMan::BeginAnimation() {
  pacmanParent = Gather("Pacman", pacmanPos, std::span(cardDestinations).subspan(DOT_COUNT));
  pacmanMovingRight = true;
  Chew(0.0f);
  ZORWinningAnimationCascade::BeginAnimation();
  // All rows, also when there is less time for them.
  pacmanSpeed = playfieldRect.width;
  if (IsCutShort()) pacmanSpeed *= std::max(1.0f, ROW_COUNT / availablePerformanceDuration());
}

void ZORWinningAnimationPacMan::DoPerformanceUpdate(float deltaTime, float) {
  InFrameSteps(deltaTime, [this](float step) {
    Run(step);
    Chew(step);
    if (pacmanRow >= 0) dotCards.Hit(static_cast<size_t>(pacmanRow), pacmanPos.x, cardRect.width / 2.0f);
  });
}

// Up and back at the end of each row. After the last one it is gone.
void ZORWinningAnimationPacMan::Run(float seconds) {
  pacmanPos.x += (pacmanMovingRight ? pacmanSpeed : -pacmanSpeed) * seconds;
  if (pacmanMovingRight ? pacmanPos.x > playfieldRect.xMax() : pacmanPos.x < playfieldRect.x) {
    pacmanMovingRight = !pacmanMovingRight;
    pacmanPos.y += playfieldRect.height / (ROW_COUNT + 1);
    --pacmanRow;
    pacmanParent->localRotation(engine::FromEuler({0.0f, 0.0f, pacmanMovingRight ? 0.0f : 180.0f}));
    if (dotCards.HaveAllVanished()) pacmanParent->localScale(glm::vec3(0.0f));
  }
  pacmanParent->localPosition(pacmanPos);
}

void ZORWinningAnimationPacMan::Chew(float seconds) {
  const float halfHeight = 0.4f * cardRect.height * (currentMouthAngle / 60.0f + 0.5f);
  currentMouthAngle += (mouthOpening ? MOUTH_SPEED : -MOUTH_SPEED) * PerFrame(seconds);
  if (currentMouthAngle > MOUTH_OPEN_ANGLE) mouthOpening = false;
  if (currentMouthAngle < 0.0f) mouthOpening = true;
  for (const float side : {-1.0f, 1.0f}) {
    const engine::Ref<engine::Transform> jaw = cardDestinations[DOT_COUNT + (side > 0.0f ? 1 : 0)]->destination;
    jaw->localPosition({0.0f, side * halfHeight, jaw->localPosition().z});
    jaw->localRotation(engine::FromEuler({0.0f, 0.0f, 90.0f + side * currentMouthAngle}));
  }
}

ZORWinningAnimationPacMan::Tween ZORWinningAnimationPacMan::MoveCardToEndPosition(Destination& cardDestination) {
  const bool isDot = cardDestination.index < DOT_COUNT;
  const bool goesRight = isDot ? cardDestination.index / COL_COUNT % 2 == 0 : pacmanMovingRight;
  const float way = screenRect.width * (isDot ? 2.0f : 1.0f);
  return MoveCardBy(cardDestination, {goesRight ? way : -way, 0.0f}, endDuration);
}

}  // namespace ZOR
