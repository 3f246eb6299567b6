#pragma once

#include "goals/ZORGoal.h"

namespace ZOR {

// The files of this game's goals use this class name.
class QuarrowGoal final : public ZORGoal {};

}  // namespace ZOR
