#include "engine/core/Text.h"

#include <unicode/unistr.h>
#include <unicode/utf8.h>

#include <charconv>

#include "engine/core/Culture.h"

namespace engine {

namespace {

constexpr std::string_view kBlanks = " \t\n\v\f\r";

bool IsAscii(std::string_view text) {
  return std::all_of(text.begin(), text.end(), [](char letter) { return static_cast<unsigned char>(letter) < 0x80; });
}

constexpr char AsciiLower(char letter) {
  return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter + ('a' - 'A')) : letter;
}
constexpr char AsciiUpper(char letter) {
  return letter >= 'a' && letter <= 'z' ? static_cast<char>(letter - ('a' - 'A')) : letter;
}

std::string Changed(std::string_view text, char (*change)(char)) {
  std::string result(text);
  std::transform(result.begin(), result.end(), result.begin(), change);
  return result;
}

size_t Units(char32_t character) {
  return character > 0xFFFF ? 2 : 1;
}

// Removes a leading "+", which std::from_chars doesn't read.
std::string_view WithoutPlus(std::string_view text) {
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  return text;
}

template <class T>
bool ReadWhole(std::string_view text, T& number) {
  text = WithoutPlus(Trim(text));
  T read{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  number = read;
  return true;
}

template <class T>
bool ReadNumber(std::string_view text, T& number) {
  text = WithoutPlus(Trim(text));
  if (text.find_first_not_of("0123456789+-.,eE") != std::string_view::npos) return false;

  const size_t wholeEnd = std::min(text.find_first_of(".eE"), text.size());
  std::string plain = ReplaceAll(text.substr(0, wholeEnd), ",", "");
  plain += text.substr(wholeEnd);
  T read{};
  const auto [end, error] = std::from_chars(plain.data(), plain.data() + plain.size(), read);
  if (error != std::errc() || end != plain.data() + plain.size()) return false;
  number = read;
  return true;
}

}  // namespace

size_t Length16(std::string_view text) {
  size_t length = 0;
  for (size_t place = 0; place < text.size();) length += Units(NextCharacter(text, place));
  return length;
}

std::string Part16(std::string_view text, size_t start, size_t length) {
  const size_t end = length > std::string::npos - start ? std::string::npos : start + length;
  std::string part;
  size_t unit = 0;
  for (size_t place = 0; place < text.size() && unit < end;) {
    const size_t from = place;
    const size_t next = unit + Units(NextCharacter(text, place));
    if (unit >= start && next <= end) part += text.substr(from, place - from);
    unit = next;
  }
  return part;
}

std::u16string ToUtf16(std::string_view text) {
  const icu::UnicodeString converted = icu::UnicodeString::fromUTF8(text);
  return {converted.getBuffer(), static_cast<size_t>(converted.length())};
}

char32_t NextCharacter(std::string_view text, size_t& place) {
  int32_t character;
  U8_NEXT_OR_FFFD(text, place, text.size(), character);
  return static_cast<char32_t>(character);
}

void Append(std::string& text, char32_t character) {
  char bytes[U8_MAX_LENGTH];
  size_t length = 0;
  bool failed = false;
  U8_APPEND(bytes, length, sizeof(bytes), character, failed);
  text += failed ? std::string_view("\uFFFD") : std::string_view(bytes, length);
}

std::string ToUpper(std::string_view text) {
  return IsAscii(text) ? Changed(text, AsciiUpper) : Culture::Invariant().ToUpper(text);
}

std::string ToLower(std::string_view text) {
  return IsAscii(text) ? Changed(text, AsciiLower) : Culture::Invariant().ToLower(text);
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
  return ToLower(a) == ToLower(b);
}

std::vector<std::string> Split(std::string_view text, std::string_view separator, EmptyParts empty) {
  std::vector<std::string> parts;
  while (true) {
    const size_t end = separator.empty() ? std::string_view::npos : text.find(separator);
    const std::string_view part = text.substr(0, end);
    if (!part.empty() || empty == EmptyParts::Keep) parts.emplace_back(part);
    if (end == std::string_view::npos) return parts;
    text.remove_prefix(end + separator.size());
  }
}

std::string Join(std::span<const std::string> parts, std::string_view separator) {
  std::string text;
  for (const std::string& part : parts) {
    if (&part != parts.data()) text += separator;
    text += part;
  }
  return text;
}

std::string_view Trim(std::string_view text) {
  const size_t start = text.find_first_not_of(kBlanks);
  if (start == std::string_view::npos) return {};
  return text.substr(start, text.find_last_not_of(kBlanks) - start + 1);
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
  if (from.empty()) return std::string(text);
  std::string result;
  while (true) {
    const size_t at = text.find(from);
    result += text.substr(0, at);
    if (at == std::string_view::npos) return result;
    result += to;
    text.remove_prefix(at + from.size());
  }
}

bool ParseWhole(std::string_view text, int64_t& number) {
  return ReadWhole(text, number);
}
bool ParseWhole(std::string_view text, uint64_t& number) {
  return ReadWhole(text, number);
}
bool ParseNumber(std::string_view text, double& number) {
  return ReadNumber(text, number);
}
bool ParseNumber(std::string_view text, float& number) {
  return ReadNumber(text, number);
}

}  // namespace engine
