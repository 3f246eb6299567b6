#include "engine/core/Format.h"

#include <charconv>
#include <limits>

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Plural.h"
#include "engine/core/Text.h"

namespace engine {

namespace {

bool IsDigit(char letter) {
  return letter >= '0' && letter <= '9';
}

// A number as its decimal digits. The value is "0.digits" times ten to the power of `point`.
class Decimal {
 public:
  template <std::integral T>
  explicit Decimal(T number) {
    char buffer[24];
    const char* end = std::to_chars(buffer, buffer + sizeof(buffer), number).ptr;
    const char* start = buffer;
    if (*start == '-') {
      negative = true;
      ++start;
    }
    digits.assign(start, end);
    point = static_cast<int>(digits.size());
    Tidy();
  }

  // Takes the fewest digits that read back as the same number. So 2.675 is rounded to 2.68, as people expect.
  template <std::floating_point T>
  explicit Decimal(T number) {
    char buffer[32];
    const char* end = std::to_chars(buffer, buffer + sizeof(buffer), number, std::chars_format::scientific).ptr;
    const std::string_view text(buffer, static_cast<size_t>(end - buffer));
    const size_t exponent = text.find('e');
    for (const char letter : text.substr(0, exponent)) {
      if (letter == '-') negative = true;
      if (IsDigit(letter)) digits += letter;
    }
    const char* start = text.data() + exponent + 1;
    if (*start == '+') ++start;
    std::from_chars(start, end, point);
    ++point;
    Tidy();
  }

  // Rounds halves away from zero.
  void Round(int decimals) {
    const int kept = point + decimals;
    if (kept >= static_cast<int>(digits.size())) return;
    if (kept < 0) {
      digits.clear();
    } else {
      const bool up = digits[static_cast<size_t>(kept)] >= '5';
      digits.resize(static_cast<size_t>(kept));
      if (up) RaiseLast();
    }
    Tidy();
  }

  std::string whole() const {
    if (point <= 0) return "0";
    std::string text = digits.substr(0, static_cast<size_t>(point));
    text.resize(static_cast<size_t>(point), '0');
    return text;
  }
  std::string fraction(int least) const {
    std::string text;
    if (point < 0) text.assign(static_cast<size_t>(-point), '0');
    if (static_cast<int>(digits.size()) > point) text += digits.substr(static_cast<size_t>(std::max(point, 0)));
    if (static_cast<int>(text.size()) < least) text.resize(static_cast<size_t>(least), '0');
    return text;
  }

  bool negative = false;
  std::string digits;
  int point = 0;

 private:
  void RaiseLast() {
    for (size_t i = digits.size(); i-- > 0;) {
      if (digits[i] != '9') {
        ++digits[i];
        return;
      }
      digits[i] = '0';
    }
    digits.insert(0, 1, '1');
    ++point;
  }

  void Tidy() {
    digits.resize(digits.find_last_not_of('0') + 1);
    const size_t start = std::min(digits.find_first_not_of('0'), digits.size());
    digits.erase(0, start);
    point -= static_cast<int>(start);
    if (!digits.empty()) return;
    negative = false;
    point = 0;
  }
};

std::string Grouped(const std::string& whole, const NumberFormat& numbers) {
  if (numbers.firstGroup <= 0) return whole;
  std::string text;
  size_t left = whole.size();
  for (const char digit : whole) {
    text += digit;
    --left;
    const auto first = static_cast<size_t>(numbers.firstGroup);
    const auto others = static_cast<size_t>(std::max(numbers.otherGroups, 1));
    if (left >= first && (left - first) % others == 0) text += numbers.groupSeparator;
  }
  return text;
}

enum class Groups { No, Yes };

std::string Fixed(Decimal number, int decimals, Groups groups, const NumberFormat& numbers) {
  number.Round(decimals);
  std::string text = number.negative ? numbers.negativeSign : "";
  text += groups == Groups::Yes ? Grouped(number.whole(), numbers) : number.whole();
  if (decimals > 0) text += numbers.decimalSeparator + number.fraction(decimals);
  return text;
}

std::string Percent(Decimal number, int decimals, const NumberFormat& numbers) {
  if (!number.digits.empty()) number.point += 2;
  const std::string text = Fixed(std::move(number), decimals, Groups::Yes, numbers);
  return numbers.percentInFront ? numbers.percentSymbol + numbers.percentBlank + text
                                : text + numbers.percentBlank + numbers.percentSymbol;
}

// Writes the number as short as possible. Very large and very small numbers get an exponent.
std::string General(const Decimal& number, int longest, const NumberFormat& numbers) {
  std::string text = number.negative ? numbers.negativeSign : "";
  const int exponent = number.point - 1;
  if (number.digits.empty() || (exponent < longest && exponent > -5)) {
    text += number.whole();
    const std::string fraction = number.fraction(0);
    return fraction.empty() ? text : text + numbers.decimalSeparator + fraction;
  }
  text += number.digits[0];
  if (number.digits.size() > 1) text += numbers.decimalSeparator + number.digits.substr(1);
  text += exponent < 0 ? "E-" : "E+";
  const std::string digits = std::to_string(std::abs(exponent));
  return text + (digits.size() < 2 ? "0" : "") + digits;
}

// Writes a number by a pattern such as "0.00", "#,##0" or "0%". A 0 always shows a digit, a # only when the number has
// one there. Other text stays around the digits.
std::string ByPattern(Decimal number, std::string_view pattern, const NumberFormat& numbers) {
  std::string before, after;
  int wholeDigits = 0, leastDecimals = 0, mostDecimals = 0;
  bool grouped = false, afterPoint = false, started = false;
  for (size_t i = 0; i < pattern.size(); ++i) {
    char letter = pattern[i];
    if (letter == '0' || letter == '#') {
      if (!after.empty()) throw FormatError("Text between the digits of the number pattern " + std::string(pattern));
      started = true;
      if (afterPoint) {
        ++mostDecimals;
        if (letter == '0') leastDecimals = mostDecimals;
      } else if (letter == '0' || wholeDigits > 0) {
        ++wholeDigits;
      }
      continue;
    }
    if (letter == '.' && !afterPoint) {
      afterPoint = started = true;
      continue;
    }
    if (letter == ',' && started && after.empty()) {
      grouped = true;
      continue;
    }
    std::string& text = started ? after : before;
    if (letter == '\'' || letter == '"') {
      const size_t end = std::min(pattern.find(letter, i + 1), pattern.size());
      text += pattern.substr(i + 1, end - i - 1);
      i = end;
      continue;
    }
    if (letter == '%') {
      if (!number.digits.empty()) number.point += 2;
      text += numbers.percentSymbol;
      continue;
    }
    if (letter == '\\' && i + 1 < pattern.size()) letter = pattern[++i];
    text += letter;
  }

  number.Round(mostDecimals);
  std::string whole = number.whole();
  if (whole == "0") whole.clear();
  if (static_cast<int>(whole.size()) < wholeDigits)
    whole.insert(0, static_cast<size_t>(wholeDigits) - whole.size(), '0');
  if (grouped) whole = Grouped(whole, numbers);
  const std::string fraction = number.fraction(leastDecimals);
  return (number.negative ? numbers.negativeSign : "") + before + whole +
         (fraction.empty() ? "" : numbers.decimalSeparator + fraction) + after;
}

template <class T>
std::string NumberText(T number, std::string_view format, const NumberFormat& numbers) {
  constexpr bool kWhole = std::is_integral_v<T>;
  if constexpr (!kWhole) {
    if (std::isnan(number)) return "NaN";
    if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";
  }
  const char letter = format.empty() ? 'G' : format[0];
  const std::string_view countText = format.substr(std::min<size_t>(1, format.size()));
  const bool isStandard = std::isalpha(static_cast<unsigned char>(letter)) && countText.size() < 3 &&
                          std::all_of(countText.begin(), countText.end(), IsDigit);
  if (!isStandard) return ByPattern(Decimal(number), format, numbers);

  int count = -1;
  std::from_chars(countText.data(), countText.data() + countText.size(), count);
  const auto countOr = [count](int otherwise) { return count < 0 ? otherwise : count; };
  switch (letter) {
    case 'N':
    case 'n':
      return Fixed(Decimal(number), countOr(numbers.decimals), Groups::Yes, numbers);
    case 'F':
    case 'f':
      return Fixed(Decimal(number), countOr(numbers.decimals), Groups::No, numbers);
    case 'P':
    case 'p':
      return Percent(Decimal(number), countOr(numbers.percentDecimals), numbers);
    case 'R':
    case 'r':
    case 'G':
    case 'g': {
      Decimal decimal(number);
      if (count > 0) decimal.Round(count - decimal.point);
      const int longest = kWhole ? std::numeric_limits<int>::max() : std::is_same_v<T, float> ? 7 : 15;
      return General(decimal, count > 0 ? count : longest, numbers);
    }
    case 'D':
    case 'd':
      if constexpr (kWhole) {
        const Decimal decimal(number);
        std::string digits = decimal.whole();
        if (count > static_cast<int>(digits.size())) digits.insert(0, static_cast<size_t>(count) - digits.size(), '0');
        return (decimal.negative ? numbers.negativeSign : "") + digits;
      }
      break;
    case 'X':
    case 'x':
      if constexpr (kWhole) {
        // A negative number is written as its bits: 32 of them if the number fits, else 64.
        const auto wide = static_cast<uint64_t>(number);
        const bool narrow = std::in_range<int32_t>(number);
        char buffer[16];
        const auto end = std::to_chars(buffer, buffer + 16, narrow ? static_cast<uint32_t>(wide) : wide, 16).ptr;
        std::string digits(buffer, end);
        if (count > static_cast<int>(digits.size())) digits.insert(0, static_cast<size_t>(count) - digits.size(), '0');
        return letter == 'X' ? ToUpper(digits) : digits;
      }
      break;
    default:
      break;
  }
  throw FormatError("The number format " + std::string(format) + " doesn't suit " +
                    (kWhole ? "whole numbers" : "fractions"));
}

// A placeholder such as "{0,8:N2}" in a format. Reading begins behind its opening brace.
struct Placeholder {
  size_t index = 0;
  int width = 0;  // least number of characters; if negative, the blanks follow the text
  std::string_view format;

  Placeholder(std::string_view text, size_t& place) {
    const size_t end = text.find('}', place);
    if (end == std::string_view::npos) throw FormatError("An opened brace isn't closed");
    std::string_view inside = text.substr(place, end - place);
    place = end + 1;
    if (const size_t colon = inside.find(':'); colon != std::string_view::npos) {
      format = inside.substr(colon + 1);
      inside = inside.substr(0, colon);
    }
    bool valid = true;
    if (const size_t comma = inside.find(','); comma != std::string_view::npos) {
      valid = ParseWhole(inside.substr(comma + 1), width) && std::abs(width) < 1'000'000;
      inside = inside.substr(0, comma);
    }
    valid = valid && !inside.empty() && IsDigit(inside[0]) && ParseWhole(inside, index);
    if (!valid) throw FormatError("Braces must hold the number of an argument");
  }
};

// Reads a whole number back from its text, which may have separators: "1,234".
double NumberIn(const std::string& text) {
  double number = 0.0;
  for (const char letter : text) {
    if (IsDigit(letter)) number = number * 10.0 + (letter - '0');
  }
  return number;
}

void AppendAligned(std::string& result, const std::string& text, int width) {
  const auto wanted = static_cast<size_t>(std::abs(width));
  const size_t length = wanted > 0 ? Length16(text) : 0;
  const size_t missing = wanted > length ? wanted - length : 0;
  if (width > 0) result.append(missing, ' ');
  result += text;
  if (width < 0) result.append(missing, ' ');
}

}  // namespace

FormatArg::FormatArg(const Json& value) {
  switch (value.kind()) {
    case Json::Kind::Null:
      break;
    case Json::Kind::Flag:
      _value = value.AsFlag();
      break;
    case Json::Kind::Whole:
      _value = value.AsWhole();
      break;
    case Json::Kind::Fraction:
      _value = value.AsNumber();
      break;
    case Json::Kind::Text:
      _value = value.AsText();
      break;
    case Json::Kind::List:
    case Json::Kind::Object:
      _value = value.ToText();
      break;
  }
}

std::string FormatArg::ToText(std::string_view format, const Culture& culture) const {
  return std::visit(
      [&]<class T>(const T& value) -> std::string {
        if constexpr (std::is_same_v<T, std::monostate>) {
          return {};
        } else if constexpr (std::is_same_v<T, bool>) {
          return value ? "True" : "False";
        } else if constexpr (std::is_same_v<T, std::string>) {
          return IsPlural(format) ? PluralForm(format, NumberIn(value)) : value;
        } else if constexpr (std::is_same_v<T, DateTime>) {
          return value.ToText(format.empty() ? "G" : format, culture);
        } else if constexpr (std::is_same_v<T, TimeSpan>) {
          return value.ToText();
        } else {
          return IsPlural(format) ? PluralForm(format, static_cast<double>(value))
                                  : NumberText(value, format, culture.numberFormat());
        }
      },
      _value);
}

std::string FormatArg::ToText() const {
  return ToText({}, Culture::Invariant());
}

std::string FormatStrictly(const Culture& culture, std::string_view format, std::span<const FormatArg> args) {
  std::string result;
  for (size_t place = 0; place < format.size();) {
    const size_t brace = std::min(format.find_first_of("{}", place), format.size());
    result += format.substr(place, brace - place);
    place = brace + 1;
    if (brace == format.size()) break;
    if (place < format.size() && format[place] == format[brace]) {
      result += format[brace];
      ++place;
      continue;
    }
    if (format[brace] == '}') throw FormatError("A closing brace stands alone");
    const Placeholder wanted(format, place);
    if (wanted.index >= args.size()) {
      throw FormatError("Argument " + std::to_string(wanted.index) + " is missing, there are " +
                        std::to_string(args.size()));
    }
    AppendAligned(result, args[wanted.index].ToText(wanted.format, culture), wanted.width);
  }
  return result;
}

namespace {

// Logs show numbers and times, but only the length of other texts, since a player may have typed them.
std::string ToTextForLogs(const FormatArg& arg) {
  const std::string text = arg.ToText();
  const bool isNumber = text.find_first_not_of("0123456789+-.,:/ ") == std::string::npos;
  return isNumber ? text : "a text of " + std::to_string(text.size()) + " bytes";
}

}  // namespace

std::string FormatList(const Culture& culture, std::string_view format, std::span<const FormatArg> args) {
  try {
    return FormatStrictly(culture, format, args);
  } catch (const FormatError&) {
    std::string values;
    for (const FormatArg& arg : args) values.append(values.empty() ? "" : ", ").append(ToTextForLogs(arg));
    LogException("Bad format \"" + std::string(format) + "\" with args (" + values + ")", std::current_exception());
    return std::string(format);
  }
}

std::string FormatNumber(double number, std::string_view format, const NumberFormat& numbers) {
  return NumberText(number, format, numbers);
}
std::string FormatNumber(int64_t number, std::string_view format, const NumberFormat& numbers) {
  return NumberText(number, format, numbers);
}

}  // namespace engine
