#include "engine/core/Culture.h"

#include <unicode/casemap.h>
#include <unicode/coll.h>
#include <unicode/decimfmt.h>
#include <unicode/dtfmtsym.h>
#include <unicode/dtptngen.h>
#include <unicode/locid.h>
#include <unicode/smpdtfmt.h>
#include <unicode/stringpiece.h>
#include <unicode/uloc.h>

#include <mutex>

#include "engine/core/Text.h"

namespace engine {

struct Culture::Data {
  std::string name;
  icu::Locale locale;
  NumberFormat numbers;
  mutable std::once_flag asked;  // `dates` is read when first needed, since that is slow
  mutable DateFormat dates;
};

namespace {

std::string ToText(const icu::UnicodeString& text) {
  std::string result;
  return text.toUTF8String(result);
}

NumberFormat ReadNumbers(const icu::Locale& locale) {
  UErrorCode status = U_ZERO_ERROR;
  NumberFormat format;
  const icu::DecimalFormatSymbols symbols(locale, status);
  using Symbols = icu::DecimalFormatSymbols;
  format.decimalSeparator = ToText(symbols.getConstSymbol(Symbols::kDecimalSeparatorSymbol));
  format.groupSeparator = ToText(symbols.getConstSymbol(Symbols::kGroupingSeparatorSymbol));
  format.negativeSign = ToText(symbols.getConstSymbol(Symbols::kMinusSignSymbol));
  format.percentSymbol = ToText(symbols.getConstSymbol(Symbols::kPercentSymbol));

  const std::unique_ptr<icu::NumberFormat> percent(icu::NumberFormat::createPercentInstance(locale, status));
  if (const auto* decimal = dynamic_cast<const icu::DecimalFormat*>(percent.get())) {
    icu::UnicodeString prefix, suffix;
    const std::string before = ToText(decimal->getPositivePrefix(prefix));
    const std::string after = ToText(decimal->getPositiveSuffix(suffix));
    format.percentInFront = !before.empty();
    format.percentBlank = ReplaceAll(format.percentInFront ? before : after, format.percentSymbol, "");
    format.firstGroup = decimal->getGroupingSize();
    format.otherGroups =
        decimal->getSecondaryGroupingSize() > 0 ? decimal->getSecondaryGroupingSize() : format.firstGroup;
  }
  return format;
}

// Turns a date pattern of ICU into one of DateTime::ToText, where some parts have other letters.
std::string ToOwnPattern(const icu::UnicodeString& libraryPattern) {
  std::string pattern;
  const std::string source = ToText(libraryPattern);
  bool quoted = false;
  for (size_t i = 0; i < source.size();) {
    const char letter = source[i];
    size_t run = 1;
    while (i + run < source.size() && source[i + run] == letter) ++run;
    i += run;
    if (letter == '\'') {
      if (run % 2 == 1) quoted = !quoted;
    }
    if (quoted || !std::isalpha(static_cast<unsigned char>(letter))) {
      pattern.append(run, letter);
    } else if (letter == 'E' || letter == 'c') {
      pattern += run > 3 ? "dddd" : "ddd";
    } else if (letter == 'L') {
      pattern.append(run, 'M');
    } else if (letter == 'a' || letter == 'b' || letter == 'B') {
      pattern += "tt";
    } else if (letter == 'y' || letter == 'u') {
      pattern += run == 2 ? "yy" : "yyyy";
    } else if (letter != 'G') {  // leaves out the era
      pattern.append(run, letter);
    }
  }
  return pattern;
}

DateFormat ReadDates(const icu::Locale& locale) {
  UErrorCode status = U_ZERO_ERROR;
  DateFormat format;
  const std::unique_ptr<icu::DateTimePatternGenerator> patterns(
      icu::DateTimePatternGenerator::createInstance(locale, status));
  const auto best = [&](const char* parts) { return ToOwnPattern(patterns->getBestPattern(parts, status)); };
  format.shortDate = best("yMd");
  format.monthDay = best("MMMMd");
  format.yearMonth = best("yMMMM");
  format.shortTime = best("jmm");
  format.longTime = best("jmmss");
  const std::unique_ptr<icu::DateFormat> full(icu::DateFormat::createDateInstance(icu::DateFormat::kFull, locale));
  if (const auto* simple = dynamic_cast<const icu::SimpleDateFormat*>(full.get())) {
    icu::UnicodeString pattern;
    format.longDate = ToOwnPattern(simple->toPattern(pattern));
  }

  using Symbols = icu::DateFormatSymbols;
  const Symbols symbols(locale, status);
  const auto copy = [](auto& names, const icu::UnicodeString* source, int32_t skip = 0) {
    for (size_t i = 0; i < names.size(); ++i) names[i] = ToText(source[i + static_cast<size_t>(skip)]);
  };
  int32_t count = 0;
  copy(format.months, symbols.getMonths(count, Symbols::FORMAT, Symbols::WIDE));
  copy(format.monthsAlone, symbols.getMonths(count, Symbols::STANDALONE, Symbols::WIDE));
  copy(format.shortMonths, symbols.getMonths(count, Symbols::FORMAT, Symbols::ABBREVIATED));
  copy(format.days, symbols.getWeekdays(count, Symbols::FORMAT, Symbols::WIDE), 1);
  copy(format.shortDays, symbols.getWeekdays(count, Symbols::FORMAT, Symbols::ABBREVIATED), 1);
  const icu::UnicodeString* halves = symbols.getAmPmStrings(count);
  format.morning = ToText(halves[0]);
  format.afternoon = ToText(halves[1]);
  return format;
}

DateFormat InvariantDates() {
  DateFormat format;
  format.shortDate = "MM/dd/yyyy";
  format.longDate = "dddd, dd MMMM yyyy";
  format.monthDay = "MMMM dd";
  format.yearMonth = "yyyy MMMM";
  format.shortTime = "HH:mm";
  format.longTime = "HH:mm:ss";
  format.months = {"January", "February", "March",     "April",   "May",      "June",
                   "July",    "August",   "September", "October", "November", "December"};
  format.monthsAlone = format.months;
  format.days = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
  for (size_t i = 0; i < 12; ++i) format.shortMonths[i] = format.months[i].substr(0, 3);
  for (size_t i = 0; i < 7; ++i) format.shortDays[i] = format.days[i].substr(0, 3);
  format.morning = "AM";
  format.afternoon = "PM";
  return format;
}

// Whether ICU supports the locale. ICU lists some locales only by their shortest name, such as "en" for "en_Latn_US",
// and others only by their longest name, such as "zh_Hant_TW" for "zh_TW".
bool IsKnown(const icu::Locale& locale) {
  UErrorCode status = U_ZERO_ERROR;
  icu::Locale shortest = locale, longest = locale;
  shortest.minimizeSubtags(status);
  longest.addLikelySubtags(status);
  for (int32_t i = 0; i < uloc_countAvailable(); ++i) {
    const std::string_view known = uloc_getAvailable(i);
    if (known == shortest.getName() || known == longest.getName()) return true;
  }
  return false;
}

icu::Locale ReadName(std::string_view name) {
  UErrorCode status = U_ZERO_ERROR;
  const icu::Locale locale = icu::Locale::forLanguageTag(name, status);
  return U_SUCCESS(status) ? locale : icu::Locale::getRoot();
}

// Language and country, such as "de-AT".
std::string NameOf(const icu::Locale& locale) {
  return std::string(locale.getLanguage()) + "-" + locale.getCountry();
}

template <class Change>
std::string ChangeCase(Change change, std::string_view text, const icu::Locale& locale) {
  std::string result;
  icu::StringByteSink<std::string> sink(&result, static_cast<int32_t>(text.size()));
  UErrorCode status = U_ZERO_ERROR;
  change(locale.getName(), icu::StringPiece(text), sink, status);
  return U_SUCCESS(status) ? result : std::string(text);
}

}  // namespace

Culture::Culture() : Culture(Invariant()) {}

Culture::Culture(std::shared_ptr<const Data> data) : _data(std::move(data)) {}

const Culture& Culture::Invariant() {
  static const Culture invariant = [] {
    auto data = std::make_shared<Data>();
    data->locale = icu::Locale::getRoot();
    return Culture(std::move(data));
  }();
  return invariant;
}

Culture Culture::Load(const std::string& name) {
  static std::mutex lock;
  static std::map<std::string, Culture> loaded;
  const std::lock_guard guard(lock);
  if (const auto found = loaded.find(name); found != loaded.end()) return found->second;

  auto data = std::make_shared<Data>();
  data->name = name;
  data->locale = ReadName(name);
  UErrorCode status = U_ZERO_ERROR;
  // Every culture uses the digits 0 to 9 and the Gregorian calendar.
  data->locale.setKeywordValue("calendar", "gregorian", status);
  data->locale.setKeywordValue("numbers", "latn", status);
  data->numbers = ReadNumbers(data->locale);
  return loaded.emplace(name, Culture(std::move(data))).first->second;
}

bool Culture::Find(std::string_view name, Culture& culture) {
  const icu::Locale locale = ReadName(name);
  if (!*locale.getLanguage() || !*locale.getCountry() || !IsKnown(locale)) return false;
  culture = Load(NameOf(locale));
  return true;
}

Culture Culture::OfLanguage(std::string_view language) {
  icu::Locale locale = ReadName(language);
  if (!*locale.getLanguage() || !IsKnown(locale)) return {};
  UErrorCode status = U_ZERO_ERROR;
  locale.addLikelySubtags(status);
  return Load(NameOf(locale));
}

const std::string& Culture::name() const {
  return _data->name;
}
const NumberFormat& Culture::numberFormat() const {
  return _data->numbers;
}
const DateFormat& Culture::dateFormat() const {
  std::call_once(_data->asked, [this] { _data->dates = name().empty() ? InvariantDates() : ReadDates(_data->locale); });
  return _data->dates;
}

int Culture::Compare(std::string_view a, std::string_view b) const {
  UErrorCode status = U_ZERO_ERROR;
  // Making a collator for each call is cheap, because ICU keeps its tables.
  const std::unique_ptr<icu::Collator> collator(icu::Collator::createInstance(_data->locale, status));
  return collator->compareUTF8(a, b, status);
}

std::string Culture::ToUpper(std::string_view text) const {
  return ChangeCase([](const char* locale, icu::StringPiece source, icu::ByteSink& sink,
                       UErrorCode& status) { icu::CaseMap::utf8ToUpper(locale, 0, source, sink, nullptr, status); },
                    text, _data->locale);
}

std::string Culture::ToLower(std::string_view text) const {
  return ChangeCase([](const char* locale, icu::StringPiece source, icu::ByteSink& sink,
                       UErrorCode& status) { icu::CaseMap::utf8ToLower(locale, 0, source, sink, nullptr, status); },
                    text, _data->locale);
}

std::string Culture::ToTitleCase(std::string_view text) const {
  return ChangeCase(
      [](const char* locale, icu::StringPiece source, icu::ByteSink& sink, UErrorCode& status) {
        icu::CaseMap::utf8ToTitle(locale, U_TITLECASE_NO_LOWERCASE, nullptr, source, sink, nullptr, status);
      },
      text, _data->locale);
}

}  // namespace engine
