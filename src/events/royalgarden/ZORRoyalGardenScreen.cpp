#include "events/royalgarden/ZORRoyalGardenScreen.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/royalgarden/ZORRoyalGardenAudioHooks.h"
#include "events/royalgarden/ZORRoyalGardenBoardView.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenScreenAnimationParameters.h"
#include "foundation/ZORAvailable.h"
#include "tween/ZORGenericTweener.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

using Screen = ZORRoyalGardenScreen;
using Manager = ZORRoyalGardenEventsManager;
using Hooks = ZORRoyalGardenAudioHooks;
using Key = LocKey::ZOR;

engine::Ref<ZORRoyalGardenEventInstance> ActiveEvent() {
  return Manager::instance()->activeEvent();
}

}  // namespace

ENGINE_COMPONENT(ZORRoyalGardenScreen)

void Screen::ShowRoyalGardenScreen() {
  const auto ui = ZAVUIManager::instance();
  _uiController = ui->InstantiateMultiLayoutUI(uiTemplate, ui->UIBackgroundCanvas->transform());
  _uiController->onExitButtonPressed = {this, &Screen::OnExitButtonPressed};
  _uiController->onPlayButtonPressed = {this, &Screen::OnPlayButtonPressed};
  _uiController->onBadgeButtonPressed = {this, &Screen::OnBadgeButtonPressed};
  _uiController->onSettingsButtonPressed = {this, [] { ZAVUIManager::instance()->ShowSettingsMenu(); }};
  _uiController->onFlowerPotButtonPressed = {this, &Screen::TryShowGardenAtIndex};
  _gardenBoardView->onCellWatered = {
      this, [this] {
        moveCounterText->text(std::to_string(Manager::instance()->GetCurrentWateringCanCount()));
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
  _gardenBoardView->onBoardWonImmediate = {this, [this] {
                                             inputBlocked = true;
                                             Manager::instance()->OnBoardWonImmediate();
                                           }};
  _gardenBoardView->onBoardWon = {this, &Screen::OnBoardWon};
  lastShownGardenIndex = ActiveEvent()->currentTierIndex();
  SyncBoard();
  UpdateLayout();
  ui->ShowHUD(false);
  ui->ShowView(_uiController, {.onComplete = {this,
                                              [this] {
                                                const auto manager = Manager::instance();
                                                manager->HandleEventBoardViewed();
                                                const bool isPointing = manager->ShouldShowRoyalGardenPointerFTUE() &&
                                                                        _gardenBoardView->ShowTapHintForFTUE();
                                                if (!isPointing) _gardenBoardView->ScheduleHint();
                                              }},
                               .playDefaultSound = false});
}

void Screen::SyncBoard() {
  const auto event = ActiveEvent();
  const auto* garden = event ? event->GetGardenDataForIndex(lastShownGardenIndex) : nullptr;
  if (!garden) return;
  _gardenBoardView->SyncBoard(*garden);
  moveCounter->object()->SetActive(!garden->rewardCollected);
  moveCounter->localPosition({0.0f, static_cast<float>(garden->gridHeight) * 0.5f, 0.0f});
  moveCounterText->text(std::to_string(event->unusedWateringCans()));
  _uiController->SetViewedGarden(lastShownGardenIndex);
}

// --- Places ---

void Screen::UpdateLayout() {
  FinishAnimations();
  const bool isTablet = ZAVUIManager::isTablet(), isPortrait = ZAVUIManager::isPortrait();
  const auto& parameters = isTablet ? (isPortrait ? tabletPortraitLayoutParameters : tabletLandscapeLayoutParameters)
                                    : (isPortrait ? phonePortraitLayoutParameters : phoneLandscapeLayoutParameters);
  currentLayoutValues =
      ZORRoyalGardenScreenLayoutValues::LayoutForOrientation({.canvas = ZAVUIManager::GetCanvasSize(),
                                                              .left = ZAVUIManager::safeAreaLeftOffset(),
                                                              .right = ZAVUIManager::safeAreaRightOffset(),
                                                              .top = ZAVUIManager::safeAreaTopOffset(),
                                                              .bottom = ZAVUIManager::safeAreaBottomOffset()},
                                                             *parameters);
  _screenCamera->orthographicSize(currentLayoutValues.worldCameraOrthographicSize);
  _gardenBoardView->transform()->localPosition({0.0f, -currentLayoutValues.boardCenter, 0.0f});
  _uiController->ApplyLayout(currentLayoutValues);
  PlaceCamera();
}

// It moves against the header that slides in, so both seem to be one.
void Screen::PlaceCamera() {
  const float size = _screenCamera->orthographicSize();
  const glm::vec2 offset = _uiController->GetOffset() * (size / ZAVUIManager::instance()->uiCamera->orthographicSize());
  const glm::vec2 place = currentLayoutValues.worldSpaceCameraPosition - offset +
                          glm::vec2(slide * size * 2.0f * _screenCamera->aspect(), 0.0f);
  _screenCamera->transform()->localPosition({place, _screenCamera->transform()->localPosition().z});
}

void Screen::DoUpdate() {
  if (!_uiController) return;
  _uiController->UpdateTimeLeftLabel();
  PlaceCamera();
}

// --- Touches ---

void Screen::OnTouchStarted(glm::vec2 screenPoint) {
  const auto event = ActiveEvent();
  if (inputBlocked || !event || lastShownGardenIndex != event->currentTierIndex()) return;
  const bool wasPointing = _gardenBoardView->isShowingPointerFTUE();
  _gardenBoardView->OnTouchStarted(glm::vec2(_screenCamera->ScreenToWorldPoint({screenPoint, 0.0f})));
  if (wasPointing && !_gardenBoardView->isShowingPointerFTUE()) Manager::instance()->OnFTUEEnded();
}

void Screen::OnTouchEnded() {
  if (!inputBlocked) _gardenBoardView->ScheduleHint();
}

// --- A finished garden ---

void Screen::OnBoardWon() {
  _uiController->SetPlayButtonEnabled(false);
  const ZORRoyalGardenScreenAnimationParameters& times = Manager::instance()->screenAnimationParams();
  const float grown = _gardenBoardView->PlayGardenCompleted() + times.flowerPotGrowthDelay;
  running.After(grown, {this, [this] { _uiController->GrowFlowerForGardenIndex(lastShownGardenIndex); }});
  running.After(grown + times.flowerPotGrowthDuration,
                {this, [this] {
                   Hooks::Play(&Hooks::royalGardenCompleteButtonAppears);
                   _uiController->SetEventCompleteMessage(ZORLocalization::Get(Key::EVENTS_HUB_COMPLETED));
                   inputBlocked = false;
                   _uiController->SetPlayButtonEnabled(true);
                 }});
}

bool Screen::AttemptToCompleteCurrentGarden() {
  const auto manager = Manager::instance();
  const auto event = ActiveEvent();
  if (!event || !manager->IsCurrentGardenCompleted()) return false;
  FinishAnimations();
  if (event->completedAllTiers()) {
    manager->DismissRoyalGardenScreen(Manager::WayOut::EventsHub);
    if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsRewardCollection();
    return true;
  }
  manager->PrepareToShow();
  _uiController->SetEventCompleteMessage("");
  SlideTo(event->currentTierIndex());
  return true;
}

// The old garden leaves to one side, the new one comes from the other.
void Screen::SlideTo(int32_t tier) {
  const float direction = tier > lastShownGardenIndex ? 1.0f : -1.0f;
  const ZORRoyalGardenScreenAnimationParameters& times = Manager::instance()->screenAnimationParams();
  lastShownGardenIndex = tier;
  Hooks::Play(&Hooks::royalGardenGardenSlideAway);
  const auto move = [this](float from, float to) {
    return ZORGenericTweener::PerformTweenFunction(this, [this, from, to](float t) { slide = from + (to - from) * t; });
  };
  running.Play(engine::Make<ZORGenericTweener>(
      move(0.0f, direction),
      ZORTweenTiming{.duration = times.newBoardTransitionSlideOutDuration,
                     .easing = ZORTweenerBaseTweenEasing::QuadIn,
                     .onComplete = {this, [this, move, direction, seconds = times.newBoardTransitionSlideInDuration] {
                                      SyncBoard();
                                      running.Play(engine::Make<ZORGenericTweener>(
                                          move(-direction, 0.0f),
                                          ZORTweenTiming{.duration = seconds,
                                                         .easing = ZORTweenerBaseTweenEasing::QuadOut}));
                                    }}}));
}

void Screen::TryShowGardenAtIndex(int32_t tier) {
  const auto event = ActiveEvent();
  if (!event || inputBlocked || running.isRunning() || Manager::instance()->IsCurrentGardenCompleted()) return;
  if (tier == lastShownGardenIndex || !event->GetGardenDataForIndex(tier)) return;
  _gardenBoardView->CancelHint();
  const bool isFinished = tier < event->currentTierIndex();
  _uiController->SetEventCompleteMessage(isFinished ? ZORLocalization::Get(Key::EVENTS_HUB_COMPLETED) : "");
  SlideTo(tier);
}

void Screen::OnDataSyncedFromCloud() {
  Manager::instance()->PrepareToShow();
  const auto event = ActiveEvent();
  if (!event) return;
  lastShownGardenIndex = event->currentTierIndex();
  UpdateLayout();
  SyncBoard();
}

void Screen::FinishAnimations() {
  _gardenBoardView->FinishAnimations();
  running.Finish();
}

// --- Buttons ---

void Screen::OnExitButtonPressed() {
  if (!AttemptToCompleteCurrentGarden()) Manager::instance()->DismissRoyalGardenScreen(Manager::WayOut::EventsHub);
}

void Screen::OnPlayButtonPressed() {
  if (!AttemptToCompleteCurrentGarden()) Manager::instance()->OnDealPlayNow();
}

void Screen::OnBadgeButtonPressed() {
  if (AttemptToCompleteCurrentGarden()) return;
  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsRewardCollection();
}

void Screen::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields.Needs("screenCamera", _screenCamera);
  fields.Needs("gardenBoardView", _gardenBoardView);
  fields.Needs("moveCounter", moveCounter);
  fields.Needs("moveCounterText", moveCounterText);
  fields.Needs("uiTemplate", uiTemplate);
  fields.Needs("phonePortraitLayoutParameters", phonePortraitLayoutParameters);
  fields.Needs("phoneLandscapeLayoutParameters", phoneLandscapeLayoutParameters);
  fields.Needs("tabletPortraitLayoutParameters", tabletPortraitLayoutParameters);
  fields.Needs("tabletLandscapeLayoutParameters", tabletLandscapeLayoutParameters);
}

}  // namespace ZOR
