#pragma once

#include <glm/vec2.hpp>
#include <span>
#include <vector>

#include "winning/ZORWinningAnimationBase.h"

namespace ZOR {

// A pile that cards leave one by one in an animation. It is no stack of the table: the cards stay on theirs.
struct CardPile {
  glm::vec2 position;
  ZORWinningAnimationBase::Cards cards;  // from the lowest to the top one

  static std::vector<CardPile> Of(const ZORWinningAnimationBase::Foundations& foundations);
  // For tables without foundations: one of each suit, in a row below the upper edge of the playfield, or in a column at
  // the right of a lying screen. The cards are in the order of a standard deck.
  static std::vector<CardPile> InsteadOfFoundations(std::span<const engine::Ref<ZORCard>> deck,
                                                    const ZORWinningAnimationRects& rects);
};

}  // namespace ZOR
