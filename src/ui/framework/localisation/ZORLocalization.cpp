#include "ui/framework/localisation/ZORLocalization.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/PerGame.h"
#include "engine/core/Text.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Font.h"
#include "foundation/ZORLogger.h"
#include "ui/framework/localisation/ZORLocKeys.h"

namespace ZOR {

namespace {

using engine::Culture;
using engine::SystemLanguage;
using Table = std::shared_ptr<LocalizationLanguageAsset>;

struct State {
  bool isInitialised = false;
  std::string currentLanguageMode;
  std::string currentLoadedLanguage;
  Table currentLanguageStrings;
  Table englishLanguageStrings;
  bool englishFallbackWasLoaded = false;
  Culture currentCulture;
  ZOREvent<> LanguageWillChange;
  ZOREvent<> LanguageChanged;
};

engine::PerGame<State> theState;

// An entry in the list of languages that players choose from. {0} in the name stands for the code.
struct SupportedLanguage {
  const char* code;
  const char* name;
};
constexpr SupportedLanguage kSupportedLanguages[] = {
    {ZORLocalization::SYSTEM_LANGUAGE_CODE, "Use System Language"},
    {ZORLocalization::DEBUG_LONGEST_CODE, "DEBUG - Longest Language"},
    {ZORLocalization::DEBUG_GIBBERISH_CODE, "DEBUG - Gibberish"},
    {ZORLocalization::ENGLISH_LANGUAGE_CODE, "English ({0})"},
    {ZORLocalization::GERMAN_LANGUAGE_CODE, "German ({0})"},
    {ZORLocalization::SPANISH_LANGUAGE_CODE, "Spanish ({0})"},
    {ZORLocalization::FRENCH_LANGUAGE_CODE, "French ({0})"},
    {ZORLocalization::ITALIAN_LANGUAGE_CODE, "Italian ({0})"},
    {ZORLocalization::PORTUGUESE_LANGUAGE_CODE, "Portuguese ({0})"},
    {ZORLocalization::RUSSIAN_LANGUAGE_CODE, "Russian ({0})"},
    {ZORLocalization::KOREAN_LANGUAGE_CODE, "Korean ({0})"},
    {ZORLocalization::JAPANESE_LANGUAGE_CODE, "Japanese ({0})"},
    {ZORLocalization::CHINESE_SIMPLIFIED_LANGUAGE_CODE, "Chinese Simplified ({0})"},
    {ZORLocalization::CHINESE_TRADITIONAL_LANGUAGE_CODE, "Chinese Traditional ({0})"},
    {ZORLocalization::DUTCH_LANGUAGE_CODE, "Dutch ({0})"},
    {ZORLocalization::SWEDISH_LANGUAGE_CODE, "Swedish ({0})"},
    {ZORLocalization::NORWEGIAN_LANGUAGE_CODE, "Norwegian ({0})"},
    {ZORLocalization::DANISH_LANGUAGE_CODE, "Danish ({0})"},
    {ZORLocalization::SPANISH_LATIN_AMERICAN_LANGUAGE_CODE, "Spanish (LatAm) ({0})"},
    {ZORLocalization::POLISH_LANGUAGE_CODE, "Polish ({0})"},
    {ZORLocalization::TURKISH_LANGUAGE_CODE, "Turkish ({0})"},
};

constexpr LocKey::ZOR kMonths[] = {
    LocKey::ZOR::JANUARY,   LocKey::ZOR::FEBRUARY, LocKey::ZOR::MARCH,    LocKey::ZOR::APRIL,
    LocKey::ZOR::MAY,       LocKey::ZOR::JUNE,     LocKey::ZOR::JULY,     LocKey::ZOR::AUGUST,
    LocKey::ZOR::SEPTEMBER, LocKey::ZOR::OCTOBER,  LocKey::ZOR::NOVEMBER, LocKey::ZOR::DECEMBER,
};
constexpr LocKey::ZOR kMonthAbbreviations[] = {
    LocKey::ZOR::JANUARY_ABBREVIATION, LocKey::ZOR::FEBRUARY_ABBREVIATION, LocKey::ZOR::MARCH_ABBREVIATION,
    LocKey::ZOR::APRIL_ABBREVIATION,   LocKey::ZOR::MAY_ABBREVIATION,      LocKey::ZOR::JUNE_ABBREVIATION,
    LocKey::ZOR::JULY_ABBREVIATION,    LocKey::ZOR::AUGUST_ABBREVIATION,   LocKey::ZOR::SEPTEMBER_ABBREVIATION,
    LocKey::ZOR::OCTOBER_ABBREVIATION, LocKey::ZOR::NOVEMBER_ABBREVIATION, LocKey::ZOR::DECEMBER_ABBREVIATION,
};

constexpr LocKey::ZOR kNumbersInWords[] = {
    LocKey::ZOR::NUMBER_STRING_ZERO,     LocKey::ZOR::NUMBER_STRING_ONE,      LocKey::ZOR::NUMBER_STRING_TWO,
    LocKey::ZOR::NUMBER_STRING_THREE,    LocKey::ZOR::NUMBER_STRING_FOUR,     LocKey::ZOR::NUMBER_STRING_FIVE,
    LocKey::ZOR::NUMBER_STRING_SIX,      LocKey::ZOR::NUMBER_STRING_SEVEN,    LocKey::ZOR::NUMBER_STRING_EIGHT,
    LocKey::ZOR::NUMBER_STRING_NINE,     LocKey::ZOR::NUMBER_STRING_TEN,      LocKey::ZOR::NUMBER_STRING_ELEVEN,
    LocKey::ZOR::NUMBER_STRING_TWELVE,   LocKey::ZOR::NUMBER_STRING_THIRTEEN, LocKey::ZOR::NUMBER_STRING_FOURTEEN,
    LocKey::ZOR::NUMBER_STRING_FIFTEEN,  LocKey::ZOR::NUMBER_STRING_SIXTEEN,  LocKey::ZOR::NUMBER_STRING_SEVENTEEN,
    LocKey::ZOR::NUMBER_STRING_EIGHTEEN, LocKey::ZOR::NUMBER_STRING_NINETEEN, LocKey::ZOR::NUMBER_STRING_TWENTY,
};

Table LoadTable(const std::string& code) {
  const std::string path = "Localization/" + code;
  return engine::Assets::Exists(path + ".txt") ? engine::Assets::Load<LocalizationLanguageAsset>(path) : nullptr;
}

struct LoadedTable {
  Table table;
  bool isEnglishInstead = false;
};

LoadedTable LoadLocalizationAsset(const std::string& code) {
  if (Table table = LoadTable(code)) return {table};
  engine::LogWarning("Found nothing when loading the localization files for " + code +
                     " language! Attempting to fallback to English.");
  Table english = LoadTable(ZORLocalization::ENGLISH_LANGUAGE_CODE);
  if (!english) {
    ZORLogger::LogError(
        "Was not able to find the English Localization file for English! Localization is likely not initialized");
  }
  return {english, english != nullptr};
}

// The culture for a language in the device's country. Codes that contain a region, such as PT-BR, keep their own
// region.
Culture CultureOf(const std::string& code, bool isEnglishInstead) {
  std::string name = code + "-" + engine::Device::facts().country;
  if (engine::EqualsIgnoringCase(code, ZORLocalization::CHINESE_SIMPLIFIED_LANGUAGE_CODE)) {
    name = "zh-CN";
  } else if (engine::EqualsIgnoringCase(code, ZORLocalization::CHINESE_TRADITIONAL_LANGUAGE_CODE)) {
    name = "zh-HK";
  } else if (isEnglishInstead) {
    name = "en-GB";
  } else if (code.find('-') != std::string::npos) {
    name = code;
  }
  Culture culture;
  return Culture::Find(name, culture) ? culture : Culture::OfLanguage(code);
}

State& TheState() {
  State& state = *theState;
  if (state.isInitialised) return state;
  state.isInitialised = true;
  state.LanguageWillChange.logMultipleSubscribes = false;
  state.LanguageChanged.logMultipleSubscribes = false;
  state.englishLanguageStrings = LoadLocalizationAsset(ZORLocalization::ENGLISH_LANGUAGE_CODE).table;
  state.currentLanguageStrings = state.englishLanguageStrings;
  ZORLocalization::SetLanguage(
      engine::Preferences::GetString(ZORLocalization::LANGUAGE_SAVE_KEY, ZORLocalization::SYSTEM_LANGUAGE_CODE), true);
  return state;
}

// Null when the table has no text for the key, or an empty one. A missing text is logged.
const std::string* Find(const LocalizationLanguageAsset& table, int32_t key) {
  const std::string* text = table.Find(key);
  if (!text) {
    ZORLogger::LogErrorFormat(
        "There was no translation for {0} in the {1} language. Make sure your localization is up-to-date", key,
        table.Language());
  }
  return text && !text->empty() ? text : nullptr;
}

template <size_t kCount>
LocKey::ZOR KeyOfMonth(const LocKey::ZOR (&keys)[kCount], int32_t month) {
  if (month < 1 || month > static_cast<int32_t>(kCount))
    throw std::invalid_argument("Tried to get the name of an invalid month: " + std::to_string(month) + ".");
  return keys[month - 1];
}

void AppendTwoDigits(int32_t number, std::string& text) {
  if (number < 10) text += '0';
  ZORLocalization::NonAllocNumberString(number, text);
}

}  // namespace

ZOREvent<>& ZORLocalization::LanguageWillChange() {
  return TheState().LanguageWillChange;
}

ZOREvent<>& ZORLocalization::LanguageChanged() {
  return TheState().LanguageChanged;
}

void ZORLocalization::SetLanguage(const std::string& argLanguageCode, bool argSave) {
  State& state = TheState();
  if (argLanguageCode == state.currentLanguageMode) return;
  state.LanguageWillChange.Trigger();
  engine::Font::fallbacks({});

  const bool isDebugEntry = argLanguageCode == DEBUG_LONGEST_CODE || argLanguageCode == DEBUG_GIBBERISH_CODE;
  const std::string mode = isDebugEntry ? SYSTEM_LANGUAGE_CODE : argLanguageCode;
  std::string language = mode;
  if (mode == SYSTEM_LANGUAGE_CODE) {
    language = ConvertEngineLocaleToLocalization(engine::Device::facts().language);
    engine::LogInfo("Converted System language to " + language);
  }

  const auto [table, isEnglishInstead] = LoadLocalizationAsset(language);
  state.currentLanguageStrings = table;
  state.englishFallbackWasLoaded = isEnglishInstead;
  if (table && table->fallbackFont()) engine::Font::fallbacks({table->fallbackFont()});
  state.currentLanguageMode = mode;
  state.currentLoadedLanguage = isEnglishInstead ? ENGLISH_LANGUAGE_CODE : language;
  state.currentCulture = CultureOf(state.currentLoadedLanguage, isEnglishInstead);

  if (argSave) engine::Preferences::SetString(LANGUAGE_SAVE_KEY, mode);
  state.LanguageChanged.Trigger();
  engine::Assets::UnloadUnused();
}

void ZORLocalization::SetLanguage(SystemLanguage argLanguage) {
  SetLanguage(ConvertEngineLocaleToLocalization(argLanguage), true);
}

std::string ZORLocalization::ConvertEngineLocaleToLocalization(SystemLanguage argLanguage) {
  switch (argLanguage) {
    case SystemLanguage::Chinese:
    case SystemLanguage::ChineseSimplified:
      return CHINESE_SIMPLIFIED_LANGUAGE_CODE;
    case SystemLanguage::ChineseTraditional:
      return CHINESE_TRADITIONAL_LANGUAGE_CODE;
    case SystemLanguage::Danish:
      return DANISH_LANGUAGE_CODE;
    case SystemLanguage::Dutch:
      return DUTCH_LANGUAGE_CODE;
    case SystemLanguage::French:
      return FRENCH_LANGUAGE_CODE;
    case SystemLanguage::German:
      return GERMAN_LANGUAGE_CODE;
    case SystemLanguage::Italian:
      return ITALIAN_LANGUAGE_CODE;
    case SystemLanguage::Japanese:
      return JAPANESE_LANGUAGE_CODE;
    case SystemLanguage::Korean:
      return KOREAN_LANGUAGE_CODE;
    case SystemLanguage::Norwegian:
      return NORWEGIAN_LANGUAGE_CODE;
    case SystemLanguage::Polish:
      return POLISH_LANGUAGE_CODE;
    case SystemLanguage::Portuguese:
      return PORTUGUESE_LANGUAGE_CODE;
    case SystemLanguage::Russian:
      return RUSSIAN_LANGUAGE_CODE;
    case SystemLanguage::Spanish:
      return SPANISH_LANGUAGE_CODE;
    case SystemLanguage::Swedish:
      return SWEDISH_LANGUAGE_CODE;
    case SystemLanguage::Turkish:
      return TURKISH_LANGUAGE_CODE;
    default:
      return ENGLISH_LANGUAGE_CODE;
  }
}

const std::vector<std::string>& ZORLocalization::GetSupportedLanguageStrings() {
  static const std::vector<std::string> kNames = [] {
    std::vector<std::string> names;
    for (const auto& [code, name] : kSupportedLanguages) names.push_back(engine::Format(name, code));
    return names;
  }();
  return kNames;
}

const std::vector<std::string>& ZORLocalization::GetSupportedLanguageCodes() {
  static const std::vector<std::string> kCodes = [] {
    std::vector<std::string> codes;
    for (const SupportedLanguage& language : kSupportedLanguages) codes.push_back(language.code);
    return codes;
  }();
  return kCodes;
}

const std::string& ZORLocalization::currentLanguageMode() {
  return TheState().currentLanguageMode;
}

const std::string& ZORLocalization::currentLoadedLanguage() {
  return TheState().currentLoadedLanguage;
}

bool ZORLocalization::IsLanguageEnglish() {
  return currentLoadedLanguage() == ENGLISH_LANGUAGE_CODE;
}

bool ZORLocalization::englishFallbackWasLoaded() {
  return TheState().englishFallbackWasLoaded;
}

const Culture& ZORLocalization::currentCulture() {
  return TheState().currentCulture;
}

std::string ZORLocalization::GetTranslatedValue(LocKey::ZOR argKey) {
  return GetTranslatedValue(static_cast<int32_t>(argKey), LocKey::Type::ZOR);
}

std::string ZORLocalization::GetTranslatedValue(LocKey::Game argKey) {
  return GetTranslatedValue(static_cast<int32_t>(argKey), LocKey::Type::Game);
}

std::string ZORLocalization::GetTranslatedValue(int32_t argKey, LocKey::Type argType) {
  const State& state = TheState();
  if (!state.currentLanguageStrings) {
    ZORLogger::LogWarning("Current Language strings are not initialized: " + state.currentLanguageMode);
  } else if (const std::string* text = Find(*state.currentLanguageStrings, argKey)) {
    return *text;
  }
  return GetEnglishString(argKey, argType);
}

std::string ZORLocalization::GetEnglishString(LocKey::ZOR argKey) {
  return GetEnglishString(static_cast<int32_t>(argKey), LocKey::Type::ZOR);
}

std::string ZORLocalization::GetEnglishString(LocKey::Game argKey) {
  return GetEnglishString(static_cast<int32_t>(argKey), LocKey::Type::Game);
}

// The type isn't needed, because no key of the framework has the same number as a key of the game.
std::string ZORLocalization::GetEnglishString(int32_t argKey, LocKey::Type) {
  State& state = TheState();
  if (!state.englishLanguageStrings)
    state.englishLanguageStrings = LoadLocalizationAsset(state.currentLanguageMode).table;
  if (!state.englishLanguageStrings) {
    ZORLogger::LogError("English strings are not initialized");
    return "";
  }
  const std::string* text = Find(*state.englishLanguageStrings, argKey);
  return text ? *text : "";
}

std::vector<engine::FormatArg> ZORLocalization::GetTranslatedValues(const std::vector<LocArgument>& args) {
  std::vector<engine::FormatArg> values;
  for (const LocArgument& arg : args) values.push_back(arg.Get());
  return values;
}

std::vector<engine::FormatArg> ZORLocalization::GetEnglishStrings(const std::vector<LocArgument>& args) {
  std::vector<engine::FormatArg> values;
  for (const LocArgument& arg : args) values.push_back(arg.GetEnglish());
  return values;
}

bool ZORLocalization::TryGetStringFromLoc(const std::string& argKeyName, std::string& argText, bool argEnglishOnly) {
  argText.clear();
  const auto key = engine::FromName<LocKey::Game>(argKeyName);
  if (!key) {
    if (!argEnglishOnly) {
      ZORLogger::LogErrorFormatAsExceptionWithCurrentStackTrace("Invalid Banter with Key: {0}", argKeyName);
    }
    return false;
  }
  argText = argEnglishOnly ? GetEnglishString(*key) : GetTranslatedValue(*key);
  return !engine::Trim(argText).empty();
}

LocKey::ZOR ZORLocalization::GetMonthLocKey(int32_t argMonth) {
  return KeyOfMonth(kMonths, argMonth);
}

LocKey::ZOR ZORLocalization::GetMonthAbbrevLocKey(int32_t argMonth) {
  return KeyOfMonth(kMonthAbbreviations, argMonth);
}

std::string ZORLocalization::GetMonthName(int32_t argMonth, bool argTitleCase) {
  const std::string name = GetTranslatedValue(GetMonthLocKey(argMonth));
  return argTitleCase ? currentCulture().ToTitleCase(name) : name;
}

std::string ZORLocalization::GetMonthAbbreviation(int32_t argMonth) {
  return GetTranslatedValue(GetMonthAbbrevLocKey(argMonth));
}

std::string ZORLocalization::ToTimeString(int32_t argSeconds) {
  return Get(LocKey::ZOR::TIME_VALUE_MINUTES, argSeconds / 60, argSeconds % 60);
}

void ZORLocalization::ToTimeString(int32_t argSeconds, std::string& argBuilder) {
  argBuilder.clear();
  NonAllocNumberString(argSeconds / 60, argBuilder);
  argBuilder += ':';
  AppendTwoDigits(argSeconds % 60, argBuilder);
}

void ZORLocalization::AppendTimeStringHours(int32_t argSeconds, std::string& argBuilder) {
  AppendTwoDigits(argSeconds / 3600, argBuilder);
  argBuilder += ':';
  AppendTwoDigits(argSeconds / 60 % 60, argBuilder);
  argBuilder += ':';
  AppendTwoDigits(argSeconds % 60, argBuilder);
}

void ZORLocalization::NonAllocNumberString(int32_t argNumber, std::string& argBuilder) {
  char digits[11];
  argBuilder.append(digits, std::to_chars(digits, std::end(digits), argNumber).ptr);
}

std::string ZORLocalization::JoinSentences(std::string first, const std::string& second) {
  if (second.empty()) return first;
  const auto endsWith = [&first](std::string_view mark) { return first.ends_with(mark); };
  constexpr std::string_view kWideMarks[] = {"\u3002", "\uff01", "\uff1f"};  // no blank follows these full-width marks
  if (std::ranges::none_of(kWideMarks, endsWith)) first += ' ';
  return first + second;
}

std::string ZORLocalization::GetWrittenOutFormForInt(int32_t argNumber, bool argToLower, bool argForceEnglish) {
  const Culture& culture = currentCulture();
  std::string text;
  if (argNumber < 0 || argNumber >= std::ssize(kNumbersInWords)) {
    text = engine::Format(culture, "{0}", argNumber);
  } else {
    const LocKey::ZOR key = kNumbersInWords[argNumber];
    text = argForceEnglish ? GetEnglishString(key) : GetTranslatedValue(key);
  }
  return argToLower ? culture.ToLower(text) : text;
}

std::string ZORLocalization::ToPercent(float argValue, int32_t argDecimals) {
  return ToPercent(argValue, argDecimals, currentCulture());
}

std::string ZORLocalization::ToPercent(float argValue, int32_t argDecimals, const Culture& argCulture) {
  engine::NumberFormat numbers = argCulture.numberFormat();
  numbers.percentDecimals = argDecimals;
  numbers.percentBlank.clear();
  return engine::FormatNumber(argValue, "P", numbers);
}

std::string LocalizationExtensions::ToDelimitedString(int32_t argNumber) {
  return engine::Format(ZORLocalization::currentCulture(), "{0:N0}", argNumber);
}

std::string LocalizationExtensions::ToDelimitedString(uint32_t argNumber) {
  return engine::Format(ZORLocalization::currentCulture(), "{0:N0}", argNumber);
}

}  // namespace ZOR
