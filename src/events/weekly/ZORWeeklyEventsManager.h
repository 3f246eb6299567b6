#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// A goal that lasts a week.
class ZORWeeklyEventsManager : public ZORSingletonManagerBehaviour<ZORWeeklyEventsManager> {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual void OnAppResume() = 0;
  virtual bool AttemptToShowEndEventPrompt() = 0;
  virtual bool AttemptToShowStartupPrompt() = 0;
};

}  // namespace ZOR
