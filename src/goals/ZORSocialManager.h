#pragma once

#include "engine/core/Callback.h"
#include "foundation/ZORSingletonBehaviour.h"

namespace ZOR {

// The phone's own games service.
class ZORSocialManager : public ZORSingletonBehaviour<ZORSocialManager> {
 public:
  virtual bool socialEnabled() const = 0;
  // Answers whether the player is signed in. A silent one shows nothing.
  virtual void AuthenticateUser(engine::Callback<bool> argOnCompleted, bool argIsSilent) = 0;
};

}  // namespace ZOR
