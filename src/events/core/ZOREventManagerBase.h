#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/ZAVILinkHandler.h"
#include "engine/core/Callback.h"
#include "engine/core/Dictionary.h"
#include "engine/scene/Component.h"
#include "events/core/ZOREventArchive.h"
#include "events/core/ZOREventInstance.h"
#include "events/core/ZOREventPopupSuppression.h"
#include "events/core/ZOREventSchedule.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace ZOR {

class ZAVIWinningSequence;
class ZORDealBase;
class ZOREventsRewardCollectionRewardBase;
class ZORResultsController;
struct ZOREventsPrompt;
struct ZOREventsRewardCollectionData;
enum class ZORDealBaseType : int32_t;

// The base of the managers of all kinds of events. Each kind has one event a week, which this class begins and ends by
// the schedule, saves, and archives. A derived class adds the event's screen and deals.
//
//   class ZORTravelEventsManager : public ZORSingletonManagerBehaviour<ZORTravelEventsManager, ZOREventManagerBase>
//
// In the scene the managers stand below ZOREventsHubManager, which starts, updates and saves them. Managers whose
// events have their own deals derive from ZORObjectiveEventManagerBase.
class ZOREventManagerBase : public engine::Component,
                            public virtual ZAVIUpdatable,
                            public virtual ZAVISaveable,
                            public virtual ZAVICloudSaveable,
                            public virtual ZAVICloudSaveableAccountResettable,
                            public virtual ZAVILinkHandler {
 public:
  using Event = std::shared_ptr<ZOREventInstance>;
  using WinningSequences = std::vector<std::shared_ptr<ZAVIWinningSequence>>;

  // --- The events of this kind; each of the three may be missing ---

  const Event& activeEvent() const { return _activeEvent; }
  const Event& upcomingEvent() const { return _upcomingEvent; }
  const Event& expiredEvent() const { return _expiredEvent; }
  ZOREventArchiveCollection& eventArchiveCollection() const { return *_eventArchiveCollection; }
  ZOREventPopupSuppression& eventPopupSuppression() { return _eventPopupSuppression; }
  const ZOREventPopupSuppression& eventPopupSuppression() const { return _eventPopupSuppression; }

  engine::CallbackList<const Event&> onEventUpcoming;
  engine::CallbackList<const Event&> onEventStarted;
  engine::CallbackList<const Event&> onEventExpired;

  engine::Ref<ZOREventDefinitionSO> GetEventDefinitionById(int32_t argId) const;
  enum class Purpose : uint8_t { Schedule, Badge };  // Badge also finds events that are never held again
  // The definition for the week in which an event begins. Missing when this kind has no event in that week.
  engine::Ref<ZOREventDefinitionSO> GetEventDefinitionByDate(engine::DateTime start,
                                                             Purpose purpose = Purpose::Schedule) const;
  // The current week of the year. Setting the clock back doesn't change the week.
  int32_t GetCurrentWeekIndex() const { return ZOREventSchedule::GetWeekIndexForDate(GetLatestDateTimeEver()); }

  // --- For derived classes to override ---

  // The name of this kind in the calendar of events, such as "TravelEvents". Each saved key begins with this name.
  virtual std::string EVENTS_TYPE_PREFIX() const = 0;

  virtual bool IsFeatureEnabled() const { return isFeatureEnabled; }
  virtual bool IsEventInProgress() const { return _activeEvent && !_activeEvent->IsEventCompleted(); }
  // The type of the deals that belong to these events. Invalid when ordinary deals count for the events.
  virtual ZORDealBaseType GetEventDealType() const { return ZORDealBaseType{}; }
  virtual bool IsEventDeal(const ZORDealBase& argDeal) const;
  virtual bool IsPlayingEventDeal() const;
  virtual Event GetEventForCurrentDeal() const { return IsPlayingEventDeal() ? _activeEvent : nullptr; }
  // Opens the event's own screen. The entry point is for analytics.
  virtual void ShowEventView(const std::string& argEntryPoint) = 0;
  virtual bool IsEventViewDisplayed() const = 0;
  virtual bool ShouldHidePlayfieldButton() const { return IsEventViewDisplayed(); }
  virtual bool ShouldDismissEventsHubOnEventSelected() const { return true; }
  virtual void HandleEventSelected() { ShowEventView("EventsHub"); }

  // Opens the event's screen if there is something to play, otherwise the list of all events.
  void ShowEventViewOrHub(const std::string& argEntryPoint);
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;
  virtual void HandleLink(const PendingLink& link) { ShowEventViewOrHub("DeepLink"); }
  // Gives back the badges of past weeks when a link from customer support asks for them. Returns whether the link meant
  // this kind of event.
  virtual bool HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) {
    return false;
  }

  // Called by ZOREventsHubManager, which reads the schedule from the calendar of events.
  void SetSchedule(const ZOREventSchedule& schedule) { _schedule = schedule; }

  int32_t GetNumRewardsEarned() const;  // the number of events in which the player has earned a reward
  // All archived events except the active one, which may be archived already.
  ZOREventArchiveCollection::Archives GetPastEvents() const;
  int32_t SumPastEvents(const std::function<int32_t(const ZOREventArchive&)>& count) const;
  // For analytics: whether the player wants to hear of events.
  std::string GetEventPopupSetting() const;
  // Adds what the player has won in the active event and in past events.
  void AddRewardCollectionData(std::vector<ZOREventsRewardCollectionData>& rewards) const;

  // --- What players see of an event around a deal: ZORGameLogic calls these functions of all kinds of events ---

  // Called when the cards of a new deal are in place.
  virtual void ShowToastForNewDeal() {}
  // Adds the steps after a win that show what the win has brought for the event.
  virtual void AddWinningSequences(WinningSequences& sequences) {}
  // Shows the event in the middle of the results. Returns false if the win doesn't concern the event.
  virtual bool ConfigureResultsCenterpiece(ZORResultsController& results) { return false; }
  // Adds a part to the results, beside whatever is in their middle.
  virtual void ConfigureResultsScreen(ZORResultsController& results) {}

  // --- Prompts: ZOREventManagerBase_Prompts.cpp ---

  // Shows a prompt when an event has begun, ends soon or is over. Returns whether a prompt was shown.
  virtual bool AttemptToShowStartupPrompt() { return false; }
  virtual bool IsEventSuppressed() const;
  virtual bool CanShowNewEventPrompt() const;
  void PutOffNewEvent();
  // Shows the play menu unless a deal is in play, so that nobody is left at an empty table.
  static void ShowPlayMenuBetweenDeals();
  virtual bool CanShowEventEndingSoonPrompt() const;
  virtual bool CanShowEventExpiredPrompt() const;
  // Tells the player that an event has ended before it was completed. Returns whether a prompt was shown.
  virtual bool AttemptToShowEventExpiredPrompt() { return false; }
  // Called when an event ends while the player is in it. Returns whether a prompt was shown.
  virtual bool TellOfEndedEvent() { return AttemptToShowEventExpiredPrompt(); }
  virtual void NewEventPromptPlayNowPressed();
  virtual void NewEventPromptTryLaterPressed();
  // Tells the player that an event has begun. The event's picture, the time that is left and the two buttons are added
  // to the prompt here.
  void ShowNewEventPrompt(ZOREventsPrompt prompt);
  void HandleEventPromptsCheckBoxToggle(bool isChecked) {
    _eventPopupSuppression.SetDoNotShowEventPromptsChecked(isChecked);
  }
  // True when the game was installed more than a month ago. From then on there are fewer prompts, and only for players
  // who still play events.
  static bool ShouldTrackEngagement();
  static bool ShouldShowEventExpiredPromptAtStartup() { return !ShouldTrackEngagement(); }
  // Invites the player to save in the cloud, but only once. Called when the player has won something valuable.
  void AttemptToShowCloudSavePopup();

  // --- Starting, updating and saving ---

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override { SaveMyData(writer); }
  void ResetPlayerAccountData() override;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

  // Ends, begins and queues events as the clock says. Runs once a second, and earlier when an event is over.
  void CheckEventsStatus();
  const ZOREventSchedule& schedule() const { return _schedule; }
  engine::DateTime GetLatestDateTimeEver() const { return latestDateTimeEver.ToLocalTime(); }
  virtual Event CreateEventInstance(engine::Ref<ZOREventDefinitionSO> definition) const = 0;
  virtual Event CreateEventInstance(ZOREventInstance::FindDefinition findDefinition) const = 0;
  virtual std::shared_ptr<ZOREventRewardsStatus> CreateRewardsStatus() const {
    return engine::Make<ZOREventRewardsStatus>();
  }

  // Whether this kind of event is switched on. Checked at each start of the game.
  virtual bool ShouldEnableFeature() const { return true; }
  // The key under which the answer of ShouldEnableFeature is saved. Empty for kinds of events that are always on.
  virtual std::string FEATURE_ENABLED_KEY() const { return {}; }
  virtual std::string LATEST_DATE_TIME_EVER_KEY() const { return eventsTypePrefix + "LatestDateTimeEver"; }
  bool HasUserStartedActiveEvent() const;

  // Makes a new event for a period. Null when this kind has no event in that week.
  Event MakeEvent(const ZOREventSchedule::Period& period, Purpose purpose = Purpose::Schedule) const;

  virtual void ShowCloudSavePopup() {}

  // Overrides must call the base class, which tells listeners and the hub.
  virtual void HandleEventQueued(const Event& event);
  virtual void HandleEventStarted(const Event& event);
  virtual void HandleEventExpired(const Event& event);
  // Whether the steps after a win are running. These steps lead the player to the next screen, so an event that ends
  // meanwhile closes nothing.
  virtual bool IsLeadingOn() const;
  // Closes the screens and the deal of an event that has ended. Returns whether any were open.
  virtual bool CloseExpiredEvent(const Event& event) { return false; }
  // Derived classes call this when the player has completed the event.
  void HandleEventCompleted();
  // Closes the results of a deal whose event has ended, since their buttons lead nowhere. Returns whether the results
  // were open.
  static bool HandleExpiredEventResultScreen();

  // All events of this kind as they are saved. A derived class can save them under other keys.
  struct SavedEvents {
    Event upcoming;
    Event active;
    Event expired;
    ZOREventArchiveCollection::Archives archives;
  };
  virtual void SaveEvents(ZAVIStorageWriter& writer) const;
  virtual SavedEvents ReadEvents(ZAVIStorageReader& reader) const;

  virtual void MergeActiveEvent(const ZOREventInstance& cloud) { _activeEvent->MergeFrom(cloud); }
  // Archives an event that another device has saved and that is over.
  virtual void MergeExpiredEvent(ZOREventInstance& cloud) { RecordEventArchive(cloud); }
  void RecordEventArchive(const ZOREventInstance& event);
  // Archives the events of past weeks as completed. The number of weeks is the value of the parameter with this key.
  // Returns false without such a parameter.
  bool RestorePastEvents(const engine::Dictionary<std::string, std::string>& argParameters, std::string_view key,
                         const std::function<void(ZOREventInstance&)>& complete);
  // Archives the events of past weeks as completed, but skips the latest weeksOffset weeks.
  void RestoreEventWeeks(int32_t weeks, int32_t weeksOffset, const std::function<void(ZOREventInstance&)>& complete);
  // There were no events of this kind before this date.
  virtual engine::DateTime dateFeatureIntroduced() const { return {2023, 1, 1}; }
  // The date of the first definition, for kinds of events whose definitions have a date as their id.
  engine::DateTime GetFirstDefinitionDateTime() const;
  // Restores badges for past weeks in which another kind of event took place instead of this kind.
  virtual void RestoreWeeksBeforeFeature(int32_t weeks, int32_t weeksOffset) {}

 private:
  struct Slot {
    const char* countKey;
    const char* prefix;
    Event SavedEvents::*event;
  };
  static const Slot SLOTS[3];

  static constexpr float UPDATE_INTERVAL = 1.0f;

  void UpdateFeatureAvailability();
  void LeaveExpiredEvent(const Event& event);
  void UpdateLatestDateTimeEver();
  void DropWhatIsInvalid();
  void CheckForExpiredEvents();
  void CheckForActiveEvents();
  void CheckForUpcomingEvents();
  Event LoadEvent(ZAVIStorageReader& reader, const std::string& prefix) const;
  std::shared_ptr<ZOREventArchiveCollection> CreateArchiveCollection() const;

  // Set in the scene.
  engine::Ref<ZOREventDefinitionCollectionSO> eventDefinitionCollection;
  engine::Ref<ZOREventsRewardCollectionRewardBase> rewardTemplate;  // for rewards that aren't badges

  ZOREventSchedule _schedule;
  std::string eventsTypePrefix;
  std::shared_ptr<ZOREventArchiveCollection> _eventArchiveCollection;
  ZOREventPopupSuppression _eventPopupSuppression;
  bool isFeatureEnabled = true;
  bool hasShownCloudSavePopup = false;
  Event _activeEvent;
  Event _upcomingEvent;
  Event _expiredEvent;
  engine::DateTime latestDateTimeEver;  // in UTC, since local time goes back when the player travels west
  float timeSinceCheck = 0.0f;
};

}  // namespace ZOR
