#pragma once

#include "care/notifications/ZORNotificationPrompt.h"

namespace ZOR {

// Asks players whether they want reminders of the daily challenges.
class ZORDailyChallengeNotificationPrompt final : public ZORNotificationPrompt {
 protected:
  ZORPrompt prompt() const override;
  bool CanTurnOn() const override;
  void OnShown(int32_t time) override;
  void OnAccepted(int32_t time) override;
};

}  // namespace ZOR
