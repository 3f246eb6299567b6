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

}  // namespace ZOR
