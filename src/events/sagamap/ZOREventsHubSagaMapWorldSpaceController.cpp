#include "events/sagamap/ZOREventsHubSagaMapWorldSpaceController.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "cards/playfield/ZORPlayfieldPositioner.h"
#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "events/sagamap/ZOREventsHubSagaMapBackground.h"
#include "events/sagamap/ZOREventsHubSagaMapBlocker.h"
#include "events/sagamap/ZOREventsHubSagaMapConfigData.h"
#include "events/sagamap/ZOREventsHubSagaMapDefinitions.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelMarker.h"
#include "events/sagamap/ZOREventsHubSagaMapLevelNode.h"
#include "events/sagamap/ZOREventsHubSagaMapPathSegment.h"
#include "events/sagamap/ZOREventsHubSagaMapProceduralVerticalScroller.h"
#include "events/sagamap/ZORSagaMapBlockerDefinition.h"
#include "foundation/DelegateExtensions.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORPlayfieldSpacingValues.h"
#include "services/ads/ZORAdManager.h"
#include "tween/ZORTweenerBase.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

using Node = ZOREventsHubSagaMapLevelNode;

ENGINE_COMPONENT(ZOREventsHubSagaMapWorldSpaceController)

// --- The map ---

void ZOREventsHubSagaMapWorldSpaceController::Configure(Config config, int32_t displayedLevel,
                                                        engine::Callback<int32_t> onNodeClicked,
                                                        engine::Callback<> nodeBlocked) {
  _sagaMapConfigData = config;
  _currentDisplayedLevel = displayedLevel;
  onNodeBlocked = std::move(nodeBlocked);
  _scroller->Configure(config, std::move(onNodeClicked));
  _scroller->onScrolling += {this, &ZOREventsHubSagaMapWorldSpaceController::OnScroll};
  _scroller->InitLevelMarker(displayedLevel);
  _scroller->InitializeLevelBlocker({this, [this] { UnblockLevel(nullptr); }});
  RefreshLevelBlocker();
}

void ZOREventsHubSagaMapWorldSpaceController::SetSagaMapConfigData(Config config) {
  _sagaMapConfigData = config;
  _scroller->SetSagaMapConfigData(config);
}

void ZOREventsHubSagaMapWorldSpaceController::UpdateSagaMapWithCurrentConfig() {
  if (!_sagaMapConfigData) return engine::LogError("Unable to update Saga map: The saga map config is null!");
  _background->UpdateBackgroundWithConfigData(*_sagaMapConfigData);
  _scroller->UpdateScrollerWithCurrentConfig();
}

void ZOREventsHubSagaMapWorldSpaceController::ShowSagaMapElements(bool isShown) {
  if (!isShown) FinishTransition();
  object()->SetActive(isShown);
  _scroller->SetInteractable(isShown);
  if (!isShown) return;
  KeepFrameRateUp();
  UpdateBackgroundSize();
  UpdateSagaMapWithCurrentConfig();
  SetSagaMapToLevel(_currentDisplayedLevel);
  _scroller->OnMapShown();
  RefreshLevelBlocker();
}

void ZOREventsHubSagaMapWorldSpaceController::UpdateLayout() {
  UpdateBackgroundSize();
  // Laying out all tiles anew would take away the path that the marker is walking. So only missing tiles are added.
  if (_isUnlockNextLevelTransitionInProgress) return _scroller->FillView();
  if (_scroller->spawnedElements().empty()) {
    SetSagaMapToLevel(_currentDisplayedLevel);
  } else {
    _scroller->RefreshLayout();
  }
}

void ZOREventsHubSagaMapWorldSpaceController::UpdateBackgroundSize() {
  const float size = GetOrthographicSize();
  for (const auto& camera : {_sagaMapCamera, _sagaMapForegroundCamera, _background->backgroundCamera()}) {
    camera->orthographicSize(size);
  }
  _background->ResizeWithRect(ZORPlayfieldPositioner::CalcCameraRect(*_sagaMapCamera));
  _scroller->UpdateScrollRectSize();
}

float ZOREventsHubSagaMapWorldSpaceController::GetOrthographicSize() const {
  const ZOREventsHubSagaMapDefinitions& definitions = *_sagaMapConfigData->sagaMapDefinitions;
  const float size =
      definitions.playfieldSpacingValues->GetPlayfieldHorizontalSize() * definitions.orthgraphicCameraSizingConstant;
  return std::min(size, definitions.landReach / _sagaMapCamera->aspect());
}

void ZOREventsHubSagaMapWorldSpaceController::DoUpdate(ZORTimeVals timeVals) {
  _scroller->DoUpdate(timeVals);
}

// Keeps the full frame rate for a while, even if nobody scrolls: the marker may be walking to the next level.
void ZOREventsHubSagaMapWorldSpaceController::KeepFrameRateUp() const {
  ZORGameManagerBase::instance()->ResetFrameRateLimiterTimer(frameRateLimiterBlockTime);
}

void ZOREventsHubSagaMapWorldSpaceController::OnScroll(float distance) {
  KeepFrameRateUp();
  _background->UpdateMaterialOffset(distance);
}

void ZOREventsHubSagaMapWorldSpaceController::Cleanup() {
  _sagaMapConfigData = nullptr;
  object()->Destroy();
  onSagaMapDestroyed.Trigger();
}

// --- Levels ---

void ZOREventsHubSagaMapWorldSpaceController::SetSagaMapToLevel(int32_t level) {
  _scroller->SetScrollerAtNodeIndex(std::min(level, _sagaMapConfigData->totalNumLevels) - 1);
}

void ZOREventsHubSagaMapWorldSpaceController::SetSagaMapLevelMarkerToLevel(int32_t level, bool isAnimated) {
  _scroller->SetLevelMarkerAtNode(level, isAnimated);
}

void ZOREventsHubSagaMapWorldSpaceController::RemoveLevelMarker() {
  _scroller->RemoveLevelMarker();
}

void ZOREventsHubSagaMapWorldSpaceController::ShowPathToHighestLevelLocked() {
  const auto path = _scroller->GetPathSegmentStartingAtLevel(_currentDisplayedLevel - 1);
  if (path) path->SetLockedState(true);
}

void ZOREventsHubSagaMapWorldSpaceController::UpdateSagaMapNodeForLevel(int32_t level) {
  const auto node = level == _currentDisplayedLevel ? nullptr : _scroller->GetNodeForLevel(level);
  if (node) node->UpdateActiveNodeButton(false, Node::Redraw::Quietly);
}

void ZOREventsHubSagaMapWorldSpaceController::OnDealCompleted(int32_t nextLevel, engine::DateTime unblockTime,
                                                              int32_t blockerLevel) {
  _currentDisplayedLevel = nextLevel;
  if (nextLevel != blockerLevel) return;
  blocker()->SetBlockerState(BlockerState::InProgress);
  blocker()->SetBlockerUnblockTime(unblockTime);
}

// --- Unlocking a level, step by step ---

void ZOREventsHubSagaMapWorldSpaceController::TransitionFromLastLevelToCurrentLevel(engine::Callback<> onCompleted) {
  constexpr float SECONDS_BEFORE_SCROLLING = 0.25f;
  FinishTransition();
  ZAVUIManager::instance()->DisableInput();
  onTransitionCompleted = std::move(onCompleted);
  transition = engine::Make<engine::Object>();
  _isUnlockNextLevelTransitionInProgress = true;
  // Redraws the level that was just won, since the level still looks like the next one to play.
  const auto last = _scroller->GetNodeForLevel(_currentDisplayedLevel - 1);
  if (last) last->UpdateActiveNodeButton(true, Node::Redraw::Quietly);
  After(SECONDS_BEFORE_SCROLLING, &ZOREventsHubSagaMapWorldSpaceController::ScrollToCurrentLevel);
}

engine::Callback<> ZOREventsHubSagaMapWorldSpaceController::Then(Step step) {
  return {transition, [this, step] { (this->*step)(); }};
}

void ZOREventsHubSagaMapWorldSpaceController::After(float seconds, Step step) {
  ZORTimerManager::instance()->StartCountdownTimer(seconds, {transition, [this, step] { (this->*step)(); }});
}

void ZOREventsHubSagaMapWorldSpaceController::ScrollToCurrentLevel() {
  constexpr float SECONDS_AFTER_SCROLLING = 0.25f;
  const engine::Callback<> onThere(transition, [this] {
    After(SECONDS_AFTER_SCROLLING, &ZOREventsHubSagaMapWorldSpaceController::SelectHighestUnlockedLevel);
  });
  const auto node = _scroller->GetNodeForLevel(_currentDisplayedLevel);
  if (!node || !node->Shows(ZORSagaMapNodeType::Decoration)) {
    const int32_t next = std::min(_currentDisplayedLevel, _sagaMapConfigData->totalNumLevels - 1);
    return _scroller->SetUpAutoScrollToNodeIndex(next, onThere);
  }
  // This level has a picture. The map jumps there instead of scrolling, so that the whole picture is in view.
  _scroller->SetScrollerAtNodeIndex(_currentDisplayedLevel - 1);
  onThere();
}

void ZOREventsHubSagaMapWorldSpaceController::SelectHighestUnlockedLevel() {
  const auto last = _scroller->GetNodeForLevel(_currentDisplayedLevel - 1);
  if (last) last->UpdateActiveNodeButton(false, Node::Redraw::Quietly);
  const auto path = _scroller->GetPathSegmentStartingAtLevel(_currentDisplayedLevel - 1);
  if (!path) return EndTransition();
  _sagaMapConfigData->PlayMarkerMoveSound(_currentDisplayedLevel);
  _scroller->MoveLevelMarkerToNode(_currentDisplayedLevel, pathFillDuration, pathFillTweenCurve);
  path->GetPathFillTween(pathFillDuration, pathFillTweenCurve,
                         Then(&ZOREventsHubSagaMapWorldSpaceController::OpenCurrentLevel))
      ->Start();
}

void ZOREventsHubSagaMapWorldSpaceController::OpenCurrentLevel() {
  const auto node = _scroller->GetNodeForLevel(_currentDisplayedLevel);
  if (!node) return EndTransition();
  _sagaMapConfigData->PlayMarkerLandsSound(_currentDisplayedLevel);
  node->PlayUnlockAnimation(Then(&ZOREventsHubSagaMapWorldSpaceController::EndTransition));
}

void ZOREventsHubSagaMapWorldSpaceController::EndTransition() {
  transition = nullptr;
  _isUnlockNextLevelTransitionInProgress = false;
  if (IsLevelBlocked(_currentDisplayedLevel)) {
    DelegateExtensions::InvokeNullCheck(onNodeBlocked);
    _scroller->levelBlocker()->SetUnblockTime(blocker()->blockerUnblockTime());
  }
  std::exchange(onTransitionCompleted, nullptr)();
}

// Ends the animation that leads to the next level. Called when the player leaves the map.
void ZOREventsHubSagaMapWorldSpaceController::FinishTransition() {
  _isUnlockNextLevelTransitionInProgress = false;
  if (!std::exchange(transition, nullptr)) return;
  _scroller->levelMarker()->FinishMovements();
  std::exchange(onTransitionCompleted, nullptr)();
}

// --- Barriers ---

engine::Ref<ZORSagaMapBlockerDefinition> ZOREventsHubSagaMapWorldSpaceController::blocker() const {
  return _sagaMapConfigData ? _sagaMapConfigData->blockerDefinition : nullptr;
}

bool ZOREventsHubSagaMapWorldSpaceController::IsLevelBlocked(int32_t level) const {
  return blocker() && blocker()->IsLevelBlocked(level);
}

int32_t ZOREventsHubSagaMapWorldSpaceController::GetBlockerLevel() const {
  return blocker() ? blocker()->blockerLevel() : -1;
}

void ZOREventsHubSagaMapWorldSpaceController::UpdateBlockedLevel(bool isAnimated) {
  const auto barrier = blocker();
  if (!barrier) return;
  const bool isEnabled = barrier->IsBlockerEnabled();
  if (!isEnabled || _currentDisplayedLevel <= 1) barrier->SetBlockerState(BlockerState::NotStarted);
  const bool isAnother = barrier->UpdateBlockedLevel(_currentDisplayedLevel, _sagaMapConfigData->totalNumLevels);
  _scroller->SetBlockedLevel(barrier->blockerLevel());
  if (barrier->blockerTimerState() != BlockerState::InProgress) _scroller->levelBlocker()->CancelUnblockTimer();
  if (isAnother && isEnabled && isAnimated) _scroller->levelBlocker()->PlayBlockAnimation();
  onLevelBlockerStateUpdated.Trigger();
}

void ZOREventsHubSagaMapWorldSpaceController::RefreshLevelBlocker() {
  UpdateBlockedLevel(false);
  // The barrier shows its countdown only once the player's marker has arrived there.
  const bool isRunning = blocker() && blocker()->blockerTimerState() == BlockerState::InProgress;
  if (isRunning && !_isUnlockNextLevelTransitionInProgress) {
    _scroller->levelBlocker()->SetUnblockTime(blocker()->blockerUnblockTime());
  } else {
    _scroller->levelBlocker()->CancelUnblockTimer();
  }
}

void ZOREventsHubSagaMapWorldSpaceController::UnblockLevel(engine::Callback<> onCompleted) {
  if (GetBlockerLevel() < 0) return;
  blocker()->SetBlockerState(BlockerState::Completed);
  _scroller->levelBlocker()->PlayUnblockAnimation({this, [this, onCompleted] {
                                                     UpdateBlockedLevel(true);
                                                     DelegateExtensions::InvokeNullCheck(onCompleted);
                                                   }});
  onLevelBlockerStateUpdated.Trigger();
}

bool ZOREventsHubSagaMapWorldSpaceController::ShouldActivateRewardedVideo() const {
  const auto ads = ZORAdManager::instance();
  return ads && ads->AreRewardedVideoAdsEnabled() &&
         (IsLevelBlocked(_currentDisplayedLevel) || IsLevelBlocked(_currentDisplayedLevel + 1));
}

// --- Clouds ---

void ZOREventsHubSagaMapWorldSpaceController::SetCloudLevel(int32_t level) {
  _scroller->SetCloudLevel(level < _sagaMapConfigData->totalNumLevels ? level : -1);
}

void ZOREventsHubSagaMapWorldSpaceController::ClearClouds() {
  _scroller->ClearClouds();
}

int32_t ZOREventsHubSagaMapWorldSpaceController::GetCloudLevel() const {
  return _scroller->GetCloudLevel();
}

void ZOREventsHubSagaMapWorldSpaceController::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields.Needs("background", _background);
  fields.Needs("sagaMapCamera", _sagaMapCamera);
  fields.Needs("sagaMapForegroundCamera", _sagaMapForegroundCamera);
  fields.Needs("scroller", _scroller);
  fields("frameRateLimiterBlockTime", frameRateLimiterBlockTime);
  fields("pathFillDuration", pathFillDuration);
  fields("pathFillTweenCurve", pathFillTweenCurve);
}

}  // namespace ZOR
