#pragma once

#include "app/ZAVABTestManager.h"

namespace ZOR {

// The tests of this game. What follows for the game from its groups stands here, once it has some.
class QuarrowABTestManager final : public ZAVABTestManager {
 public:
  // Missing when the scene has a plain one.
  static engine::Ref<QuarrowABTestManager> gameInstance();
};

}  // namespace ZOR
