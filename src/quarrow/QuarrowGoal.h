#pragma once

#include "goals/ZORGoal.h"

namespace ZOR {

// The goals of this game, as their files call them.
class QuarrowGoal final : public ZORGoal {};

}  // namespace ZOR
