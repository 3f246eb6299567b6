#include "engine/core/Plural.h"

#include <unicode/plurrule.h>

#include <map>
#include <memory>
#include <mutex>

namespace engine {

namespace {

constexpr std::string_view kMark = "plural ";

// The name of the plural form that goes with a number in a language, such as "few".
std::string FormOf(const std::string& language, double number) {
  static std::mutex mutex;
  static std::map<std::string, std::unique_ptr<icu::PluralRules>> known;
  const std::lock_guard lock(mutex);
  std::unique_ptr<icu::PluralRules>& rules = known[language];
  if (!rules) {
    UErrorCode status = U_ZERO_ERROR;
    rules.reset(icu::PluralRules::forLocale(icu::Locale(language.c_str()), status));
    if (!rules) return "other";
  }
  std::string form;
  rules->select(number).toUTF8String(form);
  return form;
}

}  // namespace

bool IsPlural(std::string_view format) {
  return format.starts_with(kMark);
}

std::string PluralForm(std::string_view format, double number) {
  format.remove_prefix(kMark.size());
  const size_t bar = std::min(format.find('|'), format.size());
  const std::string wanted = FormOf(std::string(format.substr(0, bar)), number);
  std::string_view otherwise;
  for (size_t start = bar; start < format.size();) {
    const size_t end = std::min(format.find('|', start + 1), format.size());
    const std::string_view choice = format.substr(start + 1, end - start - 1);
    const size_t equals = std::min(choice.find('='), choice.size());
    const std::string_view name = choice.substr(0, equals), words = choice.substr(std::min(equals + 1, choice.size()));
    if (name == wanted) return std::string(words);
    if (name == "other") otherwise = words;
    start = end;
  }
  return std::string(otherwise);
}

}  // namespace engine
