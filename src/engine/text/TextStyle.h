#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace engine {

// Flags.
enum class TextStyle : int32_t {
  Normal = 0,
  Bold = 1,
  Italic = 2,
  Underline = 4,
  Strikethrough = 8,
  UpperCase = 16,
};
constexpr auto NamesOf(TextStyle) {
  return Names<TextStyle>({{"Normal", TextStyle::Normal},
                           {"Bold", TextStyle::Bold},
                           {"Italic", TextStyle::Italic},
                           {"Underline", TextStyle::Underline},
                           {"Strikethrough", TextStyle::Strikethrough},
                           {"UpperCase", TextStyle::UpperCase}});
}
constexpr TextStyle operator|(TextStyle a, TextStyle b) {
  return static_cast<TextStyle>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}
constexpr bool Has(TextStyle styles, TextStyle one) {
  return (static_cast<int32_t>(styles) & static_cast<int32_t>(one)) != 0;
}

// What becomes of text that doesn't fit.
enum class TextOverflow : int32_t {
  Overflow = 0,  // it stands out
  Ellipsis = 1,  // ends in three dots
  Truncate = 2,  // lines that don't fit are left out
};
constexpr auto NamesOf(TextOverflow) {
  return Names<TextOverflow>({{"Overflow", TextOverflow::Overflow},
                              {"Ellipsis", TextOverflow::Ellipsis},
                              {"Truncate", TextOverflow::Truncate}});
}

}  // namespace engine
