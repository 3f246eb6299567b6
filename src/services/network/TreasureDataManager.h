#pragma once

#include <string>

#include "engine/core/Callback.h"
#include "engine/scene/Component.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

// The pipeline that carries events to the maker's event service.
class TreasureDataManager : public engine::Component {
 public:
  using OnSuccess = engine::Callback<>;
  using OnError = engine::Callback<const std::string&, const std::string&>;  // code, message

  // The populator adds what every event says of the player.
  virtual void Initialize(const std::string& defaultDatabase, const std::string& defaultTable,
                          engine::Callback<ZORTypedEventParameters&> populator) = 0;
  virtual bool IsInitialized() const = 0;
  virtual void SetAnalyticsTrafficEnabled(bool enabled) = 0;
  // Until it is initialised, events wait. It adds to the parameters.
  virtual void LogEvent(const std::string& database, const std::string& table, ZORTypedEventParameters& parameters,
                        OnSuccess onSuccess, OnError onError) = 0;
  virtual void SendQueuedEvents() = 0;
  // The next sending comes no earlier.
  virtual void ResetFlushTimeTo(float seconds) = 0;
  virtual void StartSession(const std::string& database, const std::string& table) = 0;
  virtual void EndSession(const std::string& database, const std::string& table) = 0;

  virtual std::string treasureDataUUID() const = 0;
  virtual std::string currentSessionID() const = 0;

  virtual void SaveData() = 0;
  virtual void LoadData() = 0;
};

}  // namespace ZOR
