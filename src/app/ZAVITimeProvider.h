#pragma once

#include "engine/core/DateTime.h"

namespace ZOR {

// Tells calendars and similar views the current time.
class ZAVITimeProvider {
 public:
  virtual ~ZAVITimeProvider() = default;
  virtual engine::DateTime currentTime() const = 0;
};

}  // namespace ZOR
