#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "events/core/ZORTimedEventManagerBase.h"
#include "events/weekly/ZORCommunityEventDefinitionLibrary.h"
#include "events/weekly/ZORCommunityEventScreens.h"
#include "events/weekly/ZORCommunityEventServerManager.h"

namespace ZOR {

class ZORCommunityEventData;

enum class ZORCommunityEventPopupType : int32_t {
  None = 0,
  Choice = 1,  // the player chooses a theme
  StartingSoon = 2,
  TimeToPlay = 3,
  Hub = 4,
  End = 5,
  RewardUnlocked = 6,
};

// Manages community events, in which the wins of all players count together and bring everybody new looks, such as card
// backs. Without the address of a server there are no such events.
class ZORCommunityEventManager final : public ZORTimedEventManagerBase {
 public:
  using Data = std::shared_ptr<ZORCommunityEventData>;
  using PopupType = ZORCommunityEventPopupType;

  ZORCommunityEventAudioHooks audioHooks;  // set in the scene

  const Data& activeEvent() const { return _activeEvent; }
  const std::vector<Data>& eventList() const { return _eventList; }
  bool IsCurrentlyParticipatingInPlayableEvent() const;

  // --- What players do in the popups ---

  // Called when the player has chosen a theme. Rewards that were reached before the choice aren't announced.
  void OnVariantChosen(const std::string& variantId);
  // Called when the player has seen that the event is over. The player then gets the card faces, card backs and
  // backgrounds of all themes.
  void MarkDidSeeEventEndPopup();
  void ShowHub();
  bool ShowNextUnlockedPopupIfNeeded();
  // Shows the next popup that the player hasn't seen yet. Returns false when there is none.
  bool AttemptToShowNextPopupInQueue();
  // Shows the rewards on the table: card faces, card backs and backgrounds. If, for instance, no card back is among
  // them, the player's own card back stays.
  static void PreviewRewards(const std::vector<ZORCommunityEventTierReward>& argRewards, engine::Callback<> onSet,
                             engine::Callback<> onCancel);
  static void PlayTap();
  static void Log(const char* event);

  std::shared_ptr<ZORTimedEventData> GetActiveEvent() const override;
  bool AttemptToActivateEvent() override;
  bool AttemptToDeactivateEvent() override;
  void HandleAdParamsReady() override;
  void OnGameWon() override { WinXGames(1); }
  bool ShowStartupPrompts() override { return AttemptToShowNextPopupInQueue(); }
  bool ShowAfterGamePrompts() override { return AttemptToShowNextPopupInQueue(); }
  void ConfigureResultsScreen(const ZORGameWonResult& argResult, ZORResultsController& argResults) override;
  bool HandleToolbarButtonClicked() override;
  bool ShouldShowToolbar() const override;
  std::string GetToolbarMessageText() override;
  const ZORStringBackedAsset& GetToolbarAsset() const override { return prefabDefs.playfieldButtonBarPath; }
  void PopulatePlayerData(ZORTypedEventParameters& argParameters) const override;

  void DoUpdate(ZORTimeVals argTimeVals) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;
  void Fields(engine::FieldVisitor& fields) override;

 private:
  void WinXGames(int32_t wins);
  void ActivateEvent(const Data& event);
  void ForgetAnnouncement(ZORCommunityEventData& event);  // called when the event is over
  PopupType GetNextPopupInQueue() const;
  bool ShowPopup(PopupType type);

  // Set in the scene.
  ZORCommunityEventServerConfiguration communityEventServerConfig;
  ZORCommunityEventDefinitionLibrary communityEventLibrary;
  ZORCommunityEventLazyLoadingDefinitions prefabDefs;

  std::shared_ptr<ZORCommunityEventServerManager> serverManager;  // null without a server
  std::vector<Data> _eventList;
  Data _activeEvent;
};

}  // namespace ZOR
