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

// Every text that a player sees comes from here: by its key, from the table of the chosen language, with English where
// that has none. It also keeps the culture in which numbers and dates are shown. It starts by itself at first use.
//
//   ZORLocalization::GetTranslatedValue(LocKey::ZOR::SETTINGS)
//   ZORLocalization::Get(LocKey::ZOR::PROGRESSION_BAR_LEVEL, level)
//
// A lookup never fails: what is missing is logged and reads as an empty text.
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

  // Fired before and after a change of language.
  static ZOREvent<>& LanguageWillChange();
  static ZOREvent<>& LanguageChanged();

  // One of the codes above. SYSTEM follows the device.
  static void SetLanguage(const std::string& argLanguageCode, bool argSave);
  static void SetLanguage(engine::SystemLanguage argLanguage);
  static std::string ConvertEngineLocaleToLocalization(engine::SystemLanguage argLanguage);
  // What the list of languages shows, and their codes in the same order.
  static const std::vector<std::string>& GetSupportedLanguageStrings();
  static const std::vector<std::string>& GetSupportedLanguageCodes();

  static const std::string& currentLanguageMode();    // as chosen: SYSTEM or a code
  static const std::string& currentLoadedLanguage();  // whose texts are shown
  static bool IsLanguageEnglish();
  static bool englishFallbackWasLoaded();  // the chosen language has no table
  static const engine::Culture& currentCulture();

  static std::string GetTranslatedValue(LocKey::ZOR argKey);
  static std::string GetTranslatedValue(LocKey::Game argKey);
  static std::string GetTranslatedValue(int32_t argKey, LocKey::Type argType);
  static std::string GetEnglishString(LocKey::ZOR argKey);
  static std::string GetEnglishString(LocKey::Game argKey);
  static std::string GetEnglishString(int32_t argKey, LocKey::Type argType);
  static std::string GetEnglish(LocKey::ZOR argKey) { return GetEnglishString(argKey); }
  static std::string GetEnglish(LocKey::Game argKey) { return GetEnglishString(argKey); }

  // With arguments in the places {0}, {1} and so on. When they don't fit, that is logged and the text stays unfilled. A
  // key among the arguments has to be looked up first.
  template <class Key, class... Args>
  static std::string Get(Key argKey, const Args&... args) {
    std::string text = GetTranslatedValue(argKey);
    if constexpr (sizeof...(Args) > 0) text = engine::Format(text, args...);
    return text;
  }
  // With a blank between them, where the language has one.
  static std::string JoinSentences(std::string first, const std::string& second);
  static LocString GetLocString(LocKey::ZOR argKey) { return argKey; }
  static LocString GetLocString(LocKey::Game argKey) { return argKey; }

  // The texts among the arguments replaced by their words.
  static std::vector<engine::FormatArg> GetTranslatedValues(const std::vector<LocArgument>& args);
  static std::vector<engine::FormatArg> GetEnglishStrings(const std::vector<LocArgument>& args);

  // The text of a game key by its name. False when there is no such key or it has no text.
  static bool TryGetStringFromLoc(const std::string& argKeyName, std::string& argText, bool argEnglishOnly = false);

  // 1 to 12; anything else throws std::invalid_argument.
  static LocKey::ZOR GetMonthLocKey(int32_t argMonth);
  static LocKey::ZOR GetMonthAbbrevLocKey(int32_t argMonth);
  static std::string GetMonthName(int32_t argMonth, bool argTitleCase = false);
  static std::string GetMonthAbbreviation(int32_t argMonth);

  // In the language's own way; the second form replaces a text by "1:05" and allocates nothing.
  static std::string ToTimeString(int32_t argSeconds);
  static void ToTimeString(int32_t argSeconds, std::string& argBuilder);
  // Adds "01:02:05".
  static void AppendTimeStringHours(int32_t argSeconds, std::string& argBuilder);
  static void NonAllocNumberString(int32_t argNumber, std::string& argBuilder);

  // 0 to 20 as a word, others in digits.
  static std::string GetWrittenOutFormForInt(int32_t argNumber, bool argToLower = false, bool argForceEnglish = false);
  // 0.256 with one decimal gives "25.6%".
  static std::string ToPercent(float argValue, int32_t argDecimals);
  static std::string ToPercent(float argValue, int32_t argDecimals, const engine::Culture& argCulture);
};

// A value with the format in which it is to be shown.
struct ZORLocalizationFormatPair {
  engine::FormatArg targetObject;
  std::string formatString;

  std::string ToText() const { return engine::Format(ZORLocalization::currentCulture(), formatString, targetObject); }
};

// With group separators, in the player's culture.
class LocalizationExtensions {
 public:
  static std::string ToDelimitedString(int32_t argNumber);
  static std::string ToDelimitedString(uint32_t argNumber);
};

}  // namespace ZOR
