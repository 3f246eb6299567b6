#pragma once

#include <bitset>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/ZAVILinkHandler.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Ref.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZORSingletonManagerBehaviour.h"

namespace engine {
class RectTransform;
class Texture;
}  // namespace engine

namespace ZOR {

class ZAVIDealEventManager;
class ZORDealBase;
class ZOREventCalendar;
class ZOREventInstance;
class ZOREventManagerBase;
class ZOREventsHubController;
class ZOREventsPlayfieldButtonController;
class ZOREventsPlayfieldButtonElements;
class ZORToastController;
class ZORLayout;
struct ZOREventsPrompt;
enum class ZORDealBaseType : int32_t;

// Runs the hub, the screen where players find all current events. The managers of the events are children of this
// object, which starts, updates and saves them. If one manager fails, the others go on.
class ZOREventsHubManager : public ZORSingletonManagerBehaviour<ZOREventsHubManager>,
                            public virtual ZAVICloudSaveable,
                            public virtual ZAVICloudSaveableAccountResettable,
                            public virtual ZAVILinkHandler {
 public:
  using Event = std::shared_ptr<ZOREventInstance>;
  using Manager = engine::Ref<ZOREventManagerBase>;

  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }

  // --- The events ---

  const std::vector<Manager>& eventManagers() const { return _eventManagers; }
  std::vector<Event> GetActiveEvents() const;
  std::vector<Event> GetUpcomingEvents() const;
  // Events that can be played come first, ordered by their end. Then come completed events, and last the next event to
  // come.
  std::vector<Event> GetSortedListOfEventsForEventsHub() const;
  Manager GetEventManagerForDeal(const std::shared_ptr<ZORDealBase>& argDeal) const;
  bool IsDealAnEventDeal(const std::shared_ptr<ZORDealBase>& argDeal) const {
    return static_cast<bool>(GetEventManagerForDeal(argDeal));
  }
  // The manager whose events have deals of this type. Missing when there is none or when it is switched off.
  engine::Ref<ZAVIDealEventManager> GetDealEventManager(ZORDealBaseType type) const;
  bool IsPlayingEvent() const;
  bool IsPlayingEvent(const ZOREventInstance& event) const;
  void HandleEventSelected(const Event& event);

  // --- When events may show prompts ---

  // Shows the prompt of one event at most. Returns whether a prompt was shown.
  bool AttemptToShowStartupPrompt();
  // New players see no prompts of events for a week, unless they have already tried an event.
  bool ShouldSuppressEventPromptsForNewUsers() const {
    return AreFeaturesSuppressedByDate() && !_hasEventEverBeenAttempted;
  }
  bool ShouldSuppressAllEventPopups() const;
  bool AreFeaturesSuppressedByDate() const;
  // True when the game was installed more than a month ago.
  bool AreReducedPopupEnabled() const;
  bool hasEventEverBeenAttempted() const { return _hasEventEverBeenAttempted; }
  void MarkFirstEventEverHasBeenAttempted() { _hasEventEverBeenAttempted = true; }
  void RemoveEventLockoutForNewUsers();

  void LogRewardEarnedAnalytics() const;
  bool ShouldBadgeRewardCollection() const;

  enum class TimeLeft : uint8_t {
    WithLabel,   // "Time left 1d 18h 5m 30s"
    ForGarden,   // "Time left 1d 18h 5m"
    ForButton,   // "1d 18h", "18h 5m" or "5m 30s"
    ForCard,     // "Time left 1d 18h", or "Begins in 1d 18h"
    ForResults,  // "1d 18h" or "18h 5m", never with seconds
  };
  static std::string GetTimeLeftString(const ZOREventInstance& event, TimeLeft style);

  // Gives back what a link from customer support asks for. Returns whether any event knew one of the parameters.
  bool HandleMultiRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters);

  // --- Screens: ZOREventsHubManager_Screens.cpp ---

  // Called when an event begins, ends or changes.
  void HandleEventsHubEventsUpdated();
  enum class Entrance : uint8_t { Animated, Instant };  // Instant when the hub replaces another screen of events
  void ShowEventsHub(Entrance entrance = Entrance::Animated, engine::Callback<> argOnClosed = nullptr);
  void DismissEventsHub(bool animated);
  bool IsEventsHubDisplayed() const;
  // Shows the badges that the player has won in a year. 0 stands for the year of the latest new badge, or for the
  // current year when no badge is new.
  void ShowEventsRewardCollection(int32_t year = 0);
  void UpdateRewardsCollectionIconBadge();
  static void ShowEventsPrompt(ZOREventsPrompt prompt);
  // A link with the key "events" opens the hub.
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;

  // The events' button on the table. Missing until the button has been made.
  engine::Ref<ZAVIPlayfieldButton> eventsPlayfieldButton() const;
  void UpdatePlayfieldButton();
  Event GetEventToShowOnPlayfieldButton() const;  // null when nothing is left to play
  static bool ShouldPlayfieldButtonMatchToolbarHeight(const ZORLayout& layout);
  // See ZAVIPlayfieldButton::SetHeightOnTable.
  void SetPlayfieldButtonHeight(float height);
  void BringEventsPlayfieldButtonToFront();
  void SendEventsPlayfieldButtonToBack();
  void ResetPlayfieldButtonVisualState();  // called after a reward has flown to the button
  // Missing while the button is hidden.
  engine::Ref<ZOREventsPlayfieldButtonElements> GetPlayfieldButtonElements() const;
  // The bubble beside the events' button, in which events show short messages.
  engine::Ref<ZORToastController> GetPlayfieldButtonToast();
  // The place to which rewards fly. Missing while the button is hidden.
  engine::Ref<engine::RectTransform> GetPlayfieldButtonRectTransform() const;
  // The place to which rewards fly. Missing when the button is hidden or about to be hidden.
  static engine::Ref<engine::RectTransform> GetShownPlayfieldButtonRectTransform();
  bool ShouldShowPlayfieldButton() const;
  bool IsTableCovered() const;                                      // by the board of an event
  std::shared_ptr<engine::Texture> GetPlayfieldButtonIcon() const;  // missing without an event to show
  void RefreshPlayfieldButtonBadge();
  void HandlePlayfieldButtonPressed();

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;
  void ResetPlayerAccountData() override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  // Includes managers that couldn't start, since their saved data must be merged and reset, too.
  void ForEachManager(const char* what, const std::function<void(ZOREventManagerBase&)>& work);

  static constexpr float PLAYFIELD_BUTTON_LANDSCAPE_TOOLBAR_OVERLAP_RATIO = 1.3f;

  void HandleEventsHubCloseButtonPressed(const engine::Callback<>& onClosed);
  void ResetBadgeNewlyEarnedIndicators();
  void CreateEventsPlayfieldButton();

  // Set in the scene.
  engine::Ref<ZOREventCalendar> calendar;
  engine::Ref<ZORToastController> playfieldButtonToastTemplate;

  std::vector<Manager> _eventManagers;
  std::vector<Manager> runningManagers;  // the managers that could start
  std::bitset<32> isFailing;             // whether a manager failed in the last frame, so that an error is logged once
  engine::Ref<ZOREventsHubController> eventsHubController;  // missing while the hub is closed
  engine::Ref<ZOREventsPlayfieldButtonController> _eventsPlayfieldButton;
  engine::Ref<ZORToastController> playfieldButtonToast;
  float playfieldButtonHeight = -1.0f;
  engine::DateTime suppressFeaturesDate;
  engine::DateTime eventSuppressFeatureInstallDate;
  bool useSuppressFeaturesDate = false;
  bool _hasEventEverBeenAttempted = false;
};

}  // namespace ZOR
