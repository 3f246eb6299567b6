#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells players who only drag cards that a tap will do.
class ZORTapMovePrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual void StartTrackingIfNeeded() = 0;
  virtual void TrackGameDealt() = 0;
  virtual bool AttemptToShow() = 0;
};

}  // namespace ZOR
