#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Shows new players the daily challenges.
class ZORDailyChallengesIntroPrompter : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual bool AttemptToShowDailyChallengeIntroPrompt() = 0;
};

}  // namespace ZOR
