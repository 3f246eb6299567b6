#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

// A free JSON document, for content that has no fixed record. Members keep their order, and a whole number is told from
// a fraction. Records with known fields are read through their Fields function instead.
//
//   Json event = Json::Object();
//   event.Set("name", "PopupShown");
//   event.Set("moves", 12);
//   event["moves"].AsWhole();   // 12; reading what isn't there gives a null or the default
class Json {
 public:
  enum class Kind { Null, Flag, Whole, Fraction, Text, List, Object };
  using Member = std::pair<std::string, Json>;

  Json() = default;
  Json(std::nullptr_t) {}
  Json(bool flag) : _value(flag) {}
  template <std::integral T>
  Json(T number) : _value(static_cast<int64_t>(number)) {}
  template <std::floating_point T>
  Json(T number) : _value(static_cast<double>(number)) {}
  Json(std::string text) : _value(std::move(text)) {}
  Json(std::string_view text) : _value(std::string(text)) {}
  Json(const char* text) : _value(std::string(text)) {}
  static Json List(std::vector<Json> items = {});
  static Json Object(std::vector<Member> members = {});

  // False, and no change, when the text is no JSON.
  static bool Parse(std::string_view text, Json& json, std::string* error = nullptr);

  enum class Style { Compact, Indented };
  std::string ToText(Style style = Style::Compact) const;

  Kind kind() const { return static_cast<Kind>(_value.index()); }
  bool isNull() const { return kind() == Kind::Null; }

  // The value when it has exactly this kind, else the default. Only AsNumber takes whole numbers and fractions.
  bool AsFlag(bool otherwise = false) const;
  int64_t AsWhole(int64_t otherwise = 0) const;
  double AsNumber(double otherwise = 0.0) const;
  const std::string& AsText() const;  // empty when it is none
  std::string AsText(std::string otherwise) const;

  // Lists and objects; of anything else they are empty.
  const std::vector<Json>& items() const;
  const std::vector<Member>& members() const;
  size_t size() const;
  const Json& operator[](size_t index) const;
  const Json& operator[](std::string_view name) const;
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  const Json* Find(std::string_view name) const;
  Json* Find(std::string_view name);

  // A null becomes a list or an object with its first content.
  Json& Add(Json item);
  Json& Set(std::string_view name, Json value);  // at the member's place, or last
  bool Remove(std::string_view name);

  bool operator==(const Json& other) const = default;

 private:
  std::variant<std::monostate, bool, int64_t, double, std::string, std::vector<Json>, std::vector<Member>> _value;
};

}  // namespace engine
