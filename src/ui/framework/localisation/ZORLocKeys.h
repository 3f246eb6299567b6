#pragma once

#include "ui/framework/localisation/LocKey.h"

namespace ZOR::LocKey {

#define LOC_KEY(name, hash) name = hash,

enum class ZOR : int32_t {
  INVALID_KEY = 0,
#include "ZORLocKeys.inc"
};

#undef LOC_KEY

}  // namespace ZOR::LocKey
