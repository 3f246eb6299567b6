#include "events/sagamap/ZOREventsHubSagaMapScreenController.h"

#include "app/ZORGameManagerBase.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"
#include "events/sagamap/ZORSagaMapEarnedBadge.h"
#include "events/sagamap/ZORSagaMapProgressionElement.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORHintManager.h"
#include "goals/screens/ZORGoalsController.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

using Elements = ZOREventsHubSagaMapScreenElements;
using Keys = ZORAnalyticsKeys;

ENGINE_COMPONENT(ZOREventsHubSagaMapScreenController)

void ZOREventsHubSagaMapScreenController::Init(const ZORLayout& currentLayout, const ZORLayout& supportedLayouts) {
  ZORMultiLayoutScreen::Init(currentLayout, supportedLayouts);
  WireButton(&Elements::buttonPlay, {this, [this] { DelegateExtensions::InvokeNullCheck(playButtonClickedCallback); }});
  WireButton(&Elements::buttonHome, {this, [this] { DelegateExtensions::InvokeNullCheck(homeButtonClickedCallback); }});
  WireButton(&Elements::rewardsButton, {this, [this] { ShowRewardsScreen(); }});
  WireButton(&Elements::settingsButton, {this, [this] { ShowSettings(); }});
  WireButton(&Elements::goalsButton, {this, [this] { ShowGoals(); }});
}

void ZOREventsHubSagaMapScreenController::Configure(Map map, std::string mapTitle, const Theme& colors,
                                                    engine::Callback<> onDismissed) {
  _map = map;
  title = std::move(mapTitle);
  theme = colors;
  viewDismissCallback = std::move(onDismissed);
  HandleScreenSizeChanged(ZAVUIManager::currentLayout());
}

void ZOREventsHubSagaMapScreenController::ShowState(Elements& layout) {
  layout.UpdateSafeAreas();
  layout.UpdateElementTheming(theme);
  layout.sagaMapNameText->text(title);
  layout.textCountdownTimer->text(timeLeft);
  layout.progressionElement->ReloadViewData();
  layout.ShowPlayButton(playButton);
  layout.SetRewardsBadged(isCollectionNew);
}

void ZOREventsHubSagaMapScreenController::SetSagaMapUIButtonCallback(engine::Callback<> onPlay,
                                                                     engine::Callback<> onHome) {
  playButtonClickedCallback = std::move(onPlay);
  homeButtonClickedCallback = std::move(onHome);
}

void ZOREventsHubSagaMapScreenController::SetPlayButtonEnabled(bool isEnabled, bool isGleaming, bool hasBorder) {
  playButton.isEnabled = isEnabled;
  playButton.isGleaming = isGleaming;
  Set(playButton.hasBorder, hasBorder);
}

void ZOREventsHubSagaMapScreenController::UpdatePlayButtonText(std::string text, bool isBlocked) {
  playButton.isBlocked = isBlocked;
  Set(playButton.text, std::move(text));
}

void ZOREventsHubSagaMapScreenController::UpdateTimeLeftLabel(int32_t seconds, std::string text) {
  _timeLeftSeconds = seconds;
  timeLeft = std::move(text);
  currentlyDisplayedElement()->textCountdownTimer->text(timeLeft);
}

void ZOREventsHubSagaMapScreenController::UpdateRewardsCollectionIconBadge() {
  const auto hub = Available<ZOREventsHubManager>();
  Set(isCollectionNew, hub && hub->ShouldBadgeRewardCollection());
}

void ZOREventsHubSagaMapScreenController::ShowBadgeEarnedAnimation(const ZOREventBadgeLook& look, bool isLast,
                                                                   const engine::Callback<>& onCompleted) {
  const auto collection = currentlyDisplayedElement()->rewardsButton;
  if (!collection) return onCompleted();
  earnedBadge->Play(look, isLast, collection->rectTransform(), {this, [this] { Set(isCollectionNew, true); }},
                    onCompleted);
}

void ZOREventsHubSagaMapScreenController::FinishCelebration() {
  if (earnedBadge) earnedBadge->Finish();
}

// --- Opening and closing ---

void ZOREventsHubSagaMapScreenController::ViewWillBeShown() {
  // The map's own header takes the place of the table's header and of the progression bar.
  const auto ui = ZAVUIManager::instance();
  ui->inGameHeader->SetHeaderVisibility(false, false);
  if (ui->progressionBarController) ui->progressionBarController->HideAtOnce();
  if (!_map) return;
  SetMapInPlaceOfTable(true);
  _map->ShowSagaMapElements(true);
  _isShowing = true;
  if (_map->ShouldActivateRewardedVideo()) ZORAdManager::instance()->ActivateRewardedAds();
}

void ZOREventsHubSagaMapScreenController::ViewWasShown() {
  if (!isBadgeOnItsWay) UpdateRewardsCollectionIconBadge();
  const auto logic = ZORGameLogic::instance();
  if (const auto hints = logic->hintManagerBase()) hints->ClearHints();
  if (_map) ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, _map->sagaMapConfigData()->GetShownEvent());
}

void ZOREventsHubSagaMapScreenController::ViewWillBeDismissed() {
  FinishCelebration();
  ZAVUIManager::instance()->EnableInput();
  _isShowing = false;
  if (!_map) return;
  ZORFadingPicture::Leave();
  _map->ShowSagaMapElements(false);
  SetMapInPlaceOfTable(false);
}

void ZOREventsHubSagaMapScreenController::ViewWasDismissed() {
  DelegateExtensions::InvokeNullCheck(viewDismissCallback);
  if (_map && _map->destroyOnViewDismissed()) _map->Cleanup();
  ZORMultiLayoutScreen::ViewWasDismissed();
}

bool ZOREventsHubSagaMapScreenController::HandleBackButtonPressed() {
  DelegateExtensions::InvokeNullCheck(homeButtonClickedCallback);
  return true;
}

void ZOREventsHubSagaMapScreenController::HandleScreenSizeChanged(const ZORLayout& currentLayout) {
  FinishCelebration();  // the button to which the badge flies has moved
  ZORMultiLayoutScreen::HandleScreenSizeChanged(currentLayout);
  if (_map && _map->IsSagaMapConfigured()) _map->UpdateLayout();
}

void ZOREventsHubSagaMapScreenController::SetMapInPlaceOfTable(bool isMapSeen) {
  ZORGameManagerBase::instance()->gameCamera->object()->SetActive(!isMapSeen);
}

void ZOREventsHubSagaMapScreenController::HideTemporarily() {
  if (!_isShowing || !_map) return;
  _map->object()->SetActive(false);
  SetMapInPlaceOfTable(false);
}

void ZOREventsHubSagaMapScreenController::ShowTemporarily() {
  if (!_isShowing || !_map) return;
  SetMapInPlaceOfTable(true);
  _map->object()->SetActive(true);
}

// --- Buttons ---

void ZOREventsHubSagaMapScreenController::ShowSettings() {
  const std::string entryPoint = _map ? _map->sagaMapConfigData()->GetSettingsEntryPoint() : std::string();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, Keys::SETTINGS_ENTER,
                                {{Keys::SETTINGS_ENTRY_POINT, entryPoint}});
  ZAVUIManager::instance()->ShowSettingsMenu();
}

void ZOREventsHubSagaMapScreenController::ShowRewardsScreen() {
  Set(isCollectionNew, false);
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsRewardCollection();
  if (const auto weekly = Available<ZORWeeklyEventsManager>()) weekly->ShowWeeklyEventsBadgeScreen();
}

void ZOREventsHubSagaMapScreenController::ShowGoals() {
  const auto ui = ZAVUIManager::instance();
  ui->OnGoalsButtonPressed();
  // The map closes when the player deals the deal of a goal, since the map covers the table.
  if (ui->goalController) ui->goalController->onCloseToDealGoalGame = {this, [this] { DismissView(); }};
}

void ZOREventsHubSagaMapScreenController::Fields(engine::FieldVisitor& fields) {
  ZORMultiLayoutScreen::Fields(fields);
  fields("earnedBadge", earnedBadge);
}

}  // namespace ZOR
