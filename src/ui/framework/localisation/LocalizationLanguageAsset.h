#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>

#include "engine/assets/Asset.h"
#include "engine/core/Ref.h"

namespace engine {
class Font;
}

namespace ZOR {

// All texts of one language, found by the numbers of their keys. The build makes the table from the language's file in
// assets/texts.
class LocalizationLanguageAsset : public engine::Asset {
 public:
  LocalizationLanguageAsset(std::string argLanguage, const std::string& argTable);

  // Null when the table lacks the key. The text may be empty.
  const std::string* Find(int32_t argKey) const;

  const std::string& Language() const { return _language; }
  // Has the letters that the main fonts lack. Null when the language needs no such font.
  engine::Ref<engine::Font> fallbackFont() const { return _fallbackFont; }

 private:
  std::string _language;
  engine::Ref<engine::Font> _fallbackFont;
  std::unordered_map<int32_t, std::string> translationValues;
};

}  // namespace ZOR
