#include "winning/kinds/ZORWinningAnimationPacMan.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {

ZORWinningAnimationPacMan::ZORWinningAnimationPacMan(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationGame(argDeck, rects, 5.1f, 0.1f) {
  beginCardDuration = 0.3f;
  beginInBetweenCardDelay = 0.01f;
}

void ZORWinningAnimationPacMan::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                           const Rects& rects) {
  ZORWinningAnimationGame::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  const glm::vec2 space = playfieldRect.size() / glm::vec2(COL_COUNT + 1, ROW_COUNT + 1);
  const float top = playfieldRect.yMax() - cardRect.height / 2.0f;
  AddTargets(ROW_COUNT, COL_COUNT, {playfieldRect.x + space.x, top}, space);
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
  ZORWinningAnimationGame::BeginAnimation();
  // Under a time limit the mouth runs faster, to get through all rows.
  pacmanSpeed = playfieldRect.width;
  if (IsCutShort()) pacmanSpeed *= std::max(1.0f, ROW_COUNT / availablePerformanceDuration());
}

void ZORWinningAnimationPacMan::DoPerformanceUpdate(float deltaTime, float) {
  InFrameSteps(deltaTime, [this](float step) {
    Run(step);
    Chew(step);
    if (pacmanRow >= 0) targets.Hit(static_cast<size_t>(pacmanRow), pacmanPos.x, cardRect.width / 2.0f);
  });
}

// At the end of each row the mouth goes up and turns back. The mouth vanishes when all cards are eaten.
void ZORWinningAnimationPacMan::Run(float seconds) {
  pacmanPos.x += (pacmanMovingRight ? pacmanSpeed : -pacmanSpeed) * seconds;
  if (pacmanMovingRight ? pacmanPos.x > playfieldRect.xMax() : pacmanPos.x < playfieldRect.x) {
    pacmanMovingRight = !pacmanMovingRight;
    pacmanPos.y += playfieldRect.height / (ROW_COUNT + 1);
    --pacmanRow;
    pacmanParent->localRotation(engine::FromEuler({0.0f, 0.0f, pacmanMovingRight ? 0.0f : 180.0f}));
    if (targets.HaveAllVanished()) pacmanParent->localScale(glm::vec3(0.0f));
  }
  pacmanParent->localPosition(pacmanPos);
}

void ZORWinningAnimationPacMan::Chew(float seconds) {
  const float halfHeight = 0.4f * cardRect.height * (currentMouthAngle / 60.0f + 0.5f);
  currentMouthAngle += (mouthOpening ? MOUTH_SPEED : -MOUTH_SPEED) * ToFrames(seconds);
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
