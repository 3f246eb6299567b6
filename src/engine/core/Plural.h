#pragma once

#include <string>
#include <string_view>

namespace engine {

// Words that follow a number, in languages that have more forms than one and many. In a format they stand where a
// number's own format would, with the language first:
//
//   {0} {0:plural ru|one=день|few=дня|other=дней}
//
// The forms have the names of ICU: zero, one, two, few, many, other. Where one is missing, "other" is taken.
bool IsPlural(std::string_view format);
std::string PluralForm(std::string_view format, double number);

}  // namespace engine
