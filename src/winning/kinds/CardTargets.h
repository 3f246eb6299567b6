#pragma once

#include <memory>
#include <vector>

#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace ZOR {

// The targets of a little game: rows of cards, each of which vanishes when it is hit.
class CardTargets {
 public:
  using Target = std::shared_ptr<ZORWinningAnimationCardDestination>;

  void Begin(size_t columns) {
    _columns = columns;
    _cards.clear();
  }
  // Cards must be added row by row, the highest row first.
  void Add(Target card) { _cards.push_back(std::move(card)); }
  const std::vector<Target>& cards() const { return _cards; }

  static void Vanish(const Target& card);
  static bool HasVanished(const Target& card);
  bool HaveAllVanished() const;
  // Makes a card of this row vanish if its distance from x is less than `reach`. Returns false when there is no such
  // card.
  bool Hit(size_t row, float x, float reach) const;

 private:
  std::vector<Target> _cards;
  size_t _columns = 1;
};

}  // namespace ZOR
