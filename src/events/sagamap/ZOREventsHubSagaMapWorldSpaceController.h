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

// A map with its cameras, in the world behind its screen. The event's manager drives it by this class alone: it says
// how far the player is, has the next level unlocked, and lifts barriers.
class ZOREventsHubSagaMapWorldSpaceController : public engine::Component {
 public:
  using Config = engine::Ref<ZOREventsHubSagaMapConfigData>;
  using BlockerState = ZORSagaMapBlockerState;

  // A barrier has come, gone or changed, so the text of the play button may have to change.
  engine::CallbackList<> onLevelBlockerStateUpdated;
  engine::CallbackList<> onSagaMapDestroyed;

  engine::Ref<ZOREventsHubSagaMapProceduralVerticalScroller> scroller() const { return _scroller; }
  engine::Ref<engine::Camera> sagaMapCamera() const { return _sagaMapCamera; }
  const Config& sagaMapConfigData() const { return _sagaMapConfigData; }
  // The highest level that the player can play.
  int32_t currentDisplayedLevel() const { return _currentDisplayedLevel; }
  // To be set before the map is shown if it is to unlock a level. The transition resets it.
  bool isUnlockNextLevelTransitionInProgress() const { return _isUnlockNextLevelTransitionInProgress; }
  void isUnlockNextLevelTransitionInProgress(bool inProgress) { _isUnlockNextLevelTransitionInProgress = inProgress; }
  // Whether the map goes when its screen has closed.
  bool destroyOnViewDismissed() const { return _destroyOnViewDismissed; }
  void destroyOnViewDismissed(bool destroy) { _destroyOnViewDismissed = destroy; }

  // --- What it shows ---

  // To be called once. onNodeClicked gets the level's number; onNodeBlocked runs when a barrier stands before the
  // unlocked level.
  virtual void Configure(Config config, int32_t displayedLevel, engine::Callback<int32_t> onNodeClicked,
                         engine::Callback<> onNodeBlocked);
  bool IsSagaMapConfigured() const { return static_cast<bool>(_sagaMapConfigData); }
  void SetSagaMapConfigData(Config config);
  void UpdateSagaMapCurrentLevel(int32_t level) { _currentDisplayedLevel = level; }  // without drawing
  void UpdateSagaMapWithCurrentConfig();
  virtual void ShowSagaMapElements(bool isShown);
  // Fits the map to the present size of the screen.
  void UpdateLayout();
  void DoUpdate(ZORTimeVals timeVals);
  void Cleanup();

  // --- Levels ---

  void SetSagaMapToLevel(int32_t level);
  void SetSagaMapLevelMarkerToLevel(int32_t level, bool isAnimated);
  void RemoveLevelMarker();
  // The road to the present level still looks locked, until the player walks it.
  void ShowPathToHighestLevelLocked();
  // Draws a level anew, but not the present one: that is left to whatever unlocks it.
  void UpdateSagaMapNodeForLevel(int32_t level);
  // The map goes to the present level, the marker walks there, and the lock opens. The callback runs exactly once, also
  // when the player leaves meanwhile.
  void TransitionFromLastLevelToCurrentLevel(engine::Callback<> onCompleted);
  // A win has brought the player to a level. The map shows this the next time that it opens.
  void OnDealCompleted(int32_t nextLevel, engine::DateTime unblockTime, int32_t blockerLevel);

  // --- Barriers ---

  void UpdateBlockedLevel(bool isAnimated);
  void RefreshLevelBlocker();
  // Does nothing without a barrier.
  void UnblockLevel(engine::Callback<> onCompleted);
  bool IsLevelBlocked(int32_t level) const;
  int32_t GetBlockerLevel() const;
  // The player stands before a barrier, or will after the next win, and may want a video to open it.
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

  // --- A level is unlocked, step by step ---
  // The step runs only if the same transition is still going on.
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
  std::shared_ptr<engine::Object> transition;  // null unless a transition is going on; each has its own object
  bool _isUnlockNextLevelTransitionInProgress = false;
  bool _destroyOnViewDismissed = false;
};

}  // namespace ZOR
