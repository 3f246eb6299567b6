#pragma once

#include "foundation/ZORTimeVals.h"

namespace ZOR {

// Something that its owner advances once a frame.
class ZAVIUpdatable {
 public:
  virtual ~ZAVIUpdatable() = default;

  // Once, before the first update. When it throws, it runs again in the next frame from its start.
  virtual void DoFirstUpdate() = 0;
  virtual void DoUpdate(ZORTimeVals argTimeVals) = 0;
};

}  // namespace ZOR
