#include "quarrow/QuarrowEmailCustomerServiceProvider.h"

#include "quarrow/QuarrowServiceDataCenter.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowEmailCustomerServiceProvider)

void QuarrowEmailCustomerServiceProvider::DoFirstUpdate() {
  serviceDataCenter = std::make_unique<QuarrowServiceDataCenter>();
}

}  // namespace ZOR
