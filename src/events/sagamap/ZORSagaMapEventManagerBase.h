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

// The kinds of events that are played on a map: each won deal leads one level further, past barriers, to badges. This
// class leads the player from the hub to the map, on to the deals and back. A kind says which deals come, how its map
// looks, and what happens there when a badge is won.
class ZORSagaMapEventManagerBase : public ZORObjectiveEventManagerBase {
 public:
  ZORSagaMapEventManagerBase();

  // Missing while no event is on.
  engine::Ref<ZORSagaMapEventInstance> activeEvent() const;
  int32_t highestUnlockedLevel() const;  // 0 without an event

  // One of its deals is in play, and its event isn't completed.
  bool IsPlayingObjectiveDeal() const { return IsPlayingEventDeal() && IsEventInProgress(); }
  void OnDealComplete() override;
  ZORDealBaseType GetEventDealType() const override { return words().dealType; }

  // --- The map: ZORSagaMapEventManagerBase_Map.cpp ---

  void ShowEventView(const std::string&) override { OpenMap(false); }
  bool ShowSagaMap(bool argShouldUnlockNextLevel) override;
  bool IsNextLevelBlocked() const;
  bool AttemptToShowWhatBlocksNextDeal() override;
  bool IsEventViewDisplayed() const override;
  void HandleEventSelected() override;
  // Missing while no map is open.
  engine::Ref<ZAVIMultiLayoutUI> sagaMapScreen() const;
  // Deals the next level, or offers to lift the barrier before it. Where it was asked for is for analytics.
  void PlayNextLevel(const std::string& argLocation);

  // --- What it tells the player: ZORSagaMapEventManagerBase_Prompts.cpp ---

  bool AttemptToShowStartupPrompt() override;
  bool AttemptToShowEventExpiredPrompt() override;
  bool TellOfEndedEvent() override;
  void NewEventPromptPlayNowPressed() override;

  // --- What others ask and give back: ZORSagaMapEventManagerBase_Records.cpp ---

  int32_t GetNumDealsCompleted() const;
  // These are for analytics, and need an event: "Mount Fuji-2026", the level that was just won or is played, and how
  // many are open before the next barrier.
  std::string GetEventNameForAnalytics() const;
  int32_t GetEventDealNumberForAnalytics() const;
  int32_t GetNumDealsAvailable() const;
  // For the event of an offer that is made meanwhile. Empty without one.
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

  // What tells the kinds apart: their deals, their templates, and what they say.
  using Template = ZORStringBackedAsset ZORLazyLoadingDefinitions::*;
  struct Words {
    ZORDealBaseType dealType;
    Template map = nullptr;  // else see mapTemplate
    Template mapScreen;
    std::string eventType;           // for analytics: "TravelEvent"
    std::string promptPrefix;        // of the prompts' names
    std::string statistics;          // in the names of its figures: "travel"
    std::string restoreKey;          // by which support gives back its badges
    std::string offeredReward;       // behind a barrier: "free_travel_event_deals"
    std::string levelStartLocation;  // where that is offered: on the map,
    std::string blockerLocation;     // and in the prompt
    std::string blockerPicture = "Img_Popup_Icon_MessageBox_level-blocked";
    LocKey::ZOR beginTitle, beginText, endingSoonTitle, endingSoonText, endedTitle, endedText, notNow;
    LocKey::ZOR playLevel, unlockPath, isCompleted, blockerText, unlockNow;
    bool leadsOnAfterEnd = false;        // from the end of one event to the next one's level, else to the hub
    bool canBeSilenced = true;           // the prompt of a new event has a box for that
    bool endSparesDeal = false;          // who puts off its prompt goes on with the deal in play, else to the play menu
    bool mapHasOwnArrival = false;       // it has a sound of its own for its opening
    bool invitesFromFirstLevel = false;  // to save in the cloud, else with the first badge
    // What analytics hear of the map. Where a name is missing, nothing is sent or the usual one.
    std::string playPressed = "ClickedEventMapPlay";
    std::string unlockPressed;  // the same button before a barrier
    std::string levelPressed = "ClickedEventCurrentLevelNode";
    std::string homePressed;
    std::string blockerPopup;
  };
  virtual const Words& words() const = 0;
  virtual const ZORStringBackedAsset& mapTemplate() const;
  // How the map of the event that is on looks. It is asked for when the map opens.
  virtual MapConfig CreateSagaMapConfigData(Map map, engine::Ref<ZOREventsHubSagaMapDefinitions> definitions) const = 0;
  virtual std::shared_ptr<engine::AudioClip> GetMapMusic() const { return nullptr; }
  // When a barrier opens by itself for a player who gets there now.
  virtual engine::DateTime GetNextUnblockTime() const;
  // Whoever can't be shown a video gets past a barrier all the same.
  virtual bool OpensBarriersWithoutVideo() const { return false; }

  // The text on the map that tells how much time is left.
  virtual std::string GetTimeLeftText(const ZOREventInstance& event) const;
  // The map is there, or at another level, and nothing on it moves yet.
  virtual void OnMapOpened(int32_t shownLevel) {}
  // The badge that the player has just won.
  virtual ZOREventBadgeLook GetEarnedBadgeLook() const;
  // A badge was won on the level before. Whatever shows it calls back, and the way goes on.
  virtual void ShowBadgeEarned(const engine::Callback<>& onCompleted);
  // What lies over the map goes before its buttons do anything else. Answers whether there was something.
  virtual bool CloseWhatLiesOverMap() { return false; }
  virtual void ShowPlayButton();
  void EnablePlayButton(bool isEnabled);
  // From the hub and from prompts. Who comes to the map first is asked there whether the deal in play may end.
  virtual void LeadToDeal();
  // From the hub, from prompts and from victories: what comes between them and the deal or the map.
  virtual void BeginDeal();
  virtual void TravelToMap(bool unlocksNextLevel) { OpenMap(unlocksNextLevel); }

  void OpenMap(bool unlocksNextLevel);
  void DismissSagaMap() override;
  // A deal of a goal isn't given up without a question.
  void WhenGoalsDealMayEnd(const engine::Callback<>& action);
  virtual void ShowHub(bool withRewards);
  // The player has seen the last badge on the map.
  virtual void ShowCompletedEvent();
  // The event ended while the player was on the way to it.
  void GoOnWithoutEvent();
  const Map& map() const { return _map; }
  const MapScreen& mapScreen() const { return _mapScreen; }
  const MapConfig& mapConfig() const { return _mapConfig; }

  Objective CreateDealObjective() const override;
  // A copy of the listed objective, or of the one that replaces it, with the goal that the deal is to reach.
  Objective WithGoal(const Objective& listed) const;
  // For kinds in which remote parameters name the deal that gets another objective, or whose number changes.
  Objective GetReplacementByDealNumber(const ZORDealObjectiveBase& objective) const;

  // As events begin now.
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

  // --- Its buttons ---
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
