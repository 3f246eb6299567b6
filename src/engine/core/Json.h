#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

// A JSON value, for content without fixed fields; records with known fields are read through their Fields function.
// Members keep their order, and whole numbers are kept apart from fractions.
//
//   Json event = Json::Object();
//   event.Set("name", "PopupShown");
//   event.Set("moves", 12);
//   event["moves"].AsWhole();   // 12; a missing member reads as null or as the default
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

  // Returns false and leaves `json` unchanged when the text is no JSON.
  static bool Parse(std::string_view text, Json& json, std::string* error = nullptr);

  enum class Style { Compact, Indented };
  std::string ToText(Style style = Style::Compact) const;

  Kind kind() const { return static_cast<Kind>(_value.index()); }
  bool isNull() const { return kind() == Kind::Null; }

  // These return the value if it has exactly the kind that the function names, else `otherwise`. Only AsNumber accepts
  // both whole numbers and fractions.
  bool AsFlag(bool otherwise = false) const;
  int64_t AsWhole(int64_t otherwise = 0) const;
  double AsNumber(double otherwise = 0.0) const;
  const std::string& AsText() const;  // empty when the value is no text
  std::string AsText(std::string otherwise) const;

  // The content of a list or an object. Any other value has none.
  const std::vector<Json>& items() const;
  const std::vector<Member>& members() const;
  size_t size() const;
  const Json& operator[](size_t index) const;
  const Json& operator[](std::string_view name) const;
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  const Json* Find(std::string_view name) const;
  Json* Find(std::string_view name);

  // Adding to a null value turns it into a list or an object.
  Json& Add(Json item);
  Json& Set(std::string_view name, Json value);  // replaces the member of that name, or adds it at the end
  bool Remove(std::string_view name);

  bool operator==(const Json& other) const = default;

 private:
  std::variant<std::monostate, bool, int64_t, double, std::string, std::vector<Json>, std::vector<Member>> _value;
};

}  // namespace engine
