#include "foundation/ZORSingletonBehaviour.h"

#include "foundation/ZORLogger.h"

namespace ZOR {

void LogSecondSingleton() {
  ZORLogger::LogError("Singleton object already exists!");
}

}  // namespace ZOR
