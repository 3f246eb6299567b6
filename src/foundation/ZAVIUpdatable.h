#pragma once

#include "foundation/ZORTimeVals.h"

namespace ZOR {

// An object that its owner updates in each frame.
class ZAVIUpdatable {
 public:
  virtual ~ZAVIUpdatable() = default;

  // Runs once, before the first update. When it throws, it runs again from its start in the next frame.
  virtual void DoFirstUpdate() {}
  virtual void DoUpdate(ZORTimeVals) {}
};

}  // namespace ZOR
