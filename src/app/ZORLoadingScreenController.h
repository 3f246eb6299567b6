#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/PerGame.h"
#include "engine/scene/Component.h"
#include "engine/scene/Routine.h"
#include "foundation/ZORStringBackedAsset.h"

namespace engine {
class Animator;
class CanvasGroup;
class Label;
}  // namespace engine

namespace ZOR {

class ConsentManagementHandler;
class ZORCanvasScaler;
class ZORLoadingScreenConfig;
class ZORLoadingViewBase;
class ZORTextHintsLoader;
class ZORUserDataRightsConsentHandler;

// The scene before the game: asks for the player's consent, loads the game beside itself, covers it until it is ready
// and runs smoothly, fades out, and destroys itself.
class ZORLoadingScreenController final : public engine::Component {
 public:
  // From when the game loads until it can be seen. Until then there are no sounds, no toasts and no banner.
  static bool isLoadingScreenVisible() { return *_isLoadingScreenVisible; }
  static void isLoadingScreenVisible(bool visible) { *_isLoadingScreenVisible = visible; }

  // Call this before the window opens. Other threads then decode the first pictures and find the fonts.
  static void LoadAhead();

  // Something else than the tip is shown and wants to stay.
  bool IsShowingLoadingView() const;

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnStart() override;
  void OnFrame() override;

 private:
  void StartConsentFlow();
  void CheckConsentManagement(engine::Callback<> onChecked);
  void AdjustThresholdBasedOnDPI();

  void ProcessConfigAndStartGameLoading();
  engine::Routine RenderFrameBeforeStartGameLoading();
  engine::Routine WaitBeforeStartGameLoading();
  void AttemptToShowLoadingScreenConfigView();
  void StartGameLoading();
  void StartLoading();
  engine::Routine WaitToDismiss();
  engine::Routine DismissLoadingScreen();
  bool IsFrameRateStable();

  // While the loading screen shows, the game keeps its full frame rate.
  bool IsOnScreen() const { return true; }
  void SetLoadingAnimationSuitsGrey();
  void ShowTip();
  // Fits the texts again when the device was turned.
  void FitTexts();

  static inline engine::PerGame<bool> _isLoadingScreenVisible;

  // Set in the scene.
  std::string sceneNameToLoad;
  engine::Ref<engine::SceneObject> sceneRootObject;
  engine::Ref<ZORCanvasScaler> canvasScaler;
  engine::Ref<engine::CanvasGroup> canvasGroup;
  float fadeTime = 1.0f;
  float frameAverageTolerance = 0.1f;
  float maxFrameStabilizationWaitTime = 2.0f;
  engine::Ref<engine::Animator> loadingAnimation;
  ZORStringBackedAsset userDataRightsConsentReference;
  engine::Ref<ZORUserDataRightsConsentHandler> userDataRightsConsentHandler;  // else made from the reference above
  engine::Ref<ConsentManagementHandler> consentManagementHandler;
  engine::Ref<ZORTextHintsLoader> loadingScreenTips;
  engine::Ref<engine::Label> loadingText;
  float phonePortraitTipsLabelMargin = 0.0f;
  float phoneLandscapeTipsLabelMargin = 0.0f;
  float tabletTipsLabelMargin = 0.0f;
  ZORStringBackedAsset loadingScreenConfigReference;

  engine::Ref<ZORLoadingScreenConfig> loadingScreenConfig;
  engine::Ref<ZORLoadingViewBase> loadingView;
  std::vector<float> frameCollection;  // seconds of the latest frames
  std::optional<bool> _isFittedToPortrait;
};

}  // namespace ZOR
