#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Looks that are fetched from the maker.
class ZORDynamicContentManager : public ZORSingletonManagerBehaviour<ZORDynamicContentManager> {
 public:
  virtual bool AttemptToShowDlcPromo() = 0;
};

}  // namespace ZOR
