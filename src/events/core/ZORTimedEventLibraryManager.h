#pragma once

#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// Everything that only lasts for a while.
class ZORTimedEventLibraryManager : public ZORSingletonBehaviour<ZORTimedEventLibraryManager> {
 public:
  virtual bool ShowStartupPrompts() = 0;
};

}  // namespace ZOR
