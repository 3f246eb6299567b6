#include "quarrow/QuarrowDealOrder.h"

#include "foundation/ListExtensions.h"

namespace ZOR {

QuarrowBoard GetShuffledDeal(int32_t seed, QuarrowAces aces) {
  QuarrowBoard deal;
  for (uint8_t number = 0; number < QuarrowBoard::kCards; ++number) deal.cells[number].number = number;
  ListExtensions::Shuffle(deal.cells, seed);
  if (aces == QuarrowAces::InFirstColumn) MoveAllAcesFirst(deal);
  return deal;
}

void MoveAllAcesFirst(QuarrowBoard& deal) {
  for (int row = 0; row < QuarrowBoard::kRows; ++row) {
    QuarrowCard& first = deal.cells[QuarrowBoard::Cell(row, 0)];
    if (first.IsAce()) continue;
    for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
      if (QuarrowBoard::Column(cell) == 0 || !deal.cells[cell].IsAce()) continue;
      std::swap(first, deal.cells[cell]);
      break;
    }
  }
}

bool GetDealtBoard(const std::vector<ZORDealBaseCardRankSuit>& cardOrderList, QuarrowBoard& deal) {
  if (cardOrderList.size() != QuarrowBoard::kCells) return false;
  for (int cell = 0; cell < QuarrowBoard::kCells; ++cell) {
    const ZORDealBaseCardRankSuit& entry = cardOrderList[cell];
    deal.cells[cell] = QuarrowCard::Of(entry.rank, entry.suit);
    if (deal.cells[cell].IsGap() && entry.rank <= ZORCardRank::Six) return false;
  }
  return deal.IsWhole();
}

std::vector<ZORDealBaseCardRankSuit> GetCardOrderList(const QuarrowBoard& deal) {
  std::vector<ZORDealBaseCardRankSuit> list;
  list.reserve(QuarrowBoard::kCells);
  for (const QuarrowCard card : deal.cells) {
    if (card.IsGap()) {
      list.emplace_back(ZORCardRank::Seven, ZORCardSuit::Clubs);
    } else {
      list.emplace_back(card.rank(), card.suit());
    }
  }
  return list;
}

}  // namespace ZOR
