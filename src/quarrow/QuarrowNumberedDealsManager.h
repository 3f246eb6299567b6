#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Deals that players choose by their number.
class QuarrowNumberedDealsManager : public ZORSingletonManagerBehaviour<QuarrowNumberedDealsManager> {};

}  // namespace ZOR
