#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Opens what a link that launched the app leads to.
class ZORLinkManager : public ZORSingletonManagerBehaviour<ZORLinkManager> {
 public:
  // A link may have waited for that.
  virtual void OnViewDismissed() = 0;
};

}  // namespace ZOR
