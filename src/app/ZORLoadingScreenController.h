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

// The loading screen. It asks for the player's consent, loads the game, covers the game until it runs smoothly, and
// fades out.
class ZORLoadingScreenController final : public engine::Component {
 public:
  // True from the start of loading until the game can be seen. Meanwhile there are no sounds, toasts or banners.
  static bool isLoadingScreenVisible() { return *_isLoadingScreenVisible; }
  static void isLoadingScreenVisible(bool visible) { *_isLoadingScreenVisible = visible; }

  // Call this before the window opens. Other threads then decode the first pictures and find the fonts.
  static void LoadAhead();

  // True while the screen shows another view instead of a tip, and that view isn't finished yet.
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

  // Keeps the full frame rate while the loading screen exists; see ZORFrameRateLimiter.
  bool IsOnScreen() const { return true; }
  void SetLoadingAnimationSuitsGrey();
  void ShowTip();
  // Fits the texts to the screen when the device was turned.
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
  // If not set, the handler is created from userDataRightsConsentReference.
  engine::Ref<ZORUserDataRightsConsentHandler> userDataRightsConsentHandler;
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
