#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/scene/Component.h"
#include "events/royalgarden/ZORRoyalGardenScreenLayout.h"
#include "events/royalgarden/ZORRoyalGardenUIController.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class Camera;
}

namespace ZOR {

class LocString;
class ZORRoyalGardenBoardView;
class ZORRoyalGardenContextualUITooltipController;
class ZORRoyalGardenMoveCounter;
class ZORTimerBase;

// The garden's world and the way through it: watering, finishing a garden, going on to the next one, looking back. Its
// camera draws between the header and what opens over it.
//
// Whatever the player achieves is kept at once. So all that moves may be ended at any moment: by a tap that wants to go
// on, when the device is turned, or when the event ends.
class ZORRoyalGardenScreen final : public engine::Component {
 public:
  const engine::Ref<engine::Camera>& screenCamera() const { return _screenCamera; }
  const engine::Ref<ZORRoyalGardenBoardView>& gardenBoardView() const { return _gardenBoardView; }
  // What lies on top of the garden itself: touches that close a tooltip are the garden's, too.
  engine::Ref<ZAVIPresentableUIView> GetTopmostView() const;

  void ShowRoyalGardenScreen();
  void Dismiss();
  void DoUpdate();
  void OnTouchStarted(glm::vec2 screenPoint);
  void OnTouchEnded();
  void UpdateLayout();
  void FinishAnimations();
  // Whether a player without cans who does nothing is told how to get some.
  void EnableAutoShowTooltipTimer();
  void DisableAutoShowTooltipTimer();
  // The player looks at an earlier garden.
  bool IsLookingBack() const;
  void OnDataSyncedFromCloud(bool wasLookingBack);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDestroyed() override;

 private:
  // What the screen is doing.
  enum class Stage : uint8_t {
    Arriving,     // the screen slides in, or a garden takes the place of another one
    Watering,     // the player's own time, also while a finished garden waits to be collected
    Celebrating,  // after the last flower, and again while the garden is collected
    Leaving,
  };

  void Go(Stage next);
  void WireBoard();
  void SyncBoard();
  const ZORRoyalGardenScreenLayoutParameters& LayoutParameters() const;
  void SyncMoveCounter();
  void PlaceCamera();
  bool IsViewingActiveGarden() const;
  bool CanWater() const;
  void StopAnimations();  // leaves things where they are

  void ShowInfoScreen(bool isFirstViewing);
  void BeginWatering();
  void ScheduleHelp();
  void CancelHelp();

  // A tooltip at the sign with the cans explains what the player has touched. Only one shows at a time.
  void TryShowTooltip(const LocString& text);
  void TryShowTooltipUnlessOutOfCans(const LocString& text);
  void ShowOutOfCansTooltip();
  void DismissTooltip();

  void OnBoardWonImmediate();
  void OnBoardWon();
  // A finished garden is collected before anything else happens. Answers whether it was.
  bool AttemptToCompleteCurrentGarden();
  void OnRewardsClaimed();
  void SlideTo(int32_t tier);
  void TryShowGardenAtIndex(int32_t tier);

  void OnExitButtonPressed();
  void OnPlayButtonPressed();
  void OnBadgeButtonPressed();
  void OnInfoButtonPressed();
  void OnSettingsButtonPressed();

  // Set in the template.
  engine::Ref<engine::Camera> _screenCamera;
  engine::Ref<ZORRoyalGardenBoardView> _gardenBoardView;
  engine::Ref<ZORRoyalGardenMoveCounter> _moveCounter;
  engine::Ref<ZORRoyalGardenUIController> uiTemplate;
  engine::Ref<ZORRoyalGardenContextualUITooltipController> tooltipPrefab;
  engine::Ref<ZORRoyalGardenScreenLayoutParameters> portraitLayoutParameters;
  engine::Ref<ZORRoyalGardenScreenLayoutParameters> landscapeLayoutParameters;
  bool shouldAutoShowMovesTooltip = true;
  float autoShowMovesTooltipTimeSeconds = 8.0f;

  engine::Ref<ZORRoyalGardenUIController> _uiController;
  engine::Ref<ZORRoyalGardenContextualUITooltipController> tooltip;  // missing while none shows
  engine::Ref<ZORTimerBase> tooltipTimer;
  ZORRoyalGardenScreenLayoutValues currentLayoutValues;
  ZORRunningTweens running;
  float slide = 0.0f;  // of the camera to the side, in its widths
  int32_t lastShownGardenIndex = 0;
  Stage stage = Stage::Arriving;
  bool isCovered = false;  // by another page
};

}  // namespace ZOR
