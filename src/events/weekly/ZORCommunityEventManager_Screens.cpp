#include "appearance/customize/ZORCustomizePreviewType.h"
#include "cards/ZORCustomizationOptions.h"
#include "events/jigsaw/ZORPuzzleUpdateResult.h"
#include "events/weekly/ZORCommunityEventManager.h"
#include "events/weekly/ZORCommunityEventPopups.h"
#include "events/weekly/ZORCommunityEventResults.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameWonResult.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using PopupType = ZORCommunityEventPopupType;
using Templates = ZORCommunityEventLazyLoadingDefinitions;
using Popup = engine::Ref<ZAVICommunityEventController>;

template <class Controller>
Popup Instantiate(const ZORStringBackedGameObjectAsset& path) {
  return ZAVUIManager::instance()->InstantiateMultiLayoutUI<Controller>(path);
}

struct PopupRow {
  PopupType type;
  ZORStringBackedGameObjectAsset Templates::*path;
  Popup (*instantiate)(const ZORStringBackedGameObjectAsset& path);
  const char* shownEvent = nullptr;  // sent to analytics when the popup is shown
};
constexpr PopupRow POPUPS[] = {
    {PopupType::Choice, &Templates::choicePopupPath, Instantiate<ZORCommunityEventChoiceController>},
    {PopupType::StartingSoon, &Templates::startingSoonPopupPath, Instantiate<ZORCommunityEventStartingSoonController>,
     "CommunityEventFirstPrompt"},
    {PopupType::TimeToPlay, &Templates::timeToPlayPopupPath, Instantiate<ZORCommunityEventTimeToPlayController>,
     "CommunityEventTimeToPlayPrompt "},
    {PopupType::Hub, &Templates::hubPopupPath, Instantiate<ZORCommunityEventHubController>, "CommunityEventHubShown"},
    {PopupType::End, &Templates::endPopupPath, Instantiate<ZORCommunityEventEndController>},
    {PopupType::RewardUnlocked, &Templates::unlockedPopupPath, Instantiate<ZORCommunityEventRewardUnlockedController>}};

template <class Look>
void Replace(engine::Ref<Look>& look, const engine::Ref<ZORResourceDefinition>& reward) {
  if (const auto other = reward.As<Look>()) look = other;
}

}  // namespace

bool ZORCommunityEventManager::ShowPopup(PopupType type) {
  const PopupRow& row = *std::ranges::find(POPUPS, type, &PopupRow::type);
  const Popup popup = row.instantiate(prefabDefs.*row.path);
  if (!popup) return false;
  if (!popup->Configure(this, _activeEvent)) {
    popup.As<engine::Component>()->object()->Destroy();
    return false;
  }
  const ZORAudioHook* sound = popup->GetAlternativeWindowInAudioHook();
  if (sound) sound->Play();
  ZAVUIManager::instance()->ShowView(popup, {.playDefaultSound = !sound});
  if (row.shownEvent) Log(row.shownEvent);
  return true;
}

// The results screen opens without a sound, so this function plays one.
void ZORCommunityEventManager::ConfigureResultsScreen(const ZORGameWonResult& argResult,
                                                      ZORResultsController& argResults) {
  if (!IsCurrentlyParticipatingInPlayableEvent()) return;
  if (argResult.puzzleResult && argResult.puzzleResult->pieceAdded) {
    return ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::windowInSound);
  }
  using Section = ZORResultsController::ModularContentSection;
  using Placement = ZORResultsController::ModularContentPlacement;
  const engine::Callback<engine::Ref<engine::SceneObject>> setEvent(
      this, [event = _activeEvent](const engine::Ref<engine::SceneObject>& content) {
        content->GetComponent<ZORCommunityEventResultsScreenComponent>()->SetEvent(event);
      });
  argResults.AttachCustomContent<ZORCommunityEventResultsScreenHeaderComponentView>(
      Section::Header, Placement::Replacement,
      ZORLazyLoadingDefinitions::LoadResultsScreenOptions<ZORCommunityEventResultsScreenHeaderComponentView>(
          prefabDefs.resultsScreenHeaderComponentViewPaths),
      setEvent);
  argResults.AttachCustomContent<ZORCommunityEventResultsScreenDetailsComponentView>(
      Section::Stats, Placement::Before,
      ZORLazyLoadingDefinitions::LoadResultsScreenOptions<ZORCommunityEventResultsScreenDetailsComponentView>(
          prefabDefs.resultsScreenDetailsComponentViewPaths),
      setEvent);
  audioHooks.hubWindowIn.Play();
}

void ZORCommunityEventManager::PreviewRewards(const std::vector<ZORCommunityEventTierReward>& argRewards,
                                              engine::Callback<> onSet, engine::Callback<> onCancel) {
  ZORLooks looks = ZORGameLogic::instance()->looks();
  for (const ZORCommunityEventTierReward& reward : argRewards) {
    const auto look = ZORVisualCustomizationUnlockableRewards::FindLook(reward.type, reward.rewardID);
    Replace(looks.background, look);
    Replace(looks.cardFace, look);
    Replace(looks.cardBack, look);
  }
  ZAVUIManager::instance()->ShowCustomizePreviewer(ZORCustomizePreviewType::CommunityEvent, looks, std::move(onSet),
                                                   std::move(onCancel));
}

void ZORCommunityEventManager::PlayTap() {
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::defaultButtonTapSound);
}

void ZORCommunityEventManager::Log(const char* event) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event);
}

}  // namespace ZOR
