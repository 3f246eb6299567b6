#pragma once

#include "care/ZORServiceDataCenter.h"

namespace ZOR {

// Adds this game's settings to the data for customer support.
class QuarrowServiceDataCenter final : public ZORServiceDataCenter {
 public:
  QuarrowServiceDataCenter() { PopulateServiceData(); }

 protected:
  void PopulateServiceData() override;
};

}  // namespace ZOR
