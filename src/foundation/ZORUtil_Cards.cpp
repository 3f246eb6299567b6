/*
 * Converts cards to numbers and back, and draws random suits, ranks and colours. The functions for
 * a single deck do the arithmetic with rank and suit, and those for several decks add or remove
 * the deck's share around them. Apart from the shuffle, the random choices go through one helper
 * that includes both ends of its range.
 */
#include "cards/ZORCard.h"
#include "foundation/ListExtensions.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

namespace {

constexpr int32_t kRanks = 13;

// Next excludes its upper bound, so 1 is added to let max itself be drawn.
int32_t Draw(int32_t min, int32_t max) {
  return engine::Random::General().Next(min, max + 1);
}

}  // namespace

int32_t ZORUtil::MapRankSuitToNumber(ZORCardRank rank, ZORCardSuit suit) {
  // Suits count from 1, so the first suit adds nothing. Rank 13 of suit 4 gives 13 + 3 * 13 = 52.
  return static_cast<int32_t>(rank) + (static_cast<int32_t>(suit) - 1) * kRanks;
}

int32_t ZORUtil::MapCardToNumber(const engine::Ref<ZORCard>& argCard) {
  return argCard ? MapRankSuitToNumber(argCard->rank(), argCard->suit()) : -1;
}

ZORUtil::RankAndSuit ZORUtil::GetRankSuitFromMappedNumber(int32_t argNum) {
  // Divides and rounds up, which keeps the last rank in its own suit: 13 gives 25 / 13 = 1, while
  // 14 gives 26 / 13 = 2 and then rank 14 - 13 = 1.
  const int32_t suit = (argNum + kRanks - 1) / kRanks;
  return {static_cast<ZORCardRank>(argNum - (suit - 1) * kRanks), static_cast<ZORCardSuit>(suit)};
}

int32_t ZORUtil::MapRankSuitDeckToNumber(ZORCardRank rank, ZORCardSuit suit, int32_t deck) {
  return MapRankSuitToNumber(rank, suit) + deck * MAP_MULTI_DECK_INCREMENT;
}

ZORUtil::RankAndSuit ZORUtil::GetRankSuitDeckFromMappedNumber(int32_t argFullNumber) {
  // Counts from 0 for the division and from 1 again for the card: 152 becomes 151, which gives
  // card 51 + 1 = 52 in deck 1.
  const int32_t number = argFullNumber - 1;
  RankAndSuit card = GetRankSuitFromMappedNumber(number % MAP_MULTI_DECK_INCREMENT + 1);
  card.deck = number / MAP_MULTI_DECK_INCREMENT;
  return card;
}

ZORCardSuit ZORUtil::GetRandomCardSuit() {
  return static_cast<ZORCardSuit>(Draw(1, 4));
}

std::vector<ZORCardSuit> ZORUtil::GetValidCardSuits() {
  return {ZORCardSuit::Clubs, ZORCardSuit::Diamonds, ZORCardSuit::Hearts, ZORCardSuit::Spades};
}

std::vector<ZORCardSuit> ZORUtil::GetRandomizedCardSuit() {
  std::vector<ZORCardSuit> suits = GetValidCardSuits();
  ListExtensions::Shuffle(suits);
  return suits;
}

ZORCardSuit ZORUtil::GetRandomCardSuitByColor(ZORCardSuitColor argSuitColor) {
  switch (argSuitColor) {
    case ZORCardSuitColor::Black:
      return Draw(0, 1) == 0 ? ZORCardSuit::Spades : ZORCardSuit::Clubs;
    case ZORCardSuitColor::Red:
      return Draw(0, 1) == 0 ? ZORCardSuit::Diamonds : ZORCardSuit::Hearts;
    default:
      // A value that is neither black nor red draws from all four suits.
      return GetRandomCardSuit();
  }
}

ZORCardRank ZORUtil::GetRandomCardRank(int32_t argMin, int32_t argMax) {
  return static_cast<ZORCardRank>(Draw(argMin, argMax));
}

ZORCardSuitColor ZORUtil::GetRandomCardSuitColor() {
  return static_cast<ZORCardSuitColor>(Draw(1, 2));
}

}  // namespace ZOR
