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

// The texts of one language by their keys' numbers. The build makes it from the language's file in assets/texts.
class LocalizationLanguageAsset : public engine::Asset {
 public:
  LocalizationLanguageAsset(std::string argLanguage, const std::string& argTable);

  // None when the table lacks the key; an empty text is possible too.
  const std::string* Find(int32_t argKey) const;

  const std::string& Language() const { return _language; }
  // For letters that the main fonts lack. May be missing.
  engine::Ref<engine::Font> fallbackFont() const { return _fallbackFont; }

 private:
  std::string _language;
  engine::Ref<engine::Font> _fallbackFont;
  std::unordered_map<int32_t, std::string> translationValues;
};

}  // namespace ZOR
