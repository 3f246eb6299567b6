#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Asks the player to fetch a newer version.
class ZORUpdateAppPrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual bool AttemptToShow() = 0;
};

}  // namespace ZOR
