#include "winning/kinds/ZORWinningAnimationGame.h"

#include <algorithm>

#include "engine/core/Format.h"

namespace ZOR {

ZORWinningAnimationGame::ZORWinningAnimationGame(engine::Ref<ZORDeck> argDeck, const Rects& rects, float performance,
                                                 float end)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  isLaidOutInPlace = true;
  beginDuration = 1.0f;
  performanceDuration = performance;
  endDuration = end;
}

void ZORWinningAnimationGame::AddTargets(size_t rows, size_t columns, glm::vec2 first, glm::vec2 space) {
  targetRows = rows;
  targetColumns = columns;
  targets.Begin(columns);
  for (size_t row = 0; row < rows; ++row) {
    for (size_t column = 0; column < columns; ++column) {
      const glm::vec2 place = first + space * glm::vec2(column, -static_cast<float>(row));
      AddDestination(engine::Format("Row{0}Col{1}", row, column), cards[cardDestinations.size()],
                     glm::vec3(place, 0.0f), TARGET_SCALE);
      targets.Add(cardDestinations.back());
    }
  }
}

void ZORWinningAnimationGame::AddWall(size_t maxCards, size_t maxRows, float top) {
  const glm::vec2 space = wallSpace();
  const auto columns = std::clamp<size_t>(static_cast<size_t>(playfieldRect.width / (2.0f * space.x)), 1, maxCards);
  const float left = playfieldRect.center().x - space.x * static_cast<float>(columns - 1) / 2.0f;
  AddTargets(std::clamp<size_t>(maxCards / columns, 1, maxRows), columns, {left, top}, space);
}

glm::vec2 ZORWinningAnimationGame::wallSize() const {
  return wallSpace() * glm::vec2(targetColumns, targetRows);
}

}  // namespace ZOR
