#include "events/core/ZOREventKinds.h"

#include "events/core/ZOREventsHubManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"

namespace ZOR {

std::vector<engine::Ref<ZOREventManagerBase>> AllEventManagers() {
  std::vector<engine::Ref<ZOREventManagerBase>> managers;
  if (const auto weekly = Available<ZORWeeklyEventsManager>()) managers.push_back(weekly);
  if (const auto hub = Available<ZOREventsHubManager>()) {
    for (const auto& manager : hub->eventManagers()) {
      if (manager && manager->IsFeatureEnabled()) managers.push_back(manager);
    }
  }
  return managers;
}

}  // namespace ZOR
