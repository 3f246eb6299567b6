#pragma once

#include "app/ZORUserSettings.h"

namespace ZOR {

// The player's options, with those that only this game has.
class QuarrowUserSettings : public ZORUserSettings {
 public:
  // The Aces start anywhere instead of in the first column.
  virtual bool hardModeEnabled() const = 0;
};

}  // namespace ZOR
