#pragma once

#include "care/notifications/ZORNotificationPrompt.h"

namespace ZOR {

// Asks players who have reached all goals of a day whether they want reminders of new goals.
class ZORDailyGoalsNotificationPrompt final : public ZORNotificationPrompt {
 protected:
  ZORPrompt prompt() const override;
  bool CanTurnOn() const override;
  void OnShown(int32_t time) override;
  void OnDeclined() override;
  void OnAccepted(int32_t time) override;
};

}  // namespace ZOR
