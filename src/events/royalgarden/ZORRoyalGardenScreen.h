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

// The screen on which players water their garden, finish it and look back at earlier gardens. A camera of its own draws
// the garden between the header and any dialogs.
//
// Progress is stored before its animation starts. So all animations can be finished at any moment: by a tap, when the
// device is turned, or when the event ends.
class ZORRoyalGardenScreen final : public engine::Component {
 public:
  const engine::Ref<engine::Camera>& screenCamera() const { return _screenCamera; }
  const engine::Ref<ZORRoyalGardenBoardView>& gardenBoardView() const { return _gardenBoardView; }
  // The garden's tooltip if it is open, else the garden's controls. The garden gets touches only while this view is the
  // topmost.
  engine::Ref<ZAVIPresentableUIView> GetTopmostView() const;

  void ShowRoyalGardenScreen();
  void Dismiss();
  void DoUpdate();
  void OnTouchStarted(glm::vec2 screenPoint);
  void OnTouchEnded();
  void UpdateLayout();
  void FinishAnimations();
  // Switches the tip on or off that tells idle players without watering cans how to get some.
  void EnableAutoShowTooltipTimer();
  void DisableAutoShowTooltipTimer();
  // True while the player looks at an earlier garden.
  bool IsLookingBack() const;
  void OnDataSyncedFromCloud(bool wasLookingBack);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnDestroyed() override;

 private:
  enum class Stage : uint8_t {
    Arriving,     // the screen slides in, or another garden does
    Watering,     // the player can water cells, or collect a finished garden
    Celebrating,  // after the last flower, and while the garden is collected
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
  void StopAnimations();  // stops them halfway

  void ShowInfoScreen(bool isFirstViewing);
  void BeginWatering();
  void ScheduleHelp();
  void CancelHelp();

  // Explains what the player has touched, in a bubble at the sign with the number of watering cans. Only one bubble
  // shows at a time.
  void TryShowTooltip(const LocString& text);
  void TryShowTooltipUnlessOutOfCans(const LocString& text);
  void ShowOutOfCansTooltip();
  void DismissTooltip();

  void OnBoardWonImmediate();
  void OnBoardWon();
  // If the garden is finished, celebrates the garden and returns true. Buttons call this first, and do nothing else if
  // it returns true.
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
  engine::Ref<ZORRoyalGardenContextualUITooltipController> tooltip;  // null while no tooltip shows
  engine::Ref<ZORTimerBase> tooltipTimer;
  ZORRoyalGardenScreenLayoutValues currentLayoutValues;
  ZORRunningTweens running;
  float slide = 0.0f;  // how far the camera has moved sideways, in widths of its picture
  int32_t lastShownGardenIndex = 0;
  Stage stage = Stage::Arriving;
  bool isCovered = false;  // another screen lies over the garden
};

}  // namespace ZOR
