#include "foundation/DictionaryExtensions.h"

#include <charconv>

namespace ZOR::DictionaryExtensions {

std::string GetStringValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                           std::string_view defaultValue) {
  const std::string* value = dict.Find(key);
  return std::string(value && !value->empty() ? std::string_view(*value) : defaultValue);
}

int32_t GetIntValue(const engine::Dictionary<std::string, std::string>& dict, std::string_view key,
                    int32_t defaultValue) {
  constexpr std::string_view kBlanks = " \t\r\n\v\f";
  const std::string* value = dict.Find(key);
  if (!value) return defaultValue;
  std::string_view text = *value;
  text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
  text.remove_suffix(text.size() - (text.find_last_not_of(kBlanks) + 1));
  if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
  int32_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? number : defaultValue;
}

}  // namespace ZOR::DictionaryExtensions
