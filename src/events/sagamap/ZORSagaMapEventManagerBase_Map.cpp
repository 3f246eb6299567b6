#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scenes.h"
#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"
#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapEventManagerBase.h"
#include "events/sagamap/ZORSagaMapLook.h"
#include "events/sagamap/ZORSagaMapMusic.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORCloudSavePrompts.h"

namespace ZOR {
namespace {

using Cues = ZORCoreAudioHooks;
using BlockerState = ZORSagaMapBlockerState;

void LogPress(const std::string& event, bool isBlocked) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event,
                                {{"parameter_if_has_rv_icon", isBlocked ? "True" : "False"}});
}

}  // namespace

// --- Opening the map ---

engine::Ref<ZAVIMultiLayoutUI> ZORSagaMapEventManagerBase::sagaMapScreen() const {
  return _mapScreen;
}

bool ZORSagaMapEventManagerBase::IsEventViewDisplayed() const {
  return _mapScreen && ZAVUIManager::instance()->IsViewDisplayed(_mapScreen);
}

void ZORSagaMapEventManagerBase::HandleEventSelected() {
  const auto event = activeEvent();
  if (!event) return;
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::FlurryAndTD, "ClickedEventHubPlayCurrentEvent",
      {{"parameter_current_event", GetEventNameForAnalytics()},
       {"parameter_current_event_type", words().eventType},
       {"parameter_current_event_week", "Week " + std::to_string(GetCurrentWeekIndex())},
       {"parameter_objective_event_deal_number", std::to_string(GetEventDealNumberForAnalytics())},
       {"parameter_objective_event_deals_available", std::to_string(GetNumDealsAvailable())},
       {"parameter_event_start_day_of_week",
        std::to_string(static_cast<int32_t>(event->GetEventStartTime().dayOfWeek()))}});
  if (event->HasEventBeenAttempted()) return TravelToMap(false);
  Logic().SetLastKnownEntryPoint("EventHubPlayButton");
  LeadToDeal();
}

void ZORSagaMapEventManagerBase::LeadToDeal() {
  WhenLevelMayBegin({this, &ZORSagaMapEventManagerBase::BeginDeal});
}

void ZORSagaMapEventManagerBase::BeginDeal() {
  PlayNextLevel(words().levelStartLocation);
}

// If the player has won without meeting the objective, offers another try instead of the map.
bool ZORSagaMapEventManagerBase::ShowSagaMap(bool argShouldUnlockNextLevel) {
  const auto event = activeEvent();
  // The event may have ended during the victory, and the next event may have begun.
  const bool hasEnded = !event || (argShouldUnlockNextLevel && !event->HasEventBeenAttempted());
  if (hasEnded) return argShouldUnlockNextLevel && TellOfEndedEvent();
  if (argShouldUnlockNextLevel && HasMissedObjective()) {
    ShowFailedPopup();
    return true;
  }
  TravelToMap(argShouldUnlockNextLevel);
  return true;
}

// Opens the map if a barrier blocks the next level, so that the player sees the barrier.
bool ZORSagaMapEventManagerBase::AttemptToShowWhatBlocksNextDeal() {
  if (!IsNextLevelBlocked()) return false;
  OpenMap(false);
  return true;
}

void ZORSagaMapEventManagerBase::GoOnWithoutEvent() {
  if (IsPlayingEventDeal() && Logic().IsGameInProgress()) ZORGameManagerBase::instance()->ClearCurrDeal();
  if (!TellOfEndedEvent()) ShowHub(false);
}

void ZORSagaMapEventManagerBase::ShowHub(bool withRewards) {
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub) return;
  hub->ShowEventsHub(ZOREventsHubManager::Entrance::Instant);
  if (withRewards) hub->ShowEventsRewardCollection();
}

const ZORStringBackedAsset& ZORSagaMapEventManagerBase::mapTemplate() const {
  return ZAVUIManager::instance()->prefabDefs().*words().map;
}

// Makes a new map, which is destroyed when its screen closes.
void ZORSagaMapEventManagerBase::OpenMap(bool unlocksNextLevel) {
  const auto event = activeEvent();
  const auto ui = ZAVUIManager::instance();
  if (!event || IsEventViewDisplayed()) return;
  if (_mapScreen) ui->FinishCurrOutTweener();  // ends the closing animation of the last map
  const auto screen = (ui->prefabDefs().*words().mapScreen).LoadFromResources<ZOREventsHubSagaMapScreenController>();
  const auto world = mapTemplate().LoadFromResources<ZOREventsHubSagaMapWorldSpaceController>();
  const auto definitions = sagaMapDefinitions.LoadFromResources<ZOREventsHubSagaMapDefinitions>();
  if (!screen || !world || !definitions) return;  // loading has logged the error

  ZORFadingPicture::Leave();
  const int32_t level = event->highestUnlockedLevel();
  event->UpdateBlockerLevel();
  _map = engine::Instantiate(world);
  _map->destroyOnViewDismissed(true);
  _map->onLevelBlockerStateUpdated += {this, &ZORSagaMapEventManagerBase::ShowPlayButton};
  _mapConfig = CreateSagaMapConfigData(_map, definitions.get());
  _mapConfig->badgeLevels = event->badgeLevels();
  _mapConfig->UpdateSpecialNodeLocations();
  _map->isUnlockNextLevelTransitionInProgress(unlocksNextLevel);
  _map->Configure(_mapConfig, level, {this, &ZORSagaMapEventManagerBase::OnLevelPressed},
                  {this, &ZORSagaMapEventManagerBase::ShowBlockerPrompt});

  _mapScreen = ui->InstantiateMultiLayoutUI(screen);
  _mapScreen->Configure(_map, event->eventDefinition()->GetEventName().Get(), _mapConfig->look->bars,
                        {this, [] {
                           if (const auto player = ZORMusicManager::instance()) player->StopMusic();
                         }});
  _mapScreen->SetSagaMapUIButtonCallback({this, &ZORSagaMapEventManagerBase::OnPlayPressed},
                                         {this, &ZORSagaMapEventManagerBase::OnHomePressed});
  EnablePlayButton(true);
  ShowPlayButton();
  ui->DismissPlayMenu();
  if (!words().mapHasOwnArrival) Cues::Play(&Cues::sagaMapOpen);
  if (unlocksNextLevel && HasJustWonBadge()) _mapScreen->AwaitBadge();
  ui->ShowView(_mapScreen, {.playDefaultSound = false});
  OnMapOpened(unlocksNextLevel ? level - 1 : level);
  if (unlocksNextLevel) {
    UnlockNewLevel();
  } else {
    _map->SetSagaMapToLevel(level);
    _map->SetSagaMapLevelMarkerToLevel(std::min(level, event->GetNumberOfLevelsInEvent()), false);
    _map->RefreshLevelBlocker();
  }
}

void ZORSagaMapEventManagerBase::DismissSagaMap() {
  if (IsEventViewDisplayed()) ZAVUIManager::instance()->DismissView(_mapScreen);
}

// The map's tune pauses while another screen covers the map, and while the sound is off.
void ZORSagaMapEventManagerBase::UpdateMusic() {
  using MusicState = ZORMusicManager::MusicState;
  const auto player = ZORMusicManager::instance();
  if (!player || !IsEventViewDisplayed()) return;
  if (!_mapScreen->object()->isActiveInTree() || !ZORGameManagerBase::instance()->baseSettings().isAudioEnabled) {
    if (player->isPlaying()) player->PauseMusic();
    return;
  }
  if (player->currentState() == MusicState::Stopped) {
    music->clip = GetMapMusic();
    if (!music->clip) return;
    music->volume = _mapConfig->look->musicVolume;
    player->LoadMusicProvider(music.get());
    player->HandleNextSongSetup();
    player->PlayMusic(ZORMusicManager::Fade::Smooth, ZORMusicManager::From::Beginning);
  } else if (player->currentState() == MusicState::Paused) {
    player->PlayMusic();
  }
}

// --- After a win: the badge, and the way to the next level ---

void ZORSagaMapEventManagerBase::UnlockNewLevel() {
  const auto event = activeEvent();
  const int32_t won = event->highestUnlockedLevel() - 1;
  ZAVUIManager::instance()->DisableInput();
  EnablePlayButton(false);
  // A level with a picture comes to the middle at once, so that all of the picture is seen.
  const bool hasPicture = _mapConfig->GetNodeType(won + 1) == ZORSagaMapNodeType::Decoration;
  _map->SetSagaMapToLevel(hasPicture ? won + 1 : won);
  _map->SetSagaMapLevelMarkerToLevel(won, false);
  _map->ShowPathToHighestLevelLocked();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                words().promptPrefix + (event->IsEventCompleted() ? "Complete" : "Progress"));
  const engine::Callback<> goOn(this, &ZORSagaMapEventManagerBase::OnBadgeShown);
  HasJustWonBadge() ? ShowBadgeEarned(goOn) : goOn();
}

bool ZORSagaMapEventManagerBase::HasJustWonBadge() const {
  const auto event = activeEvent();
  return std::ranges::count(event->badgeLevels(), event->highestUnlockedLevel() - 1) > 0;
}

ZOREventBadgeLook ZORSagaMapEventManagerBase::GetEarnedBadgeLook() const {
  const auto event = activeEvent();
  return event->eventDefinition()->GetBadgeLook(*event->rewardsStatus());
}

void ZORSagaMapEventManagerBase::ShowBadgeEarned(const engine::Callback<>& onCompleted) {
  _mapScreen->ShowBadgeEarnedAnimation(GetEarnedBadgeLook(), activeEvent()->IsEventCompleted(), onCompleted);
}

// Moves on to the next level. After the event's last level, shows that the event is complete.
void ZORSagaMapEventManagerBase::OnBadgeShown() {
  const auto event = activeEvent();
  if (event && _map && !event->IsEventCompleted()) {
    return _map->TransitionFromLastLevelToCurrentLevel({this, &ZORSagaMapEventManagerBase::OnLevelUnlocked});
  }
  ZAVUIManager::instance()->EnableInput();
  if (!event) return;  // the code that ended the event also opens the next screen
  ShowCompletedEvent();
  AttemptToShowCloudSavePopup();
}

void ZORSagaMapEventManagerBase::ShowCompletedEvent() {
  DismissSagaMap();
  ShowHub(true);
}

void ZORSagaMapEventManagerBase::OnLevelUnlocked() {
  ZAVUIManager::instance()->EnableInput();
  if (!_mapScreen || !activeEvent()) return;
  EnablePlayButton(true);
  ShowPlayButton();
  if (words().invitesFromFirstLevel || HasJustWonBadge()) AttemptToShowCloudSavePopup();
}

void ZORSagaMapEventManagerBase::ShowCloudSavePopup() {
  ZORCloudSavePrompts::ShowSagaMapEventsCloudSaveReminderPopup();
}

// --- Buttons on the map ---

bool ZORSagaMapEventManagerBase::IsNextLevelBlocked() const {
  const auto event = activeEvent();
  if (!event) return false;
  ZORSagaMapBlockerDefinition& blocker = event->blockerDefinition();
  // The barrier's time may have run out while no map was open.
  const bool isOver =
      blocker.blockerTimerState() == BlockerState::InProgress && blocker.blockerUnblockTime() <= ZORDateTime::Now();
  return !isOver && blocker.IsLevelBlocked(event->highestUnlockedLevel());
}

void ZORSagaMapEventManagerBase::EnablePlayButton(bool isEnabled) {
  const auto event = activeEvent();
  if (!_mapScreen || !event) return;
  _mapScreen->SetPlayButtonEnabled(isEnabled, !event->IsEventCompleted(),
                                   _mapConfig->IsChallengeLevel(event->highestUnlockedLevel()));
}

void ZORSagaMapEventManagerBase::ShowPlayButton() {
  const auto event = activeEvent();
  if (!_mapScreen || !event) return;
  const bool isBlocked = IsNextLevelBlocked();
  const auto text = event->IsEventCompleted() ? ZORLocalization::Get(words().isCompleted)
                    : isBlocked               ? ZORLocalization::Get(words().unlockPath)
                                              : ZORLocalization::Get(words().playLevel, event->highestUnlockedLevel());
  _mapScreen->UpdatePlayButtonText(text, isBlocked && !event->IsEventCompleted());
}

void ZORSagaMapEventManagerBase::WhenLevelMayBegin(const engine::Callback<>& action) {
  if (IsPlayingEventDeal() || !IsEventInProgress()) return action();  // no other deal has to end
  ZAVUIManager::instance()->ShowDealForfeitPopup(action, false);
}

void ZORSagaMapEventManagerBase::OnPlayPressed() {
  if (CloseWhatLiesOverMap()) return;
  const bool isBlocked = IsNextLevelBlocked();
  if (isBlocked && !words().unlockPressed.empty()) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, words().unlockPressed);
  } else {
    LogPress(words().playPressed, isBlocked);
  }
  Logic().SetLastKnownEntryPoint(isBlocked ? "PlayLevelXButtonHasRVIcon" : "PlayLevelXButtonNoRVIcon");
  WhenLevelMayBegin({this, [this] { PlayNextLevel(words().levelStartLocation); }});
}

void ZORSagaMapEventManagerBase::OnHomePressed() {
  if (CloseWhatLiesOverMap()) return;
  Cues::Play(&Cues::sagaMapHomeButton);
  if (!words().homePressed.empty()) {
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, words().homePressed);
  }
  DismissSagaMap();
  ShowHub(false);
}

void ZORSagaMapEventManagerBase::OnLevelPressed(int32_t level) {
  if (level != highestUnlockedLevel()) return;
  const bool isBlocked = IsNextLevelBlocked();
  LogPress(words().levelPressed, isBlocked);
  Logic().SetLastKnownEntryPoint("CurrentActiveLevelNode");
  if (isBlocked) return ShowBlockerPrompt();
  WhenLevelMayBegin({this, [this] { PlayNextLevel(words().levelStartLocation); }});
}

void ZORSagaMapEventManagerBase::PlayNextLevel(const std::string& argLocation) {
  const auto event = activeEvent();
  if (!event) return;
  Cues::Play(&Cues::sagaMapPlayButton);
  if (event->IsEventCompleted()) {
    DismissSagaMap();
    return ShowHub(false);
  }
  if (!IsNextLevelBlocked()) {
    ZAVUIManager::instance()->DismissPlayMenu();
    return DealNextEventGame();
  }
  const engine::Callback<> open(this, &ZORSagaMapEventManagerBase::OnBarrierPaid);
  if (!ZORUtil::IsInternetAvailable()) return open();  // without internet no video can be shown
  ZORAdManager::instance()->DisplayRewardedVideo(
      {.onAdRewarded = open,
       .onNoAdShown = OpensBarriersWithoutVideo() ? open : nullptr,
       .adEventParams = {{argLocation, words().offeredReward,
                          event->blockerDefinition().GetNumLevelsToNextBlocker(event->GetNumberOfLevelsInEvent())}}});
}

// --- Barriers ---

void ZORSagaMapEventManagerBase::ShowBlockerPrompt() {
  using Keys = ZORAnalyticsKeys;
  const auto event = activeEvent();
  if (!event) return;
  ZOREventsHubManager::ShowEventsPrompt(
      {.title = ZORLocalization::Get(LocKey::ZOR::GENERAL_LEVEL_X, event->highestUnlockedLevel()),
       .text = ZORLocalization::Get(words().blockerText),
       .image = engine::Assets::Load<engine::Sprite>("Images/Message Box Images/" + words().blockerPicture),
       .event = ZOREventManagerBase::activeEvent(),
       .play = {ZORLocalization::Get(words().unlockNow),
                {this,
                 [this] {
                   Logic().SetLastKnownEntryPoint("BlockerPromptUnlockLevelsButton");
                   WhenLevelMayBegin({this, [this] { PlayNextLevel(words().blockerLocation); }});
                 }},
                Keys::EVENTS_PROMPT_OPTION_UNLOCK_LEVELS},
       .isPlayedForVideo = true,
       .close = {ZORLocalization::Get(LocKey::ZOR::CLOSE), nullptr, Keys::EVENTS_PROMPT_OPTION_CLOSE},
       .popupName = words().blockerPopup.empty() ? words().promptPrefix + "NoMoreObjectives" : words().blockerPopup});
}

void ZORSagaMapEventManagerBase::OnBarrierPaid() {
  const auto event = activeEvent();
  if (!event) return;
  Logic().SetDontShowNextInterstitial();
  if (!_map || _map->GetBlockerLevel() != event->highestUnlockedLevel()) {
    event->blockerDefinition().SetBlockerState(BlockerState::Completed);
    return OnBarrierLifted();
  }
  ZAVUIManager::instance()->DisableInput();
  EnablePlayButton(false);
  _map->UnblockLevel({this, &ZORSagaMapEventManagerBase::OnBarrierLifted});
}

void ZORSagaMapEventManagerBase::OnBarrierLifted() {
  ZAVUIManager::instance()->EnableInput();
  EnablePlayButton(true);
  DealNextEventGame();
}

}  // namespace ZOR
