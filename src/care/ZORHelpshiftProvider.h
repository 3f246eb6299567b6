#pragma once

#include <cstdint>

#include "engine/core/Callback.h"
#include "engine/core/Object.h"

namespace ZOR {

// The chat with customer support.
class ZORHelpshiftProvider : public engine::Object {
 public:
  static bool DeviceMeetsOSRequirements() { return false; }
  virtual void GetUnreadMessagesCount(engine::Callback<int32_t> argOnAnswered) = 0;
  virtual void ShowFaqs() = 0;
  virtual void ContactUs() = 0;
};

}  // namespace ZOR
