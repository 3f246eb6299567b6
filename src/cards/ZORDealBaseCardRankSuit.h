#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "cards/ZORCardValues.h"

namespace ZOR {

// One card of a deal's order, and the text form in which deals are saved and sent: a rank character ("1" to "9", "T",
// "J", "Q", "K"; "A" is read too) and the number of the suit. Reading doesn't judge: what it can't read is rank None or
// suit None, and whoever deals an order checks it.
struct ZORDealBaseCardRankSuit {
  ZORCardRank rank = ZORCardRank::None;
  ZORCardSuit suit = ZORCardSuit::None;

  ZORDealBaseCardRankSuit() = default;
  constexpr ZORDealBaseCardRankSuit(ZORCardRank rank, ZORCardSuit suit) : rank(rank), suit(suit) {}
  ZORDealBaseCardRankSuit(char encodedRank, char encodedSuit)
      : rank(GetRankForEncodedCharacter(encodedRank)), suit(GetSuitForEncodedCharacter(encodedSuit)) {}

  // Always two characters; a card that doesn't exist is logged.
  std::string ToEncodedString() const;
  std::string ToString() const;

  static char GetEncodedCharacterForRank(ZORCardRank rank);
  static ZORCardRank GetRankForEncodedCharacter(char encodedRank);
  static char GetEncodedCharacterForSuit(ZORCardSuit suitToEncode);
  static ZORCardSuit GetSuitForEncodedCharacter(char encodedSuit);

  bool operator==(const ZORDealBaseCardRankSuit&) const = default;
};

std::string GetEncodedDealOrder(const std::vector<ZORDealBaseCardRankSuit>& list);
// Appends the cards of the text to the list. Blanks don't matter, nor does half a card at the end.
void LoadEncodedDealOrderIntoList(std::string_view encodedDealOrder, std::vector<ZORDealBaseCardRankSuit>& list);

}  // namespace ZOR
