#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace engine {

// These can be combined.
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

// What happens to text that doesn't fit into its label.
enum class TextOverflow : int32_t {
  Overflow = 0,  // the text shows outside the label
  Ellipsis = 1,  // the text ends in three dots
  Truncate = 2,  // lines that don't fit are left out
};
constexpr auto NamesOf(TextOverflow) {
  return Names<TextOverflow>({{"Overflow", TextOverflow::Overflow},
                              {"Ellipsis", TextOverflow::Ellipsis},
                              {"Truncate", TextOverflow::Truncate}});
}

}  // namespace engine
