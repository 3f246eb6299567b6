#include "engine/core/Json.h"

#include <nlohmann/json.hpp>
#include <unordered_map>

namespace engine {

namespace {

// Builds the JSON value while nlohmann's parser reads the text.
class Builder final : public nlohmann::json_sax<nlohmann::json> {
 public:
  explicit Builder(std::string* error) : _error(error) {}

  Json root;

  bool null() override { return Put({}); }
  bool boolean(bool flag) override { return Put(flag); }
  bool number_integer(int64_t number) override { return Put(number); }
  bool number_unsigned(uint64_t number) override {
    return std::in_range<int64_t>(number) ? Put(number) : Put(static_cast<double>(number));
  }
  bool number_float(double number, const std::string&) override { return Put(number); }
  bool string(std::string& text) override { return Put(std::move(text)); }
  bool binary(nlohmann::json::binary_t&) override { return false; }

  bool start_object(size_t) override { return Open(false); }
  bool key(std::string& name) override {
    _open.back().name = std::move(name);
    return true;
  }
  bool end_object() override { return Close(); }
  bool start_array(size_t) override { return Open(true); }
  bool end_array() override { return Close(); }

  bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& problem) override {
    if (_error) *_error = problem.what();
    return false;
  }

 private:
  // Real documents nest a few levels deep. A text that nests deeper was made to exhaust the stack, and is refused.
  static constexpr size_t kDeepest = 200;

  // A list or object that is still being read.
  struct Holder {
    bool isList;
    std::vector<Json> items;
    std::vector<Json::Member> members;
    std::string name;                                // name of the next member
    std::unordered_map<std::string, size_t> places;  // index of each member by name; filled by FindNamed
  };

  static Json* FindNamed(Holder& holder) {
    constexpr size_t kFew = 16;  // searching so few members one by one is faster than a map
    if (holder.members.size() <= kFew) {
      for (auto& [name, value] : holder.members) {
        if (name == holder.name) return &value;
      }
      return nullptr;
    }
    for (size_t i = holder.places.size(); i < holder.members.size(); ++i) {
      holder.places.emplace(holder.members[i].first, i);
    }
    const auto found = holder.places.find(holder.name);
    return found == holder.places.end() ? nullptr : &holder.members[found->second].second;
  }

  bool Put(Json value) {
    if (_open.empty()) {
      root = std::move(value);
    } else if (Holder& holder = _open.back(); holder.isList) {
      holder.items.push_back(std::move(value));
    } else if (Json* present = FindNamed(holder)) {
      *present = std::move(value);
    } else {
      holder.members.emplace_back(std::move(holder.name), std::move(value));
    }
    return true;
  }
  bool Open(bool isList) {
    if (_open.size() == kDeepest) {
      if (_error) *_error = "nested too deeply";
      return false;
    }
    _open.push_back({.isList = isList});
    return true;
  }
  bool Close() {
    Holder holder = std::move(_open.back());
    _open.pop_back();
    return Put(holder.isList ? Json::List(std::move(holder.items)) : Json::Object(std::move(holder.members)));
  }

  std::string* _error;
  std::vector<Holder> _open;
};

nlohmann::ordered_json ToLibrary(const Json& json) {
  switch (json.kind()) {
    case Json::Kind::Null:
      return nullptr;
    case Json::Kind::Flag:
      return json.AsFlag();
    case Json::Kind::Whole:
      return json.AsWhole();
    case Json::Kind::Fraction:
      return json.AsNumber();
    case Json::Kind::Text:
      return json.AsText();
    case Json::Kind::List: {
      auto list = nlohmann::ordered_json::array();
      for (const Json& item : json.items()) list.push_back(ToLibrary(item));
      return list;
    }
    case Json::Kind::Object: {
      nlohmann::ordered_json::object_t members;
      // Adds the members straight to the container. The library's own insertion would search for each name first, but
      // these names are unique already.
      auto& pairs = static_cast<nlohmann::ordered_json::object_t::Container&>(members);
      for (const auto& [name, value] : json.members()) pairs.emplace_back(name, ToLibrary(value));
      return members;
    }
  }
  return nullptr;
}

}  // namespace

Json Json::List(std::vector<Json> items) {
  Json json;
  json._value = std::move(items);
  return json;
}

Json Json::Object(std::vector<Member> members) {
  Json json;
  json._value = std::move(members);
  return json;
}

bool Json::Parse(std::string_view text, Json& json, std::string* error) {
  Builder builder(error);
  if (!nlohmann::json::sax_parse(text.begin(), text.end(), &builder)) return false;
  json = std::move(builder.root);
  return true;
}

std::string Json::ToText(Style style) const {
  const int indent = style == Style::Indented ? 2 : -1;
  return ToLibrary(*this).dump(indent, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

bool Json::AsFlag(bool otherwise) const {
  const bool* flag = std::get_if<bool>(&_value);
  return flag ? *flag : otherwise;
}

int64_t Json::AsWhole(int64_t otherwise) const {
  const int64_t* number = std::get_if<int64_t>(&_value);
  return number ? *number : otherwise;
}

double Json::AsNumber(double otherwise) const {
  const double* number = std::get_if<double>(&_value);
  if (number) return *number;
  return kind() == Kind::Whole ? static_cast<double>(AsWhole()) : otherwise;
}

const std::string& Json::AsText() const {
  static const std::string kEmpty;
  const std::string* text = std::get_if<std::string>(&_value);
  return text ? *text : kEmpty;
}

std::string Json::AsText(std::string otherwise) const {
  return kind() == Kind::Text ? AsText() : otherwise;
}

const std::vector<Json>& Json::items() const {
  static const std::vector<Json> kEmpty;
  const auto* items = std::get_if<std::vector<Json>>(&_value);
  return items ? *items : kEmpty;
}

const std::vector<Json::Member>& Json::members() const {
  static const std::vector<Member> kEmpty;
  const auto* members = std::get_if<std::vector<Member>>(&_value);
  return members ? *members : kEmpty;
}

size_t Json::size() const {
  return items().size() + members().size();
}

const Json& Json::operator[](size_t index) const {
  static const Json kNull;
  return index < items().size() ? items()[index] : kNull;
}

const Json& Json::operator[](std::string_view name) const {
  static const Json kNull;
  const Json* value = Find(name);
  return value ? *value : kNull;
}

const Json* Json::Find(std::string_view name) const {
  for (const auto& [ownName, value] : members()) {
    if (ownName == name) return &value;
  }
  return nullptr;
}

Json* Json::Find(std::string_view name) {
  return const_cast<Json*>(std::as_const(*this).Find(name));
}

Json& Json::Add(Json item) {
  if (isNull()) *this = List();
  return std::get<std::vector<Json>>(_value).emplace_back(std::move(item));
}

Json& Json::Set(std::string_view name, Json value) {
  if (isNull()) *this = Object();
  if (Json* present = Find(name)) return *present = std::move(value);
  return std::get<std::vector<Member>>(_value).emplace_back(name, std::move(value)).second;
}

bool Json::Remove(std::string_view name) {
  auto* members = std::get_if<std::vector<Member>>(&_value);
  return members && std::erase_if(*members, [&](const Member& member) { return member.first == name; }) > 0;
}

}  // namespace engine
