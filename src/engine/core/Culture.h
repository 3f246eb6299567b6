#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// How numbers are written. Callers may change a copy, for example to leave out the blank before "%".
struct NumberFormat {
  std::string decimalSeparator = ".";
  std::string groupSeparator = ",";
  std::string negativeSign = "-";
  std::string percentSymbol = "%";
  std::string percentBlank = " ";  // between the number and the symbol; may be empty
  bool percentInFront = false;
  int firstGroup = 3;   // digits of the group before the decimal separator
  int otherGroups = 3;  // 2 in India
  int decimals = 2;     // used when a format names no number of decimals
  int percentDecimals = 2;
};

// How dates are written. The patterns are made of the parts that DateTime::ToText knows.
struct DateFormat {
  std::string shortDate, longDate, monthDay, yearMonth, shortTime, longTime;
  std::array<std::string, 12> months;       // the form beside a day: "5 marca"
  std::array<std::string, 12> monthsAlone;  // the form without a day: "marzec"
  std::array<std::string, 12> shortMonths;
  std::array<std::string, 7> days;  // from Sunday on
  std::array<std::string, 7> shortDays;
  std::string morning, afternoon;  // AM, PM
};

// How people of one language and country write numbers and dates, sort texts and change letter case. A
// default-constructed Culture is the invariant one: functions use it unless they are given another, and saved texts
// rely on it.
class Culture {
 public:
  Culture();
  static const Culture& Invariant();
  // Finds a culture by a name such as "de-AT", in any letter case. Returns false and leaves `culture` unchanged when
  // there is no such culture.
  static bool Find(std::string_view name, Culture& culture);
  // The culture of a language in its main country: "fr" gives "fr-FR". An unknown language gives the invariant culture.
  static Culture OfLanguage(std::string_view language);

  // For example "de-AT"; empty for the invariant culture.
  const std::string& name() const;
  const NumberFormat& numberFormat() const;
  const DateFormat& dateFormat() const;

  // Compares two texts by the alphabetical order of the language. The result is below 0 if `a` comes first, and above 0
  // if `b` does.
  int Compare(std::string_view a, std::string_view b) const;
  std::string ToUpper(std::string_view text) const;
  std::string ToLower(std::string_view text) const;
  // Changes the first letter of each word to upper case and leaves all others.
  std::string ToTitleCase(std::string_view text) const;

  bool operator==(const Culture& other) const { return name() == other.name(); }

 private:
  struct Data;
  explicit Culture(std::shared_ptr<const Data> data);
  static Culture Load(const std::string& name);

  std::shared_ptr<const Data> _data;
};

}  // namespace engine
