#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// How numbers are written. A copy may be changed, for a percentage without a blank, say.
struct NumberFormat {
  std::string decimalSeparator = ".";
  std::string groupSeparator = ",";
  std::string negativeSign = "-";
  std::string percentSymbol = "%";
  std::string percentBlank = " ";  // between the number and the symbol; may be empty
  bool percentInFront = false;
  int firstGroup = 3;   // digits of the group before the decimal separator
  int otherGroups = 3;  // 2 in India
  int decimals = 2;     // where a format names none
  int percentDecimals = 2;
};

// How dates are written. The patterns are made of the parts that DateTime::ToText knows.
struct DateFormat {
  std::string shortDate, longDate, monthDay, yearMonth, shortTime, longTime;
  std::array<std::string, 12> months;       // beside a day: "5 marca"
  std::array<std::string, 12> monthsAlone;  // "marzec"
  std::array<std::string, 12> shortMonths;
  std::array<std::string, 7> days;  // from Sunday on
  std::array<std::string, 7> shortDays;
  std::string morning, afternoon;  // AM, PM
};

// The habits of a language in a country: numbers, dates, sorting and letter case. One made by default is the invariant
// culture, which everything uses unless another is named, and which stored texts rely on. Copies are cheap.
class Culture {
 public:
  Culture();
  static const Culture& Invariant();
  // "de-AT", in any letter case. False, and no change, when that language isn't at home in that country.
  static bool Find(std::string_view name, Culture& culture);
  // A language in its main country: "fr" gives fr-FR. The invariant culture when the language is unknown.
  static Culture OfLanguage(std::string_view language);

  // "de-AT"; empty for the invariant one.
  const std::string& name() const;
  const NumberFormat& numberFormat() const;
  const DateFormat& dateFormat() const;

  // Below, at or above 0, by the order in which readers of the language expect texts.
  int Compare(std::string_view a, std::string_view b) const;
  std::string ToUpper(std::string_view text) const;
  std::string ToLower(std::string_view text) const;
  // The first letter of each word raised, the others as they are.
  std::string ToTitleCase(std::string_view text) const;

  bool operator==(const Culture& other) const { return name() == other.name(); }

 private:
  struct Data;
  explicit Culture(std::shared_ptr<const Data> data);
  static Culture Load(const std::string& name);

  std::shared_ptr<const Data> _data;
};

}  // namespace engine
