#pragma once

#include <iostream>
#include <map>
#include <string>
#include <utility>

// One key with all its texts, as the language files tell it.
class ParsedLocalizationInformation {
 public:
  ParsedLocalizationInformation(std::string context, int characterLimit, std::string key)
      : Context(std::move(context)), CharacterLimit(characterLimit), Key(std::move(key)) {}

  // False, and an error, when the language already has one: the first text stays.
  bool AddLanguageValue(const std::string& code, std::string translation) {
    if (LanguageTranslations.emplace(code, std::move(translation)).second) return true;
    std::cerr << "Trying to add a translation for " << code << " to the '" << Key << "' key when one already exists.\n";
    return false;
  }

  std::string Context;  // for translators: the comment above the key
  int CharacterLimit;   // 0: none
  std::string Key;
  std::map<std::string, std::string> LanguageTranslations;
};
