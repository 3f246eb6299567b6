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

// Sends analytics events to all services that are named and switched on. Events that a remote list blocks are dropped.
// Logging never fails:
//
//   ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::START, {{"Games", "12"}});
class ZORAnalyticsManager : public ZORSingletonManagerBehaviour<ZORAnalyticsManager> {
 public:
  // --- Events ---

  static void LogEvent(AnalyticsServices argServices, std::string_view argEventName,
                       const ZOREventParameters& argParameters = {});
  static void LogEventWithTypedParameters(AnalyticsServices argServices, std::string_view argEventName,
                                          const ZORTypedEventParameters& argParameters);
  // Reports the start or end of a deal to the maker's event service, and also to Firebase if
  // shouldSendFirebaseDealEvents returns true.
  static void LogDealEvent(std::string_view argEventName, const ZOREventParameters& argParameters);
  virtual bool shouldSendFirebaseDealEvents() const { return true; }  // always in this game

  // Report that a prompt was shown, and which of its buttons was pressed. The versions with argAdditionalParameters
  // send only to the maker's event service, even if there are no parameters.
  static void FirePopupShownEvent(std::string_view argPopupName);
  static void FirePopupShownEvent(std::string_view argPopupName, const ZOREventParameters& argAdditionalParameters);
  static void FirePopupClickedEvent(std::string_view argPopupName, std::string_view argOptionName);
  static void FirePopupClickedEvent(std::string_view argPopupName, std::string_view argOptionName,
                                    const ZOREventParameters& argAdditionalParameters);

  // Each of these functions sends an event to a single service.
  void LogTreasureDataEvent(ZORTypedEventParameters argParameters);
  void LogFirebaseAnalyticsEvent(std::string_view argEventName, const ZORTypedEventParameters& argParameters = {});
  void LogAppsFlyerEvent(std::string_view argEventName, const ZOREventParameters& argParameters = {});

  // Whether all of these services are enabled. False for an empty list.
  bool AreAnalyticsServicesEnabled(std::initializer_list<AnalyticsServices> argServices) const;
  virtual bool ShouldFilterOutEvent(std::string_view argEventName) const;

  // Both functions upload the events that wait for the maker's event service.
  void SendQueuedEvents();
  void SendExpensiveEventsImmediate();
  // Uploads are stopped while the game needs the processor for animations. Events are still collected.
  void StartSendingExpensiveEvents();
  void StopSendingExpensiveEvents();

  // Called with each event that was sent to the maker's event service or to AppsFlyer.
  static engine::PerGame<engine::Callback<std::string_view, AnalyticsServices, const ZORTypedEventParameters&>>
      OnAnalyticsEventLogged;

  // --- Ids of the player and the device ---

  // The ad campaign that brought the player, and the place where its ad was shown.
  std::string uaCampaign;
  std::string uaSource;

  // The attribution library also reports the player's campaign, sometimes only days later. Callbacks run when the
  // campaign is reported, or at once if that has already happened.
  void HandleAppsFlyerConversionData(const std::string& status, const std::string& mediaSource,
                                     const std::string& campaign);
  void RegisterOnAppsFlyerConversionDataReceivedCB(engine::Callback<> argCallback);

  // Empty until the phone has reported the id.
  const std::string& advertisingID() const { return _advertisingID; }
  bool advertisingTrackingLimited() const { return _advertisingTrackingLimited; }
  void RefreshAdvertisingIDAsync(engine::Callback<> argOnReady);
  // Calls back at once if the id is known.
  void AddCallbackForAdvertisingIdFetched(engine::Callback<> argOnReady);

  // Always empty, since the event service has its own ids (see KSESManager).
  std::string GetTreasureDataUUID() const { return {}; }
  std::string GetTreasureDataSessionID() const { return {}; }
  bool TreasureDataIsInitialized() const;
  std::string GetFirebaseAnalyticsID() const;
  std::string GetAppsFlyerId() const;
  bool IsAppsFlyerInitialized() const;
  bool IsAppsFlyerStarted() const;
  void StopAppsFlyerSDK();
  // Reports that the player now has an id for all apps of the maker. Further calls do nothing.
  void LogAppsFlyerOneTimeEventForKSID();
  bool appsFlyerKSIDEventSent() const { return _appsFlyerKSIDEventSent; }

  // Returns "notreachable", "mobile" or "wireless".
  static std::string GetConnectionType();
  // Copies parameters under new names. argConversionKeys maps the names in argSource to the names in argResult.
  static ZOREventParameters ConvertParameters(const ZORTypedEventParameters& argSource,
                                              const ZOREventParameters& argConversionKeys,
                                              ZOREventParameters argResult = {});

  // --- Milestones: ZORAnalyticsManager_Milestones.cpp ---

  // Reports that the player has come back on certain days after the installation, such as the third or seventh.
  void FireDailyAnalyticsEvents(const ZORTimeSpan& timeSinceInstall);
  // Report what players do in their first two days. A remote parameter decides which of these events are sent.
  void FireGamesPlayedEvent(int32_t gamesPlayed);
  void FireGamesWonEvent();
  void FireDailyChallengeOptInEvent();
  void FireDailyChallengeCrownCompletedEvent(int32_t jeweledCrownsEarned);
  const std::shared_ptr<ZORConversionValueAnalytics>& conversionAnalytics() const { return _conversionAnalytics; }

  // --- For the app root ---

  // Triggered once, when the services are ready.
  engine::CallbackList<> onSDKsInitialized;

  void OnAppPause();
  void OnAppResume();

  void DoFirstUpdate() override;
  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void Fields(engine::FieldVisitor& fields) override;

  // Called by the phone.
  void OnDeviceAdvertisingId(const std::string& argId);

 protected:
  void OnWake() override;

  virtual void InitializeSDKManagers();
  // Adds facts about the player to an event for the maker's event service. See ZORAnalyticsManager_Player.cpp.
  virtual void PopulatePlayerData(ZORTypedEventParameters& argParameters);
  virtual std::unique_ptr<ZORConversionValueAnalytics> CreateConversionAnalytics() const;
  virtual ZOREventParameters GetPopupShownParams(std::string_view argPopupName) const;
  virtual ZOREventParameters GetPopupClickedParams(std::string_view argPopupName, std::string_view argOptionName) const;

  // Events that this game doesn't send, unless a remote list allows them.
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
  std::set<std::string, std::less<>> milestonesSent;  // saved keys of the reported milestones
  std::string EHMIEventFlags;                         // a digit for each early milestone; 1 if it is to be reported
  int32_t eventSequenceNumber = 0;

  int32_t sessionHasChangedCounter = 0;
  std::string lastKnownSessionID;

  // Remote switches. The values of the last run are used until new ones arrive.
  bool treasureDataEnabled = true;
  bool treasureDataTrafficEnabled = true;
  bool firebaseAnalyticsEnabled = true;
  bool appsFlyerEnabled = true;
};

}  // namespace ZOR
