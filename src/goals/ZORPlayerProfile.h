#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// How far the player has come.
class ZORPlayerProfile : public engine::Object, public virtual ZAVISaveable {};

}  // namespace ZOR
