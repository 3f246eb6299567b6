#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Tells that the crowns of a month can soon no longer be won.
class ZORDailyChallengeMonthExpirationNotification : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual bool AttemptToShow() = 0;
};

}  // namespace ZOR
