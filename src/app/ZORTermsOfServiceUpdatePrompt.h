#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells the player that the terms have changed.
class ZORTermsOfServiceUpdatePrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual void OnFreshInstall() = 0;
  virtual void OnAdParamsReady() = 0;
  virtual bool AttemptToShow() = 0;
};

}  // namespace ZOR
