#include <algorithm>

#include "app/DealInPlay.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORUserSettings.h"
#include "cards/ZORDealBase.h"
#include "engine/core/LimitedSum.h"
#include "engine/render/Screen.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubController.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZOREventsPlayfieldButtonController.h"
#include "events/core/ZOREventsPromptController.h"
#include "events/core/ZOREventsRewardCollectionController.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORConversionValueAnalytics.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/toasts/ZORToastController.h"

namespace ZOR {
namespace {

using Cues = ZORCoreAudioHooks;

// Goes through the rewards of all active and past events.
template <class Work>
void ForEachReward(const std::vector<ZOREventsHubManager::Manager>& managers, Work work) {
  for (const auto& manager : managers) {
    if (manager->activeEvent()) work(*manager->activeEvent()->rewardsStatus());
    for (const auto& archive : manager->eventArchiveCollection().GetEventArchives()) work(*archive->rewardsStatus);
  }
}

}  // namespace

// --- The hub ---

void ZOREventsHubManager::HandleEventsHubEventsUpdated() {
  if (eventsHubController) eventsHubController->ConfigureEventInstances(GetSortedListOfEventsForEventsHub());
  UpdatePlayfieldButton();
  const auto ui = ZAVUIManager::instance();
  if (ui && ui->playMenu) ui->playMenu->ShowEvent();
}

bool ZOREventsHubManager::IsEventsHubDisplayed() const {
  return eventsHubController && ZAVUIManager::instance()->IsViewDisplayed(eventsHubController);
}

void ZOREventsHubManager::ShowEventsHub(Entrance entrance, engine::Callback<> argOnClosed) {
  if (IsEventsHubDisplayed()) return;
  if (entrance == Entrance::Instant && !ZORFadingPicture::IsAnyFading()) ZORFadingPicture::Leave();
  const auto ui = ZAVUIManager::instance();
  if (eventsHubController) ui->FinishCurrOutTweener();  // ends the closing animation of the last hub
  eventsHubController = ui->InstantiateMultiLayoutUI<ZOREventsHubController>(ui->prefabDefs().eventHubControllerPath);
  if (!eventsHubController) return;
  eventsHubController->onCloseButton = {this, [this, argOnClosed] { HandleEventsHubCloseButtonPressed(argOnClosed); }};
  eventsHubController->onRewardsButton = {this, [this] { ShowEventsRewardCollection(); }};
  eventsHubController->onEventSelected = {this, &ZOREventsHubManager::HandleEventSelected};
  eventsHubController->ConfigureEventInstances(GetSortedListOfEventsForEventsHub());
  UpdateRewardsCollectionIconBadge();
  Cues::Play(&Cues::eventHubOpen);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "EventHubShown");
  ui->ShowView(eventsHubController, {.addTweenIfMissing = entrance == Entrance::Animated, .playDefaultSound = false});
}

void ZOREventsHubManager::DismissEventsHub(bool animated) {
  if (!eventsHubController) return;
  const auto ui = ZAVUIManager::instance();
  if (animated) {
    ui->DismissView(eventsHubController, {.playDefaultSound = false});
  } else {
    ZORFadingPicture::Leave();
    ui->DismissViewImmediately(eventsHubController);
  }
}

void ZOREventsHubManager::HandleEventsHubCloseButtonPressed(const engine::Callback<>& onClosed) {
  const auto ui = ZAVUIManager::instance();
  DismissEventsHub(true);
  if (!ZORGameLogic::instance()->IsGameInProgress()) {
    ui->SetUIForAfterGame();
    if (!ui->IsResultsUIShowing()) ui->ShowPlayMenu();
  }
  Cues::Play(&Cues::eventHubClosed);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "ClickedEventHubClose");
  onClosed();
}

LinkStatus ZOREventsHubManager::AttemptHandleLink(PendingLink&, HandlingContext) {
  if (IsEventsHubDisplayed()) return LinkStatus::Cancel;
  const auto ui = ZAVUIManager::instance();
  const LinkStatus status = ui->CanDeepLinkToView();
  if (status != LinkStatus::Handle) return status;
  if (std::ranges::any_of(runningManagers, [](const Manager& manager) { return manager->IsEventViewDisplayed(); }))
    return LinkStatus::Cancel;
  const auto topmost = ui->GetTopmostUI();
  if (topmost && !topmost.As<ZORPlayMenuController>()) return LinkStatus::Wait;
  ui->DismissPlayMenu();
  ShowEventsHub();
  return LinkStatus::Handle;
}

// --- Badges ---

void ZOREventsHubManager::UpdateRewardsCollectionIconBadge() {
  if (eventsHubController) eventsHubController->SetRewardsBadged(ShouldBadgeRewardCollection());
}

void ZOREventsHubManager::ShowEventsRewardCollection(int32_t year) {
  std::vector<ZOREventsRewardCollectionData> rewards;
  for (const Manager& manager : runningManagers) manager->AddRewardCollectionData(rewards);
  const auto screen =
      ZOREventsRewardCollectionController::Show(rewards, {this, &ZOREventsHubManager::ResetBadgeNewlyEarnedIndicators});
  // If no year was asked for, shows the year of the latest new badge. In early January that may be last year.
  const bool isAnyYear = year == 0;
  for (const auto& reward : rewards) {
    if (isAnyYear && reward.rewardsStatus->IsNewlyEarned()) year = std::max(year, reward.GetDay().year());
  }
  if (screen && year > 0) screen->SetRewardsPageYearToShow(year);
}

void ZOREventsHubManager::ResetBadgeNewlyEarnedIndicators() {
  ForEachReward(_eventManagers, [](ZOREventRewardsStatus& status) { status.SetNewlyEarned(false); });
  UpdateRewardsCollectionIconBadge();
}

// --- Prompts ---

void ZOREventsHubManager::ShowEventsPrompt(ZOREventsPrompt prompt) {
  const auto ui = ZAVUIManager::instance();
  const auto screen = ui->InstantiateMultiLayoutUI<ZOREventsPromptController>(ui->prefabDefs().eventNewEventPromptPath);
  if (!screen) return;
  const bool playDefaultSound = prompt.playDefaultSound;
  screen->Configure(std::move(prompt));
  ui->ShowView(screen, {.playDefaultSound = playDefaultSound});
}

// --- The button on the table ---

engine::Ref<ZAVIPlayfieldButton> ZOREventsHubManager::eventsPlayfieldButton() const {
  return _eventsPlayfieldButton;
}

void ZOREventsHubManager::CreateEventsPlayfieldButton() {
  const auto ui = ZAVUIManager::instance();
  // After a failed start this function runs again, when the button may exist already.
  if (!ui || _eventsPlayfieldButton) return;
  const auto original =
      ui->prefabDefs().eventPlayfieldButtonPath.LoadFromResources<ZOREventsPlayfieldButtonController>();
  if (!original) return;
  _eventsPlayfieldButton = ui->InstantiateMultiLayoutUI(original, ui->UIBackgroundCanvas->transform());
  _eventsPlayfieldButton->shouldShow = {this, &ZOREventsHubManager::ShouldShowPlayfieldButton};
  _eventsPlayfieldButton->onPressed = {this, &ZOREventsHubManager::HandlePlayfieldButtonPressed};
  _eventsPlayfieldButton->SetHeightOnTable(playfieldButtonHeight);
  SendEventsPlayfieldButtonToBack();
  UpdatePlayfieldButton();
  ZORGameLogic::instance()->onNewDeal += {this, &ZOREventsHubManager::UpdatePlayfieldButton};
}

void ZOREventsHubManager::SetPlayfieldButtonHeight(float height) {
  playfieldButtonHeight = height;
  if (_eventsPlayfieldButton) _eventsPlayfieldButton->SetHeightOnTable(height);
}

// Shows the button in front of all screens while something flies to it.
void ZOREventsHubManager::BringEventsPlayfieldButtonToFront() {
  if (!_eventsPlayfieldButton) return;
  const auto ui = ZAVUIManager::instance();
  _eventsPlayfieldButton->transform()->SetParent(ui->uiRoot, engine::Keep::WorldPlacement);
  _eventsPlayfieldButton->transform()->SetAsLastSibling();
  _eventsPlayfieldButton->object()->SetLayerOfTree(ui->uiRoot->object()->layer());
}

void ZOREventsHubManager::SendEventsPlayfieldButtonToBack() {
  if (!_eventsPlayfieldButton) return;
  const engine::Ref<engine::Canvas>& canvas = ZAVUIManager::instance()->UIBackgroundCanvas;
  _eventsPlayfieldButton->transform()->SetParent(canvas->transform(), engine::Keep::WorldPlacement);
  _eventsPlayfieldButton->transform()->SetSiblingIndex(1);  // behind the boards of events
  _eventsPlayfieldButton->object()->SetLayerOfTree(canvas->object()->layer());
}

void ZOREventsHubManager::ResetPlayfieldButtonVisualState() {
  if (!_eventsPlayfieldButton) return;
  _eventsPlayfieldButton->ForEachLayout(
      [](ZOREventsPlayfieldButtonElements& layout) { layout.buttonRoot->localScale(glm::vec3(1.0f)); });
  _eventsPlayfieldButton->UpdateLayout();
}

engine::Ref<ZOREventsPlayfieldButtonElements> ZOREventsHubManager::GetPlayfieldButtonElements() const {
  const bool isThere = _eventsPlayfieldButton && _eventsPlayfieldButton->IsButtonVisibleForCurrentLayout();
  return isThere ? _eventsPlayfieldButton->currentlyDisplayedElement() : nullptr;
}

engine::Ref<engine::RectTransform> ZOREventsHubManager::GetShownPlayfieldButtonRectTransform() {
  const auto hub = Available<ZOREventsHubManager>();
  return hub && hub->ShouldShowPlayfieldButton() ? hub->GetPlayfieldButtonRectTransform() : nullptr;
}

engine::Ref<engine::RectTransform> ZOREventsHubManager::GetPlayfieldButtonRectTransform() const {
  const auto button = GetPlayfieldButtonElements();
  return button ? button->buttonRoot : nullptr;
}

engine::Ref<ZORToastController> ZOREventsHubManager::GetPlayfieldButtonToast() {
  const auto ui = ZAVUIManager::instance();
  if (!playfieldButtonToast && playfieldButtonToastTemplate)
    playfieldButtonToast = ui->InstantiateMultiLayoutUI(playfieldButtonToastTemplate, ui->uiRoot);
  return playfieldButtonToast;
}

// The event of the deal in play, or else the event that ends first.
ZOREventsHubManager::Event ZOREventsHubManager::GetEventToShowOnPlayfieldButton() const {
  const bool isDealGoingOn = IsDealGoingOn();
  for (const Manager& manager : runningManagers) {
    const bool isItsDeal = isDealGoingOn && manager->IsPlayingEventDeal();
    const Event event = isItsDeal ? manager->GetEventForCurrentDeal() : nullptr;
    if (event && !event->IsEventCompleted()) return event;
  }
  const std::vector<Event> events = GetSortedListOfEventsForEventsHub();
  const bool isAnyOn = !events.empty() && !events[0]->IsEventUpcoming() && !events[0]->IsEventCompleted();
  return isAnyOn ? events[0] : nullptr;
}

void ZOREventsHubManager::UpdatePlayfieldButton() {
  if (!_eventsPlayfieldButton) return;
  if (const Event event = GetEventToShowOnPlayfieldButton()) {
    _eventsPlayfieldButton->SetEvent(event);
  } else {
    _eventsPlayfieldButton->SetButtonVisible(false);
  }
}

bool ZOREventsHubManager::ShouldShowPlayfieldButton() const {
  const Event event = _eventsPlayfieldButton ? _eventsPlayfieldButton->GetDisplayedEvent() : nullptr;
  const auto app = ZORGameManagerBase::instance();
  const ZORGameLogic& logic = *ZORGameLogic::instance();
  const auto deal = logic.currDealBase();
  const bool isTutorial = deal && deal->type() == ZORDealBaseType::Tutorial;
  return event && app->baseSettings().eventsEnabled &&
         (!AreFeaturesSuppressedByDate() || event->ShouldShowPlayfieldButtonDuringSuppression()) &&
         (!isTutorial || event->ShouldShowPlayfieldButtonDuringFTUE()) && ZORPlayfieldButtonElements::IsTableFree() &&
         (!logic.IsDoingWinningSequence() || event->ShouldShowPlayfieldButtonForWinSequence()) &&
         std::ranges::any_of(GetActiveEvents(), [](const Event& one) { return !one->IsEventCompleted(); });
}

bool ZOREventsHubManager::IsTableCovered() const {
  return std::ranges::any_of(runningManagers, [](const Manager& one) { return one->ShouldHidePlayfieldButton(); });
}

// Whether the events' button has to stand above the toolbar. In landscape, most screens have room for the button beside
// the toolbar.
bool ZOREventsHubManager::ShouldPlayfieldButtonMatchToolbarHeight(const ZORLayout& layout) {
  if (layout.IsOrientationMatch(ZORLayoutOrientations::Portrait)) return true;
  const glm::vec2 screen(engine::Screen::size());
  return !ZAVUIManager::isTablet() && screen.x / screen.y < PLAYFIELD_BUTTON_LANDSCAPE_TOOLBAR_OVERLAP_RATIO;
}

void ZOREventsHubManager::HandlePlayfieldButtonPressed() {
  if (ZORTouchInputManager::instance()->IsTouchingCardGroup()) return;
  const auto logic = ZORGameLogic::instance();
  if (logic->IsWaitingOnAnimationForGameWon() || logic->IsDoingWinningSequence()) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, "ClickedEventHubInGame");
  ShowEventsHub();
}

std::shared_ptr<engine::Texture> ZOREventsHubManager::GetPlayfieldButtonIcon() const {
  const Event event = GetEventToShowOnPlayfieldButton();
  const auto icon = event ? event->GetPlayfieldButtonIcon() : nullptr;
  return icon ? icon->texture() : nullptr;
}

void ZOREventsHubManager::RefreshPlayfieldButtonBadge() {
  if (_eventsPlayfieldButton) _eventsPlayfieldButton->RefreshBadge();
}

// --- What the player has won ---

void ZOREventsHubManager::LogRewardEarnedAnalytics() const {
  int32_t badges = 0;
  ForEachReward(_eventManagers, [&badges](const ZOREventRewardsStatus& status) {
    badges = engine::LimitedSum(badges, status.GetCurrentRewardStatusValue());
  });
  ZORConversionValueAnalytics::LogEvent(ZORConversionEventType::EventsBadgeEarned, badges);
}

bool ZOREventsHubManager::ShouldBadgeRewardCollection() const {
  bool isAnyNew = false;
  ForEachReward(_eventManagers,
                [&isAnyNew](const ZOREventRewardsStatus& status) { isAnyNew |= status.IsNewlyEarned(); });
  return isAnyNew;
}

}  // namespace ZOR
