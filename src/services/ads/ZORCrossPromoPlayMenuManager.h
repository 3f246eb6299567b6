#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// The maker's other games in the play menu.
class ZORCrossPromoPlayMenuManager : public ZORSingletonManagerBehaviour<ZORCrossPromoPlayMenuManager> {};

}  // namespace ZOR
