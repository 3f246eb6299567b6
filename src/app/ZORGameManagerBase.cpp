#include "app/ZORGameManagerBase.h"

#include <algorithm>

#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveManager.h"
#include "app/ZORAndroidInstallReferrer.h"
#include "app/ZORDarkModePrompt.h"
#include "app/ZORDisableDarkModePrompt.h"
#include "app/ZORLinkManager.h"
#include "app/ZORLoadingScreenController.h"
#include "app/ZORPrivacyPolicy.h"
#include "app/ZORServerTimeManager.h"
#include "app/ZORTermsOfServiceUpdatePrompt.h"
#include "app/ZORThemeEventSpecifications.h"
#include "app/ZORThemeEvents.h"
#include "app/ZORUpdateAppPrompt.h"
#include "app/ZORUserSettings.h"
#include "app/ZORUserTrackingPopup.h"
#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "cards/atlas/ZORCardLoader.h"
#include "cards/atlas/ZORTexturePacker.h"
#include "care/ZORAppRater.h"
#include "care/ZORNotificationManager.h"
#include "care/ZORSurveyPrompter.h"
#include "daily/ZORDailyChallengeMonthExpirationNotification.h"
#include "daily/ZORDailyChallengesIntroPrompter.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/assets/Assets.h"
#include "engine/core/Clock.h"
#include "engine/core/Heap.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Label.h"
#include "events/jigsaw/ZORPuzzleManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/ZORGoalsManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr float MAX_GAME_DELTA = 0.2f;
constexpr int32_t TEXTURE_PACKER_CHECK_FRAMES = 20;
// Later versions of the phone's system can end an app without pausing it first, so the game is also saved when it loses
// the focus.
constexpr int32_t LAST_SYSTEM_LEVEL_WITH_SURE_PAUSE = 30;

}  // namespace

void ZORGameManagerBase::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("cardLoader", cardLoader);
  fields.Needs("gameCamera", gameCamera);
  fields("supportGameCameras", supportGameCameras);
  fields("debugLabel", debugLabel);
  fields("ksesApplicationName", ksesApplicationName);
  fields("themeEventSpecifications", themeEventSpecifications);
  fields("FramerateLimiterSteps", FramerateLimiterSteps);
}

void ZORGameManagerBase::BecomeInstance() {
  if (const auto first = instance()) {
    ZORLogger::LogErrorFormat("CRITICAL ERROR - Loading GameManager[{0}], instance already exists[{1}]", name(),
                              first->name());
    return;
  }
  *_instance = this;
  _gameBootDateTime = ZORDateTime::Now();
}

void ZORGameManagerBase::OnWake() {
  BecomeInstance();
  baseSettings().LoadEnginePlayerPrefValues();
  if (engine::NameOf(baseSettings().supportedOrientation).empty()) {  // the saved number is no valid orientation
    baseSettings().supportedOrientation = ZORScreenOrientation::Auto;
    orientationLockSettingWasReset = true;
  }
  frameRateLimiter = engine::Make<ZORFrameRateLimiter>(FramerateLimiterSteps);
  installReferrer = CreateAndroidInstallReferrer();
  visualCustomizationUnlockableRewards = engine::Make<ZORVisualCustomizationUnlockableRewards>();
  appRater = engine::Make<ZORAppRater>();
  surveyPrompter =
      engine::Make<ZORSurveyPrompter>(engine::Function<ZORSurveyData()>([] { return ZORSurveyData::FromAdParams(); }));
  dailyChallengesIntroPrompter = engine::Make<ZORDailyChallengesIntroPrompter>();
  dailyChallengeMonthExpirationNotification = engine::Make<ZORDailyChallengeMonthExpirationNotification>();
  darkModePrompt = engine::Make<ZORDarkModePrompt>();
  disableDarkModePrompt = engine::Make<ZORDisableDarkModePrompt>();
  userTrackingPopup = engine::Make<ZORUserTrackingPopup>();
  themeEventPrompts = engine::Make<ZORThemeEvents>();
  termsOfServicePrompt = engine::Make<ZORTermsOfServiceUpdatePrompt>();
  privacyPolicyPrompt = engine::Make<ZORPrivacyPolicy>();
  updateAppPrompt = engine::Make<ZORUpdateAppPrompt>();
  ZORLinkManager::RegisterLinkHandler(this, LinkType::DeepLink, ZORLinkManager::UA_CAMPAIGN_KEY,
                                      HandlingContext::DoFirstUpdateFinished | HandlingContext::LinkReceived,
                                      LinkUsageLimit::OncePerSession);
}

void ZORGameManagerBase::OnStart() {
  features.Find();
  const std::string launchAddress = engine::Device::launchAddress();
  if (!launchAddress.empty()) OnDeepLinkActivated(launchAddress);
  engine::Device::addressOpened() += {this, &ZORGameManagerBase::OnDeepLinkActivated};
  ZORFrameRateLimiter::OnFrameRateLimiterStarted() += {this, &ZORGameManagerBase::HandleFrameRateLimiterStarted};
  ZORFrameRateLimiter::OnFrameRateLimiterStopped() += {this, &ZORGameManagerBase::HandleFrameRateLimiterStopped};
}

void ZORGameManagerBase::OnFrame() {
  if (!CheckSystems()) return;
  if (_isInitialized) {
    const float real = engine::Clock::deltaTime() * (DEBUG ? debugTimeScale : 1.0f);
    lastDoUpdateTimeVals = ZORTimeVals(std::min(real, MAX_GAME_DELTA), real);
    DoUpdate(lastDoUpdateTimeVals);
  } else if (!Start()) {
    return;
  }

  CountDownToCleanup();
  if (!engineSplashScreenDismissed) {
    engineSplashScreenDismissed = true;
    OnEngineSplashScreenDismissed();
  }
  FollowBackKey();
  const float unscaled = engine::Clock::unscaledDeltaTime();
  frameRateTracker.DoUpdate({unscaled, unscaled});
}

bool ZORGameManagerBase::CheckSystems() {
  if (hasTexturePackerCheckBeenCompleted) return true;
  if (!doSystemsNeedToBeChecked) return false;
  try {
    DoSystemChecks();
  } catch (...) {
    ZORLogger::LogException("DoSystemChecksFailed", "There was an exception in DoSystemChecks");
    return false;
  }
  doSystemsNeedToBeChecked = false;
  return hasTexturePackerCheckBeenCompleted;
}

void ZORGameManagerBase::DoSystemChecks() {
  ZORTexturePacker::PerformTexturePackerFunctionalityCheck(
      TEXTURE_PACKER_CHECK_FRAMES, {this, &ZORGameManagerBase::OnTexturePackerFunctionalityChecked});
}

// The game starts even if the check has failed; failures are only reported.
void ZORGameManagerBase::OnTexturePackerFunctionalityChecked(ZORTexturePackerFunctionalityCheckResults results) {
  hasTexturePackerCheckBeenCompleted = true;
  if (results.numTries < 2) return;
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::TreasureData, "TexturePackerStartupFailed",
      {{"parameter_texturePackerFailedCount", engine::Format("{0}", results.numTries)},
       {"parameter_texturePackerFailedElapsedTime", engine::Format("{0}", results.secondsPassed)}});
}

bool ZORGameManagerBase::Start() {
  try {
    DoFirstUpdate();
  } catch (...) {
    if (numFailedInitializations++ == 0) {
      ZORLogger::LogException("DoFirstUpdateFailed", "There was an exception in DoFirstUpdate");
    }
    return false;
  }
  if (numFailedInitializations > 0) {
    ZORLogger::LogException(
        "DoFirstUpdateRecovery",
        engine::Format("Do first update failed initially, but was able to recover after {0} attempts",
                       numFailedInitializations),
        std::string_view("ZORGameManagerBase.DoFirstUpdate()"));
  }
  _isInitialized = true;
  OnFirstUpdateFinished();
  return true;
}

void ZORGameManagerBase::DoUpdate(ZORTimeVals argTimeVals) {
  using App = ZORGameManagerBase;
  static constexpr ZORStep<App, ZORTimeVals> ORDER[] = {
      {"the latest date", [](App& app, ZORTimeVals) { app.UpdateLatestDateTimeEver(); }},
      {"ZORAuthenticationManager", Updates<ZORAuthenticationManager>, ZORAuthenticationManager::IsFeatureAvailable},
  };
  for (const auto& update : ORDER) update(*this, argTimeVals);
}

void ZORGameManagerBase::UpdateLatestDateTimeEver() {
  _latestDateTimeEver = std::max(_latestDateTimeEver, ZORDateTime::Now());
}

void ZORGameManagerBase::CountDownToCleanup() {
  if (numFramesBeforeMemoryCleanup > 0 && --numFramesBeforeMemoryCleanup == 0) PerformResourcesCleanup();
}

void ZORGameManagerBase::PerformResourcesCleanup() {
  engine::Assets::UnloadUnused();
  engine::Heap::EndLaunch();
}

void ZORGameManagerBase::OnEngineSplashScreenDismissed() {
  RestoreScreenToSupportedOrientation(false);
  RestoreAndroidFullscreenSetting();
}

void ZORGameManagerBase::FollowBackKey() {
  if (engine::Input::GetKeyDown(engine::Key::Escape)) {
    wasBackButtonPressed = true;
    const auto ui = ZAVUIManagerBase::instance();
    // The game reacts only to key presses that no screen has handled.
    const bool wasTaken = ZORLoadingScreenController::isLoadingScreenVisible() || ui->OnAndroidBackButtonPressed();
    isBackButtonForGame = !wasTaken && !ui->IsViewAnimating();
    if (isBackButtonForGame) OnAndroidBackButtonPressed();
  } else if (wasBackButtonPressed && !engine::Input::GetKey(engine::Key::Escape)) {
    wasBackButtonPressed = false;
    if (isBackButtonForGame) OnAndroidBackButtonReleased();
  }
}

void ZORGameManagerBase::OnAndroidBackButtonPressed() {
  if (!baseSettings().backButtonUndo) return ZORUtil::AndroidMoveTaskToBack();
  gameLogicBase()->StartHoldUndoBehavior();
}

void ZORGameManagerBase::OnAndroidBackButtonReleased() {
  if (!baseSettings().backButtonUndo) return;
  const auto logic = gameLogicBase();
  if (!logic->isPerformingHoldUndo()) logic->PerformUndo();
  logic->StopHoldUndoBehavior();
}

void ZORGameManagerBase::OnPause(bool paused) {
  if (paused == _isPaused) return;
  _isPaused = paused;
  if (paused) {
    engine::Guard("OnPause", [this] { OnPause(); });
    SavePreferences({.cloud = CloudSaveType::SaveWithoutLoading});
  } else {
    OnResume();
  }
}

void ZORGameManagerBase::OnPause() {
  using App = ZORGameManagerBase;
  static constexpr ZORStep<App> ORDER[] = {
      {"ZORNotificationManager", Calls<&ZORNotificationManager::OnAppPause>},
      {"ZORAnalyticsManager", Calls<&ZORAnalyticsManager::OnAppPause>},
      {"ZAVUIManagerBase", [](App&) { ZAVUIManagerBase::instance()->FinishCurrOutTweener(); }},
      {"ZORGameLogic",
       [](App& app) {
         if (const auto logic = app.gameLogicBase()) logic->OnPause();
       }},
  };
  ZORSafeOrder().Run(ORDER, *this);
}

void ZORGameManagerBase::OnResume() {
  using App = ZORGameManagerBase;
  static constexpr ZORStep<App> ORDER[] = {
      {"ZORServerTimeManager", Calls<&ZORServerTimeManager::OnResume>},
      {"ZORAuthenticationManager", Calls<&ZORAuthenticationManager::CheckPendingLoginState>},
      {"ZORAnalyticsManager", Calls<&ZORAnalyticsManager::OnAppResume>},
      {"ZORGameLogic",
       [](App& app) {
         if (const auto logic = app.gameLogicBase()) logic->OnResume();
       }},
      {"ZORDailyChallengesManager", Calls<&ZORDailyChallengesManager::OnAppResume>},
      {"ZORGoalsManager", Calls<&ZORGoalsManager::OnAppResume>, ZORGoalsManager::IsGoalsEnabled},
      {"ZORPuzzleManager", Calls<&ZORPuzzleManager::OnAppResume>},
      {"a notification", [](App& app) { app.HandleLaunchFromNotification(); }},
      {"ZORNotificationManager", Calls<&ZORNotificationManager::OnAppResume>},
      {"the reward of a card back",
       [](App& app) {
         if (app.CanShowResumePrompts()) app.AttemptToShowCardBackRewardPopup();
       }},
      {"ZORCloudSaveManager", Calls<&ZORCloudSaveManager::OnAppResume>, ZORCloudSaveManager::IsFeatureAvailable},
  };
  ZORSafeOrder().Run(ORDER, *this);
}

void ZORGameManagerBase::OnFocus(bool focused) {
  if (!focused && ZORUtil::GetAndroidSDKVersionInt() > LAST_SYSTEM_LEVEL_WITH_SURE_PAUSE) SavePreferences({});
}

void ZORGameManagerBase::OnQuit() {
  if (_isPaused) return;
  engine::Guard("ZORNotificationManager", [] { ZORNotificationManager::instance()->OnAppQuit(); });
  SavePreferences({.force = true});
}

}  // namespace ZOR
