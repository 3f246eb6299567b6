#include "engine/core/Clock.h"
#include "engine/core/Culture.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "engine/core/Text.h"

namespace engine {

namespace {

// One part of a pattern: a letter and how often it is repeated, or text that is copied as it is.
struct Part {
  char letter = 0;  // 0 for text
  size_t count = 0;
  std::string_view text;
};

// Takes the next part from the front of a pattern.
Part TakePart(std::string_view& pattern) {
  constexpr std::string_view kLetters = "dMyhHmsfFtzK";
  const char letter = pattern[0];
  Part part;
  size_t length = 1;
  if (letter == '\'' || letter == '"') {
    const size_t end = std::min(pattern.find(letter, 1), pattern.size());
    part.text = pattern.substr(1, end - 1);
    length = std::min(end + 1, pattern.size());
  } else if (letter == '\\' && pattern.size() > 1) {
    part.text = pattern.substr(1, 1);
    length = 2;
  } else if (kLetters.find(letter) != std::string_view::npos) {
    length = std::min(pattern.find_first_not_of(letter), pattern.size());
    part = {letter, length, {}};
  } else if (letter != '%') {  // the "%" in "%d" only says that this "d" isn't a standard pattern
    part.text = pattern.substr(0, 1);
  }
  pattern.remove_prefix(length);
  return part;
}

std::string StandardPattern(char letter, const DateFormat& format) {
  switch (letter) {
    case 'd':
      return format.shortDate;
    case 'D':
      return format.longDate;
    case 't':
      return format.shortTime;
    case 'T':
      return format.longTime;
    case 'g':
      return format.shortDate + " " + format.shortTime;
    case 'G':
      return format.shortDate + " " + format.longTime;
    case 'f':
      return format.longDate + " " + format.shortTime;
    case 'F':
      return format.longDate + " " + format.longTime;
    case 'M':
    case 'm':
      return format.monthDay;
    case 'Y':
    case 'y':
      return format.yearMonth;
    case 's':
      return "yyyy-MM-dd'T'HH:mm:ss";
    case 'u':
      return "yyyy-MM-dd HH:mm:ss'Z'";
    case 'o':
    case 'O':
      return "yyyy-MM-dd'T'HH:mm:ss.fffffffK";
    case 'r':
    case 'R':
      return "ddd, dd MMM yyyy HH:mm:ss 'GMT'";
    default:
      throw FormatError(std::string("There is no date pattern ") + letter);
  }
}

void AppendNumber(std::string& text, int64_t number, size_t digits) {
  const std::string plain = std::to_string(number);
  if (plain.size() < digits) text.append(digits - plain.size(), '0');
  text += plain;
}

void AppendOffset(std::string& text, TimeSpan offset, size_t count) {
  text += offset < TimeSpan::Zero ? '-' : '+';
  AppendNumber(text, std::abs(offset.hours()), count == 1 ? 1 : 2);
  if (count < 3) return;
  text += ':';
  AppendNumber(text, std::abs(offset.minutes()), 2);
}

TimeSpan OffsetOf(const DateTime& date) {
  return date.kind() == DateTime::Kind::Utc ? TimeSpan::Zero : Clock::LocalOffset(date);
}

std::string Fraction(const DateTime& date, size_t digits) {
  std::string text;
  AppendNumber(text, date.ticks() % TimeSpan::kTicksPerSecond, 7);
  text.resize(std::min<size_t>(digits, 7));
  return text;
}

void AppendPart(std::string& text, const Part& part, const DateTime& date, const DateFormat& names, bool hasDay) {
  const size_t count = part.count;
  switch (part.letter) {
    case 'd': {
      const auto weekday = static_cast<size_t>(date.dayOfWeek());
      if (count < 3) return AppendNumber(text, date.day(), count);
      text += count == 3 ? names.shortDays[weekday] : names.days[weekday];
      return;
    }
    case 'M': {
      const auto month = static_cast<size_t>(date.month()) - 1;
      if (count < 3) return AppendNumber(text, date.month(), count);
      text += count == 3 ? names.shortMonths[month] : hasDay ? names.months[month] : names.monthsAlone[month];
      return;
    }
    case 'y':
      return AppendNumber(text, count < 3 ? date.year() % 100 : date.year(), count);
    case 'h':
      return AppendNumber(text, (date.hour() + 11) % 12 + 1, std::min<size_t>(count, 2));
    case 'H':
      return AppendNumber(text, date.hour(), std::min<size_t>(count, 2));
    case 'm':
      return AppendNumber(text, date.minute(), std::min<size_t>(count, 2));
    case 's':
      return AppendNumber(text, date.second(), std::min<size_t>(count, 2));
    case 'f':
      text += Fraction(date, count);
      return;
    case 'F': {  // a fraction without zeros at its end; an empty fraction also removes the point before it
      const std::string fraction = Fraction(date, count);
      text += fraction.substr(0, fraction.find_last_not_of('0') + 1);
      if (text.ends_with('.')) text.pop_back();
      return;
    }
    case 't': {
      const std::string& half = date.hour() < 12 ? names.morning : names.afternoon;
      text += count == 1 ? Part16(half, 0, 1) : half;
      return;
    }
    case 'z':
      return AppendOffset(text, OffsetOf(date), count);
    case 'K':
      if (date.kind() == DateTime::Kind::Utc) text += 'Z';
      if (date.kind() == DateTime::Kind::Local) AppendOffset(text, OffsetOf(date), 3);
      return;
    default:
      text += part.text;
  }
}

// Reads a date and time from a text by a pattern, such as "yyyy-MM-dd".
class Reader {
 public:
  explicit Reader(std::string_view text) : _text(text) {}

  bool Read(std::string_view pattern) {
    while (!pattern.empty()) {
      const Part part = TakePart(pattern);
      // An optional fraction may be missing together with the point before it.
      if (part.text == "." && pattern.starts_with('F') && !_text.starts_with('.')) {
        TakePart(pattern);
        continue;
      }
      if (!ReadPart(part)) return false;
    }
    return _text.empty();
  }

  bool Finish(DateTime& date) const {
    int32_t hour = _hour;
    if (_afternoon) {
      if (hour < 1 || hour > 12) return false;
      hour = hour % 12 + (*_afternoon ? 12 : 0);
    }
    if (!DateTime::IsValidDate(_year, _month, _day) || hour > 23 || _minute > 59 || _second > 59) return false;
    const DateTime read = DateTime(_year, _month, _day, hour, _minute, _second).AddTicks(_fraction);
    date = _offset ? (read - *_offset).WithKind(DateTime::Kind::Utc).ToLocalTime() : read;
    return true;
  }

 private:
  bool ReadPart(const Part& part) {
    const DateFormat& names = Culture::Invariant().dateFormat();
    const size_t least = part.count == 1 ? 1 : 2;
    switch (part.letter) {
      case 'd':
        if (part.count < 3) return ReadNumber(_day, least, 2);
        return part.count == 3 ? ReadName(names.shortDays) >= 0 : ReadName(names.days) >= 0;
      case 'M':
        if (part.count < 3) return ReadNumber(_month, least, 2);
        _month = (part.count == 3 ? ReadName(names.shortMonths) : ReadName(names.months)) + 1;
        return _month > 0;
      case 'y':
        if (part.count > 2) return ReadNumber(_year, 4, 4);
        if (!ReadNumber(_year, least, 2)) return false;
        _year += _year < 50 ? 2000 : 1900;
        return true;
      case 'h':
      case 'H':
        return ReadNumber(_hour, least, 2);
      case 'm':
        return ReadNumber(_minute, least, 2);
      case 's':
        return ReadNumber(_second, least, 2);
      case 'f':
        return ReadFraction(part.count, part.count);
      case 'F':
        return ReadFraction(0, part.count);
      case 't': {
        const char half = _text.empty() ? ' ' : _text[0];
        if (half != 'A' && half != 'a' && half != 'P' && half != 'p') return false;
        _afternoon = half == 'P' || half == 'p';
        _text.remove_prefix(1);
        return part.count == 1 || Skip("M") || Skip("m");
      }
      case 'z':
        return ReadOffset(part.count);
      case 'K':
        if (_text.empty()) return true;
        if (!Skip("Z")) return ReadOffset(3);
        _offset = TimeSpan::Zero;
        return true;
      default:
        return Skip(part.text);
    }
  }

  bool Skip(std::string_view text) {
    if (!_text.starts_with(text)) return false;
    _text.remove_prefix(text.size());
    return true;
  }

  size_t CountDigits(size_t most) const {
    return std::min({_text.find_first_not_of("0123456789"), _text.size(), most});
  }

  bool ReadNumber(int32_t& number, size_t least, size_t most) {
    const size_t count = CountDigits(most);
    if (count < least) return false;
    ParseWhole(_text.substr(0, count), number);
    _text.remove_prefix(count);
    return true;
  }

  bool ReadFraction(size_t least, size_t most) {
    const size_t count = CountDigits(most);
    if (count < least) return false;
    std::string digits(_text.substr(0, count));
    digits.resize(7, '0');
    ParseWhole(digits, _fraction);
    _text.remove_prefix(count);
    return true;
  }

  template <size_t kCount>
  int32_t ReadName(const std::array<std::string, kCount>& names) {
    for (size_t i = 0; i < kCount; ++i) {
      if (!EqualsIgnoringCase(_text.substr(0, names[i].size()), names[i])) continue;
      _text.remove_prefix(names[i].size());
      return static_cast<int32_t>(i);
    }
    return -1;
  }

  bool ReadOffset(size_t count) {
    const bool behind = _text.starts_with('-');
    if (!behind && !_text.starts_with('+')) return false;
    _text.remove_prefix(1);
    int32_t hours = 0, minutes = 0;
    if (!ReadNumber(hours, count == 1 ? 1 : 2, 2)) return false;
    if (count > 2) {
      Skip(":");
      if (!ReadNumber(minutes, 2, 2)) return false;
    }
    if (hours > 14 || minutes > 59) return false;
    const TimeSpan offset(hours, minutes, 0);
    _offset = behind ? -offset : offset;
    return true;
  }

  std::string_view _text;
  int32_t _year = 1, _month = 1, _day = 1, _hour = 0, _minute = 0, _second = 0;
  int64_t _fraction = 0;
  std::optional<bool> _afternoon;
  std::optional<TimeSpan> _offset;
};

}  // namespace

std::string TimeSpan::ToText() const {
  const TimeSpan size = *this < Zero ? -*this : *this;
  std::string text = *this < Zero ? "-" : "";
  if (size.days() != 0) text += std::to_string(size.days()) + ".";
  AppendNumber(text, size.hours(), 2);
  text += ':';
  AppendNumber(text, size.minutes(), 2);
  text += ':';
  AppendNumber(text, size.seconds(), 2);
  if (const int64_t fraction = size.ticks() % kTicksPerSecond; fraction != 0) {
    text += '.';
    AppendNumber(text, fraction, 7);
  }
  return text;
}

std::string DateTime::ToText(std::string_view pattern) const {
  return ToText(pattern, Culture::Invariant());
}

std::string DateTime::ToText(std::string_view pattern, const Culture& culture) const {
  const DateFormat& names = culture.dateFormat();
  std::string standard;
  if (pattern.size() == 1) {
    standard = StandardPattern(pattern[0], names);
    pattern = standard;
  }
  const bool hasDay = pattern.find('d') != std::string_view::npos;
  std::string text;
  while (!pattern.empty()) AppendPart(text, TakePart(pattern), *this, names, hasDay);
  return text;
}

bool DateTime::Parse(std::string_view text, DateTime& date) {
  static constexpr std::string_view kUsual[] = {"yyyy-M-d",
                                                "yyyy-M-dTH:m:s.FFFFFFFK",
                                                "yyyy-M-d H:m:s.FFFFFFFK",
                                                "yyyy-M-dTH:mK",
                                                "yyyy-M-d H:mK",
                                                "M/d/yyyy",
                                                "M/d/yyyy H:m:s",
                                                "M/d/yyyy H:m",
                                                "M/d/yyyy h:m:s tt",
                                                "M/d/yyyy h:m tt",
                                                "yyyy/M/d",
                                                "yyyy/M/d H:m:s",
                                                "ddd, dd MMM yyyy HH:mm:ss 'GMT'"};
  return std::any_of(std::begin(kUsual), std::end(kUsual),
                     [&](std::string_view pattern) { return Parse(Trim(text), pattern, date); });
}

bool DateTime::Parse(std::string_view text, std::string_view pattern, DateTime& date) {
  Reader reader(text);
  return reader.Read(pattern) && reader.Finish(date);
}

}  // namespace engine
