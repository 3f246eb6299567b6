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

using Controller = ZOREventsHubSagaMapWorldSpaceController;
using Node = ZOREventsHubSagaMapLevelNode;

ENGINE_COMPONENT(ZOREventsHubSagaMapWorldSpaceController)

// --- What it shows ---

void Controller::Configure(Config config, int32_t displayedLevel, engine::Callback<int32_t> onNodeClicked,
                           engine::Callback<> nodeBlocked) {
  _sagaMapConfigData = config;
  _currentDisplayedLevel = displayedLevel;
  onNodeBlocked = std::move(nodeBlocked);
  _scroller->Configure(config, std::move(onNodeClicked));
  _scroller->onScrolling += {this, &Controller::OnScroll};
  _scroller->InitLevelMarker(displayedLevel);
  _scroller->InitializeLevelBlocker({this, [this] { UnblockLevel(nullptr); }});
  RefreshLevelBlocker();
}

void Controller::SetSagaMapConfigData(Config config) {
  _sagaMapConfigData = config;
  _scroller->SetSagaMapConfigData(config);
}

void Controller::UpdateSagaMapWithCurrentConfig() {
  if (!_sagaMapConfigData) return engine::LogError("Unable to update Saga map: The saga map config is null!");
  _background->UpdateBackgroundWithConfigData(*_sagaMapConfigData);
  _scroller->UpdateScrollerWithCurrentConfig();
}

void Controller::ShowSagaMapElements(bool isShown) {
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

void Controller::UpdateLayout() {
  UpdateBackgroundSize();
  // What is under way would lose its path.
  if (_isUnlockNextLevelTransitionInProgress) return;
  if (_scroller->spawnedElements().empty()) {
    SetSagaMapToLevel(_currentDisplayedLevel);
  } else {
    _scroller->RefreshLayout();
  }
}

void Controller::UpdateBackgroundSize() {
  const float size = GetOrthographicSize();
  for (const auto& camera : {_sagaMapCamera, _sagaMapForegroundCamera, _background->backgroundCamera()}) {
    camera->orthographicSize(size);
  }
  _background->ResizeWithRect(ZORPlayfieldPositioner::CalcCameraRect(*_sagaMapCamera));
  _scroller->UpdateScrollRectSize();
}

float Controller::GetOrthographicSize() const {
  const ZOREventsHubSagaMapDefinitions& definitions = *_sagaMapConfigData->sagaMapDefinitions;
  return definitions.playfieldSpacingValues->GetPlayfieldHorizontalSize() * definitions.orthgraphicCameraSizingConstant;
}

void Controller::DoUpdate(ZORTimeVals timeVals) {
  _scroller->DoUpdate(timeVals);
}

// The way to the next level moves without scrolling where both levels are in view.
void Controller::KeepFrameRateUp() const {
  ZORGameManagerBase::instance()->ResetFrameRateLimiterTimer(frameRateLimiterBlockTime);
}

void Controller::OnScroll(float distance) {
  KeepFrameRateUp();
  _background->UpdateMaterialOffset(distance);
}

void Controller::Cleanup() {
  _sagaMapConfigData = nullptr;
  object()->Destroy();
  onSagaMapDestroyed.Trigger();
}

// --- Levels ---

void Controller::SetSagaMapToLevel(int32_t level) {
  _scroller->SetScrollerAtNodeIndex(std::min(level, _sagaMapConfigData->totalNumLevels) - 1);
}

void Controller::SetSagaMapLevelMarkerToLevel(int32_t level, bool isAnimated) {
  _scroller->SetLevelMarkerAtNode(level, isAnimated);
}

void Controller::RemoveLevelMarker() {
  _scroller->RemoveLevelMarker();
}

void Controller::ShowPathToHighestLevelLocked() {
  const auto path = _scroller->GetPathSegmentStartingAtLevel(_currentDisplayedLevel - 1);
  if (path) path->SetLockedState(true);
}

void Controller::UpdateSagaMapNodeForLevel(int32_t level) {
  const auto node = level == _currentDisplayedLevel ? nullptr : _scroller->GetNodeForLevel(level);
  if (node) node->UpdateActiveNodeButton(false, Node::Redraw::Quietly);
}

void Controller::OnDealCompleted(int32_t nextLevel, engine::DateTime unblockTime, int32_t blockerLevel) {
  _currentDisplayedLevel = nextLevel;
  if (nextLevel != blockerLevel) return;
  blocker()->SetBlockerState(BlockerState::InProgress);
  blocker()->SetBlockerUnblockTime(unblockTime);
}

// --- A level is unlocked, step by step ---

void Controller::TransitionFromLastLevelToCurrentLevel(engine::Callback<> onCompleted) {
  constexpr float SECONDS_BEFORE_SCROLLING = 0.25f;
  FinishTransition();
  ZAVUIManager::instance()->DisableInput();
  onTransitionCompleted = std::move(onCompleted);
  transition = engine::Make<engine::Object>();
  _isUnlockNextLevelTransitionInProgress = true;
  // The level before still looks like the current one.
  const auto last = _scroller->GetNodeForLevel(_currentDisplayedLevel - 1);
  if (last) last->UpdateActiveNodeButton(true, Node::Redraw::Quietly);
  After(SECONDS_BEFORE_SCROLLING, &Controller::ScrollToCurrentLevel);
}

engine::Callback<> Controller::Then(Step step) {
  return {transition, [this, step] { (this->*step)(); }};
}

void Controller::After(float seconds, Step step) {
  ZORTimerManager::instance()->StartCountdownTimer(seconds, {transition, [this, step] { (this->*step)(); }});
}

void Controller::ScrollToCurrentLevel() {
  constexpr float SECONDS_AFTER_SCROLLING = 0.25f;
  const engine::Callback<> onThere(transition,
                                   [this] { After(SECONDS_AFTER_SCROLLING, &Controller::SelectHighestUnlockedLevel); });
  const auto node = _scroller->GetNodeForLevel(_currentDisplayedLevel);
  if (!node || !node->Shows(ZORSagaMapNodeType::Decoration)) {
    const int32_t next = std::min(_currentDisplayedLevel, _sagaMapConfigData->totalNumLevels - 1);
    return _scroller->SetUpAutoScrollToNodeIndex(next, onThere);
  }
  // All of its picture has to be seen.
  _scroller->SetScrollerAtNodeIndex(_currentDisplayedLevel - 1);
  onThere();
}

void Controller::SelectHighestUnlockedLevel() {
  const auto last = _scroller->GetNodeForLevel(_currentDisplayedLevel - 1);
  if (last) last->UpdateActiveNodeButton(false, Node::Redraw::Quietly);
  const auto path = _scroller->GetPathSegmentStartingAtLevel(_currentDisplayedLevel - 1);
  if (!path) return EndTransition();
  _sagaMapConfigData->PlayMarkerMoveSound(_currentDisplayedLevel);
  _scroller->MoveLevelMarkerToNode(_currentDisplayedLevel, pathFillDuration, pathFillTweenCurve);
  path->GetPathFillTween(pathFillDuration, pathFillTweenCurve, Then(&Controller::OpenCurrentLevel))->Start();
}

void Controller::OpenCurrentLevel() {
  const auto node = _scroller->GetNodeForLevel(_currentDisplayedLevel);
  if (!node) return EndTransition();
  _sagaMapConfigData->PlayMarkerLandsSound(_currentDisplayedLevel);
  node->PlayUnlockAnimation(Then(&Controller::EndTransition));
}

void Controller::EndTransition() {
  transition = nullptr;
  _isUnlockNextLevelTransitionInProgress = false;
  if (IsLevelBlocked(_currentDisplayedLevel)) {
    DelegateExtensions::InvokeNullCheck(onNodeBlocked);
    _scroller->levelBlocker()->SetUnblockTime(blocker()->blockerUnblockTime());
  }
  std::exchange(onTransitionCompleted, nullptr)();
}

// The player leaves.
void Controller::FinishTransition() {
  _isUnlockNextLevelTransitionInProgress = false;
  if (!std::exchange(transition, nullptr)) return;
  _scroller->levelMarker()->FinishMovements();
  std::exchange(onTransitionCompleted, nullptr)();
}

// --- Barriers ---

engine::Ref<ZORSagaMapBlockerDefinition> Controller::blocker() const {
  return _sagaMapConfigData ? _sagaMapConfigData->blockerDefinition : nullptr;
}

bool Controller::IsLevelBlocked(int32_t level) const {
  return blocker() && blocker()->IsLevelBlocked(level);
}

int32_t Controller::GetBlockerLevel() const {
  return blocker() ? blocker()->blockerLevel() : -1;
}

void Controller::UpdateBlockedLevel(bool isAnimated) {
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

void Controller::RefreshLevelBlocker() {
  UpdateBlockedLevel(false);
  // While a level is being unlocked, the player has yet to get there.
  const bool isRunning = blocker() && blocker()->blockerTimerState() == BlockerState::InProgress;
  if (isRunning && !_isUnlockNextLevelTransitionInProgress) {
    _scroller->levelBlocker()->SetUnblockTime(blocker()->blockerUnblockTime());
  } else {
    _scroller->levelBlocker()->CancelUnblockTimer();
  }
}

void Controller::UnblockLevel(engine::Callback<> onCompleted) {
  if (GetBlockerLevel() < 0) return;
  blocker()->SetBlockerState(BlockerState::Completed);
  _scroller->levelBlocker()->PlayUnblockAnimation({this, [this, onCompleted] {
                                                     UpdateBlockedLevel(true);
                                                     DelegateExtensions::InvokeNullCheck(onCompleted);
                                                   }});
  onLevelBlockerStateUpdated.Trigger();
}

bool Controller::ShouldActivateRewardedVideo() const {
  const auto ads = ZORAdManager::instance();
  return ads && ads->AreRewardedVideoAdsEnabled() &&
         (IsLevelBlocked(_currentDisplayedLevel) || IsLevelBlocked(_currentDisplayedLevel + 1));
}

// --- Clouds ---

void Controller::SetCloudLevel(int32_t level) {
  _scroller->SetCloudLevel(level < _sagaMapConfigData->totalNumLevels ? level : -1);
}

void Controller::ClearClouds() {
  _scroller->ClearClouds();
}

int32_t Controller::GetCloudLevel() const {
  return _scroller->GetCloudLevel();
}

void Controller::Fields(engine::FieldVisitor& fields) {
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
