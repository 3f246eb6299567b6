#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// The permission to track, on the phones that ask for it.
class ZORUserTrackingPopup : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual bool AttemptToShow(engine::Callback<> argOnDismissed, bool argShowPrePopup) = 0;
};

}  // namespace ZOR
