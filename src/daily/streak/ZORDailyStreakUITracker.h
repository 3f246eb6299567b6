#pragma once

#include "engine/scene/Component.h"

namespace ZOR {

// Shows the days of the present streak.
class ZORDailyStreakUITracker : public engine::Component {
 public:
  virtual void ConfigureUITracker(bool argAnimate) = 0;
};

}  // namespace ZOR
