#include "events/royalgarden/ZORRoyalGardenScreen.h"

#include <algorithm>
#include <utility>

#include "app/AreAnimationsReduced.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/ui/Canvas.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "events/royalgarden/ZORRoyalGardenBoardView.h"
#include "events/royalgarden/ZORRoyalGardenContextualUITooltipController.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenInfoScreenController.h"
#include "events/royalgarden/ZORRoyalGardenMoveCounter.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/framework/widgets/ZORFadingPicture.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr glm::vec2 FRAME{0.6f, 0.5f};  // the width and height that the frame adds, in cells

using Manager = ZORRoyalGardenEventsManager;
using Hooks = ZORRoyalGardenAudioHooks;
using Key = LocKey::ZOR;

engine::Ref<ZORRoyalGardenEventInstance> ActiveEvent() {
  return Manager::instance()->activeEvent();
}

std::string FinishedMessage(bool isWholeEvent) {
  return ZORLocalization::Get(isWholeEvent ? Key::HOLIDAY_EVENTS_COMPLETED_SAGAMAP_BUTTON : Key::EVENTS_HUB_COMPLETED);
}

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenScreen)

// --- Opening and leaving ---

void ZORRoyalGardenScreen::ShowRoyalGardenScreen() {
  const auto ui = ZAVUIManager::instance();
  const auto event = ActiveEvent();
  _uiController = ui->InstantiateMultiLayoutUI(uiTemplate, ui->UIBackgroundCanvas->transform());
  _uiController->onExitButtonPressed = {this, &ZORRoyalGardenScreen::OnExitButtonPressed};
  _uiController->onPlayButtonPressed = {this, &ZORRoyalGardenScreen::OnPlayButtonPressed};
  _uiController->onBadgeButtonPressed = {this, &ZORRoyalGardenScreen::OnBadgeButtonPressed};
  _uiController->onInfoButtonPressed = {this, &ZORRoyalGardenScreen::OnInfoButtonPressed};
  _uiController->onSettingsButtonPressed = {this, &ZORRoyalGardenScreen::OnSettingsButtonPressed};
  _uiController->onFlowerPotButtonPressed = {this, &ZORRoyalGardenScreen::TryShowGardenAtIndex};
  _uiController->onSeedPacketPressed = {
      this, [this] { TryShowTooltipUnlessOutOfCans(Key::ROYAL_GARDEN_TOOLTIP_SEED_PACKET_TAPPED); }};
  _moveCounter->onPressed = {this,
                             [this] { TryShowTooltipUnlessOutOfCans(Key::ROYAL_GARDEN_TOOLTIP_MOVE_COUNTER_TAPPED); }};
  WireBoard();
  lastShownGardenIndex = event->currentTierIndex();
  if (event->completedAllTiers()) _uiController->SetEventCompleteMessage(FinishedMessage(true));
  SyncBoard();
  UpdateLayout();
  ui->ShowView(_uiController, {.onComplete = {this,
                                              [this] {
                                                Go(Stage::Watering);
                                                const auto manager = Manager::instance();
                                                manager->HandleEventBoardViewed();
                                                if (manager->hasSeenRoyalGardenFTUE) return BeginWatering();
                                                manager->hasSeenRoyalGardenFTUE = true;
                                                ShowInfoScreen(true);
                                              }},
                               .addTweenIfMissing = !ZORFadingPicture::IsAnyFading(),
                               .playDefaultSound = false});
}

void ZORRoyalGardenScreen::WireBoard() {
  _gardenBoardView->onCellWatered = {this, [this] {
                                       SyncMoveCounter();
                                       _uiController->Refresh();
                                     }};
  _gardenBoardView->onPieceFullyRevealed = {
      this, [this](const ZORRoyalGardenMiniGamePiece& piece) {
        _uiController->Refresh();
        const auto event = ActiveEvent();
        if (event && event->gardenGameData().AreAllPiecesForShapeIndexRevealed(piece.shapeIndex)) {
          _uiController->PlayProgressViewFullyRevealedTween(piece.shapeIndex);
        }
      }};
  _gardenBoardView->onBoardWonImmediate = {this, &ZORRoyalGardenScreen::OnBoardWonImmediate};
  _gardenBoardView->onBoardWon = {this, &ZORRoyalGardenScreen::OnBoardWon};
  _gardenBoardView->onOutOfCans = {this, [this] {
                                     _moveCounter->Wiggle();
                                     ShowOutOfCansTooltip();
                                   }};
  _gardenBoardView->onClearedCellTapped = {this, [this](bool isFlower) {
                                             TryShowTooltip(isFlower
                                                                ? Key::ROYAL_GARDEN_TOOLTIP_BORDER_TAPPED
                                                                : Key::ROYAL_GARDEN_TOOLTIP_CLEARED_DIRT_TILE_TAPPED);
                                           }};
}

// A celebration switches the play button off. The button works again when the player can go on to the next garden, or
// when the next garden has arrived.
void ZORRoyalGardenScreen::Go(Stage next) {
  if (stage == Stage::Leaving) return;
  stage = next;
  if (stage == Stage::Watering) _uiController->SetPlayButtonEnabled(true);
  if (stage == Stage::Celebrating) _uiController->SetPlayButtonEnabled(false);
}

void ZORRoyalGardenScreen::Dismiss() {
  Go(Stage::Leaving);
  CancelHelp();
  DismissTooltip();
  StopAnimations();
  const auto ui = ZAVUIManager::instance();
  // Also closes the explanation of the garden, which may be open when the event ends.
  ui->DismissView(ui->GetShowingUI<ZORRoyalGardenInfoScreenController>(), {.playDefaultSound = false});
  ui->DismissView(_uiController, {.playDefaultSound = false});
}

void ZORRoyalGardenScreen::OnDestroyed() {
  running.Stop();
  if (tooltipTimer) tooltipTimer->Stop();
  engine::Component::OnDestroyed();
}

engine::Ref<ZAVIPresentableUIView> ZORRoyalGardenScreen::GetTopmostView() const {
  if (tooltip && ZAVUIManager::instance()->GetTopmostUI() == tooltip) return tooltip;
  return _uiController;
}

// --- The garden on show ---

bool ZORRoyalGardenScreen::IsViewingActiveGarden() const {
  const auto event = ActiveEvent();
  return event && lastShownGardenIndex == event->currentTierIndex();
}

bool ZORRoyalGardenScreen::CanWater() const {
  return stage == Stage::Watering && IsViewingActiveGarden() && !Manager::instance()->IsCurrentGardenCompleted();
}

void ZORRoyalGardenScreen::SyncBoard() {
  const auto event = ActiveEvent();
  const auto* garden = event ? event->GetGardenDataForIndex(lastShownGardenIndex) : nullptr;
  if (!garden) return;
  _gardenBoardView->SyncBoard(*garden);
  // Makes smaller gardens larger, until they fill the room for the largest garden.
  const glm::vec2 room = LayoutParameters().gameBoardWorldSpaceSize;
  const glm::vec2 own = glm::vec2(garden->gridWidth, garden->gridHeight) + FRAME;
  const float scale = std::min(room.x / own.x, room.y / own.y);
  _gardenBoardView->transform()->localScale({scale, scale, 1.0f});
  _moveCounter->object()->SetActive(!garden->rewardCollected);
  _moveCounter->transform()->localPosition({0.0f, static_cast<float>(garden->gridHeight) * 0.5f, 0.0f});
  SyncMoveCounter();
  _uiController->SetViewedGarden(lastShownGardenIndex);
}

void ZORRoyalGardenScreen::SyncMoveCounter() {
  _moveCounter->SetMoveCount(Manager::instance()->GetCurrentWateringCanCount());
}

const ZORRoyalGardenScreenLayoutParameters& ZORRoyalGardenScreen::LayoutParameters() const {
  return ZAVUIManager::isPortrait() ? *portraitLayoutParameters : *landscapeLayoutParameters;
}

void ZORRoyalGardenScreen::UpdateLayout() {
  FinishAnimations();
  DismissTooltip();
  currentLayoutValues =
      ZORRoyalGardenScreenLayoutValues::LayoutForOrientation({.canvas = ZAVUIManager::GetCanvasSize(),
                                                              .left = ZAVUIManager::safeAreaLeftOffset(),
                                                              .right = ZAVUIManager::safeAreaRightOffset(),
                                                              .top = ZAVUIManager::safeAreaTopOffset(),
                                                              .bottom = ZAVUIManager::safeAreaBottomOffset()},
                                                             LayoutParameters());
  _screenCamera->orthographicSize(currentLayoutValues.worldCameraOrthographicSize);
  _gardenBoardView->transform()->localPosition({0.0f, -currentLayoutValues.boardCenter, 0.0f});
  _uiController->ApplyLayout(currentLayoutValues);
  PlaceCamera();
}

// Moves the camera together with the sliding header, so that garden and header seem to be one thing.
void ZORRoyalGardenScreen::PlaceCamera() {
  const float size = _screenCamera->orthographicSize();
  const glm::vec2 offset = _uiController->GetOffset() * (size / ZAVUIManager::instance()->uiCamera->orthographicSize());
  const glm::vec2 place = currentLayoutValues.worldSpaceCameraPosition - offset +
                          glm::vec2(slide * size * 2.0f * _screenCamera->aspect(), 0.0f);
  _screenCamera->transform()->localPosition({place, _screenCamera->transform()->localPosition().z});
}

bool ZORRoyalGardenScreen::IsLookingBack() const {
  return !IsViewingActiveGarden() && !Manager::instance()->IsCurrentGardenCompleted();
}

void ZORRoyalGardenScreen::DoUpdate() {
  if (!_uiController) return;
  // Starts the wait for hints again when another screen, such as the settings, has closed.
  const bool wasCovered = std::exchange(isCovered, ZAVUIManager::instance()->GetTopmostUI() != _uiController);
  if (wasCovered && !isCovered) ScheduleHelp();
  _uiController->UpdateTimeLeftLabel();
  PlaceCamera();
}

// Shows the current garden, which another device may have changed. A player who looks at an earlier garden stays there.
void ZORRoyalGardenScreen::OnDataSyncedFromCloud(bool wasLookingBack) {
  const auto event = ActiveEvent();
  if (!event || stage == Stage::Leaving) return;
  Manager::instance()->PrepareToShow();
  const auto* shown = event->GetGardenDataForIndex(lastShownGardenIndex);
  const bool staysBack = wasLookingBack && shown && shown->IsValid() && !event->completedAllTiers();
  if (!staysBack) lastShownGardenIndex = event->currentTierIndex();
  UpdateLayout();
  SyncBoard();
  const bool isFinished = staysBack || event->completedAllTiers();
  _uiController->SetEventCompleteMessage(isFinished ? FinishedMessage(event->completedAllTiers()) : "");
  _uiController->UpdateRewardsBadge();
  if (ZAVUIManager::instance()->GetTopmostUI() == _uiController) BeginWatering();
}

void ZORRoyalGardenScreen::FinishAnimations() {
  _gardenBoardView->FinishAnimations();
  running.Finish();
  _uiController->FinishAnimations();
}

void ZORRoyalGardenScreen::StopAnimations() {
  _gardenBoardView->StopAnimations();
  running.Stop();
  _uiController->StopAnimations();
}

// --- First steps, and help on the way ---

void ZORRoyalGardenScreen::ShowInfoScreen(bool isFirstViewing) {
  CancelHelp();
  Hooks::Play(isFirstViewing ? &Hooks::royalGardenInfoScreenShown : &Hooks::royalGardenInfoPressed);
  const auto ui = ZAVUIManager::instance();
  const auto page =
      ui->InstantiateMultiLayoutUI<ZORRoyalGardenInfoScreenController>(ui->prefabDefs().royalGardenInfoScreenPath);
  if (!page) return BeginWatering();
  page->SetDismissCallback({this, &ZORRoyalGardenScreen::BeginWatering});
  ui->ShowView(page, {.playDefaultSound = false});
}

// If the player has never watered a cell, points at a hidden flower. Until the player taps there, all other taps do
// nothing.
void ZORRoyalGardenScreen::BeginWatering() {
  const bool isPointing = Manager::instance()->ShouldShowRoyalGardenPointerFTUE() && IsViewingActiveGarden() &&
                          _gardenBoardView->ShowTapHintForFTUE();
  _uiController->SetHeaderButtonsEnabled(!isPointing);
  if (!isPointing) ScheduleHelp();
}

// If the player does nothing for a while, the weeds move as a hint. A player without cans is told how to get some
// instead.
void ZORRoyalGardenScreen::ScheduleHelp() {
  CancelHelp();
  if (!CanWater()) return;
  _gardenBoardView->ScheduleHint();
  if (!shouldAutoShowMovesTooltip || Manager::instance()->GetCurrentWateringCanCount() > 0) return;
  tooltipTimer = ZORTimerManager::instance()->StartCountdownTimer(autoShowMovesTooltipTimeSeconds,
                                                                  {this, &ZORRoyalGardenScreen::ShowOutOfCansTooltip});
}

void ZORRoyalGardenScreen::CancelHelp() {
  _gardenBoardView->CancelHint();
  if (tooltipTimer) std::exchange(tooltipTimer, nullptr)->Stop();
}

void ZORRoyalGardenScreen::EnableAutoShowTooltipTimer() {
  shouldAutoShowMovesTooltip = true;
  ScheduleHelp();
}

void ZORRoyalGardenScreen::DisableAutoShowTooltipTimer() {
  shouldAutoShowMovesTooltip = false;
  if (tooltipTimer) std::exchange(tooltipTimer, nullptr)->Stop();
}

void ZORRoyalGardenScreen::TryShowTooltip(const LocString& text) {
  const auto ui = ZAVUIManager::instance();
  const bool isFree = !tooltip && stage == Stage::Watering && IsViewingActiveGarden() &&
                      !_gardenBoardView->isShowingPointerFTUE() && ui->GetTopmostUI() == _uiController;
  if (!isFree) return;
  // The bubble points at the top of the sign. Landscape screens have no room above the sign, so there the bubble points
  // at the sign's foot.
  const bool isPortrait = ZAVUIManager::isPortrait();
  const float height = isPortrait ? currentLayoutValues.worldSpaceMoveCounterHeight : 0.0f;
  const glm::vec3 tip = _moveCounter->transform()->TransformPoint({0.0f, height, 0.0f});
  const glm::vec2 canvas = ZAVUIManager::GetCanvasSize();
  const glm::vec2 place = glm::vec2(_screenCamera->WorldToViewportPoint(tip)) * canvas - canvas * 0.5f;
  tooltip = ui->InstantiateMultiLayoutUI(tooltipPrefab);
  tooltip->SetText(text.Get());
  tooltip->SetPosition(place, canvas, isPortrait ? ZORTooltipDirection::Dynamic : ZORTooltipDirection::DownMiddle);
  ui->ShowView(tooltip, {.playDefaultSound = false});
  Hooks::Play(&Hooks::royalGardenChestTooltipAppear);
}

void ZORRoyalGardenScreen::ShowOutOfCansTooltip() {
  TryShowTooltip(Key::ROYAL_GARDEN_TOOLTIP_OUT_OF_CANS);
}

void ZORRoyalGardenScreen::TryShowTooltipUnlessOutOfCans(const LocString& text) {
  if (Manager::instance()->GetCurrentWateringCanCount() < 1) return ShowOutOfCansTooltip();
  TryShowTooltip(text);
}

void ZORRoyalGardenScreen::DismissTooltip() {
  if (tooltip) std::exchange(tooltip, nullptr)->DismissTooltip();
}

// --- Touches ---

void ZORRoyalGardenScreen::OnTouchStarted(glm::vec2 screenPoint) {
  if (stage != Stage::Watering) return;
  const bool isForTooltip = tooltip && tooltip->IsOver(screenPoint);
  DismissTooltip();
  CancelHelp();
  if (isForTooltip || !CanWater()) return;
  const bool wasPointing = _gardenBoardView->isShowingPointerFTUE();
  const glm::vec2 place(_screenCamera->ScreenToWorldPoint({screenPoint, 0.0f}));
  if (!_gardenBoardView->OnTouchStarted(place)) {
    if (_uiController->IsOverControls(screenPoint) || _moveCounter->DoesMoveCounterButtonContainWorldPoint(place)) {
      return;
    }
    TryShowTooltipUnlessOutOfCans(Key::ROYAL_GARDEN_TOOLTIP_BORDER_TAPPED);
  }
  if (!wasPointing || _gardenBoardView->isShowingPointerFTUE()) return;
  Manager::instance()->OnFTUEEnded();
  _uiController->SetHeaderButtonsEnabled(true);
}

void ZORRoyalGardenScreen::OnTouchEnded() {
  ScheduleHelp();
}

// --- A finished garden ---

void ZORRoyalGardenScreen::OnBoardWonImmediate() {
  Go(Stage::Celebrating);
  DismissTooltip();
  Manager::instance()->OnBoardWonImmediate();
}

void ZORRoyalGardenScreen::OnBoardWon() {
  const auto event = ActiveEvent();
  if (!event) return;
  const ZORRoyalGardenScreenAnimationParameters& times = Manager::instance()->screenAnimationParams();
  const float grown = _gardenBoardView->PlayGardenCompleted() + times.flowerPotGrowthDelay;
  const float celebrated = grown + times.flowerPotGrowthDuration + times.gameWonFinalCelebrationEffectStartDelay;
  running.After(grown, {this, [this] { _uiController->GrowFlowerForGardenIndex(lastShownGardenIndex); }});
  running.After(celebrated, {this, [this, isWholeEvent = event->completedAllTiers()] {
                               Go(Stage::Watering);
                               _gardenBoardView->PlayCelebrationEffect();
                               _uiController->PlayEventCompleteMessage(FinishedMessage(isWholeEvent));
                               _uiController->PlayPlayButtonAppears();
                               if (isWholeEvent) Hooks::Play(&Hooks::royalGardenEventCompletePopupAppear);
                               Hooks::Play(&Hooks::royalGardenCompleteButtonAppears);
                             }});
  if (AreAnimationsReduced()) FinishAnimations();
}

// During a celebration, the first tap ends the celebration and the next tap leads on to the next garden.
bool ZORRoyalGardenScreen::AttemptToCompleteCurrentGarden() {
  const auto manager = Manager::instance();
  const auto event = ActiveEvent();
  if (!event || !manager->IsCurrentGardenCompleted()) return false;
  if (stage == Stage::Celebrating) {
    FinishAnimations();
    return true;
  }
  CancelHelp();
  DismissTooltip();
  FinishAnimations();
  Go(Stage::Celebrating);
  if (event->completedAllTiers()) {
    _uiController->ShowFinalFlowerEarnedAnimation({manager, &Manager::LeaveCompletedEvent});
  } else {
    _uiController->AnimateSparkleToBadge(event->currentTierIndex() - 1,
                                         {this, &ZORRoyalGardenScreen::OnRewardsClaimed});
  }
  if (AreAnimationsReduced()) FinishAnimations();
  return true;
}

void ZORRoyalGardenScreen::OnRewardsClaimed() {
  const auto event = ActiveEvent();
  if (!event) return;
  Manager::instance()->PrepareToShow();
  _uiController->SetEventCompleteMessage("");
  SlideTo(event->currentTierIndex());
  Manager::instance()->AttemptToShowCloudSavePopup();
}

// The old garden slides out to one side, and the new garden slides in from the other side.
void ZORRoyalGardenScreen::SlideTo(int32_t tier) {
  const float direction = tier > lastShownGardenIndex ? 1.0f : -1.0f;
  const ZORRoyalGardenScreenAnimationParameters& times = Manager::instance()->screenAnimationParams();
  CancelHelp();
  DismissTooltip();
  lastShownGardenIndex = tier;
  Go(Stage::Arriving);
  Hooks::Play(&Hooks::royalGardenGardenSlideAway);
  const auto move = [this](float from, float to, float seconds, ZORTweenerBaseTweenEasing easing,
                           engine::Callback<> onComplete) {
    running.Play(engine::Make<ZORGenericTweener>(
        ZORGenericTweener::PerformTweenFunction(this, [this, from, to](float t) { slide = from + (to - from) * t; }),
        ZORTweenTiming{.duration = seconds, .easing = easing, .onComplete = std::move(onComplete)}));
  };
  const auto arrive = [this, move, direction, &times] {
    SyncBoard();
    move(-direction, 0.0f, times.newBoardTransitionSlideInDuration, times.newBoardTransitionSlideInEaseType,
         {this, [this] {
            slide = 0.0f;
            Go(Stage::Watering);
            ScheduleHelp();
          }});
  };
  move(0.0f, direction, times.newBoardTransitionSlideOutDuration, times.newBoardTransitionSlideOutEaseType,
       {this, arrive});
  if (AreAnimationsReduced()) running.Finish();
}

void ZORRoyalGardenScreen::TryShowGardenAtIndex(int32_t tier) {
  const auto event = ActiveEvent();
  if (!event || stage != Stage::Watering || Manager::instance()->IsCurrentGardenCompleted()) return;
  const auto* garden = event->GetGardenDataForIndex(tier);
  if (tier == lastShownGardenIndex || !garden || !garden->IsValid()) return;
  _gardenBoardView->FinishAnimations();
  if (tier == event->currentTierIndex()) {
    _uiController->SetEventCompleteMessage("");
  } else if (IsViewingActiveGarden()) {
    _uiController->PlayEventCompleteMessage(FinishedMessage(false));
  }
  SlideTo(tier);
}

// --- Buttons ---

void ZORRoyalGardenScreen::OnExitButtonPressed() {
  if (!AttemptToCompleteCurrentGarden()) Manager::instance()->DismissRoyalGardenScreen(Manager::WayOut::EventsHub);
}

void ZORRoyalGardenScreen::OnPlayButtonPressed() {
  if (!AttemptToCompleteCurrentGarden()) Manager::instance()->OnDealPlayNow();
}

void ZORRoyalGardenScreen::OnBadgeButtonPressed() {
  if (AttemptToCompleteCurrentGarden()) return;
  CancelHelp();
  _gardenBoardView->FinishAnimations();
  const auto hub = Available<ZOREventsHubManager>();
  if (!hub) return;
  hub->ShowEventsRewardCollection();
  _uiController->RemoveAllBadges();
}

void ZORRoyalGardenScreen::OnInfoButtonPressed() {
  if (stage == Stage::Celebrating) return;
  _gardenBoardView->FinishAnimations();
  ShowInfoScreen(false);
}

void ZORRoyalGardenScreen::OnSettingsButtonPressed() {
  CancelHelp();
  _gardenBoardView->FinishAnimations();
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::defaultButtonTapSound);
  ZAVUIManager::instance()->ShowSettingsMenu();
}

void ZORRoyalGardenScreen::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("screenCamera", _screenCamera);
  fields.Needs("gardenBoardView", _gardenBoardView);
  fields.Needs("moveCounter", _moveCounter);
  fields.Needs("uiTemplate", uiTemplate);
  fields.Needs("tooltipPrefab", tooltipPrefab);
  fields.Needs("portraitLayoutParameters", portraitLayoutParameters);
  fields.Needs("landscapeLayoutParameters", landscapeLayoutParameters);
  fields("shouldAutoShowMovesTooltip", shouldAutoShowMovesTooltip);
  fields("autoShowMovesTooltipTimeSeconds", autoShowMovesTooltipTimeSeconds);
}

}  // namespace ZOR
