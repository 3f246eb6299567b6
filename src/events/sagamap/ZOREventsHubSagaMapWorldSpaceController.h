#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "foundation/ZORTimeVals.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace engine {
class Camera;
}

namespace ZOR {

class ZOREventsHubSagaMapBackground;
class ZOREventsHubSagaMapConfigData;
class ZOREventsHubSagaMapProceduralVerticalScroller;
class ZORSagaMapBlockerDefinition;
enum class ZORSagaMapBlockerState : int32_t;

// A map with its cameras. The manager of an event controls the map through this class: it sets the player's level,
// unlocks the next level, and opens barriers.
class ZOREventsHubSagaMapWorldSpaceController : public engine::Component {
 public:
  using Config = engine::Ref<ZOREventsHubSagaMapConfigData>;
  using BlockerState = ZORSagaMapBlockerState;

  // Called when a barrier has appeared, opened or changed.
  engine::CallbackList<> onLevelBlockerStateUpdated;
  engine::CallbackList<> onSagaMapDestroyed;

  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller() const { return _scroller; }
  engine::Ref<engine::Camera> sagaMapCamera() const { return _sagaMapCamera; }
  const Config& sagaMapConfigData() const { return _sagaMapConfigData; }
  // The highest level that the player can play.
  int32_t currentDisplayedLevel() const { return _currentDisplayedLevel; }
  // Must be set before the map is shown if a level is to be unlocked. Becomes false when the level is unlocked.
  bool isUnlockNextLevelTransitionInProgress() const { return _isUnlockNextLevelTransitionInProgress; }
  void isUnlockNextLevelTransitionInProgress(bool inProgress) { _isUnlockNextLevelTransitionInProgress = inProgress; }
  // Whether the map is destroyed when its screen has closed.
  bool destroyOnViewDismissed() const { return _destroyOnViewDismissed; }
  void destroyOnViewDismissed(bool destroy) { _destroyOnViewDismissed = destroy; }

  // --- The map ---

  // Must be called once. onNodeClicked gets the level's number. onNodeBlocked is called when a barrier stands before
  // the unlocked level.
  virtual void Configure(Config config, int32_t displayedLevel, engine::Callback<int32_t> onNodeClicked,
                         engine::Callback<> onNodeBlocked);
  bool IsSagaMapConfigured() const { return static_cast<bool>(_sagaMapConfigData); }
  void SetSagaMapConfigData(Config config);
  void UpdateSagaMapCurrentLevel(int32_t level) { _currentDisplayedLevel = level; }  // doesn't draw the map again
  void UpdateSagaMapWithCurrentConfig();
  virtual void ShowSagaMapElements(bool isShown);
  // Fits the map to the size of the screen.
  void UpdateLayout();
  void DoUpdate(ZORTimeVals timeVals);
  void Cleanup();

  // --- Levels ---

  void SetSagaMapToLevel(int32_t level);
  void SetSagaMapLevelMarkerToLevel(int32_t level, bool isAnimated);
  void RemoveLevelMarker();
  // The road to the current level looks locked until the marker moves along the road.
  void ShowPathToHighestLevelLocked();
  // Draws a level again. Leaves out the current level, which is drawn when it is unlocked.
  void UpdateSagaMapNodeForLevel(int32_t level);
  // Scrolls to the current level, moves the marker there, and opens the level's lock. onCompleted is called exactly
  // once, even if the player leaves the map meanwhile.
  void TransitionFromLastLevelToCurrentLevel(engine::Callback<> onCompleted);
  // Called when a win has brought the player to nextLevel. The map shows the new level when it opens the next time.
  void OnDealCompleted(int32_t nextLevel, engine::DateTime unblockTime, int32_t blockerLevel);

  // --- Barriers ---

  void UpdateBlockedLevel(bool isAnimated);
  void RefreshLevelBlocker();
  // Opens the barrier, if there is one.
  void UnblockLevel(engine::Callback<> onCompleted);
  bool IsLevelBlocked(int32_t level) const;
  int32_t GetBlockerLevel() const;
  // Whether the player stands before a barrier, or will after the next win. Then a video that opens the barrier must be
  // ready.
  bool ShouldActivateRewardedVideo() const;

  // --- Clouds ---

  void SetCloudLevel(int32_t level);
  void ClearClouds();
  int32_t GetCloudLevel() const;

  void Fields(engine::FieldVisitor& fields) override;

 private:
  using Step = void (ZOREventsHubSagaMapWorldSpaceController::*)();

  engine::Ref<ZORSagaMapBlockerDefinition> blocker() const;
  void UpdateBackgroundSize();
  float GetOrthographicSize() const;
  void KeepFrameRateUp() const;
  void OnScroll(float distance);

  // --- Unlocking a level, step by step ---

  // The step runs later, unless the unlocking of the level has been cancelled by then.
  engine::Callback<> Then(Step step);
  void After(float seconds, Step step);
  void ScrollToCurrentLevel();
  void SelectHighestUnlockedLevel();
  void OpenCurrentLevel();
  void EndTransition();
  void FinishTransition();

  // Set in the template.
  engine::Ref<ZOREventsHubSagaMapBackground> _background;
  engine::Ref<engine::Camera> _sagaMapCamera;
  engine::Ref<engine::Camera> _sagaMapForegroundCamera;
  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> _scroller;
  float frameRateLimiterBlockTime = 10.0f;
  float pathFillDuration = 1.0f;
  ZORTweenerBaseTweenEasing pathFillTweenCurve = ZORTweenerBaseTweenEasing::CubeInOut;

  Config _sagaMapConfigData;
  engine::Callback<> onNodeBlocked;
  engine::Callback<> onTransitionCompleted;
  int32_t _currentDisplayedLevel = 1;
  // Exists only while a level is being unlocked. The callbacks of that animation are bound to this object, so none runs
  // after the animation was ended.
  std::shared_ptr<engine::Object> transition;
  bool _isUnlockNextLevelTransitionInProgress = false;
  bool _destroyOnViewDismissed = false;
};

}  // namespace ZOR
