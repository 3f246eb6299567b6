#include "engine/core/Format.h"
#include "engine/core/Text.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

using engine::Json;

namespace {

template <class T>
std::vector<T> ReadNumbers(std::string_view text, char delimiter) {
  std::vector<T> numbers;
  for (const std::string& part : engine::Split(text, {&delimiter, 1}, engine::EmptyParts::Drop)) {
    T number = 0;
    engine::ParseWhole(part, number);
    numbers.push_back(number);
  }
  return numbers;
}

std::string_view NameOf(Json::Kind kind) {
  static constexpr std::string_view kNames[] = {"null", "bool", "long", "double", "string", "list", "dictionary"};
  return kNames[static_cast<int>(kind)];
}

[[noreturn]] void Fail(std::string_view message, std::string_view key) {
  throw std::runtime_error(engine::Format(message, key));
}

// The value of a key when it is of the given kind. Otherwise returns null when the caller has a default, and throws
// when there is none.
const Json* Read(const Json& object, std::string_view key, Json::Kind kind, bool hasDefault) {
  const Json* value = object.Find(key);
  if (value && value->kind() == kind) return value;
  if (hasDefault) return nullptr;
  if (key.empty()) Fail("Null or empty key used", key);
  if (!value) Fail("Key '{0}' is not in dictionary", key);
  throw std::runtime_error(engine::Format("Dictionary value for '{0}' is of type '{1}', not of type '{2}'", key,
                                          NameOf(value->kind()), NameOf(kind)));
}

// Like Read, for a list. The list must not be empty, and all of its items must be of the given kind.
const Json* ReadList(const Json& object, std::string_view key, Json::Kind kind, bool hasDefault) {
  const Json* list = Read(object, key, Json::Kind::List, hasDefault);
  const char* failure = nullptr;
  if (!list || list->size() == 0) {
    failure = "List for '{0}' is empty or null";
  } else {
    for (const Json& item : list->items()) {
      if (item.kind() != kind) failure = "List for '{0}' has an item of an incorrect type";
    }
  }
  if (!failure) return list;
  if (!hasDefault) Fail(failure, key);
  return nullptr;
}

}  // namespace

std::string ZORUtil::SerializeIntArrayToString(std::span<const int32_t> argDataArray) {
  std::string text;
  for (const int32_t number : argDataArray) text.append(std::to_string(number)).append(" ");
  return text;
}

std::vector<int32_t> ZORUtil::DeserializeStringToIntArray(std::string_view argData) {
  return ReadNumbers<int32_t>(argData, ' ');
}

std::string ZORUtil::SerializeBoolArrayToString(const std::vector<bool>& argDataArray) {
  std::string text;
  for (const bool flag : argDataArray) text += flag ? '1' : '0';
  return text;
}

std::vector<bool> ZORUtil::DeserializeStringToBoolArray(std::string_view argData) {
  std::vector<bool> flags;
  for (size_t place = 0; place < argData.size();) flags.push_back(engine::NextCharacter(argData, place) == '1');
  return flags;
}

std::string ZORUtil::SerializeStringArrayToSingleString(std::span<const std::string> argDataArray, char argSeparator) {
  std::string text;
  for (const std::string& part : argDataArray) (text += part) += argSeparator;
  return text;
}

std::vector<std::string> ZORUtil::DeserializeStringToStringArray(std::string_view argData, char argSeparator) {
  return engine::Split(argData, {&argSeparator, 1}, engine::EmptyParts::Drop);
}

std::vector<int64_t> ZORUtil::ParseListOfLongsFromString(std::string_view dataString, char delimiter) {
  return ReadNumbers<int64_t>(dataString, delimiter);
}

std::vector<std::vector<int32_t>> ZORUtil::ParseListOfIntArraysFromString(std::string_view dataString,
                                                                          int32_t expectedArraySize, char delimiter) {
  const std::vector<int32_t> numbers = ReadNumbers<int32_t>(dataString, delimiter);
  const size_t size = static_cast<size_t>(expectedArraySize);
  if (numbers.size() % size != 0) return {};
  std::vector<std::vector<int32_t>> groups;
  for (auto group = numbers.begin(); group != numbers.end(); group += expectedArraySize) {
    groups.emplace_back(group, group + expectedArraySize);
  }
  return groups;
}

int32_t ZORUtil::JSonObjectDictionary::TryGetInt(std::string_view key, std::optional<int32_t> defaultValue) const {
  const Json* value = Read(_object, key, Json::Kind::Whole, defaultValue.has_value());
  return value ? static_cast<int32_t>(value->AsWhole()) : *defaultValue;
}

bool ZORUtil::JSonObjectDictionary::TryGetBool(std::string_view key, std::optional<bool> defaultValue) const {
  const Json* value = Read(_object, key, Json::Kind::Flag, defaultValue.has_value());
  return value ? value->AsFlag() : *defaultValue;
}

std::string ZORUtil::JSonObjectDictionary::TryGetString(std::string_view key,
                                                        std::optional<std::string> defaultValue) const {
  const Json* value = Read(_object, key, Json::Kind::Text, defaultValue.has_value());
  return value ? value->AsText() : *defaultValue;
}

engine::DateTime ZORUtil::JSonObjectDictionary::TryGetDate(std::string_view key,
                                                           std::optional<engine::DateTime> defaultValue) const {
  const Json* value = Read(_object, key, Json::Kind::Text, defaultValue.has_value());
  const engine::DateTime date = value ? DateFromMonthDayYearString(value->AsText()) : engine::DateTime::MinValue;
  if (date != engine::DateTime::MinValue) return date;
  if (defaultValue) return *defaultValue;
  Fail(value->AsText().empty() ? "Date string for '{0}' is empty or null"
                               : "Date string not in correct format for key '{0}'",
       key);
}

std::vector<int32_t> ZORUtil::JSonObjectDictionary::TryGetListOfInt(
    std::string_view key, std::optional<std::vector<int32_t>> defaultValue) const {
  const Json* list = ReadList(_object, key, Json::Kind::Whole, defaultValue.has_value());
  if (!list) return *defaultValue;
  std::vector<int32_t> numbers;
  for (const Json& item : list->items()) numbers.push_back(static_cast<int32_t>(item.AsWhole()));
  return numbers;
}

ZORUtil::JSonObjectDictionary ZORUtil::JSonObjectDictionary::TryGetObjectDictionary(
    std::string_view key, std::optional<JSonObjectDictionary> defaultValue) const {
  const Json* value = Read(_object, key, Json::Kind::Object, defaultValue.has_value());
  return value ? JSonObjectDictionary(*value) : *defaultValue;
}

std::vector<ZORUtil::JSonObjectDictionary> ZORUtil::JSonObjectDictionary::TryGetListOfDictionary(
    std::string_view key, std::optional<std::vector<JSonObjectDictionary>> defaultValue) const {
  const Json* list = ReadList(_object, key, Json::Kind::Object, defaultValue.has_value());
  if (!list) return *defaultValue;
  std::vector<JSonObjectDictionary> objects;
  for (const Json& item : list->items()) objects.emplace_back(item);
  return objects;
}

std::optional<ZORUtil::JSonObjectDictionary> ZORUtil::DeserializeJSonStringToDictionary(std::string_view argData) {
  Json json;
  if (!Json::Parse(argData, json) || json.kind() != Json::Kind::Object) return std::nullopt;
  return JSonObjectDictionary(std::move(json));
}

std::string ZORUtil::GetUrlParamByName(std::string_view paramName, std::string_view url) {
  for (size_t at = url.find_first_of("?&"); at != std::string_view::npos; at = url.find_first_of("?&", at + 1)) {
    const std::string_view parameter = url.substr(at + 1);
    if (parameter.size() <= paramName.size() || parameter[paramName.size()] != '=' ||
        !engine::EqualsIgnoringCase(parameter.substr(0, paramName.size()), paramName)) {
      continue;
    }
    const std::string_view value = parameter.substr(paramName.size() + 1);
    const size_t end = value.find_first_of("&#");
    // A value that ends at a "#" doesn't count. The search then goes on with the next parameter of the same name.
    if (end == std::string_view::npos || value[end] == '&') return std::string(value.substr(0, end));
  }
  return {};
}

}  // namespace ZOR
