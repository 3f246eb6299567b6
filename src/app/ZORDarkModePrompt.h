#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Offers dark mode at night.
class ZORDarkModePrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual bool hasShownDarkModePrompt() const = 0;
  virtual bool AttemptToShowDarkModeMessageBox(bool argIsDarkModeAvailable, bool argIsExistingUser) = 0;
};

}  // namespace ZOR
