#pragma once

#include <cstdint>
#include <string>

namespace ZOR::IntExtensions {

// "MCMXCIV"; empty for 0. Negative ones get a minus sign.
std::string ToRomanNumeral(int64_t argNum);

}  // namespace ZOR::IntExtensions
