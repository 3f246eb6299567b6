#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Text.h"

// Small operations on texts. Numbers are read in the invariant way: "." before the fraction, "," between groups.
namespace ZOR::StringExtensions {

// The default for what is no number or too large for it.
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

// Whole characters stay together: one that is two units long is never split.
std::string Reverse(std::string_view argString);
// At most so many 16-bit units, the appended text included; one less where a character would be split.
std::string Truncate(std::string_view argString, int32_t maxLength, std::string_view truncationAppendString = {});
std::string RemoveEmojis(std::string_view argString);

// Where a value begins, each time after the end of the one before. In bytes.
std::vector<size_t> AllIndicesOf(std::string_view inputString, std::string_view value);
// The first place at or after the start; npos when there is none.
size_t IndexOf(std::string_view sb, std::string_view toFind, size_t startIndex, bool ignoreCase = false);

}  // namespace ZOR::StringExtensions
