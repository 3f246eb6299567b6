#pragma once

#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// A pile from which cards leave one by one during an animation. The cards still belong to their stacks on the table.
struct CardPile {
  glm::vec2 position;
  ZORWinningAnimationBase::Cards cards;  // from the lowest to the top one

  static std::vector<CardPile> Of(const ZORWinningAnimationBase::Foundations& foundations);
  // Makes a pile for each suit, for tables without foundations. The piles stand in a row below the upper edge of the
  // playfield, or in landscape in a column at the right. `deck` must be in the order of a standard deck.
  static std::vector<CardPile> InsteadOfFoundations(std::span<const engine::Ref<ZORCard>> deck,
                                                    const ZORWinningAnimationRects& rects);
};

}  // namespace ZOR
