#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Tells the maker's privacy service what the player has decided.
class ZORUserDataRightsManager : public ZORSingletonManagerBehaviour<ZORUserDataRightsManager> {
 public:
  virtual bool CanRequestEmail() const = 0;
  virtual void UserAuthenticatedFromSocialManager(bool argSuccess) = 0;
};

}  // namespace ZOR
