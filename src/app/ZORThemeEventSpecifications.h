#pragma once

#include "engine/assets/Asset.h"

namespace ZOR {

// The seasons of the year and their looks.
class ZORThemeEventSpecifications : public engine::Definition {};

}  // namespace ZOR
