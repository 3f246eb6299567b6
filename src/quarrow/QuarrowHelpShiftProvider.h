#pragma once

#include "care/ZORHelpshiftProvider.h"

namespace ZOR {

// Support by chat with the report of this game. A new reply shows as a badge on the settings button.
class QuarrowHelpShiftProvider final : public ZORHelpshiftProvider {
 protected:
  void OnStart() override;
  void ReceivedCustomerServiceResponseNotification(int32_t) override { UpdateBadging(true); }
  void ViewedResponse() override { UpdateBadging(false); }

 private:
  void UpdateBadging(bool isReplyWaiting);
};

}  // namespace ZOR
