#include "cards/ZORDealBaseCardRankSuit.h"

#include "foundation/ZORLogger.h"

namespace ZOR {
namespace {

constexpr std::string_view kRanks = "?123456789TJQK";

}  // namespace

std::string ZORDealBaseCardRankSuit::ToEncodedString() const {
  if (rank < ZORCardRank::Ace || rank > ZORCardRank::King || suit < ZORCardSuit::Spades || suit > ZORCardSuit::Hearts) {
    ZORLogger::LogErrorFormat(
        "Attempting to encoded a CardRankSuit without valid suit and/or rank. Rank= {0}, Suit= {1}", rank, suit);
  }
  return {GetEncodedCharacterForRank(rank), GetEncodedCharacterForSuit(suit)};
}

std::string ZORDealBaseCardRankSuit::ToString() const {
  return engine::Format("Rank: {0}, Suit: {1}", rank, suit);
}

char ZORDealBaseCardRankSuit::GetEncodedCharacterForRank(ZORCardRank rank) {
  return rank > ZORCardRank::Ace && rank <= ZORCardRank::King ? kRanks[static_cast<size_t>(rank)] : '1';
}

ZORCardRank ZORDealBaseCardRankSuit::GetRankForEncodedCharacter(char encodedRank) {
  if (encodedRank == 'A') return ZORCardRank::Ace;
  const size_t at = kRanks.find(encodedRank, 1);
  return at == std::string_view::npos ? ZORCardRank::None : static_cast<ZORCardRank>(at);
}

char ZORDealBaseCardRankSuit::GetEncodedCharacterForSuit(ZORCardSuit suitToEncode) {
  return static_cast<char>('0' + static_cast<int32_t>(suitToEncode) % 10);
}

ZORCardSuit ZORDealBaseCardRankSuit::GetSuitForEncodedCharacter(char encodedSuit) {
  return encodedSuit >= '0' && encodedSuit <= '9' ? ZORCardSuit{encodedSuit - '0'} : ZORCardSuit::None;
}

std::string GetEncodedDealOrder(const std::vector<ZORDealBaseCardRankSuit>& list) {
  std::string text;
  text.reserve(list.size() * 2);
  for (const ZORDealBaseCardRankSuit& card : list) text += card.ToEncodedString();
  return text;
}

void LoadEncodedDealOrderIntoList(std::string_view encodedDealOrder, std::vector<ZORDealBaseCardRankSuit>& list) {
  char rank = 0;
  for (const char c : encodedDealOrder) {
    if (c == ' ') continue;
    if (rank) {
      list.emplace_back(rank, c);
      rank = 0;
    } else {
      rank = c;
    }
  }
}

}  // namespace ZOR
