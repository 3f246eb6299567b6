#pragma once

#include <cstdint>

#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZAVIMultiLayoutUI;

// A journey from place to place.
class ZORTravelEventsManager : public ZORSingletonManagerBehaviour<ZORTravelEventsManager>,
                               public virtual ZAVIDealEventManager,
                               public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual int32_t GetNumDealsCompleted() const = 0;
  virtual bool AttemptToShowEventExpiredPrompt() = 0;
  // One of its deals is in play, and its event isn't completed.
  virtual bool IsPlayingObjectiveDeal() const = 0;
  // For the event of an offer that is made meanwhile.
  virtual ZOREventParameters GetTravelEventsRVTreasureData() const = 0;
  // For analytics: how its event stands.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const = 0;
  // Its map, while there is one.
  virtual engine::Ref<ZAVIMultiLayoutUI> sagaMapScreen() const = 0;
};

}  // namespace ZOR
