#pragma once

#include "winning/kinds/CardTargets.h"
#include "winning/kinds/ZORWinningAnimationCascade.h"

namespace ZOR {

// A little game that plays itself against rows of small cards. Under a time limit, the game is faster but still
// complete.
class ZORWinningAnimationGame : public ZORWinningAnimationCascade {
 public:
  static constexpr float TARGET_SCALE = 0.5f;

 protected:
  ZORWinningAnimationGame(engine::Ref<ZORDeck> argDeck, const Rects& rects, float performance, float end);

  // Adds rows of targets, made of the first cards of the deck. `first` is the place of the upper left target.
  void AddTargets(size_t rows, size_t columns, glm::vec2 first, glm::vec2 space);
  // Adds rows of targets in the middle of the playfield, below `top`. The rows take at most half of the playfield's
  // width.
  void AddWall(size_t maxCards, size_t maxRows, float top);
  glm::vec2 wallSize() const;
  glm::vec2 wallSpace() const { return TARGET_SCALE * 1.25f * cardRect.size(); }

  CardTargets targets;
  size_t targetRows = 0;
  size_t targetColumns = 1;
};

}  // namespace ZOR
