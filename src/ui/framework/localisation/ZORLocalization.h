#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Culture.h"
#include "engine/core/Format.h"
#include "engine/device/Device.h"
#include "foundation/ZOREvent.h"
#include "ui/framework/localisation/LocString.h"
#include "ui/framework/localisation/LocalizationLanguageAsset.h"

namespace ZOR {

// Finds the texts that players see, by their keys. A text that is missing in the player's language is shown in English.
// A text that is missing in English, too, is logged and reads as an empty text.
//
//   ZORLocalization::GetTranslatedValue(LocKey::ZOR::SETTINGS)
//   ZORLocalization::Get(LocKey::ZOR::PROGRESSION_BAR_LEVEL, level)
//
// Also knows the culture that formats numbers and dates. The texts are loaded at first use.
class ZORLocalization {
 public:
  static constexpr const char* LANGUAGE_SAVE_KEY = "LANG";
  static constexpr const char* SYSTEM_LANGUAGE_CODE = "SYSTEM";
  static constexpr const char* DEBUG_LONGEST_CODE = "LONGEST";
  static constexpr const char* DEBUG_GIBBERISH_CODE = "GIBBERISH";
  static constexpr const char* ENGLISH_LANGUAGE_CODE = "EN";
  static constexpr const char* GERMAN_LANGUAGE_CODE = "DE";
  static constexpr const char* SPANISH_LANGUAGE_CODE = "ES";
  static constexpr const char* FRENCH_LANGUAGE_CODE = "FR";
  static constexpr const char* ITALIAN_LANGUAGE_CODE = "IT";
  static constexpr const char* PORTUGUESE_LANGUAGE_CODE = "PT-BR";
  static constexpr const char* RUSSIAN_LANGUAGE_CODE = "RU";
  static constexpr const char* KOREAN_LANGUAGE_CODE = "KO";
  static constexpr const char* JAPANESE_LANGUAGE_CODE = "JA";
  static constexpr const char* CHINESE_SIMPLIFIED_LANGUAGE_CODE = "ZH-HANS";
  static constexpr const char* CHINESE_TRADITIONAL_LANGUAGE_CODE = "ZH-HANT";
  static constexpr const char* DUTCH_LANGUAGE_CODE = "NL";
  static constexpr const char* SWEDISH_LANGUAGE_CODE = "SV";
  static constexpr const char* NORWEGIAN_LANGUAGE_CODE = "NO";
  static constexpr const char* DANISH_LANGUAGE_CODE = "DA";
  static constexpr const char* SPANISH_LATIN_AMERICAN_LANGUAGE_CODE = "ES-419";
  static constexpr const char* POLISH_LANGUAGE_CODE = "PL";
  static constexpr const char* TURKISH_LANGUAGE_CODE = "TR";

  static ZOREvent<>& LanguageWillChange();
  static ZOREvent<>& LanguageChanged();

  // Takes one of the codes above. SYSTEM_LANGUAGE_CODE follows the device's language.
  static void SetLanguage(const std::string& argLanguageCode, bool argSave);
  static void SetLanguage(engine::SystemLanguage argLanguage);
  static std::string ConvertEngineLocaleToLocalization(engine::SystemLanguage argLanguage);
  // The names of all languages to choose from, and their codes in the same order.
  static const std::vector<std::string>& GetSupportedLanguageStrings();
  static const std::vector<std::string>& GetSupportedLanguageCodes();

  static const std::string& currentLanguageMode();    // the player's choice: a language's code or SYSTEM
  static const std::string& currentLoadedLanguage();  // the code of the language that is shown
  static bool IsLanguageEnglish();
  static bool englishFallbackWasLoaded();  // true when the chosen language has no texts
  static const engine::Culture& currentCulture();

  static std::string GetTranslatedValue(LocKey::ZOR argKey);
  static std::string GetTranslatedValue(LocKey::Game argKey);
  static std::string GetTranslatedValue(int32_t argKey, LocKey::Type argType);
  static std::string GetEnglishString(LocKey::ZOR argKey);
  static std::string GetEnglishString(LocKey::Game argKey);
  static std::string GetEnglishString(int32_t argKey, LocKey::Type argType);
  static std::string GetEnglish(LocKey::ZOR argKey) { return GetEnglishString(argKey); }
  static std::string GetEnglish(LocKey::Game argKey) { return GetEnglishString(argKey); }

  // The arguments replace {0}, {1} and so on. When the arguments don't fit the text, an error is logged and the text
  // stays as it is. Keys can't be arguments: look up their texts first.
  template <class Key, class... Args>
  static std::string Get(Key argKey, const Args&... args) {
    std::string text = GetTranslatedValue(argKey);
    if constexpr (sizeof...(Args) > 0) text = engine::Format(text, args...);
    return text;
  }
  // Puts a blank between the sentences, if the language uses blanks.
  static std::string JoinSentences(std::string first, const std::string& second);
  static LocString GetLocString(LocKey::ZOR argKey) { return argKey; }
  static LocString GetLocString(LocKey::Game argKey) { return argKey; }

  // Looks up those arguments that are texts themselves, in the player's language or in English.
  static std::vector<engine::FormatArg> GetTranslatedValues(const std::vector<LocArgument>& args);
  static std::vector<engine::FormatArg> GetEnglishStrings(const std::vector<LocArgument>& args);

  // Finds a text of the game by the name of its key. False when there is no such key or its text is empty.
  static bool TryGetStringFromLoc(const std::string& argKeyName, std::string& argText, bool argEnglishOnly = false);

  // Months are numbered from 1 to 12. Other numbers throw std::invalid_argument.
  static LocKey::ZOR GetMonthLocKey(int32_t argMonth);
  static LocKey::ZOR GetMonthAbbrevLocKey(int32_t argMonth);
  static std::string GetMonthName(int32_t argMonth, bool argTitleCase = false);
  static std::string GetMonthAbbreviation(int32_t argMonth);

  // Minutes and seconds. The first function uses the language's format. The second one writes "1:05" into an existing
  // text and allocates nothing.
  static std::string ToTimeString(int32_t argSeconds);
  static void ToTimeString(int32_t argSeconds, std::string& argBuilder);
  // Appends hours, minutes and seconds, such as "01:02:05".
  static void AppendTimeStringHours(int32_t argSeconds, std::string& argBuilder);
  static void NonAllocNumberString(int32_t argNumber, std::string& argBuilder);

  // Writes numbers from 0 to 20 as words and others as digits.
  static std::string GetWrittenOutFormForInt(int32_t argNumber, bool argToLower = false, bool argForceEnglish = false);
  // ToPercent(0.256f, 1) returns "25.6%".
  static std::string ToPercent(float argValue, int32_t argDecimals);
  static std::string ToPercent(float argValue, int32_t argDecimals, const engine::Culture& argCulture);
};

// A value and the format that shows it.
struct ZORLocalizationFormatPair {
  engine::FormatArg targetObject;
  std::string formatString;

  std::string ToText() const { return engine::Format(ZORLocalization::currentCulture(), formatString, targetObject); }
};

// Writes numbers with the separators of the player's culture, such as "1,234".
class LocalizationExtensions {
 public:
  static std::string ToDelimitedString(int32_t argNumber);
  static std::string ToDelimitedString(uint32_t argNumber);
};

}  // namespace ZOR
