#pragma once

#include "care/notifications/ZORNotificationPrompt.h"

namespace ZOR {

// Offers to remind the player of new goals, when all of a day's were reached.
class ZORDailyGoalsNotificationPrompt final : public ZORNotificationPrompt {
 protected:
  ZORPrompt prompt() const override;
  bool CanTurnOn() const override;
  void OnShown(int32_t time) override;
  void OnDeclined() override;
  void OnAccepted(int32_t time) override;
};

}  // namespace ZOR
