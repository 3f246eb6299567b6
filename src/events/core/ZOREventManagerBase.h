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

class ZORDealBase;
class ZOREventsRewardCollectionRewardBase;
struct ZOREventsPrompt;
struct ZOREventsRewardCollectionData;
enum class ZORDealBaseType : int32_t;

// What all kinds of events have in common. A kind has one event at a time, each week; this class begins and ends them
// by the schedule, keeps them, and files those that are over. A kind adds what its event is: the class of its
// instances, its screen and its deals.
//
//   class ZORTravelEventsManager : public ZORSingletonManagerBehaviour<ZORTravelEventsManager, ZOREventManagerBase>
//
// Managers stand below the hub's object in the scene. The hub starts, updates, saves and loads them all. Those whose
// events have deals of their own derive from ZORObjectiveEventManagerBase.
class ZOREventManagerBase : public engine::Component,
                            public virtual ZAVIUpdatable,
                            public virtual ZAVISaveable,
                            public virtual ZAVICloudSaveable,
                            public virtual ZAVICloudSaveableAccountResettable,
                            public virtual ZAVILinkHandler {
 public:
  using Event = std::shared_ptr<ZOREventInstance>;

  // --- The events: one of each, or none ---

  const Event& activeEvent() const { return _activeEvent; }
  const Event& upcomingEvent() const { return _upcomingEvent; }
  const Event& expiredEvent() const { return _expiredEvent; }  // the last one that was on
  ZOREventArchiveCollection& eventArchiveCollection() const { return *_eventArchiveCollection; }
  ZOREventPopupSuppression& eventPopupSuppression() { return _eventPopupSuppression; }
  const ZOREventPopupSuppression& eventPopupSuppression() const { return _eventPopupSuppression; }

  engine::CallbackList<const Event&> onEventUpcoming;
  engine::CallbackList<const Event&> onEventStarted;
  engine::CallbackList<const Event&> onEventExpired;

  engine::Ref<ZOREventDefinitionSO> GetEventDefinitionById(int32_t argId) const;
  // The definition for the week in which an event begins. Missing when the kind rests in that week.
  enum class Purpose : uint8_t { Schedule, Badge };  // some definitions only serve the badges of past events
  engine::Ref<ZOREventDefinitionSO> GetEventDefinitionByDate(engine::DateTime start,
                                                             Purpose purpose = Purpose::Schedule) const;
  // The week of the year by the latest time that the game has seen, whatever players do to their clock.
  int32_t GetCurrentWeekIndex() const { return ZOREventSchedule::GetWeekIndexForDate(GetLatestDateTimeEver()); }

  // --- What a kind answers ---

  // Begins each key that the kind saves, and names it in the calendar: "TravelEvents".
  virtual std::string EVENTS_TYPE_PREFIX() const = 0;

  virtual bool IsFeatureEnabled() const { return isFeatureEnabled; }
  // There is one that the player can play now.
  virtual bool IsEventInProgress() const { return _activeEvent && !_activeEvent->IsEventCompleted(); }
  // The type of deals that belong to this kind alone. Invalid when ordinary deals feed it.
  virtual ZORDealBaseType GetEventDealType() const { return ZORDealBaseType{}; }
  virtual bool IsEventDeal(const ZORDealBase& argDeal) const;
  virtual bool IsPlayingEventDeal() const;
  virtual Event GetEventForCurrentDeal() const { return IsPlayingEventDeal() ? _activeEvent : nullptr; }
  // The kind's own screen. The entry point is for analytics.
  virtual void ShowEventView(const std::string& argEntryPoint) = 0;
  virtual bool IsEventViewDisplayed() const = 0;
  virtual bool ShouldHidePlayfieldButton() const { return IsEventViewDisplayed(); }
  virtual bool ShouldDismissEventsHubOnEventSelected() const { return true; }
  // The player has picked the event in the hub.
  virtual void HandleEventSelected() { ShowEventView("EventsHub"); }

  // Its screen if there is something to play, else the hub.
  void ShowEventViewOrHub(const std::string& argEntryPoint);
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;
  // The player has asked for the event from outside the game, or another device has.
  virtual void HandleLink(const PendingLink& link) { ShowEventViewOrHub("DeepLink"); }
  // Customer support gives back the badges of past weeks. Answers whether this kind was meant.
  virtual bool HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) {
    return false;
  }

  // The hub reads it from the calendar.
  void SetSchedule(const ZOREventSchedule& schedule) { _schedule = schedule; }

  int32_t GetNumRewardsEarned() const;  // events with a reward
  // Without the event that is on, though it may be archived already.
  ZOREventArchiveCollection::Archives GetPastEvents() const;
  int32_t SumPastEvents(const std::function<int32_t(const ZOREventArchive&)>& count) const;
  // For analytics: whether the player wants to hear of events.
  std::string GetEventPopupSetting() const;
  // What the player has won in the event that is on, and in those before it.
  void AddRewardCollectionData(std::vector<ZOREventsRewardCollectionData>& rewards) const;

  // --- Prompts: ZOREventManagerBase_Prompts.cpp ---

  // Shows a prompt when an event has begun, ends soon or is over. Answers whether it did.
  virtual bool AttemptToShowStartupPrompt() { return false; }
  virtual bool IsEventSuppressed() const;
  virtual bool CanShowNewEventPrompt() const;
  void PutOffNewEvent();
  // Shows the play menu unless a deal is in play, so that nobody is left at an empty table.
  static void ShowPlayMenuBetweenDeals();
  virtual bool CanShowEventEndingSoonPrompt() const;
  virtual bool CanShowEventExpiredPrompt() const;
  // Tells of an event that has ended before the player completed it. Answers whether the prompt came up.
  virtual bool AttemptToShowEventExpiredPrompt() { return false; }
  // The same for a player who is in the event at that moment, and may just have completed it.
  virtual bool TellOfEndedEvent() { return AttemptToShowEventExpiredPrompt(); }
  virtual void NewEventPromptPlayNowPressed();
  virtual void NewEventPromptTryLaterPressed();
  // Tells of the event that has begun. Its picture, the time that is left and the buttons, which lead to the two
  // operations above, are the same for all kinds.
  void ShowNewEventPrompt(ZOREventsPrompt prompt);
  void HandleEventPromptsCheckBoxToggle(bool isChecked) {
    _eventPopupSuppression.SetDoNotShowEventPromptsChecked(isChecked);
  }
  // True after a month of playing: there are fewer prompts then, and only for those who still play events.
  static bool ShouldTrackEngagement();
  static bool ShouldShowEventExpiredPromptAtStartup() { return !ShouldTrackEngagement(); }
  // Invites the player to save in the cloud, once. Kinds call it when the player has won something valuable.
  void AttemptToShowCloudSavePopup();

  // --- The manager's life ---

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

  // Asked at each start. A kind that is off has no events.
  virtual bool ShouldEnableFeature() const { return true; }
  // The key under which that answer is saved. Empty for kinds that are always on.
  virtual std::string FEATURE_ENABLED_KEY() const { return {}; }
  virtual std::string LATEST_DATE_TIME_EVER_KEY() const { return eventsTypePrefix + "LatestDateTimeEver"; }
  // The player is in the middle of it.
  bool HasUserStartedActiveEvent() const;

  // A new event for a period. Missing when the kind rests in that week.
  Event MakeEvent(const ZOREventSchedule::Period& period, Purpose purpose = Purpose::Schedule) const;

  virtual void ShowCloudSavePopup() {}

  // The base class tells listeners and the hub.
  virtual void HandleEventQueued(const Event& event);
  virtual void HandleEventStarted(const Event& event);
  virtual void HandleEventExpired(const Event& event);
  // The steps after a win lead on by themselves. An event that ends meanwhile closes nothing; these steps tell of the
  // end.
  virtual bool IsLeadingOn() const;
  // Closes what the player has open of an event that has ended, and its deal. Answers whether there was anything.
  virtual bool CloseExpiredEvent(const Event& event) { return false; }
  // Kinds call it when the player has completed the event.
  void HandleEventCompleted();
  // Closes the results of a deal whose event has ended, since their buttons lead nowhere now. Answers whether they were
  // open.
  static bool HandleExpiredEventResultScreen();

  // What is saved of the events. A kind whose files are older than this class has keys of its own.
  struct SavedEvents {
    Event upcoming;
    Event active;
    Event expired;
    ZOREventArchiveCollection::Archives archives;
  };
  virtual void SaveEvents(ZAVIStorageWriter& writer) const;
  virtual SavedEvents ReadEvents(ZAVIStorageReader& reader) const;

  // Takes over what the same event has reached on another device.
  virtual void MergeActiveEvent(const ZOREventInstance& cloud) { _activeEvent->MergeFrom(cloud); }
  // Takes over an event from another device that is over by now, even if it was still on when that device saved.
  virtual void MergeExpiredEvent(ZOREventInstance& cloud) { RecordEventArchive(cloud); }
  void RecordEventArchive(const ZOREventInstance& event);
  // Files so many past weeks as completed, the last one first, if a parameter of this name asks for them. Answers
  // whether it did.
  bool RestorePastEvents(const engine::Dictionary<std::string, std::string>& argParameters, std::string_view key,
                         const std::function<void(ZOREventInstance&)>& complete);
  // The same without the latest weeks.
  void RestoreEventWeeks(int32_t weeks, int32_t weeksOffset, const std::function<void(ZOREventInstance&)>& complete);
  // There were no events of this kind before that date.
  virtual engine::DateTime dateFeatureIntroduced() const { return {2023, 1, 1}; }
  // For kinds whose definitions have a Sunday as their id: the first of these Sundays.
  engine::DateTime GetFirstDefinitionDateTime() const;
  // For weeks before this kind was introduced. Another kind that was there in its place may restore them.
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
  engine::Ref<ZOREventsRewardCollectionRewardBase> rewardTemplate;  // of rewards that are no badges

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
