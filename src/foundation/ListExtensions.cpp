#include "foundation/ListExtensions.h"

#include "foundation/ZORLogger.h"

namespace ZOR::ListExtensions {

void LogSwapOutOfRange(int64_t argFirstIndex, int64_t argSecondIndex) {
  ZORLogger::LogErrorFormat("Index out of range while attempting to swap array entries, indices are: {0} and {1}",
                            argFirstIndex, argSecondIndex);
}

}  // namespace ZOR::ListExtensions
