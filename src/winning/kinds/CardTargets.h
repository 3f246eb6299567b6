#pragma once

#include <memory>
#include <vector>

#include "winning/kinds/ZORWinningAnimationCardDestination.h"

namespace ZOR {

// Rows of cards that a game takes away one by one.
class CardTargets {
 public:
  using Target = std::shared_ptr<ZORWinningAnimationCardDestination>;

  void Begin(size_t columns) {
    _columns = columns;
    _cards.clear();
  }
  // Row by row from the top.
  void Add(Target card) { _cards.push_back(std::move(card)); }
  const std::vector<Target>& cards() const { return _cards; }

  static void Vanish(const Target& card);
  static bool HasVanished(const Target& card);
  bool HaveAllVanished() const;
  // Takes away the first card left in a row that is nearer to x than the reach. False when there is none.
  bool Hit(size_t row, float x, float reach) const;

 private:
  std::vector<Target> _cards;
  size_t _columns = 1;
};

}  // namespace ZOR
