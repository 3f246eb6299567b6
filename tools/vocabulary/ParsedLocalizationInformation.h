#pragma once

#include <map>
#include <string>
#include <utility>

// One text of the game in all languages.
class ParsedLocalizationInformation {
 public:
  ParsedLocalizationInformation(std::string context, int characterLimit, std::string key)
      : Context(std::move(context)), CharacterLimit(characterLimit), Key(std::move(key)) {}

  // False if the language already has a text for this key. The first text stays.
  bool AddLanguageValue(const std::string& code, std::string translation) {
    return LanguageTranslations.emplace(code, std::move(translation)).second;
  }

  std::string Context;  // for translators: the comment above the key
  int CharacterLimit;   // 0 for no limit
  std::string Key;
  std::map<std::string, std::string> LanguageTranslations;
};
