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

// The place where all events of the season stand side by side. The managers of the kinds stand below its object; it
// starts them, goes through them in each frame, and keeps what they keep. One that fails doesn't stop the others.
class ZOREventsHubManager : public ZORSingletonManagerBehaviour<ZOREventsHubManager>,
                            public virtual ZAVICloudSaveable,
                            public virtual ZAVICloudSaveableAccountResettable,
                            public virtual ZAVILinkHandler {
 public:
  using Event = std::shared_ptr<ZOREventInstance>;
  using Manager = engine::Ref<ZOREventManagerBase>;

  static bool IsFeatureAvailable() { return static_cast<bool>(instance()); }

  // --- All kinds ---

  const std::vector<Manager>& eventManagers() const { return _eventManagers; }
  std::vector<Event> GetActiveEvents() const;
  std::vector<Event> GetUpcomingEvents() const;
  // First what can be played, by its end; what the player has completed; and the next one to come.
  std::vector<Event> GetSortedListOfEventsForEventsHub() const;
  // Missing for the deals of no event.
  Manager GetEventManagerForDeal(const std::shared_ptr<ZORDealBase>& argDeal) const;
  bool IsDealAnEventDeal(const std::shared_ptr<ZORDealBase>& argDeal) const {
    return static_cast<bool>(GetEventManagerForDeal(argDeal));
  }
  // The kind whose own deals have that type. Missing when there is none, or it is switched off.
  engine::Ref<ZAVIDealEventManager> GetDealEventManager(ZORDealBaseType type) const;
  bool IsPlayingEvent() const;
  bool IsPlayingEvent(const ZOREventInstance& event) const;
  // The player picked it in the hub.
  void HandleEventSelected(const Event& event);

  // --- Whom events may interrupt ---

  // Of the kind whose event ends first.
  bool AttemptToShowStartupPrompt();
  // New players meet no prompts of events for a week, unless they have found one by themselves.
  bool ShouldSuppressEventPromptsForNewUsers() const {
    return AreFeaturesSuppressedByDate() && !_hasEventEverBeenAttempted;
  }
  bool ShouldSuppressAllEventPopups() const;
  bool AreFeaturesSuppressedByDate() const;
  // After a month.
  bool AreReducedPopupEnabled() const;
  bool hasEventEverBeenAttempted() const { return _hasEventEverBeenAttempted; }
  void MarkFirstEventEverHasBeenAttempted() { _hasEventEverBeenAttempted = true; }
  void RemoveEventLockoutForNewUsers();

  // Analytics hear how many badges the player has.
  void LogRewardEarnedAnalytics() const;
  bool ShouldBadgeRewardCollection() const;

  // Behind a label all four units, or the three that matter. The two that matter alone, or with what they are: "Begins
  // in 1d 18h". Results are written once, so no seconds stand still there.
  enum class TimeLeft : uint8_t { WithLabel, ForGarden, ForButton, ForCard, ForResults };
  static std::string GetTimeLeftString(const ZOREventInstance& event, TimeLeft style);

  // What customer support gives back, by name; each event takes what it knows. True when one did.
  bool HandleMultiRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters);

  // --- Screens: ZOREventsHubManager_Screens.cpp ---

  // One of the events began or ended, or is another one now.
  void HandleEventsHubEventsUpdated();
  enum class Entrance : uint8_t { Animated, Instant };  // instant where another screen of events closes over it
  void ShowEventsHub(Entrance entrance = Entrance::Animated, engine::Callback<> argOnClosed = nullptr);
  void DismissEventsHub(bool animated);
  bool IsEventsHubDisplayed() const;
  // The badges that the player has won, those of a year first. Without one that of the latest new badge, else this one.
  void ShowEventsRewardCollection(int32_t year = 0);
  void UpdateRewardsCollectionIconBadge();
  static void ShowEventsPrompt(ZOREventsPrompt prompt);
  // A link with the key "events" opens the hub.
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;

  // Missing while the table has none.
  engine::Ref<ZAVIPlayfieldButton> eventsPlayfieldButton() const;
  void UpdatePlayfieldButton();
  Event GetEventToShowOnPlayfieldButton() const;  // null when nothing is left to play
  static bool ShouldPlayfieldButtonMatchToolbarHeight(const ZORLayout& layout);
  // The board places it beside its own one; see there.
  void SetPlayfieldButtonHeight(float height);
  void BringEventsPlayfieldButtonToFront();
  void SendEventsPlayfieldButtonToBack();
  void ResetPlayfieldButtonVisualState();  // after something has flown into it
  engine::Ref<ZOREventsPlayfieldButtonElements> GetPlayfieldButtonElements() const;  // missing while it doesn't show
  // The bubble beside it, for whichever event has something to say.
  engine::Ref<ZORToastController> GetPlayfieldButtonToast();
  // Where rewards fly to. Missing while it doesn't show.
  engine::Ref<engine::RectTransform> GetPlayfieldButtonRectTransform() const;
  // The same, missing also where the button will hide.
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
  // Also those that couldn't start: what was saved of them changes, too.
  void ForEachManager(const char* what, const std::function<void(ZOREventManagerBase&)>& work);

  static constexpr float PLAYFIELD_BUTTON_LANDSCAPE_TOOLBAR_OVERLAP_RATIO = 1.3f;

  void HandleEventsHubCloseButtonPressed(const engine::Callback<>& onClosed);
  void ResetBadgeNewlyEarnedIndicators();
  void CreateEventsPlayfieldButton();

  // Set in the scene.
  engine::Ref<ZOREventCalendar> calendar;
  engine::Ref<ZORToastController> playfieldButtonToastTemplate;

  std::vector<Manager> _eventManagers;
  std::vector<Manager> runningManagers;                     // without those that couldn't start
  std::bitset<32> isFailing;                                // in each frame; logged once
  engine::Ref<ZOREventsHubController> eventsHubController;  // gone when its way out has ended
  engine::Ref<ZOREventsPlayfieldButtonController> _eventsPlayfieldButton;
  engine::Ref<ZORToastController> playfieldButtonToast;
  float playfieldButtonHeight = -1.0f;
  engine::DateTime suppressFeaturesDate;
  engine::DateTime eventSuppressFeatureInstallDate;
  bool useSuppressFeaturesDate = false;
  bool _hasEventEverBeenAttempted = false;
};

}  // namespace ZOR
