#pragma once

#include <cstdint>
#include <string>

namespace ZOR::IntExtensions {

// "MCMXCIV" for 1994; empty for 0. Negative numbers get a minus sign.
std::string ToRomanNumeral(int64_t argNum);

}  // namespace ZOR::IntExtensions
