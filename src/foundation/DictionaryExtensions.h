#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Dictionary.h"
#include "engine/core/Format.h"

// Small operations on dictionaries. A dictionary whose values have several types is a JSON object; links and servers
// deliver such dictionaries.
// This game doesn't use the functions.
namespace ZOR::DictionaryExtensions {

template <class Key, class Value, class K, class V>
void SafeAdd(engine::Dictionary<Key, Value>& argDictionary, const K& argKey, V&& argVal) {
  argDictionary[argKey] = std::forward<V>(argVal);
}

template <class Key, class Value, class K>
Value GetValue(const engine::Dictionary<Key, Value>& dict, const K& key, Value defaultValue = {}) {
  const Value* value = dict.Find(key);
  return value ? *value : std::move(defaultValue);
}

// The value as a text, whatever its type. An empty text counts as missing.
std::string GetStringValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                           std::string_view defaultValue = {});
std::string GetStringValue(const engine::Json& dict, std::string_view key, std::string_view defaultValue = {});
// The value as a whole number, also when the number is saved as a text.
int32_t GetIntValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                    int32_t defaultValue = 0);
int32_t GetIntValue(const engine::Json& dict, std::string_view key, int32_t defaultValue = 0);

void RemoveNullValues(engine::Json& argDictionary);

// The entries with an allowed key, in the order of the allowed keys.
template <class Key, class Value>
engine::Dictionary<Key, Value> DictionaryWithAllowedKeys(const engine::Dictionary<Key, Value>& argDictionary,
                                                         const std::vector<Key>& argAllowedKeys) {
  engine::Dictionary<Key, Value> allowed;
  for (const Key& key : argAllowedKeys) {
    if (const Value* value = argDictionary.Find(key)) allowed.Add(key, *value);
  }
  return allowed;
}

// A text with all entries, for logs.
template <class Key, class Value>
std::string ToDetailedString(const engine::Dictionary<Key, Value>& argDictionary) {
  std::string text = "dictionary:";
  for (const auto& [key, value] : argDictionary) {
    const std::string shown = engine::Format("{0}", value);
    text += engine::Format(" ({0}={1})", key, shown.empty() ? "null" : shown);
  }
  return text;
}

}  // namespace ZOR::DictionaryExtensions
