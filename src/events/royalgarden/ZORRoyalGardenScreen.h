#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/scene/Component.h"
#include "events/royalgarden/ZORRoyalGardenScreenLayout.h"
#include "events/royalgarden/ZORRoyalGardenUIController.h"
#include "tween/ZORRunningTweens.h"

namespace engine {
class Camera;
class Label;
}  // namespace engine

namespace ZOR {

class ZORRoyalGardenBoardView;

// The garden's world and the way through it: watering, finishing a garden, going on to the next one, looking back. Its
// camera draws between the header and what opens over it.
class ZORRoyalGardenScreen final : public engine::Component {
 public:
  const engine::Ref<engine::Camera>& screenCamera() const { return _screenCamera; }
  const engine::Ref<ZORRoyalGardenUIController>& uiController() const { return _uiController; }

  void ShowRoyalGardenScreen();
  void DoUpdate();
  void OnTouchStarted(glm::vec2 screenPoint);
  void OnTouchEnded();
  void UpdateLayout();
  void OnDataSyncedFromCloud();
  void FinishAnimations();

  void Fields(engine::FieldVisitor& fields) override;

 private:
  void SyncBoard();
  void PlaceCamera();
  void OnBoardWon();
  // A finished garden is collected before anything else happens.
  bool AttemptToCompleteCurrentGarden();
  void SlideTo(int32_t tier);
  void TryShowGardenAtIndex(int32_t tier);
  void OnExitButtonPressed();
  void OnPlayButtonPressed();
  void OnBadgeButtonPressed();

  // Set in the template.
  engine::Ref<engine::Camera> _screenCamera;
  engine::Ref<ZORRoyalGardenBoardView> _gardenBoardView;
  engine::Ref<engine::Transform> moveCounter;
  engine::Ref<engine::Label> moveCounterText;
  engine::Ref<ZORRoyalGardenUIController> uiTemplate;
  engine::Ref<ZORRoyalGardenScreenLayoutParameters> phonePortraitLayoutParameters;
  engine::Ref<ZORRoyalGardenScreenLayoutParameters> phoneLandscapeLayoutParameters;
  engine::Ref<ZORRoyalGardenScreenLayoutParameters> tabletPortraitLayoutParameters;
  engine::Ref<ZORRoyalGardenScreenLayoutParameters> tabletLandscapeLayoutParameters;

  engine::Ref<ZORRoyalGardenUIController> _uiController;
  ZORRoyalGardenScreenLayoutValues currentLayoutValues;
  ZORRunningTweens running;
  float slide = 0.0f;  // of the camera to the side, in its widths
  int32_t lastShownGardenIndex = 0;
  bool inputBlocked = false;
};

}  // namespace ZOR
