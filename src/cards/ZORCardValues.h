#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The values that describe a card. ZORCard gives them short names: ZORCard::Suit, ZORCard::Rank and so on.

enum class ZORCardSuit : int32_t { None, Spades, Diamonds, Clubs, Hearts, Total };

enum class ZORCardRank : int32_t {
  None,
  Ace,
  Two,
  Three,
  Four,
  Five,
  Six,
  Seven,
  Eight,
  Nine,
  Ten,
  Jack,
  Queen,
  King,
  Total
};

enum class ZORCardSuitColor : int32_t { None, Black, Red, Total };

enum class ZORCardSide : int32_t { Front, Back };

constexpr auto NamesOf(ZORCardSuit) {
  using enum ZORCardSuit;
  return engine::Names<ZORCardSuit>({{"None", None},
                                     {"Spades", Spades},
                                     {"Diamonds", Diamonds},
                                     {"Clubs", Clubs},
                                     {"Hearts", Hearts},
                                     {"Total", Total}});
}

constexpr auto NamesOf(ZORCardRank) {
  using enum ZORCardRank;
  return engine::Names<ZORCardRank>({{"None", None},
                                     {"Ace", Ace},
                                     {"Two", Two},
                                     {"Three", Three},
                                     {"Four", Four},
                                     {"Five", Five},
                                     {"Six", Six},
                                     {"Seven", Seven},
                                     {"Eight", Eight},
                                     {"Nine", Nine},
                                     {"Ten", Ten},
                                     {"Jack", Jack},
                                     {"Queen", Queen},
                                     {"King", King},
                                     {"Total", Total}});
}

constexpr auto NamesOf(ZORCardSuitColor) {
  using enum ZORCardSuitColor;
  return engine::Names<ZORCardSuitColor>({{"None", None}, {"Black", Black}, {"Red", Red}, {"Total", Total}});
}

constexpr auto NamesOf(ZORCardSide) {
  using enum ZORCardSide;
  return engine::Names<ZORCardSide>({{"Front", Front}, {"Back", Back}});
}

}  // namespace ZOR
