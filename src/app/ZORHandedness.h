#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// The hand that holds the phone: buttons move to its side.
enum class ZORHandedness : int32_t { Left = -1, Right = 1 };

constexpr auto NamesOf(ZORHandedness) {
  return engine::Names<ZORHandedness>({{"Left", ZORHandedness::Left}, {"Right", ZORHandedness::Right}});
}

}  // namespace ZOR
