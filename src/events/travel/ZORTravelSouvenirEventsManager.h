#pragma once

#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class ZORTouchCardGroup;
class ZAVIMultiLayoutUI;

// A journey with a souvenir from each place.
class ZORTravelSouvenirEventsManager : public ZORSingletonManagerBehaviour<ZORTravelSouvenirEventsManager>,
                                       public virtual ZAVIDealEventManager,
                                       public virtual ZAVICloudSaveableAccountResettable {
 public:
  static bool IsFeatureAvailable() { return false; }
  virtual void OnCardsDragStarted(const ZORTouchCardGroup& argCards) = 0;
  virtual bool AttemptToShowEventExpiredPrompt() = 0;
  // One of its deals is in play, and its event isn't completed.
  virtual bool IsPlayingObjectiveDeal() const = 0;
  // For the event of an offer that is made meanwhile.
  virtual ZOREventParameters GetTravelEventsRVTreasureData() const = 0;
  // For analytics: how its event stands.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters) const = 0;
  // Its map, while there is one.
  virtual engine::Ref<ZAVIMultiLayoutUI> sagaMapScreen() const = 0;
  virtual bool AttemptToShowSouvenirNewFeaturePopup() = 0;
  // The aeroplane flies between the table and the map.
  virtual bool IsTransitionPlaying() const = 0;
  // Takes the tokens off the cards. Those that are kept for later go, too, when the event isn't played.
  virtual void RemoveAllTokens(bool argClearPool) = 0;
};

}  // namespace ZOR
