#pragma once

#include "engine/core/DateTime.h"

namespace ZOR {

// Tells what day it is, to calendars and the like.
class ZAVITimeProvider {
 public:
  virtual ~ZAVITimeProvider() = default;
  virtual engine::DateTime currentTime() const = 0;
};

}  // namespace ZOR
