#pragma once

#include <string_view>

#include "cards/ZORDealAsset.h"
#include "cards/ZORDealBaseCardRankSuit.h"
#include "quarrow/QuarrowBoard.h"

namespace ZOR {

// A board written row by row, as in "AS 2S -- 5H". Cells that are missing at the end are gaps.
inline QuarrowBoard Board(std::string_view text) {
  std::vector<ZORDealBaseCardRankSuit> cards;
  LoadEncodedDealOrderIntoList(ZORDealAsset::GetEncodedStringForDeal(text), cards);
  QuarrowBoard board;
  for (size_t i = 0; i < cards.size(); ++i) board.cells[i] = QuarrowCard::Of(cards[i].rank, cards[i].suit);
  return board;
}

}  // namespace ZOR
