#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Object.h"
#include "foundation/ZAVISaveable.h"

namespace ZOR {

// What its message box says.
struct ZORAppRaterMessageBoxConfig {
  std::string mainText;
};

// Asks the player to rate the game, now and then.
class ZORAppRater : public engine::Object, public virtual ZAVISaveable {
 public:
  virtual ZORAppRaterMessageBoxConfig& messageBoxConfig() = 0;
  virtual void SetupWithListOfPromptDays(int32_t argDaysBetweenPrompts, int32_t argDaysBetweenCycles,
                                         const std::vector<int32_t>& argPromptDays) = 0;
  virtual void PrepareRaterIfNeeded() = 0;
  virtual bool Show() = 0;
};

}  // namespace ZOR
