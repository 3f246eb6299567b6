#pragma once

#include "care/ZOREmailCustomerServiceProvider.h"

namespace ZOR {

// Support by mail with the report of this game.
class QuarrowEmailCustomerServiceProvider final : public ZOREmailCustomerServiceProvider {
 public:
  void DoFirstUpdate() override;
};

}  // namespace ZOR
