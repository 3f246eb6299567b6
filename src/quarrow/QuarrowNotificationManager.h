#pragma once

#include "care/ZORNotificationManager.h"

namespace ZOR {

// Defines which notifications this game sends, for example to players who haven't played for a long time.
class QuarrowNotificationManager final : public ZORNotificationManager {
 public:
  void OnWake() override;
};

}  // namespace ZOR
