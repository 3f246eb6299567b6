#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Culture.h"
#include "engine/core/DateTime.h"
#include "engine/core/EnumNames.h"

namespace engine {

class Json;

// An argument of Format: a number, text, flag, date, time span, enumeration (written by its name), JSON value, or
// anything with a ToText function. It holds a copy of the value, so arguments can be stored.
class FormatArg {
 public:
  FormatArg() = default;  // an empty text
  FormatArg(std::nullptr_t) {}
  FormatArg(std::string text) : _value(std::move(text)) {}
  FormatArg(std::string_view text) : _value(std::string(text)) {}
  FormatArg(const char* text) : _value(std::string(text ? text : "")) {}
  FormatArg(char letter) : _value(std::string(1, letter)) {}
  FormatArg(bool flag) : _value(flag) {}
  FormatArg(float number) : _value(number) {}
  FormatArg(double number) : _value(number) {}
  template <std::integral T>
  FormatArg(T number) : _value(static_cast<std::conditional_t<std::is_signed_v<T>, int64_t, uint64_t>>(number)) {}
  template <class T>
  requires std::is_enum_v<T> FormatArg(T value) : _value(static_cast<int64_t>(value)) {
    if constexpr (NamedEnum<T>) {
      if (const std::string_view name = NameOf(value); !name.empty()) _value = std::string(name);
    }
  }
  FormatArg(DateTime date) : _value(date) {}
  FormatArg(TimeSpan span) : _value(span) {}
  FormatArg(const Json& value);
  template <class T>
  requires requires(const T& value) {
    { value.ToText() } -> std::convertible_to<std::string>;
  } &&(!std::same_as<T, DateTime> && !std::same_as<T, TimeSpan> && !std::same_as<T, FormatArg>)FormatArg(const T& value)
      : _value(std::string(value.ToText())) {
  }

  // Throws FormatError when the format doesn't suit the value.
  std::string ToText(std::string_view format, const Culture& culture) const;
  std::string ToText() const;

 private:
  std::variant<std::monostate, bool, int64_t, uint64_t, float, double, std::string, DateTime, TimeSpan> _value;
};

class FormatError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Replaces the placeholders of a text by arguments: "{0}", "{1:N2}", "{0,8}", "{0:yyyy-MM-dd}". Doubled braces stand
// for single ones.
//
// Numbers have the formats N (groups), F (fixed), D (digits), P (percent), X (hexadecimal), G and R, each with a count
// of digits, and patterns such as "0.00" or "#,##0". Throws FormatError for a wrong text or a missing argument.
std::string FormatStrictly(const Culture& culture, std::string_view format, std::span<const FormatArg> args);

// Like FormatStrictly, but logs a wrong text and returns it unchanged instead of throwing.
std::string FormatList(const Culture& culture, std::string_view format, std::span<const FormatArg> args);

template <class... Args>
std::string Format(const Culture& culture, std::string_view format, const Args&... args) {
  const FormatArg list[] = {FormatArg(args)..., FormatArg()};
  return FormatList(culture, format, {list, sizeof...(Args)});
}

// Formats in the invariant culture.
template <class... Args>
std::string Format(std::string_view format, const Args&... args) {
  return Format(Culture::Invariant(), format, args...);
}

// Writes a single number by a format such as "N2".
std::string FormatNumber(double number, std::string_view format, const NumberFormat& numbers);
std::string FormatNumber(int64_t number, std::string_view format, const NumberFormat& numbers);

}  // namespace engine
