#pragma once

#include "care/ZORHelpshiftProvider.h"

namespace ZOR {

// Customer support by chat, with data about this game. The settings button shows a badge when there is a new reply.
// This game doesn't use the class.
class QuarrowHelpShiftProvider final : public ZORHelpshiftProvider {
 protected:
  void OnStart() override;
  void ReceivedCustomerServiceResponseNotification(int32_t) override { UpdateBadging(true); }
  void ViewedResponse() override { UpdateBadging(false); }

 private:
  void UpdateBadging(bool isReplyWaiting);
};

}  // namespace ZOR
