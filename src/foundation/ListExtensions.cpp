#include "foundation/ListExtensions.h"

#include "engine/core/Log.h"

namespace ZOR::ListExtensions {

void LogSwapOutOfRange(int64_t argFirstIndex, int64_t argSecondIndex) {
  engine::LogError("Index out of range while attempting to swap array entries, indices are: " +
                   std::to_string(argFirstIndex) + " and " + std::to_string(argSecondIndex));
}

}  // namespace ZOR::ListExtensions
