#include "app/AreAnimationsReduced.h"

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"

namespace ZOR {

bool AreAnimationsReduced() {
  return ZORGameManagerBase::instance()->baseSettings().isReducedAnimationsEnabled;
}

}  // namespace ZOR
