#pragma once

#include "services/ads/ZORAdManager.h"

namespace ZOR {

class QuarrowAdManager final : public ZORAdManager {};

}  // namespace ZOR
