#pragma once

#include "care/ZORServiceDataCenter.h"

namespace ZOR {

// Adds the options of this game to what customer support is told.
class QuarrowServiceDataCenter final : public ZORServiceDataCenter {
 public:
  QuarrowServiceDataCenter() { PopulateServiceData(); }

 protected:
  void PopulateServiceData() override;
};

}  // namespace ZOR
