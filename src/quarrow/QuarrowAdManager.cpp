#include "quarrow/QuarrowAdManager.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowAdManager)

}  // namespace ZOR
