#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Counts the days on which the player has played without a gap.
class ZORDailyStreakManager : public ZORSingletonManagerBehaviour<ZORDailyStreakManager> {};

}  // namespace ZOR
