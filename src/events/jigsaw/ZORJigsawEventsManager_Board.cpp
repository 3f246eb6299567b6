#include "events/core/ZOREventDefinition.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/jigsaw/ZORJigsawEventProgressView.h"
#include "events/jigsaw/ZORJigsawEventsManager.h"
#include "events/jigsaw/ZORJigsawScreenController.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Keys = ZORAnalyticsKeys;

constexpr const char* BOARD_PLAY_ENTRY_POINT = "JigsawBoardPlay";

}  // namespace

// --- Opening and leaving ---

// The pieces are built when the board first opens, and kept until the event is over.
void ZORJigsawEventsManager::ShowPuzzleUI(const std::string& argEntryPoint) {
  const auto event = activeEvent();
  if (!event || !_jigsawProgressView) return;
  const auto ui = ZAVUIManager::instance();
  if (!jigsawController) {
    const auto look = ui->prefabDefs().jigsawUIScreenPath.LoadFromResources<ZORJigsawScreenController>();
    if (!look) return;
    jigsawController = ui->InstantiateMultiLayoutUI(look, ui->UIBackgroundCanvas->transform());
  } else if (!ui->IsViewDisplayed(jigsawController)) {
    ui->FinishCurrOutTweener();  // ends the animation in which the old screen closes, so that a new screen can open
    return ShowPuzzleUI(argEntryPoint);
  }
  if (!_jigsawProgressView->IsBuiltFor(event)) _jigsawProgressView->InitializePuzzle(event);
  jigsawController->UpdateTimeLeftLabel(*event);

  CloseWhatLedToBoard();
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::jigsawBoardAppears);
  ui->ShowView(jigsawController, {.addTweenIfMissing = !ZORFadingPicture::IsAnyFading(), .playDefaultSound = false});

  ZOREventParameters parameters = CreateJigsawAnalyticsParams();
  parameters[Keys::JIGSAW_PARAM_BOARD_ENTRY_POINT] = argEntryPoint;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, Keys::JIGSAW_OPENED_BOARD, parameters);
}

void ZORJigsawEventsManager::DismissPuzzleUI() {
  if (jigsawController) ZAVUIManager::instance()->DismissView(jigsawController);
}

bool ZORJigsawEventsManager::ShouldHidePlayfieldButton() const {
  return jigsawController && ZAVUIManager::instance()->IsViewDisplayed(jigsawController);
}

void ZORJigsawEventsManager::HandleEventSelected() {
  ShowPuzzleUI("EventHub");
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "ClickedEventHubPlayCurrentEvent",
                                CreateJigsawAnalyticsParams());
}

// --- The board's play button ---

// Returns to the deal in play, or starts the next one.
void ZORJigsawEventsManager::OnDealPlayNow() {
  const auto logic = ZORGameLogic::instance();
  logic->SetLastKnownEntryPoint(BOARD_PLAY_ENTRY_POINT);
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::sagaMapPlayButton);
  DismissPuzzleUI();
  const auto event = activeEvent();
  if (event && event->IsEventCompleted()) {
    if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub(ZOREventsHubManager::Entrance::Instant);
    return;
  }
  if (!logic->IsGameInProgress() || !IsPlayingEventDeal()) GoOnToNextDeal();
}

std::string ZORJigsawEventsManager::GetPuzzleUIPlayButtonText() const {
  using Key = LocKey::ZOR;
  const auto event = activeEvent();
  const auto puzzle = event ? event->GetCurrentPuzzleData() : nullptr;
  if (puzzle && puzzle->IsPuzzleCompleted() && !puzzle->rewardCollected) {
    return ZORLocalization::Get(Key::PUZZLE_EVENTS_COLLECT);
  }
  const bool isOver = event && event->IsEventCompleted();
  const bool isPlaying = ZORGameLogic::instance()->IsGameInProgress() && IsPlayingEventDeal();
  return ZORLocalization::Get(isOver || isPlaying ? Key::CONTINUE : Key::PLAY);
}

bool ZORJigsawEventsManager::ShouldFlashJigsawScreenPlayButton() const {
  const auto event = activeEvent();
  const auto puzzle = event ? event->GetCurrentPuzzleData() : nullptr;
  if (puzzle && (puzzle->IsPuzzleCompleted() || puzzle->rewardCollected)) return false;
  return !ZORGameLogic::instance()->IsGameInProgress();
}

// --- What the player has seen ---

void ZORJigsawEventsManager::HandleEventPuzzleViewed() {
  hasViewedPuzzleMenu = hasViewedActiveEvent = true;
}

bool ZORJigsawEventsManager::ShouldShowJigsawPointer() const {
  const auto event = activeEvent();
  return !hasJigsawPointerDismissed && event && event->GetPuzzleDataForIndex(0)->completedPieceList.empty() &&
         event->holdingAreaPieceCount() > 0;
}

bool ZORJigsawEventsManager::ShouldShowPuzzleBoxAnimation() const {
  const auto event = activeEvent();
  return event && !hasViewedActiveEvent && event->GetPuzzleDataForIndex(0)->completedPieceList.empty() &&
         event->holdingAreaPieceCount() == 0;
}

// --- The prompt of a new event ---

bool ZORJigsawEventsManager::AttemptToShowStartupPrompt() {
  using Key = LocKey::ZOR;
  if (!Available<ZOREventsHubManager>() || !CanShowNewEventPrompt()) return false;
  const std::string name = activeEvent()->eventDefinition()->GetEventName().Get();
  ShowNewEventPrompt({.title = ZORLocalization::Get(Key::JIGSAW_EVENT_PROMPT_TITLE, name),
                      .text = ZORLocalization::Get(Key::PUZZLE_EVENTS_PROMPT_STARTED),
                      .checkBoxText = ZORLocalization::Get(Key::JIGSAW_EVENT_PROMPT_CHECKBOX_TEXT),
                      .popupName = Keys::JIGSAW_EVENT_FIRST_PROMPT,
                      .playDefaultSound = false});
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::jigsawNewEventPromptShown);
  return true;
}

}  // namespace ZOR
