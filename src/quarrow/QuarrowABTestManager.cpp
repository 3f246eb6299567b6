#include "quarrow/QuarrowABTestManager.h"

namespace ZOR {

ENGINE_COMPONENT(QuarrowABTestManager)

engine::Ref<QuarrowABTestManager> QuarrowABTestManager::gameInstance() {
  const auto tests = instance();
  return tests ? dynamic_cast<QuarrowABTestManager*>(tests.get()) : nullptr;
}

}  // namespace ZOR
