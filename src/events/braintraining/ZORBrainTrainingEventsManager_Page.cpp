#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "events/braintraining/ZORBrainTrainingEventFtueController.h"
#include "events/braintraining/ZORBrainTrainingEventPageController.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/braintraining/ZORBrainTrainingEventsMusicProviderSO.h"
#include "events/braintraining/ZORBrainTrainingMemory.h"
#include "events/braintraining/ZORBrainTrainingPointsController.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/minigames/ZORMiniGameMemoryUIController.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/game/results/ZORResultsController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Cues = ZORCoreAudioHooks;
using Keys = ZORAnalyticsKeys;
using Key = LocKey::ZOR;

constexpr const char* HUB_ENTRY_POINT = "EventHub";
constexpr const char* CARD_ICON_ENTRY_POINT = "CardIcon";
constexpr const char* FIRST_PROMPT = "BrainTrainingEventFirstPrompt";
constexpr const char* ENDED_PROMPT = "BrainTrainingEventHasEnded";

void ShowHub(ZOREventsHubManager::Entrance entrance = ZOREventsHubManager::Entrance::Animated) {
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub(entrance);
}

}  // namespace

// --- The page ---

bool ZORBrainTrainingEventsManager::IsEventViewDisplayed() const {
  return eventPageController || memory->IsActive();
}

void ZORBrainTrainingEventsManager::ShowEventPage(const std::string& argOpenedFrom, WayOut wayOut) {
  const auto event = activeEvent();
  if (!event) return ShowHub();
  const auto ui = ZAVUIManager::instance();
  if (eventPageController && !ui->IsViewDisplayed(eventPageController)) ui->FinishCurrOutTweener();
  if (eventPageController) return;
  const auto look =
      ui->prefabDefs().brainTrainingEventPageControllerPath.LoadFromResources<ZORBrainTrainingEventPageController>();
  if (!look) return;
  pageWayOut = wayOut;
  const bool comesFromGame = memory->IsActive();
  const auto page = ui->InstantiateMultiLayoutUI(look, ui->UIBackgroundCanvas->transform());
  eventPageController = page;
  page->onBackButton = {this, &ZORBrainTrainingEventsManager::LeaveEventPage};
  page->onPlayButton = {this, [this] { OnPlayMiniGameButtonPressed("PlayMiniGameButton"); }};
  page->onMiniGameImage = {this, [this] { OnPlayMiniGameButtonPressed("MiniGameIcon"); }};
  page->onCardGameImage = {this, &ZORBrainTrainingEventsManager::OnCardGameButtonPressed};
  page->onInfoButton = {this, [this] { ShowFTUEOverlay(false); }};
  page->onDismissed = {this, &ZORBrainTrainingEventsManager::OnEventPageDismissed};
  page->ConfigureBrainTrainingEvent(event);
  page->UpdateTimeLeftLabel(*event);

  ui->DismissPlayMenu();
  if (const auto hub = Available<ZOREventsHubManager>()) hub->DismissEventsHub(false);
  Cues::Play(&Cues::sagaMapOpen);
  // The page slides in, except when it replaces the memory game or the hub. Those screens move or fade themselves when
  // they close.
  const bool slidesIn = !comesFromGame && !ZORFadingPicture::IsAnyFading();
  ui->ShowView(page, {.addTweenIfMissing = slidesIn, .playDefaultSound = false});
  if (comesFromGame) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::BRAIN_TRAINING_EVENT_PAGE_OPENED,
                                {{"parameter_brain_training_event_page_entry_point", argOpenedFrom}});
}

void ZORBrainTrainingEventsManager::DismissEventPage(bool animated) {
  if (!eventPageController) return;
  const auto ui = ZAVUIManager::instance();
  if (animated) {
    ui->DismissView(eventPageController, {.playDefaultSound = false});
  } else {
    ui->DismissViewImmediately(eventPageController);
  }
}

void ZORBrainTrainingEventsManager::OnEventPageDismissed() {
  eventPageController = nullptr;
  if (memory->IsActive()) return;  // the memory game covers the table now
  if (const auto hub = Available<ZOREventsHubManager>()) hub->UpdatePlayfieldButton();
}

void ZORBrainTrainingEventsManager::LeaveEventPage() {
  Cues::Play(&Cues::sagaMapHomeButton);
  if (pageWayOut == WayOut::EventsHub) {
    ZORFadingPicture::Leave();
    DismissEventPage(false);
    ShowHub(ZOREventsHubManager::Entrance::Instant);
  } else {
    DismissEventPage(true);
    ShowPlayMenuBetweenDeals();
  }
}

void ZORBrainTrainingEventsManager::HandleEventSelected() {
  ShowEventPage(HUB_ENTRY_POINT);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "ClickedEventHubPlayCurrentEvent",
                                {{"parameter_current_event", "BrainTrainingEvent"},
                                 {"parameter_current_event_type", "BrainTrainingEvent"},
                                 {"parameter_current_event_week", engine::Format("Week {0}", GetCurrentWeekIndex())}});
}

// --- The card game ---

bool ZORBrainTrainingEventsManager::ConfigureResultsCenterpiece(ZORResultsController& results) {
  if (!IsPlayingEventDeal()) return false;
  Cues::Play(&Cues::brainTrainingResultsScreenPopupSound);
  const auto showPage = [this] {
    ZORGameLogic::instance()->OnEndGameFlowFinished();
    ShowEventPage("ResultScreenTrainBrain", WayOut::Table);
  };
  results.SetupForBrainTraining({this, showPage});
  return true;
}

// Returns to the deal in play, or starts a new one.
void ZORBrainTrainingEventsManager::OnCardGameButtonPressed() {
  const auto event = activeEvent();
  if (event && event->IsEventCompleted()) return;
  Cues::Play(&Cues::brainEventPageCardButton);
  DismissEventPage(true);
  const auto logic = ZORGameLogic::instance();
  logic->SetLastKnownEntryPoint(CARD_ICON_ENTRY_POINT);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                Keys::BRAIN_TRAINING_EVENT_PAGE_CARD_GAME_BUTTON_CLICKED);
  if (!logic->IsGameInProgress()) logic->DealNewWinningGame();
}

// --- The memory game and back ---

void ZORBrainTrainingEventsManager::ReportPressed(const char* event) const {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, event,
                                {{"parameter_mini_game", memory->GetMiniGameTypeName()}});
}

void ZORBrainTrainingEventsManager::OnPlayMiniGameButtonPressed(const std::string& argEntryPoint) {
  const auto event = activeEvent();
  if (!event) return LeaveEventPage();
  const bool isImage = argEntryPoint == "MiniGameIcon";
  if (event->IsEventCompleted()) {
    if (isImage) return;
    LeaveEventPage();
    if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsRewardCollection();
    return;
  }
  const auto games = Available<ZORMiniGameManager>();
  if (!games || memory->IsActive()) return;
  event->MarkEventAttempted();
  Cues::Play(&Cues::brainEventPageMiniGameButton);
  _lastKnownEntryPoint = argEntryPoint;
  ReportPressed(isImage ? Keys::BRAIN_TRAINING_EVENT_PAGE_MINI_GAME_ICON_BUTTON_CLICKED
                        : Keys::BRAIN_TRAINING_EVENT_PAGE_PLAY_MINI_GAME_BUTTON_CLICKED);
  if (eventPageController) eventPageController->FinishAnimations();
  event->MarkPointsShown();
  memory->onShownCallback = {this, [this] { DismissEventPage(false); }};
  games->ActivateGame(memory, {this, &ZORBrainTrainingEventsManager::LeaveMiniGame});
}

// Returns to the event's page, which presents the points that the player has won in the memory game.
void ZORBrainTrainingEventsManager::LeaveMiniGame() {
  const auto screen = memory->controller();
  if (!screen || screen->isLeaving()) return;
  memory->Dismiss();
  if (!activeEvent()) return;
  ShowEventPage("MiniGame", pageWayOut);
  screen->transform()->SetAsLastSibling();
}

void ZORBrainTrainingEventsManager::OnMiniGameDismissed() {
  _pointsController->CancelAllAnimations();
}

bool ZORBrainTrainingEventsManager::IsMiniGameActive() const {
  return memory->IsActive();
}

// --- The introduction ---

void ZORBrainTrainingEventsManager::ShowFTUEOverlay(bool argFirstViewing) {
  Cues::Play(argFirstViewing ? &Cues::brainEventPageFTUEShown : &Cues::brainEventPageInfoButtonPressed);
  const auto ui = ZAVUIManager::instance();
  const auto overlay = ui->InstantiateMultiLayoutUI<ZORBrainTrainingEventFtueController>(
      ui->prefabDefs().brainTrainingEventFtueControllerPath);
  hasViewedFTUEOverlay = true;
  if (overlay) ui->ShowView(overlay, {.playDefaultSound = false});
}

// --- Prompts ---

bool ZORBrainTrainingEventsManager::AttemptToShowStartupPrompt() {
  if (!Available<ZOREventsHubManager>() || !CanShowNewEventPrompt()) return false;
  const std::string name = activeEvent()->eventDefinition()->GetEventName().Get();
  ShowNewEventPrompt({.title = ZORLocalization::Get(Key::BRAIN_TRAINING_EVENT_BEGIN_PROMPT_HEADER, name),
                      .text = ZORLocalization::Get(Key::BRAIN_TRAINING_EVENT_BEGIN_PROMPT_BODY, name),
                      .popupName = FIRST_PROMPT});
  return true;
}

void ZORBrainTrainingEventsManager::NewEventPromptPlayNowPressed() {
  ZOREventManagerBase::NewEventPromptPlayNowPressed();
  ZORGameLogic::instance()->SetLastKnownEntryPoint(std::string("TryNow_") + FIRST_PROMPT);
  ShowEventPage("BrainTrainingEventFirstPromptPlayNow");
}

// Tells the player that the event has ended, unless the next event has already begun.
bool ZORBrainTrainingEventsManager::AttemptToShowEventExpiredPrompt() {
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub || !CanShowEventExpiredPrompt() || schedule().GetLatestPeriod(ZORDateTime::Now()).end > ZORDateTime::Now())
    return false;
  const auto& event = expiredEvent();
  const std::string name = event->eventDefinition()->GetEventName().Get();
  hub->ShowEventsPrompt(
      {.title = ZORLocalization::Get(Key::BRAIN_TRAINING_EVENT_ENDED_PROMPT_HEADER, name),
       .text = ZORLocalization::Get(Key::BRAIN_TRAINING_EVENT_ENDED_PROMPT_BODY, name),
       .image = event->eventDefinition()->eventPromptIcon(),
       .event = event,
       .play = {ZORLocalization::Get(Key::GENERAL_TRY_NOW), engine::Callback<>([] { ShowHub(); }), "TryNow"},
       .close = {ZORLocalization::Get(Key::BRAIN_TRAINING_EVENT_NOT_NOW_BUTTON),
                 engine::Callback<>(ShowPlayMenuBetweenDeals), "NotNow"},
       .popupName = ENDED_PROMPT});
  if (!ZORGameLogic::instance()->IsGameInProgress()) ZAVUIManager::instance()->SetUIForAfterGame();
  event->MarkEventEndedPopupSeen();
  return true;
}

// --- Music ---

const ZORMusicTrack* ZORBrainTrainingEventsManager::GetMusicTrack() const {
  const auto event = activeEvent();
  const auto tracks = musicProvider.As<ZORBrainTrainingEventsMusicProviderSO>();
  if (!event || !tracks) return nullptr;
  return event->GetEventProgress() > 0 ? &tracks->doingWellMusicTrack : &tracks->warmingUpMusicTrack;
}

// Music plays while the event's page is at rest, and pauses while another screen covers the page.
void ZORBrainTrainingEventsManager::UpdateMusic() {
  const auto music = ZORMusicManager::instance();
  if (!music) return;
  if (hasMusicBegun && !eventPageController) {
    hasMusicBegun = isMusicOn = false;
    return music->StopMusic();
  }
  const bool isWanted = eventPageController && eventPageController->IsAtRest() && GetMusicTrack() &&
                        ZORGameManagerBase::instance()->baseSettings().isAudioEnabled;
  if (std::exchange(isMusicOn, isWanted) == isWanted) return;
  if (!isWanted) return music->PauseMusic();
  if (!std::exchange(hasMusicBegun, true)) {
    music->LoadMusicProvider(musicProvider);
    music->HandleNextSongSetup();
  }
  music->PlayMusic();
}

}  // namespace ZOR
