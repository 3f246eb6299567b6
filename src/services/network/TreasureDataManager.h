#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"
#include "services/network/ZORPendingQueue.h"

namespace ZOR {

// The event pipeline to the maker's event service. It adds facts about the player to each event, and uploads events
// from time to time. While the component is disabled, events are collected but not uploaded.
class TreasureDataManager final : public engine::Component {
 public:
  // The populator adds facts about the player to each event.
  void Initialize(engine::Callback<ZORTypedEventParameters&> populator);
  bool IsInitialized() const { return _isInitialized; }
  // This setting is only reported to the service, as part of each event.
  void SetAnalyticsTrafficEnabled(bool enabled) { tdAnalyticsTrafficEnabledForSession = enabled; }

  // Adds facts about the player and the session to eventParams, and sends the event. Before Initialize is called,
  // events wait.
  void LogEvent(ZORTypedEventParameters& eventParams);
  void SendQueuedEvents();
  // Delays the next upload by at least this time.
  void ResetFlushTimeTo(float seconds) { eventFlushTimer = std::max(eventFlushTimer, seconds); }

  // The start of the player's very first session, in local time.
  engine::DateTime firstSessionDate() const { return _firstSessionDate; }
  void SaveData();
  void LoadData();

 protected:
  void OnFrame() override;

 private:
  bool _isInitialized = false;
  bool tdAnalyticsTrafficEnabledForSession = true;
  float eventFlushTimer = 0.0f;  // seconds until the next upload; 0 when none is planned
  engine::Callback<ZORTypedEventParameters&> dataPopulator;
  ZORPendingQueue<ZORTypedEventParameters> cachedEvents;
  engine::DateTime _firstSessionDate;
};

}  // namespace ZOR
