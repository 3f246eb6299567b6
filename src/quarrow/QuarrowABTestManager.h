#pragma once

#include "app/ZAVABTestManager.h"

namespace ZOR {

// Code for this game's A/B tests belongs here. There is none yet.
class QuarrowABTestManager final : public ZAVABTestManager {
 public:
  // Null when the scene has a plain ZAVABTestManager.
  static engine::Ref<QuarrowABTestManager> gameInstance();
};

}  // namespace ZOR
