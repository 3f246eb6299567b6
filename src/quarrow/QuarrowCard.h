#pragma once

#include <cstdint>

#include "cards/ZORCardValues.h"

namespace ZOR {

// A card or a gap as a number, for the rules and for the files with deals. The numbers go from Ace to Six of Spades,
// then of Diamonds, Clubs and Hearts. The cards that players see are ZORCards.
struct QuarrowCard {
  static constexpr uint8_t kGap = 24;

  uint8_t number = kGap;

  // A card that this game doesn't have, like a Seven, becomes a gap.
  static constexpr QuarrowCard Of(ZORCardRank rank, ZORCardSuit suit) {
    const int r = static_cast<int>(rank), s = static_cast<int>(suit);
    if (r < 1 || r > 6 || s < 1 || s > 4) return {};
    return {static_cast<uint8_t>((s - 1) * 6 + r - 1)};
  }

  constexpr bool IsGap() const { return number >= kGap; }
  constexpr bool IsAce() const { return !IsGap() && number % 6 == 0; }
  constexpr bool IsSix() const { return number % 6 == 5; }
  constexpr ZORCardRank rank() const { return IsGap() ? ZORCardRank::None : ZORCardRank{number % 6 + 1}; }
  constexpr ZORCardSuit suit() const { return IsGap() ? ZORCardSuit::None : ZORCardSuit{number / 6 + 1}; }

  // True if this card has the same suit as the left card and the next higher rank. Nothing follows a gap or a Six.
  constexpr bool Follows(QuarrowCard left) const { return number == left.number + 1 && number % 6 != 0; }

  constexpr auto operator<=>(const QuarrowCard&) const = default;
};

}  // namespace ZOR
