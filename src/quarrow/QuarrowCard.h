#pragma once

#include <cstdint>

#include "cards/ZORCardValues.h"

namespace ZOR {

// A card of this game, or a gap, as the byte that the deals files have for it: Ace to Six of Spades, then of Diamonds,
// Clubs and Hearts. For the rules only; what the player sees and touches is a ZORCard.
struct QuarrowCard {
  static constexpr uint8_t kGap = 24;

  uint8_t number = kGap;

  // Whatever isn't a card of this game, as a rank above Six, means a gap.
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

  // The same suit and one rank higher. Nothing follows a gap or a Six.
  constexpr bool Follows(QuarrowCard left) const { return number == left.number + 1 && number % 6 != 0; }

  constexpr auto operator<=>(const QuarrowCard&) const = default;
};

}  // namespace ZOR
