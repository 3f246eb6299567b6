#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

template <class E>
struct EnumName {
  std::string_view name;
  E value;
};

// Makes a table of names for the values of an enumeration. Files, JSON, logs and analytics use these names. Write the
// table as a function NamesOf in the namespace of the enumeration:
//
//   constexpr auto NamesOf(Suit) { return engine::Names<Suit>({{"None", Suit::None}, {"Spades", Suit::Spades}}); }
template <class E, size_t kCount>
constexpr std::array<EnumName<E>, kCount> Names(const EnumName<E> (&names)[kCount]) {
  return std::to_array(names);
}

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E e) {
  NamesOf(e);
};

template <NamedEnum E>
constexpr std::string_view NameOf(E value) {
  for (const auto& entry : NamesOf(value)) {
    if (entry.value == value) return entry.name;
  }
  return {};
}

template <NamedEnum E>
constexpr std::optional<E> FromName(std::string_view name) {
  for (const auto& entry : NamesOf(E{})) {
    if (entry.name == name) return entry.value;
  }
  return std::nullopt;
}

}  // namespace engine
