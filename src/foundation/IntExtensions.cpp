#include "foundation/IntExtensions.h"

namespace ZOR::IntExtensions {

std::string ToRomanNumeral(int64_t argNum) {
  static constexpr const char* kHundreds[] = {"", "C", "CC", "CCC", "CD", "D", "DC", "DCC", "DCCC", "CM"};
  static constexpr const char* kTens[] = {"", "X", "XX", "XXX", "XL", "L", "LX", "LXX", "LXXX", "XC"};
  static constexpr const char* kOnes[] = {"", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"};
  if (argNum < 0) return "-" + ToRomanNumeral(-argNum);
  return std::string(static_cast<size_t>(argNum / 1000), 'M') + kHundreds[argNum / 100 % 10] + kTens[argNum / 10 % 10] +
         kOnes[argNum % 10];
}

}  // namespace ZOR::IntExtensions
