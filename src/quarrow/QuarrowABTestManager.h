#pragma once

#include "app/ZAVABTestManager.h"

namespace ZOR {

// The A/B tests of this game. What their groups change in the game belongs here; there is nothing yet.
class QuarrowABTestManager final : public ZAVABTestManager {
 public:
  // Null when the scene has a plain ZAVABTestManager.
  static engine::Ref<QuarrowABTestManager> gameInstance();
};

}  // namespace ZOR
