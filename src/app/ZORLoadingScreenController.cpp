#include "app/ZORLoadingScreenController.h"

#include <algorithm>

#include "app/ConsentManagementHandler.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingScreenConfig.h"
#include "app/ZORTextHintsLoader.h"
#include "care/ZORUserDataRightsConsentHandler.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/render/Graphics.h"
#include "engine/render/Screen.h"
#include "engine/render/TextureFiles.h"
#include "engine/scene/FrameWait.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerSystem.h"
#include "foundation/ZOREngineExceptions.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"
#include "services/network/ZORFirebaseHandler.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

using This = ZORLoadingScreenController;

constexpr int LOAD_SCENE_FRAME_DELAY = 2;
constexpr size_t FRAMES_TO_COMPARE = 10;
constexpr float WAIT_AFTER_CONSENT = 0.1f;
constexpr int32_t FRAMES_BEFORE_CLEANUP = 3;
constexpr float AUTHENTICATION_DELAY = 0.5f;
constexpr const char* GREY_SUITS_STATE = "Anim_loadingScreen_greySuits";

constexpr float PHONE_TEXT_SIZE = 100.0f;
constexpr float TABLET_TEXT_SIZE = 80.0f;

// How far a finger may move before a tap becomes a drag.
constexpr float DRAG_THRESHOLD_PIXELS = 15.0f;
constexpr float DRAG_THRESHOLD_DPI = 240.0f;

}  // namespace

ENGINE_COMPONENT(ZORLoadingScreenController)

void ZORLoadingScreenController::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("sceneNameToLoad", sceneNameToLoad);
  fields.Needs("sceneRootObject", sceneRootObject);
  fields.Needs("canvasScaler", canvasScaler);
  fields.Needs("canvasGroup", canvasGroup);
  fields("fadeTime", fadeTime);
  fields("frameAverageTolerance", frameAverageTolerance);
  fields("maxFrameStabilizationWaitTime", maxFrameStabilizationWaitTime);
  fields.Needs("loadingAnimation", loadingAnimation);
  fields("userDataRightsConsentReference", userDataRightsConsentReference);
  fields("userDataRightsConsentHandler", userDataRightsConsentHandler);
  fields("consentManagementHandler", consentManagementHandler);
  fields.Needs("loadingScreenTips", loadingScreenTips);
  fields("loadingText", loadingText);
  fields("phonePortraitTipsLabelMargin", phonePortraitTipsLabelMargin);
  fields("phoneLandscapeTipsLabelMargin", phoneLandscapeTipsLabelMargin);
  fields("tabletTipsLabelMargin", tabletTipsLabelMargin);
  fields("loadingScreenConfigReference", loadingScreenConfigReference);
}

void ZORLoadingScreenController::LoadAhead() {
  engine::TextLayout::LookForFonts();
  engine::TextureFiles::BeginLaunch(
      engine::Assets::Load<ZORLoadingScreenConfig>("loading/LoadingScreenConfig")->pictures());
}

void ZORLoadingScreenController::OnStart() {
  ReportExceptionsOfEngine();
  FitTexts();
  if (loadingScreenConfigReference.IsSet()) {
    loadingScreenConfig = loadingScreenConfigReference.LoadFromResources<ZORLoadingScreenConfig>();
  }
  ZORUserDataRightsFlags::PerformOneTimeNativeDataMigration();
  ZORUserDataRightsFlags::PerformGDPRConsentLogicMigration();
  ZORUserDataRightsFlags::CCPA_ROW_PerformOneTimeConsentLogicMigration();
  ZORUserDataRightsFlags::SetUserDataRightsDesignationBasedOnLocale();
  StartConsentFlow();
}

// --- Consent ---

// Asks for the player's consent, then loads the game. The game asks first and the consent library second, or the other
// way round if the library's notice can replace the game's own (isSingleConsentScreen).
void ZORLoadingScreenController::StartConsentFlow() {
  if (!userDataRightsConsentHandler && ZORUserDataRightsManager::HasServer()) {
    userDataRightsConsentHandler = engine::Instantiate(
        userDataRightsConsentReference.LoadFromResources<ZORUserDataRightsConsentHandler>(), canvasScaler->transform());
  }
  const bool isAsked = userDataRightsConsentHandler && userDataRightsConsentHandler->ShouldShowUserDataRightsConsent();
  const engine::Callback<> waitAndLoad(this, [this] { StartRoutine(WaitBeforeStartGameLoading()); });
  const engine::Callback<> load(this, [this] {
    ZORUserDataRightsFlags::SetIABUSPrivacyString(false);
    ProcessConfigAndStartGameLoading();
  });
  const bool isSingleConsentScreen =
      ZORUserDataRightsFlags::currentUserDataRightsDesignation() == UserDataRightsDesignation::GDPR &&
      consentManagementHandler && consentManagementHandler->IsSingleConsentScreen();

  if (isSingleConsentScreen) {
    CheckConsentManagement({this, [this, waitAndLoad, load] {
                              const auto& handler = userDataRightsConsentHandler;
                              handler && handler->ShouldShowUserDataRightsConsent() ? handler->Init(waitAndLoad)
                                                                                    : load();
                            }});
  } else if (isAsked) {
    userDataRightsConsentHandler->Init({this, [this, waitAndLoad] { CheckConsentManagement(waitAndLoad); }});
  } else {
    return CheckConsentManagement(load);
  }
  loadingScreenTips->HideHint();
  AdjustThresholdBasedOnDPI();
}

void ZORLoadingScreenController::CheckConsentManagement(engine::Callback<> onChecked) {
  if (!consentManagementHandler) return onChecked();
  consentManagementHandler->CheckConsentManagement({this, [onChecked](ConsentCheckResult) { onChecked(); }});
}

void ZORLoadingScreenController::AdjustThresholdBasedOnDPI() {
  if (const auto pointers = engine::PointerSystem::current()) {
    const float threshold = ZORUtil::GetScreenDPI() / DRAG_THRESHOLD_DPI * DRAG_THRESHOLD_PIXELS;
    pointers->dragThreshold(std::max(1, engine::RoundToInt(threshold)));
  }
}

// --- Loading ---

void ZORLoadingScreenController::ProcessConfigAndStartGameLoading() {
  if (loadingScreenConfig && loadingScreenConfig->ShouldRenderFrameBeforeLoadingMainScene()) {
    StartRoutine(RenderFrameBeforeStartGameLoading());
  } else {
    AttemptToShowLoadingScreenConfigView();
    StartGameLoading();
  }
}

engine::Routine ZORLoadingScreenController::RenderFrameBeforeStartGameLoading() {
  SetLoadingAnimationSuitsGrey();
  ShowTip();
  AttemptToShowLoadingScreenConfigView();
  for (int frame = 0; frame < LOAD_SCENE_FRAME_DELAY; ++frame) co_await engine::EndOfFrame();
  StartGameLoading();
}

engine::Routine ZORLoadingScreenController::WaitBeforeStartGameLoading() {
  if (loadingScreenConfig && loadingScreenConfig->UseDefaultTip()) ShowTip();
  if (loadingScreenConfig && loadingScreenConfig->ShouldRenderFrameBeforeLoadingMainScene()) {
    SetLoadingAnimationSuitsGrey();
  }
  AttemptToShowLoadingScreenConfigView();
  co_await engine::Seconds(WAIT_AFTER_CONSENT);
  StartGameLoading();
}

void ZORLoadingScreenController::SetLoadingAnimationSuitsGrey() {
  loadingAnimation->enabled(true);
  loadingAnimation->Play(GREY_SUITS_STATE);
}

void ZORLoadingScreenController::ShowTip() {
  const bool hasDefault = loadingScreenConfig && loadingScreenConfig->UseDefaultTip();
  loadingScreenTips->ShowHintIfAble(hasDefault, loadingScreenConfig ? loadingScreenConfig->DefaultTip() : "");
}

void ZORLoadingScreenController::AttemptToShowLoadingScreenConfigView() {
  if (!loadingScreenConfig) return;
  try {
    loadingView = loadingScreenConfig->ShowLoadingView(ZAVUIManagerBase::GetCurrentLayout(ZORUtil::IsDeviceTablet()),
                                                       canvasGroup->transform());
    if (loadingView) loadingScreenTips->HideHint();
  } catch (...) {
    ZORLogger::LogException("ZORLoadingScreenController", "The view on the loading screen could not be shown");
  }
}

bool ZORLoadingScreenController::IsShowingLoadingView() const {
  return loadingView && !loadingView->ShouldDismissView();
}

void ZORLoadingScreenController::StartGameLoading() {
  StartLoading();
  loadingAnimation->enabled(true);
  ZORFirebaseHandler::AddOnFirebaseInitializedListener(
      engine::Callback<>(&ZORFirebaseCrashlyticsHandler::OnFirebaseInitialized));
  ZORFirebaseHandler::Initialize();
}

// Destroys the loading screen's own pointer system, since the game brings another one.
void ZORLoadingScreenController::StartLoading() {
  if (const auto pointers = engine::PointerSystem::current()) pointers->object()->Destroy();
  if (!loadingScreenConfig || !loadingScreenConfig->ShouldRenderFrameBeforeLoadingMainScene()) ShowTip();
  isLoadingScreenVisible(true);
  engine::Graphics::CoverCameras(true);
  engine::Scenes::LoadBeside(sceneNameToLoad);
  ZORGameManagerBase::instance()->AddFrameRateLimiterBlocker({this, &This::IsOnScreen});
  StartRoutine(WaitToDismiss());
}

// --- Closing the loading screen ---

engine::Routine ZORLoadingScreenController::WaitToDismiss() {
  co_await engine::Until(
      [this] { return ZORGameManagerBase::isLoadingScreenToBeDismissed() && !IsShowingLoadingView(); });
  StartRoutine(DismissLoadingScreen());
}

engine::Routine ZORLoadingScreenController::DismissLoadingScreen() {
  loadingAnimation->enabled(false);
  const double start = engine::Clock::realtimeSinceStartup();
  while (engine::Clock::realtimeSinceStartup() - start < maxFrameStabilizationWaitTime && !IsFrameRateStable()) {
    engine::FrameWait::SkipPause();
    co_await engine::NextFrame();
  }
  isLoadingScreenVisible(false);
  engine::TextureFiles::EndLaunch();
  engine::FrameWait::SkipPause();
  // The last frame was unusually short, since nothing was drawn. So the first step of the fade takes the time of a
  // normal frame.
  const float shortestFrame = 1.0f / static_cast<float>(engine::Screen::refreshRate());
  do {
    co_await engine::NextFrame();
    engine::Graphics::CoverCameras(false);  // from here on the game can be seen
    canvasGroup->alpha(canvasGroup->alpha() - std::max(engine::Clock::deltaTime(), shortestFrame) / fadeTime);
  } while (canvasGroup->alpha() > 0.0f);

  engine::Preferences::Save();  // saved only now, so that the player didn't wait for the disk
  // If this work fails, the loading screen must still be destroyed.
  engine::Guard("After the loading screen", [this] {
    const auto app = ZORGameManagerBase::instance();
    app->RemoveFrameRateLimiterBlocker({this, &This::IsOnScreen});
    app->ScheduleMemoryCleanup(FRAMES_BEFORE_CLEANUP);
    app->AuthenticateUserIfScheduled(true, AUTHENTICATION_DELAY);
    app->OnLoadingScreenDismissed();
  });
  sceneRootObject->Destroy();
}

// Adds the latest frame. The frame rate is stable when none of the last frames was much longer than the others.
bool ZORLoadingScreenController::IsFrameRateStable() {
  frameCollection.push_back(engine::Clock::deltaTime());
  if (frameCollection.size() <= FRAMES_TO_COMPARE) return false;
  frameCollection.erase(frameCollection.begin());
  const auto [shortest, longest] = std::minmax_element(frameCollection.begin(), frameCollection.end());
  return *longest - *shortest <= frameAverageTolerance;
}

// --- The screen ---

void ZORLoadingScreenController::OnFrame() {
  FitTexts();
}

void ZORLoadingScreenController::FitTexts() {
  const bool isPortrait = ZAVUIManagerBase::isPortrait();
  if (_isFittedToPortrait == isPortrait) return;
  _isFittedToPortrait = isPortrait;

  ZAVUIManagerBase::UpdateCanvasScaler(*canvasScaler);
  const bool isTablet = ZORUtil::IsDeviceTablet();
  const float phoneMargin = isPortrait ? phonePortraitTipsLabelMargin : phoneLandscapeTipsLabelMargin;
  const float margin = isTablet ? tabletTipsLabelMargin : phoneMargin;
  const float size = isTablet ? TABLET_TEXT_SIZE : PHONE_TEXT_SIZE;
  loadingScreenTips->SetHintTextSize(size, {margin, 0.0f, margin, 0.0f});
  if (loadingText) loadingText->maxFontSize(size);
}

}  // namespace ZOR
