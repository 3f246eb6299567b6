#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// Texts are UTF-8. Functions with 16 in their names count in 16-bit units instead, as saved data, limits of input
// fields and answers of the phone do.

size_t Length16(std::string_view text);
// Returns a part of a text. `start` and `length` count 16-bit units, and a character that would be cut in half is left
// out.
std::string Part16(std::string_view text, size_t start, size_t length = std::string::npos);
std::u16string ToUtf16(std::string_view text);

// Returns the character at `place` and moves `place` behind it. A damaged character reads as U+FFFD.
char32_t NextCharacter(std::string_view text, size_t& place);
void Append(std::string& text, char32_t character);

// These work for the letters of every language, without the special rules of any single language.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

enum class EmptyParts { Keep, Drop };
std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyParts empty = EmptyParts::Keep);
std::string Join(std::span<const std::string> parts, std::string_view separator);
std::string_view Trim(std::string_view text);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

// Reads decimal digits with an optional sign and blanks around them. Returns false and leaves `number` unchanged for
// any other text, and for a number that doesn't fit the type.
bool ParseWhole(std::string_view text, int64_t& number);
bool ParseWhole(std::string_view text, uint64_t& number);
template <std::integral T>
bool ParseWhole(std::string_view text, T& number) {
  std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t> wide;
  if (!ParseWhole(text, wide) || !std::in_range<T>(wide)) return false;
  number = static_cast<T>(wide);
  return true;
}
// Reads a number that may have a fraction and an exponent. Group separators "," in the whole part are skipped.
bool ParseNumber(std::string_view text, double& number);
bool ParseNumber(std::string_view text, float& number);

}  // namespace engine
