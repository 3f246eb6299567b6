#include "app/ZORGameManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/royalgarden/ZORRoyalGardenDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventDefinition.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenMiniGame.h"
#include "events/royalgarden/ZORRoyalGardenScreen.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {
namespace {

using Hooks = ZORRoyalGardenAudioHooks;
using Keys = ZORAnalyticsKeys;
using Key = LocKey::ZOR;

constexpr const char* GARDEN_PLAY_ENTRY_POINT = "RoyalGardenPlay";
constexpr const char* NEW_FEATURE_POPUP = "RoyalGardenNewFeaturePopup";

}  // namespace

// --- Opening and leaving ---

bool ZORRoyalGardenEventsManager::IsEventViewDisplayed() const {
  return royalGardenGame->IsActive();
}

engine::Ref<ZORRoyalGardenScreen> ZORRoyalGardenEventsManager::GetGameScreen() const {
  return royalGardenGame->GetGameScreen();
}

void ZORRoyalGardenEventsManager::ShowRoyalGardenScreen(const std::string& argEntryPoint) {
  if (!HasActiveEvent()) return;
  const auto ui = ZAVUIManagerBase::instance();
  // Ends the animation in which the garden closes, so that the garden can open again.
  if (royalGardenGame->IsActive()) ui->FinishCurrOutTweener();
  const auto games = Available<ZORMiniGameManager>();
  if (royalGardenGame->IsActive() || !games) return;
  if (const auto hints = ZORGameLogic::instance()->hintManagerBase()) hints->ClearHints();
  shouldShowRoyalGardenNewFeaturePopup = false;
  CloseWhatLedToBoard();
  PrepareToShow();
  Hooks::Play(&Hooks::royalGardenScreenAppear);
  games->ActivateGame(royalGardenGame, nullptr);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, Keys::ROYAL_GARDEN_EVENT_SCREEN_VIEWED,
                                {{"parameter_screen_entry_point", argEntryPoint}});
}

void ZORRoyalGardenEventsManager::DismissRoyalGardenScreen(WayOut wayOut) {
  if (!IsEventViewDisplayed()) return;
  Hooks::Play(&Hooks::royalGardenScreenDisappear);
  royalGardenGame->Dismiss();
  if (wayOut == WayOut::Table) return;
  const auto hub = Available<ZOREventsHubManager>();
  if (hub) hub->ShowEventsHub(ZOREventsHubManager::Entrance::Instant);
}

// Shows the rewards over the deal in play, or over the play menu if there is none.
void ZORRoyalGardenEventsManager::LeaveCompletedEvent() {
  DismissRoyalGardenScreen(WayOut::Table);
  ShowPlayMenuBetweenDeals();
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsRewardCollection();
  AttemptToShowCloudSavePopup();
}

void ZORRoyalGardenEventsManager::HandleEventSelected() {
  const auto event = activeEvent();
  ShowRoyalGardenScreen("EventHub");
  if (event) event->MarkEventAttempted();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "ClickedEventHubPlayCurrentEvent");
}

// --- From one garden to the next ---

bool ZORRoyalGardenEventsManager::IsCurrentGardenCompleted() const {
  const auto event = activeEvent();
  return event && event->gardenGameData().rewardCollected;
}

// Makes a new garden if the current one is finished or empty. A damaged save leaves an empty garden.
void ZORRoyalGardenEventsManager::PrepareToShow() {
  const auto event = activeEvent();
  if (!event || event->completedAllTiers()) return;
  auto& garden = event->gardenGameData();
  if (!garden.AreAllPiecesRevealed()) return;
  garden.rewardCollected = false;
  ZORRoyalGardenMiniGameLogic::CreateNewGame(*_royalGardenDefinition, garden, event->currentTierIndex());
}

// Gives the player the reward before the celebration, which may be interrupted.
void ZORRoyalGardenEventsManager::OnBoardWonImmediate() {
  const auto event = activeEvent();
  if (!event || IsCurrentGardenCompleted()) return;
  ZORTypedEventParameters parameters;
  parameters["parameter_royal_garden_currency_used_per_tier"] = event->cansUsedCurrentTier();
  parameters["parameter_royal_garden_currency_needed_per_tier"] =
      event->gardenGameData().GetTotalNumBoardPiecePositions();
  ZORAnalyticsManager::LogEventWithTypedParameters(AnalyticsServices::TreasureData,
                                                   Keys::ROYAL_GARDEN_EVENT_TIER_COMPLETED, parameters);
  event->CompleteGarden();
  if (const auto hub = Available<ZOREventsHubManager>()) {
    hub->LogRewardEarnedAnalytics();
    hub->UpdatePlayfieldButton();
  }
  ZORGameManagerBase::instance()->SavePreferences({});
}

// --- The garden's play button ---

bool ZORRoyalGardenEventsManager::IsBackToTheDeal() const {
  return !IsCurrentGardenCompleted() && IsPlayingEventDeal() && ZORGameLogic::instance()->IsGameInProgress();
}

std::string ZORRoyalGardenEventsManager::GetGardenUIPlayButtonText() const {
  if (IsCurrentGardenCompleted()) return ZORLocalization::Get(Key::PUZZLE_EVENTS_COLLECT);
  return ZORLocalization::Get(IsBackToTheDeal() ? Key::CONTINUE : Key::NEW_DEAL);
}

// Returns to the deal in play, or starts the next one.
void ZORRoyalGardenEventsManager::OnDealPlayNow() {
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapPlayButton);
  const auto event = activeEvent();
  if (!event || event->IsEventCompleted()) return DismissRoyalGardenScreen(WayOut::EventsHub);
  const auto logic = ZORGameLogic::instance();
  const bool isBackToTheDeal = IsBackToTheDeal();
  logic->SetLastKnownEntryPoint(GARDEN_PLAY_ENTRY_POINT);
  DismissRoyalGardenScreen(WayOut::Table);
  if (!isBackToTheDeal) GoOnToNextDeal();
}

bool ZORRoyalGardenEventsManager::ShouldShowRoyalGardenPointerFTUE() const {
  return !hasRoyalGardenPointerDismissed && GetCurrentWateringCanCount() > 0;
}

// --- Prompts ---

bool ZORRoyalGardenEventsManager::AttemptToShowStartupPrompt() {
  if (!Available<ZOREventsHubManager>() || !CanShowNewEventPrompt()) return false;
  const std::string name = activeEvent()->eventDefinition()->GetEventName().Get();
  ShowNewEventPrompt({.title = name,
                      .text = ZORLocalization::Get(Key::ROYAL_GARDEN_EVENTS_PROMPT_STARTED, name),
                      .checkBoxText = ZORLocalization::Get(Key::DONT_SHOW_AGAIN),
                      .popupName = Keys::ROYAL_GARDEN_EVENT_STARTED_PROMPT,
                      .playDefaultSound = false});
  Hooks::Play(&Hooks::royalGardenNewEventPromptShown);
  return true;
}

bool ZORRoyalGardenEventsManager::CanShowNewFeaturePopup() const {
  const auto hub = Available<ZOREventsHubManager>();
  const auto event = activeEvent();
  return hub && event && shouldShowRoyalGardenNewFeaturePopup && !event->HasEventBeenAttempted() &&
         !event->IsEventCompleted() && !event->HasSeenEventStartedPopup() && !hub->ShouldSuppressAllEventPopups();
}

bool ZORRoyalGardenEventsManager::AttemptToShowNewFeaturePopup() {
  if (!CanShowNewFeaturePopup()) return false;
  static const ZORPrompt kPrompt{.title = Key::ROYAL_GARDEN_NEW_FEATURE_PROMPT_HEADER,
                                 .text = Key::ROYAL_GARDEN_NEW_FEATURE_PROMPT_DESCRIPTION,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_RoyalGarden",
                                 .button1 = {Key::TRY_LATER, ZORMessageBoxButtonColor::Blue, "TryLater"},
                                 .button2 = {Key::PLAY_NOW, ZORMessageBoxButtonColor::Green, "PlayNow"},
                                 .popupName = Keys::ROYAL_GARDEN_NEW_FEATURE_PROMPT};
  const auto ui = ZAVUIManagerBase::instance();
  const auto box = ui->CreatePrompt(kPrompt, nullptr, {this, [this] { ShowRoyalGardenScreen(NEW_FEATURE_POPUP); }});
  box->SetBlueTheme(true).GodRaysEnabled(true);
  if (const auto pot = activeEvent()->eventDefinition()->eventPromptIcon()) box->SetImage(pot->texture());
  ui->ShowMessageBox(box, NEW_FEATURE_POPUP);
  shouldShowRoyalGardenNewFeaturePopup = false;
  activeEvent()->MarkEventStartedPopupSeen();
  return true;
}

}  // namespace ZOR
