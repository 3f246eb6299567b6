#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Asks the player to take part in a survey.
class ZORSurveyPrompter : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual bool AttemptToShowSurveyPrompt() = 0;
};

}  // namespace ZOR
