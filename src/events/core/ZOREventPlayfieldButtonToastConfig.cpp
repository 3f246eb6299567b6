#include "events/core/ZOREventPlayfieldButtonToastConfig.h"

#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubManager.h"

namespace ZOR {

bool ZOREventPlayfieldButtonToastConfig::IsStillValid() const {
  return owner && owner->IsFeatureEnabled() && owner->IsEventInProgress();
}

engine::Ref<ZORToastController> ZOREventPlayfieldButtonToastConfig::GetToastInstance() {
  return ZOREventsHubManager::instance()->GetPlayfieldButtonToast();
}

}  // namespace ZOR
