#pragma once

#include "engine/core/Object.h"
#include "engine/core/Ref.h"

namespace ZOR {

// Customer support by mail.
class ZOREmailCustomerServiceProvider : public engine::Object {
 public:
  static engine::Ref<ZOREmailCustomerServiceProvider> instance() { return nullptr; }
  virtual void DoFirstUpdate() = 0;
  virtual void ContactUs() = 0;
};

}  // namespace ZOR
