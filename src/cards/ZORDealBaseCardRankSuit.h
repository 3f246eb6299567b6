#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "cards/ZORCardValues.h"

namespace ZOR {

// One card of a deal's order. In saved games and answers of the server, a card is two characters: its rank ("1" to "9",
// "T", "J", "Q", "K"; "A" can be read, too) and the number of its suit. Characters that can't be read give rank None or
// suit None.
struct ZORDealBaseCardRankSuit {
  ZORCardRank rank = ZORCardRank::None;
  ZORCardSuit suit = ZORCardSuit::None;

  ZORDealBaseCardRankSuit() = default;
  constexpr ZORDealBaseCardRankSuit(ZORCardRank rank, ZORCardSuit suit) : rank(rank), suit(suit) {}
  ZORDealBaseCardRankSuit(char encodedRank, char encodedSuit)
      : rank(GetRankForEncodedCharacter(encodedRank)), suit(GetSuitForEncodedCharacter(encodedSuit)) {}

  // Returns two characters even for a card that doesn't exist, and logs an error for such a card.
  std::string ToEncodedString() const;
  std::string ToString() const;

  static char GetEncodedCharacterForRank(ZORCardRank rank);
  static ZORCardRank GetRankForEncodedCharacter(char encodedRank);
  static char GetEncodedCharacterForSuit(ZORCardSuit suitToEncode);
  static ZORCardSuit GetSuitForEncodedCharacter(char encodedSuit);

  bool operator==(const ZORDealBaseCardRankSuit&) const = default;
};

std::string GetEncodedDealOrder(const std::vector<ZORDealBaseCardRankSuit>& list);
// Appends the cards of the text to the list. Blanks and a single character at the end are ignored.
void LoadEncodedDealOrderIntoList(std::string_view encodedDealOrder, std::vector<ZORDealBaseCardRankSuit>& list);

}  // namespace ZOR
