#include "foundation/DictionaryExtensions.h"

#include "engine/core/Json.h"
#include "engine/core/Text.h"

namespace ZOR::DictionaryExtensions {

std::string GetStringValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                           std::string_view defaultValue) {
  const std::string* value = dict.Find(key);
  return std::string(value && !value->empty() ? std::string_view(*value) : defaultValue);
}

std::string GetStringValue(const engine::Json& dict, std::string_view key, std::string_view defaultValue) {
  const engine::Json& value = dict[key];
  std::string text = value.isNull() ? std::string() : engine::FormatArg(value).ToText();
  return text.empty() ? std::string(defaultValue) : text;
}

int32_t GetIntValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                    int32_t defaultValue) {
  int32_t number = defaultValue;
  engine::ParseWhole(GetStringValue(dict, key), number);
  return number;
}

int32_t GetIntValue(const engine::Json& dict, std::string_view key, int32_t defaultValue) {
  int32_t number = defaultValue;
  engine::ParseWhole(GetStringValue(dict, key), number);
  return number;
}

void RemoveNullValues(engine::Json& argDictionary) {
  std::vector<std::string> empty;
  for (const auto& [key, value] : argDictionary.members()) {
    if (value.isNull()) empty.push_back(key);
  }
  for (const std::string& key : empty) argDictionary.Remove(key);
}

}  // namespace ZOR::DictionaryExtensions
