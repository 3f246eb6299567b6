#pragma once

#include <string>
#include <string_view>

namespace engine {

// Chooses the form of a word that goes with a number, for languages with more forms than singular and plural. A text
// lists the forms in a placeholder, after the code of the language:
//
//   {0} {0:plural ru|one=день|few=дня|other=дней}
//
// The forms have the names of ICU: zero, one, two, few, many, other. "other" stands in for a missing form.
bool IsPlural(std::string_view format);
std::string PluralForm(std::string_view format, double number);

}  // namespace engine
