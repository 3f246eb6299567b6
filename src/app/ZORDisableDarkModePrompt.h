#pragma once

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// Offers to leave dark mode by day.
class ZORDisableDarkModePrompt : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual bool AttemptShowDisableDarkModeMessageBox(bool argIsDarkModeAvailable, bool argHasShownDarkModePrompt,
                                                    bool argIsDarkModeEnabled) = 0;
};

}  // namespace ZOR
