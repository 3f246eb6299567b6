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

// Texts are UTF-8. Where a length or position counts 16-bit units (in saved data, limits of input fields and answers of
// the phone), the functions with 16 in their names count so.

size_t Length16(std::string_view text);
// A part by its start and length in 16-bit units. Half a character at either end is left out.
std::string Part16(std::string_view text, size_t start, size_t length = std::string::npos);
std::u16string ToUtf16(std::string_view text);

// The character at a place, which then moves behind it. A broken one reads as U+FFFD.
char32_t NextCharacter(std::string_view text, size_t& place);
void Append(std::string& text, char32_t character);

// Letter case of every language, in no culture of its own.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

enum class EmptyParts { Keep, Drop };
std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyParts empty = EmptyParts::Keep);
std::string Join(std::span<const std::string> parts, std::string_view separator);
std::string_view Trim(std::string_view text);
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

// Decimal digits with an optional sign, blanks around them allowed. False, and no change, for anything else and for
// what the type can't hold.
bool ParseWhole(std::string_view text, int64_t& number);
bool ParseWhole(std::string_view text, uint64_t& number);
template <std::integral T>
bool ParseWhole(std::string_view text, T& number) {
  std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t> wide;
  if (!ParseWhole(text, wide) || !std::in_range<T>(wide)) return false;
  number = static_cast<T>(wide);
  return true;
}
// The same with a fraction and an exponent. Group separators "," in the whole part are skipped.
bool ParseNumber(std::string_view text, double& number);
bool ParseNumber(std::string_view text, float& number);

}  // namespace engine
