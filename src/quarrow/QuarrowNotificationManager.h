#pragma once

#include "care/ZORNotificationManager.h"

namespace ZOR {

// Says of what this game reminds: daily challenges, goals, and those who haven't been here for long.
class QuarrowNotificationManager final : public ZORNotificationManager {
 public:
  void OnWake() override;
};

}  // namespace ZOR
