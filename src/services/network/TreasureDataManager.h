#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"
#include "services/network/ZORPendingQueue.h"

namespace ZOR {

// The pipeline that carries events to the maker's event service. It adds to each what the service must know of every
// one, and has them uploaded from time to time. Switched off, it only collects.
class TreasureDataManager final : public engine::Component {
 public:
  // The populator adds what every event says of the player.
  void Initialize(engine::Callback<ZORTypedEventParameters&> populator);
  bool IsInitialized() const { return _isInitialized; }
  // Only told to the service, which then knows where events come from.
  void SetAnalyticsTrafficEnabled(bool enabled) { tdAnalyticsTrafficEnabledForSession = enabled; }

  // Adds to the parameters. Until it is initialised, events wait.
  void LogEvent(ZORTypedEventParameters& eventParams);
  void SendQueuedEvents();
  // The next sending comes no earlier.
  void ResetFlushTimeTo(float seconds) { eventFlushTimer = std::max(eventFlushTimer, seconds); }

  // Of the player's first session ever, in local time.
  engine::DateTime firstSessionDate() const { return _firstSessionDate; }
  void SaveData();
  void LoadData();

 protected:
  void OnFrame() override;

 private:
  bool _isInitialized = false;
  bool tdAnalyticsTrafficEnabledForSession = true;
  float eventFlushTimer = 0.0f;  // nothing is scheduled at 0
  engine::Callback<ZORTypedEventParameters&> dataPopulator;
  ZORPendingQueue<ZORTypedEventParameters> cachedEvents;
  engine::DateTime _firstSessionDate;
};

}  // namespace ZOR
