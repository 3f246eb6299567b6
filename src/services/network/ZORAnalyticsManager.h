#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/PerGame.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "services/network/AnalyticsServices.h"

namespace ZOR {

class TreasureDataManager;
class ZORAppsFlyerManager;
class ZORConversionValueAnalytics;
class ZORFirebaseAnalyticsManager;
class ZORTimeSpan;

// The one entry for analytics events: it drops those that remote lists block and hands the others to each service that
// is named and switched on. Logging never fails, and does nothing where there is no analytics manager:
//
//   ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::START, {{"Games", "12"}});
class ZORAnalyticsManager : public ZORSingletonManagerBehaviour<ZORAnalyticsManager> {
 public:
  // --- Events ---

  static void LogEvent(AnalyticsServices argServices, std::string_view argEventName,
                       const ZOREventParameters& argParameters = {});
  static void LogEventWithTypedParameters(AnalyticsServices argServices, std::string_view argEventName,
                                          const ZORTypedEventParameters& argParameters);
  // Of deals that begin and end: to the event pipeline, and to Firebase unless a game leaves them out there.
  static void LogDealEvent(std::string_view argEventName, const ZOREventParameters& argParameters);
  virtual bool shouldSendFirebaseDealEvents() const { return true; }

  // Every prompt reports that it was shown, and which of its buttons was pressed. What has parameters of its own, even
  // none this time, goes to the event pipeline only.
  static void FirePopupShownEvent(std::string_view argPopupName);
  static void FirePopupShownEvent(std::string_view argPopupName, const ZOREventParameters& argAdditionalParameters);
  static void FirePopupClickedEvent(std::string_view argPopupName, std::string_view argOptionName);
  static void FirePopupClickedEvent(std::string_view argPopupName, std::string_view argOptionName,
                                    const ZOREventParameters& argAdditionalParameters);

  // To one service only.
  void LogTreasureDataEvent(ZORTypedEventParameters argParameters);
  void LogFirebaseAnalyticsEvent(std::string_view argEventName, const ZORTypedEventParameters& argParameters = {});
  void LogAppsFlyerEvent(std::string_view argEventName, const ZOREventParameters& argParameters = {});

  // All of them; false for none.
  bool AreAnalyticsServicesEnabled(std::initializer_list<AnalyticsServices> argServices) const;
  virtual bool ShouldFilterOutEvent(std::string_view argEventName) const;

  // Sends what the event pipeline holds.
  void SendQueuedEvents();
  void SendExpensiveEventsImmediate();
  // While the game needs the processor for itself, the pipeline only collects.
  void StartSendingExpensiveEvents();
  void StopSendingExpensiveEvents();

  // Sees each event that went to the pipeline or to attribution.
  static engine::PerGame<engine::Callback<std::string_view, AnalyticsServices, const ZORTypedEventParameters&>>
      OnAnalyticsEventLogged;

  // --- Who plays ---

  // The campaign that brought the player, and where it ran, as a link has told.
  std::string uaCampaign;
  std::string uaSource;

  // Attribution tells the same, maybe days later. Callbacks that are registered after that run at once.
  void HandleAppsFlyerConversionData(const std::string& status, const std::string& mediaSource,
                                     const std::string& campaign);
  void RegisterOnAppsFlyerConversionDataReceivedCB(engine::Callback<> argCallback);

  // Empty until the device told it.
  const std::string& advertisingID() const { return _advertisingID; }
  bool advertisingTrackingLimited() const { return _advertisingTrackingLimited; }
  void RefreshAdvertisingIDAsync(engine::Callback<> argOnReady);
  // At once when it is known.
  void AddCallbackForAdvertisingIdFetched(engine::Callback<> argOnReady);

  // The pipeline has no ids of its own any more: the event service counts.
  std::string GetTreasureDataUUID() const { return {}; }
  std::string GetTreasureDataSessionID() const { return {}; }
  bool TreasureDataIsInitialized() const;
  std::string GetFirebaseAnalyticsID() const;
  std::string GetAppsFlyerId() const;
  bool IsAppsFlyerInitialized() const;
  bool IsAppsFlyerStarted() const;
  void StopAppsFlyerSDK();
  // Reports, once ever, that the player's id is known.
  void LogAppsFlyerOneTimeEventForKSID();
  bool appsFlyerKSIDEventSent() const { return _appsFlyerKSIDEventSent; }

  // "notreachable", "mobile" or "wireless".
  static std::string GetConnectionType();
  // Adds to the result what the source has under the first name of each pair, under its second name.
  static ZOREventParameters ConvertParameters(const ZORTypedEventParameters& argSource,
                                              const ZOREventParameters& argConversionKeys,
                                              ZOREventParameters argResult = {});

  // --- Milestones: ZORAnalyticsManager_Milestones.cpp ---

  // Once a day. Some days after the install are reported, if the player comes on them.
  void FireDailyAnalyticsEvents(const ZORTimeSpan& timeSinceInstall);
  // What players do in their first two days, as far as remote parameters ask for it.
  void FireGamesPlayedEvent(int32_t gamesPlayed);
  void FireGamesWonEvent();
  void FireDailyChallengeOptInEvent();
  void FireDailyChallengeCrownCompletedEvent(int32_t jeweledCrownsEarned);
  const std::shared_ptr<ZORConversionValueAnalytics>& conversionAnalytics() const { return _conversionAnalytics; }

  // --- For the app root ---

  // Run once, as soon as the services are up.
  engine::CallbackList<> onSDKsInitialized;

  void OnAppPause();
  void OnAppResume();

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

  // The phone's side calls it with the answer.
  void OnDeviceAdvertisingId(const std::string& argId);

 protected:
  void OnWake() override;

  virtual void InitializeSDKManagers();
  // Adds what every event of the pipeline says of the player: ZORAnalyticsManager_Player.cpp.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters);
  virtual std::unique_ptr<ZORConversionValueAnalytics> CreateConversionAnalytics() const;
  virtual ZOREventParameters GetPopupShownParams(std::string_view argPopupName) const;
  virtual ZOREventParameters GetPopupClickedParams(std::string_view argPopupName, std::string_view argOptionName) const;

  // Names that a game never sends unless a remote list allows them.
  std::vector<std::string> defaultBlockedAnalyticsEvents;

 private:
  struct PlayerField;

  bool IsEnabled(AnalyticsServices service) const;
  void Disable(AnalyticsServices service);
  void RequestAdvertisingID(engine::Callback<> argOnReady);
  void OnAdParamsReady();
  void CountSession();
  void SaveMilestones(ZAVIStorageWriter& argWriter);
  void LoadMilestones(ZAVIStorageReader& argReader);
  bool ShouldSendEventsForEHMI(size_t eventIndex) const;

  // Set in the scene.
  engine::Ref<TreasureDataManager> treasureDataManager;
  engine::Ref<ZORFirebaseAnalyticsManager> firebaseAnalyticsManager;
  engine::Ref<ZORAppsFlyerManager> appsFlyerManager;

  std::string _advertisingID;
  bool _advertisingTrackingLimited = false;
  bool isAdvertisingIDReady = false;
  engine::CallbackList<> onAdvertisingInfoReady;

  AnalyticsServices enabledServices = AnalyticsServices::All;
  std::vector<std::string> remoteAllowedAnalyticsEvents;
  std::vector<std::string> remoteBlockedAnalyticsEvents;

  std::string appsFlyerStatus;
  std::string appsFlyerMediaSource;
  std::string appsFlyerCampaign;
  bool hasReceivedAppsFlyerConversionData = false;
  bool _appsFlyerKSIDEventSent = false;
  engine::CallbackList<> onAppsFlyerConversionDataReceived;

  std::shared_ptr<ZORConversionValueAnalytics> _conversionAnalytics;
  std::set<std::string, std::less<>> milestonesSent;  // under their saved keys
  std::string EHMIEventFlags;                         // a digit for each event, 1 for those that are wanted
  int32_t eventSequenceNumber = 0;

  int32_t sessionHasChangedCounter = 0;
  std::string lastKnownSessionID;

  // Remote switches. Those of the last run hold until new ones arrive.
  bool treasureDataEnabled = true;
  bool treasureDataTrafficEnabled = true;
  bool firebaseAnalyticsEnabled = true;
  bool appsFlyerEnabled = true;
};

}  // namespace ZOR
