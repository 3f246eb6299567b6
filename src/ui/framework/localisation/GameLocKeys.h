#pragma once

#include "ui/framework/localisation/LocKey.h"

namespace ZOR::LocKey {

#define LOC_KEY(name, hash) name = hash,

enum class Game : int32_t {
  INVALID_KEY = 0,
#include "GameLocKeys.inc"
};

#undef LOC_KEY

}  // namespace ZOR::LocKey
