#pragma once

#include <cstdint>

#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZAVIMultiLayoutUI;
enum class ZORObjectiveHeaderElementsObjectiveHeaderType : int32_t;

// A map for each holiday.
class ZORHolidayEventsManager : public ZORSingletonManagerBehaviour<ZORHolidayEventsManager>,
                                public virtual ZAVIDealEventManager,
                                public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  // Its deal took the place of one that the player had begun in the weekly event.
  virtual bool hasReplacedWeeklyEventsDealAfterMigration() const = 0;
  virtual void hasReplacedWeeklyEventsDealAfterMigration(bool hasReplaced) = 0;
  virtual int32_t GetNumDealsCompleted() const = 0;
  // Counts on from event to event.
  virtual int32_t GetCurrentWeekIndex() const = 0;
  virtual bool AttemptToShowEventExpiredPrompt() = 0;
  // One of its deals is in play, and its event isn't completed.
  virtual bool IsPlayingObjectiveDeal() const = 0;
  // For the event of an offer that is made meanwhile.
  virtual ZOREventParameters GetHolidayEventsRVTreasureData() const = 0;
  // For analytics: how its event stands.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const = 0;
  virtual ZORObjectiveHeaderElementsObjectiveHeaderType GetHeaderTypeForCurrentObjective() const = 0;
  // Its map, while there is one.
  virtual engine::Ref<ZAVIMultiLayoutUI> sagaMapScreen() const = 0;
};

}  // namespace ZOR
