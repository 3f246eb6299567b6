#pragma once

#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

// Small games beside the cards.
class ZORBrainTrainingEventsManager : public ZORSingletonManagerBehaviour<ZORBrainTrainingEventsManager> {};

}  // namespace ZOR
