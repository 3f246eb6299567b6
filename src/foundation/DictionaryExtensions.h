#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Dictionary.h"

namespace ZOR::DictionaryExtensions {

// Adds an entry or replaces the value of its key.
template <class Key, class Value, class K, class V>
void SafeAdd(engine::Dictionary<Key, Value>& argDictionary, const K& argKey, V&& argVal) {
  argDictionary[argKey] = std::forward<V>(argVal);
}

template <class Key, class Value, class K>
Value GetValue(const engine::Dictionary<Key, Value>& dict, const K& key, Value defaultValue = {}) {
  const Value* value = dict.Find(key);
  return value ? *value : std::move(defaultValue);
}

// An empty text counts as missing.
std::string GetStringValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                           std::string_view defaultValue = {});
// The default when there is no whole number under the key. Blanks around it don't matter.
int32_t GetIntValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                    int32_t defaultValue = 0);

// The entries of the allowed keys, in the order of these.
template <class Key, class Value>
engine::Dictionary<Key, Value> DictionaryWithAllowedKeys(const engine::Dictionary<Key, Value>& argDictionary,
                                                         const std::vector<Key>& argAllowedKeys) {
  engine::Dictionary<Key, Value> allowed;
  for (const Key& key : argAllowedKeys) {
    if (const Value* value = argDictionary.Find(key)) allowed.Add(key, *value);
  }
  return allowed;
}

}  // namespace ZOR::DictionaryExtensions
