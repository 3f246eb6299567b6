#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Text.h"

// Small operations on texts. Numbers are read in the invariant way: "." before the fraction, "," between groups.
namespace ZOR::StringExtensions {

// Returns `defaultValue` if the text isn't a number, or if the number is too large for the type.
template <class T>
T ToNumber(std::string_view s, T defaultValue) {
  if constexpr (std::is_floating_point_v<T>) {
    engine::ParseNumber(s, defaultValue);
  } else {
    engine::ParseWhole(s, defaultValue);
  }
  return defaultValue;
}
inline int32_t ToInt32(std::string_view s, int32_t defaultValue = 0) {
  return ToNumber(s, defaultValue);
}
inline int64_t ToLong(std::string_view s, int64_t defaultValue = 0) {
  return ToNumber(s, defaultValue);
}
inline float ToFloat(std::string_view s, float defaultValue = 0.0f) {
  return ToNumber(s, defaultValue);
}
inline double ToDouble(std::string_view s, double defaultValue = 0.0) {
  return ToNumber(s, defaultValue);
}

// Reverses the order of whole characters, so that none is split into its bytes.
std::string Reverse(std::string_view argString);
// Cuts a text to at most maxLength 16-bit units, the appended text included. A character of two units is never split.
std::string Truncate(std::string_view argString, int32_t maxLength, std::string_view truncationAppendString = {});
std::string RemoveEmojis(std::string_view argString);

// The byte offsets at which `value` occurs. Occurrences don't overlap.
std::vector<size_t> AllIndicesOf(std::string_view inputString, std::string_view value);
// The first offset from startIndex on at which `toFind` occurs; npos when there is none.
size_t IndexOf(std::string_view sb, std::string_view toFind, size_t startIndex, bool ignoreCase = false);

}  // namespace ZOR::StringExtensions
