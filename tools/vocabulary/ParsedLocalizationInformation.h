#pragma once

#include <map>
#include <string>
#include <utility>

// One key with all its texts, as the language files tell it.
class ParsedLocalizationInformation {
 public:
  ParsedLocalizationInformation(std::string context, int characterLimit, std::string key)
      : Context(std::move(context)), CharacterLimit(characterLimit), Key(std::move(key)) {}

  // False when the language already has one: the first text stays.
  bool AddLanguageValue(const std::string& code, std::string translation) {
    return LanguageTranslations.emplace(code, std::move(translation)).second;
  }

  std::string Context;  // for translators: the comment above the key
  int CharacterLimit;   // 0: none
  std::string Key;
  std::map<std::string, std::string> LanguageTranslations;
};
