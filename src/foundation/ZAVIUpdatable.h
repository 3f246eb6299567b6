#pragma once

#include "foundation/ZORTimeVals.h"

namespace ZOR {

// Something that its owner advances once a frame. Whoever has nothing to do leaves an operation out.
class ZAVIUpdatable {
 public:
  virtual ~ZAVIUpdatable() = default;

  // Once, before the first update. When it throws, it runs again in the next frame from its start.
  virtual void DoFirstUpdate() {}
  virtual void DoUpdate(ZORTimeVals) {}
};

}  // namespace ZOR
