#pragma once

#include "care/ZOREmailCustomerServiceProvider.h"

namespace ZOR {

// Adds data about this game to emails for customer support.
class QuarrowEmailCustomerServiceProvider final : public ZOREmailCustomerServiceProvider {
 public:
  void DoFirstUpdate() override;
};

}  // namespace ZOR
