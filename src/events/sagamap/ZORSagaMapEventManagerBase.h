#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "events/core/ZORObjectiveEventManagerBase.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "events/sagamap/ZORSagaMapEventInstance.h"
#include "foundation/ZORStringBackedAsset.h"
#include "services/network/AnalyticsServices.h"
#include "ui/framework/localisation/LocKey.h"

namespace engine {
class AudioClip;
}

namespace ZOR {

class ZAVIMultiLayoutUI;
class ZOREventsHubSagaMapDefinitions;
class ZOREventsHubSagaMapScreenController;
class ZOREventsHubSagaMapWorldSpaceController;
class ZORLazyLoadingDefinitions;
class ZORSagaMapLookConfigData;
class ZORSagaMapMusic;
struct ZOREventBadgeLook;

// The base of managers whose events are played on a map. Each won deal leads to the next level, past barriers and
// badges. A derived class says which deals come and how the map looks.
class ZORSagaMapEventManagerBase : public ZORObjectiveEventManagerBase {
 public:
  ZORSagaMapEventManagerBase();

  // Null when no event is active.
  engine::Ref<ZORSagaMapEventInstance> activeEvent() const;
  int32_t highestUnlockedLevel() const;  // 0 without an event

  bool IsPlayingObjectiveDeal() const { return IsPlayingEventDeal() && IsEventInProgress(); }
  void OnDealComplete() override;
  ZORDealBaseType GetEventDealType() const override { return words().dealType; }

  // --- The map: ZORSagaMapEventManagerBase_Map.cpp ---

  void ShowEventView(const std::string&) override { OpenMap(false); }
  bool ShowSagaMap(bool argShouldUnlockNextLevel) override;
  bool IsNextLevelBlocked() const override;
  bool AttemptToShowWhatBlocksNextDeal() override;
  bool IsEventViewDisplayed() const override;
  void HandleEventSelected() override;
  // Missing while no map is open.
  engine::Ref<ZAVIMultiLayoutUI> sagaMapScreen() const;
  // Deals the next level, or offers to open the barrier before it. argLocation tells analytics where the player asked
  // for the level.
  void PlayNextLevel(const std::string& argLocation);

  // --- Prompts: ZORSagaMapEventManagerBase_Prompts.cpp ---

  bool AttemptToShowStartupPrompt() override;
  bool AttemptToShowEventExpiredPrompt() override;
  bool TellOfEndedEvent() override;
  void NewEventPromptPlayNowPressed() override;

  // --- Analytics and customer support: ZORSagaMapEventManagerBase_Records.cpp ---

  int32_t GetNumDealsCompleted() const;
  // Values for analytics, which need an active event: a name such as "Mount Fuji-2026", the number of the level in play
  // or just won, and the number of levels up to the next barrier.
  std::string GetEventNameForAnalytics() const;
  int32_t GetEventDealNumberForAnalytics() const;
  int32_t GetNumDealsAvailable() const;
  // Values for analytics that are sent with a video offer. Empty when no event is active.
  ZORTypedEventParameters GetRVTreasureData() const;
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const;
  bool HandleRestoreParameters(const engine::Dictionary<std::string, std::string>& argParameters) override;

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  using Map = engine::Ref<ZOREventsHubSagaMapWorldSpaceController>;
  using MapScreen = engine::Ref<ZOREventsHubSagaMapScreenController>;
  using MapConfig = std::shared_ptr<ZORSagaMapLookConfigData>;

  // The names, templates and texts in which the kinds of events differ.
  using Template = ZORStringBackedAsset ZORLazyLoadingDefinitions::*;
  struct Words {
    ZORDealBaseType dealType;
    Template map = nullptr;  // if null, the derived class overrides mapTemplate
    Template mapScreen;
    std::string eventType;           // in analytics, such as "TravelEvent"
    std::string promptPrefix;        // each prompt's name in analytics begins with this
    std::string statistics;          // a part of names in analytics, such as "travel"
    std::string restoreKey;          // the key in links by which customer support gives back badges
    std::string offeredReward;       // in analytics, such as "free_travel_event_deals"
    std::string levelStartLocation;  // in analytics, for a video that is offered on the map
    std::string blockerLocation;     // in analytics, for a video that is offered in a prompt
    std::string blockerPicture = "Img_Popup_Icon_MessageBox_level-blocked";
    LocKey::ZOR beginTitle, beginText, endingSoonTitle, endingSoonText, endedTitle, endedText, notNow;
    LocKey::ZOR playLevel, unlockPath, isCompleted, blockerText, unlockNow;
    bool leadsOnAfterEnd = false;  // at the end of an event, a prompt leads to the next event instead of the hub
    bool canBeSilenced = true;     // the prompt of a new event has a box "don't show again"
    // When the player closes the prompt at the end of an event, the deal in play goes on. Otherwise the play menu
    // opens.
    bool endSparesDeal = false;
    bool mapHasOwnArrival = false;  // the map has its own sound for opening
    // True: the player is invited to save in the cloud after the first level. False: only after the first badge.
    bool invitesFromFirstLevel = false;
    // How analytics name what the player presses on the map.
    std::string playPressed = "ClickedEventMapPlay";
    std::string unlockPressed;  // the play button, while a barrier stands before the level
    std::string levelPressed = "ClickedEventCurrentLevelNode";
    std::string homePressed;
    std::string blockerPopup;
  };
  virtual const Words& words() const = 0;
  virtual const ZORStringBackedAsset& mapTemplate() const;
  // Describes the map of the active event. Called when the map opens.
  virtual MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const = 0;
  virtual std::shared_ptr<engine::AudioClip> GetMapMusic() const { return nullptr; }
  // The time at which a barrier opens by itself if the player reaches the barrier now.
  virtual engine::DateTime GetNextUnblockTime() const;
  // Whether a barrier can be opened even if no video can be shown.
  virtual bool OpensBarriersWithoutVideo() const { return false; }

  virtual std::string GetTimeLeftText(const ZOREventInstance& event) const;
  // Called when the map has opened or has changed to another level, before anything on the map moves.
  virtual void OnMapOpened(int32_t shownLevel) {}
  virtual ZOREventBadgeLook GetEarnedBadgeLook() const;
  // Celebrates the badge of the level that was just won. Then onCompleted leads on to the next level.
  virtual void ShowBadgeEarned(const engine::Callback<>& onCompleted);
  // Closes anything that lies over the map. Returns whether there was anything; if so, the pressed button does nothing
  // else.
  virtual bool CloseWhatLiesOverMap() { return false; }
  virtual void ShowPlayButton();
  void EnablePlayButton(bool isEnabled);
  // Leads from the hub or a prompt to the next deal. The player is asked first whether the deal in play may end.
  virtual void LeadToDeal();
  // Deal the next level, or open the map. Some events show an animation first, such as a flying airplane.
  virtual void BeginDeal();
  virtual void TravelToMap(bool unlocksNextLevel) { OpenMap(unlocksNextLevel); }

  void OpenMap(bool unlocksNextLevel);
  void DismissSagaMap() override;
  // Runs the action, which begins a level of the event. If the player has begun another deal, the player must agree
  // first.
  void WhenLevelMayBegin(const engine::Callback<>& action);
  virtual void ShowHub(bool withRewards);
  // Called when the player has seen the event's last badge on the map.
  virtual void ShowCompletedEvent();
  // Called when the event ended while the player was on the way to its map.
  void GoOnWithoutEvent();
  const Map& map() const { return _map; }
  const MapScreen& mapScreen() const { return _mapScreen; }
  const MapConfig& mapConfig() const { return _mapConfig; }

  Objective CreateDealObjective() const override;
  // Copies an objective from an event's list, and adds the goal that counts the player's progress. Remote parameters
  // can replace the objective by another one.
  Objective WithGoal(const Objective& listed) const;
  // Looks for a replacement in the remote parameters that are named after the objective's deal number.
  Objective GetReplacementByDealNumber(const ZORDealObjectiveBase& objective) const;

  // Gives an event the levels and barriers that new events have.
  std::shared_ptr<ZORSagaMapEventInstance> WithLevels(std::shared_ptr<ZORSagaMapEventInstance> event) const;
  Event CreateEventInstance(engine::Ref<ZOREventDefinitionSO> definition) const override;
  Event CreateEventInstance(ZOREventInstance::FindDefinition findDefinition) const override;
  const std::vector<int32_t>& GetBadgeLevels() const override;
  void MergeActiveEvent(const ZOREventInstance& cloud) override;
  static void CompleteEvent(ZOREventInstance& event);
  void ShowCloudSavePopup() override;

 private:
  void HandleAdParamsReady();
  void UpdateMusic();

  // --- After a win ---
  bool HasJustWonBadge() const;
  void UnlockNewLevel();
  void OnBadgeShown();
  void OnLevelUnlocked();

  // --- Buttons on the map ---
  void OnPlayPressed();
  void OnHomePressed();
  void OnLevelPressed(int32_t level);
  void ShowBlockerPrompt();
  void OnBarrierPaid();
  void OnBarrierLifted();

  // Set in the scene.
  int32_t defaultNumberOfNodes = 30;
  ZORSagaMapBlockerDefinition defaultBlockerDefinition;
  ZORStringBackedAsset sagaMapDefinitions;
  int32_t endingSoonPopupHoursLeft = 24;

  Map _map;
  MapScreen _mapScreen;
  MapConfig _mapConfig;
  std::shared_ptr<ZORSagaMapMusic> music;
};

}  // namespace ZOR
