#include "cards/ZORCard.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

namespace {

struct SuitNames {
  LocKey::ZOR key = LocKey::ZOR::INVALID_KEY;
  const char* sprite = "";
  const char* symbol = "";
  const char* letter = "";
};
struct RankNames {
  LocKey::ZOR key = LocKey::ZOR::INVALID_KEY;
  const char* text = "";
};

// The index is the number of the suit or rank. The first entry is for invalid numbers.
constexpr SuitNames SUITS[] = {{},
                               {LocKey::ZOR::CARD_SUIT_SPADES, "Spades", "♠", "S"},
                               {LocKey::ZOR::CARD_SUIT_DIAMONDS, "Diamonds", "♦", "D"},
                               {LocKey::ZOR::CARD_SUIT_CLUBS, "Clubs", "♣", "C"},
                               {LocKey::ZOR::CARD_SUIT_HEARTS, "Hearts", "♥", "H"}};
constexpr RankNames RANKS[] = {{},
                               {LocKey::ZOR::ACE, "A"},
                               {LocKey::ZOR::RANK_2, "2"},
                               {LocKey::ZOR::RANK_3, "3"},
                               {LocKey::ZOR::RANK_4, "4"},
                               {LocKey::ZOR::RANK_5, "5"},
                               {LocKey::ZOR::RANK_6, "6"},
                               {LocKey::ZOR::RANK_7, "7"},
                               {LocKey::ZOR::RANK_8, "8"},
                               {LocKey::ZOR::RANK_9, "9"},
                               {LocKey::ZOR::RANK_10, "10"},
                               {LocKey::ZOR::JACK, "J"},
                               {LocKey::ZOR::QUEEN, "Q"},
                               {LocKey::ZOR::KING, "K"}};

const SuitNames& NamesFor(ZORCardSuit suit) {
  const auto number = static_cast<size_t>(suit);
  return SUITS[number < std::size(SUITS) ? number : 0];
}

const RankNames& NamesFor(ZORCardRank rank) {
  const auto number = static_cast<size_t>(rank);
  return RANKS[number < std::size(RANKS) ? number : 0];
}

}  // namespace

std::string ZORCard::ToSimpleString() const {
  return std::string(NamesFor(_rank).text) + NamesFor(_suit).letter;
}

std::string ZORCard::GetCardSuitName(Suit argSuit) {
  return ZORLocalization::GetTranslatedValue(GetLocKeyForCardSuit(argSuit));
}

std::string ZORCard::GetCardRankName(Rank argRank) {
  const LocKey::ZOR key = GetLocKeyForCardRank(argRank);
  if (key != LocKey::ZOR::INVALID_KEY) return ZORLocalization::GetTranslatedValue(key);
  engine::LogWarning("Unable to convert card rank to localized key: " + std::string(engine::NameOf(argRank)));
  return std::to_string(static_cast<int32_t>(argRank));
}

LocKey::ZOR ZORCard::GetLocKeyForCardSuit(Suit suitToConvert) {
  return NamesFor(suitToConvert).key;
}

LocKey::ZOR ZORCard::GetLocKeyForCardRank(Rank rankToConvert) {
  return NamesFor(rankToConvert).key;
}

ZORCardSuitColor ZORCard::GetStandardColorForSuit(Suit argSuit) {
  return argSuit == Suit::Diamonds || argSuit == Suit::Hearts ? SuitColor::Red : SuitColor::Black;
}

std::string ZORCard::GetCardRankCardText(Rank argRank) {
  return NamesFor(argRank).text;
}

std::string ZORCard::GetCardSuitSymbol(Suit argSuit) {
  return NamesFor(argSuit).symbol;
}

std::string ZORCard::GetCardSuitTMPSpriteName(Suit argSuit) {
  return NamesFor(argSuit).sprite;
}

std::string ZORCard::GetCardSuitColorTMPColor(SuitColor argSuitColor) {
  return argSuitColor == SuitColor::Red ? "#FF0016" : "#050606";
}

std::string ZORCard::FormatCardToTMPLabel(Suit argSuit, Rank argRank, bool colorize) {
  const std::string rank = GetCardRankCardText(argRank), sprite = GetCardSuitTMPSpriteName(argSuit);
  if (!colorize) return engine::Format("{0}<sprite name=\"{1}\">", rank, sprite);
  return engine::Format("<color={0}>{1}<sprite name=\"{2}\" color={0}></color>",
                        GetCardSuitColorTMPColor(GetStandardColorForSuit(argSuit)), rank, sprite);
}

std::string ZORCard::FormatSuitToTMPLabel(Suit suitToFormat) {
  return engine::Format("<sprite name=\"{0}\" color={1}>", GetCardSuitTMPSpriteName(suitToFormat),
                        GetCardSuitColorTMPColor(GetStandardColorForSuit(suitToFormat)));
}

std::string ZORCard::FormatSuitToOutlinedTMPLabel(Suit suitToFormat) {
  return engine::Format("<sprite=\"FontSuits2Color\" name=\"{0}\">", GetCardSuitTMPSpriteName(suitToFormat));
}

std::string ZORCard::FormatSuitToGoldTMPLabel(Suit suitToFormat) {
  return engine::Format("<sprite=\"FontSuitsGold\" name=\"{0}\">", GetCardSuitTMPSpriteName(suitToFormat));
}

}  // namespace ZOR
