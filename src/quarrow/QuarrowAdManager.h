#pragma once

#include "services/ads/ZORAdManager.h"

namespace ZOR {

// The ads of this game are those of the framework.
class QuarrowAdManager final : public ZORAdManager {};

}  // namespace ZOR
