// The services behind the analytics manager, as a game without them has them: what they are told is reported, and they
// know nothing of the player.

#include "engine/device/Reports.h"
#include "services/network/TreasureDataManager.h"
#include "services/network/ZORAppsFlyerManager.h"
#include "services/network/ZORFirebaseAnalyticsManager.h"

namespace ZOR {

namespace {

template <class Parameters>
engine::Json ToJson(const Parameters& parameters) {
  engine::Json json = engine::Json::Object();
  for (const auto& [name, value] : parameters) json.Set(name, value);
  return json;
}

class RecordedTreasureData final : public TreasureDataManager {
 public:
  void Initialize(const std::string&, const std::string&, engine::Callback<ZORTypedEventParameters&>) override {
    _isInitialized = true;
  }
  bool IsInitialized() const override { return _isInitialized; }
  void SetAnalyticsTrafficEnabled(bool) override {}
  void LogEvent(const std::string&, const std::string&, ZORTypedEventParameters& parameters, OnSuccess onSuccess,
                OnError) override {
    engine::Reports::Send("TreasureData", parameters["td_session_event"].AsText(), ToJson(parameters));
    onSuccess();
  }
  void SendQueuedEvents() override {}
  void ResetFlushTimeTo(float) override {}
  void StartSession(const std::string&, const std::string&) override {}
  void EndSession(const std::string&, const std::string&) override {}
  std::string treasureDataUUID() const override { return {}; }
  std::string currentSessionID() const override { return {}; }
  void SaveData() override {}
  void LoadData() override {}

 private:
  bool _isInitialized = false;
};
ENGINE_COMPONENT(RecordedTreasureData)

class RecordedFirebaseAnalytics final : public ZORFirebaseAnalyticsManager {
 public:
  void Initialize() override {}
  void LogEvent(std::string_view name, const ZORTypedEventParameters& parameters) override {
    engine::Reports::Send("Firebase", name, ToJson(parameters));
  }
  std::string instanceId() const override { return {}; }
};
ENGINE_COMPONENT(RecordedFirebaseAnalytics)

class RecordedAppsFlyer final : public ZORAppsFlyerManager {
 public:
  void Initialize() override { _isStarted = true; }
  bool isInitialized() const override { return _isStarted; }
  bool isStarted() const override { return _isStarted; }
  void StopSDK() override { _isStarted = false; }
  void LogEvent(std::string_view name, const ZOREventParameters& parameters) override {
    if (_isStarted) engine::Reports::Send("AppsFlyer", name, ToJson(parameters));
  }
  std::string GetAppsFlyerId() const override { return {}; }

 private:
  bool _isStarted = false;
};
ENGINE_COMPONENT(RecordedAppsFlyer)

}  // namespace

}  // namespace ZOR
