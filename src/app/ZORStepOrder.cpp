#include "app/ZORStepOrder.h"

#include "foundation/ZORLogger.h"

namespace ZOR {

void ZORSafeOrder::LogFailure(const char* step) {
  ZORLogger::LogException(step, "There was an exception in a step of the game");
}

}  // namespace ZOR
