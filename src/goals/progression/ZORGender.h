#pragma once

#include <cstdint>

#include "engine/core/EnumNames.h"

namespace ZOR {

// Whether the player's title shows in its female or its male form.
enum class ZORGender : int32_t { Unknown = 0, Female = 1, Male = 2 };

constexpr auto NamesOf(ZORGender) {
  using enum ZORGender;
  return engine::Names<ZORGender>({{"Unknown", Unknown}, {"Female", Female}, {"Male", Male}});
}

}  // namespace ZOR
