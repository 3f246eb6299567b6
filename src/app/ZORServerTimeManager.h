#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The server's time, which players can't change.
class ZORServerTimeManager : public ZORSingletonManagerBehaviour<ZORServerTimeManager> {
 public:
  virtual engine::DateTime currentTime() const = 0;
  // Answers the server's time, and whether it could be asked.
  virtual void FetchLatestTime(engine::Callback<engine::DateTime, bool> argOnCompleted = nullptr) = 0;
  virtual void OnResume() = 0;
};

}  // namespace ZOR
