#include "events/core/ZORSupplyEventManagerBase.h"

#include "app/DealInPlay.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "events/core/ZOREventPlayfieldButtonToastConfig.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

bool AreEventsEnabled() {
  return ZORGameManagerBase::instance()->baseSettings().eventsEnabled;
}

void RefreshBadge() {
  if (const auto hub = Available<ZOREventsHubManager>()) hub->RefreshPlayfieldButtonBadge();
}

}  // namespace

ZORSupplyEventInstance* ZORSupplyEventManagerBase::supplyEvent() const {
  return static_cast<ZORSupplyEventInstance*>(activeEvent().get());
}

bool ZORSupplyEventManagerBase::IsPlayingEventDeal() const {
  return IsEventInProgress() && IsOrdinaryDealInPlay();
}

// --- Whether the player is shown what a win has brought ---

bool ZORSupplyEventManagerBase::ShouldShowWinningSequence(bool isResultsScreen) const {
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub || !activeEvent()) return false;
  if (!isResultsScreen && !(AreEventsEnabled() && IsUserEngagedInEvent())) return false;
  if (hub->AreFeaturesSuppressedByDate() && !HasEverOpenedBoard()) return false;
  // For these events, IsPlayingEventDeal means an ordinary deal, since only such deals bring jigsaw pieces or watering
  // cans.
  if (!IsPlayingEventDeal()) return false;
  const bool isTutorial = DealInPlay()->type() == ZORDealBaseType::Tutorial;
  return IsSupplyPending() && (!isTutorial || activeEvent()->ShouldShowPlayfieldButtonDuringFTUE());
}

void ZORSupplyEventManagerBase::SetBadgeNumberOffset(int32_t argOffset) {
  if (auto* event = supplyEvent()) event->SetBadgeNumberOffset(argOffset);
  RefreshBadge();
}

bool ZORSupplyEventManagerBase::CanRemindOfSupply() const {
  const auto hub = Available<ZOREventsHubManager>();
  return IsPlayingEventDeal() && AreEventsEnabled() && hub && hub->ShouldShowPlayfieldButton();
}

void ZORSupplyEventManagerBase::RemindOfSupply(std::string text, engine::Callback<> onShown) {
  const auto ui = ZAVUIManager::instance();
  ui->EnqueueToast(
      ZORToastManagerToastType::EventPlayfieldButton,
      engine::Make<ZOREventPlayfieldButtonToastConfig>(
          this, std::move(text),
          engine::Callback<>(ZOREventsHubManager::instance(), &ZOREventsHubManager::HandlePlayfieldButtonPressed),
          engine::Callback<>(ui, &ZAVUIManager::SendBackgroundCameraToBack), std::move(onShown)));
}

// --- Opening and leaving the board ---

void ZORSupplyEventManagerBase::NewEventPromptPlayNowPressed() {
  ZOREventManagerBase::NewEventPromptPlayNowPressed();
  auto* event = supplyEvent();
  if (!event) {
    if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub();
    return;
  }
  if (ShouldTrackEngagement()) {
    event->engagedWithEventStartedPrompt = true;
    eventPopupSuppression().SetDoNotShowEventPromptsChecked(false);
  }
  ShowEventView(promptEntryPoint());
}

void ZORSupplyEventManagerBase::CloseWhatLedToBoard() {
  const auto ui = ZAVUIManager::instance();
  const auto hub = Available<ZOREventsHubManager>();
  if (ui->playMenu && ui->IsViewDisplayed(ui->playMenu)) {
    ui->DismissPlayMenu();
  } else if (hub && hub->IsEventsHubDisplayed()) {
    hub->DismissEventsHub(false);
  }
}

void ZORSupplyEventManagerBase::GoOnToNextDeal() {
  ZAVUIManager::instance()->DismissPlayMenu();
  const auto deal = [this] {
    const auto logic = ZORGameLogic::instance();
    IsPlayingEventDeal() ? logic->DealNextGame() : logic->DealNewWinningGame();
  };
  ZAVUIManager::instance()->ShowDealForfeitPopup({this, deal}, false);  // a level of another event may be in play
}

// --- From one event to the next ---

void ZORSupplyEventManagerBase::HandleEventStarted(const Event& event) {
  ClearPendingSupply();
  hasViewedActiveEvent = false;
  ZOREventManagerBase::HandleEventStarted(event);
}

void ZORSupplyEventManagerBase::HandleEventExpired(const Event& event) {
  ClearPendingSupply();
  ZOREventManagerBase::HandleEventExpired(event);
}

// When the event's board closes, the player returns to the deal in play or to the hub. If there is neither, all screens
// close.
bool ZORSupplyEventManagerBase::CloseExpiredEvent(const Event& event) {
  if (!IsEventViewDisplayed()) return false;
  CloseBoard();
  const auto hub = Available<ZOREventsHubManager>();
  const bool leadsOn = ZORGameLogic::instance()->IsGameInProgress() || (hub && hub->IsEventsHubDisplayed());
  if (!leadsOn) ZAVUIManager::instance()->DismissAllViewsImmediately();  // also closes screens in front of the board
  return true;
}

void ZORSupplyEventManagerBase::DoFirstUpdate() {
  ClearPendingSupply();
  ZOREventManagerBase::DoFirstUpdate();
  if (const auto logic = ZORGameLogic::instance()) {
    logic->onNewWin -= {this, &ZORSupplyEventManagerBase::OnNewWin};  // DoFirstUpdate runs again after a failed start
    logic->onNewWin += {this, &ZORSupplyEventManagerBase::OnNewWin};
  }
}

void ZORSupplyEventManagerBase::OnNewWin() {
  if (IsFeatureEnabled() && IsPlayingEventDeal()) OnDealComplete();
}

void ZORSupplyEventManagerBase::SaveMyData(ZAVIStorageWriter& writer) {
  ZOREventManagerBase::SaveMyData(writer);
  writer.SetBool(viewedActiveEventKey(), hasViewedActiveEvent);
  for (const Switch& one : savedSwitches()) writer.SetBool(one.key, one.isOn);
}

void ZORSupplyEventManagerBase::LoadMyData(ZAVIStorageReader& reader) {
  ZOREventManagerBase::LoadMyData(reader);
  hasViewedActiveEvent = reader.GetBool(viewedActiveEventKey(), false);
  for (const Switch& one : savedSwitches()) one.isOn = reader.GetBool(one.key, one.isOnAtFirst);
}

void ZORSupplyEventManagerBase::ResetPlayerAccountData() {
  ClearPendingSupply();
  hasViewedActiveEvent = false;
  for (const Switch& one : savedSwitches()) {
    if (!one.isOfDevice) one.isOn = one.isOnAtFirst;
  }
  ZOREventManagerBase::ResetPlayerAccountData();
  RefreshBadge();
}

void ZORSupplyEventManagerBase::MergeNewDataFromCloud(ZAVIStorageReader& newData, ZAVIStorageReader* previousData) {
  hasViewedActiveEventInCloud = newData.GetBool(viewedActiveEventKey(), false);
  for (const Switch& one : savedSwitches()) {
    const bool wasTurned = newData.GetBool(one.key, one.isOnAtFirst) != one.isOnAtFirst;
    if (wasTurned && !one.isOfDevice) one.isOn = !one.isOnAtFirst;
  }
  ZOREventManagerBase::MergeNewDataFromCloud(newData, previousData);
  RefreshBadge();
}

void ZORSupplyEventManagerBase::MergeActiveEvent(const ZOREventInstance& cloud) {
  hasViewedActiveEvent |= hasViewedActiveEventInCloud;
  ZOREventManagerBase::MergeActiveEvent(cloud);
}

}  // namespace ZOR
