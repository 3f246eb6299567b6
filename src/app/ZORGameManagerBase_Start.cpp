#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveManager.h"
#include "app/ZORAndroidInstallReferrer.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "app/ZORServerTimeManager.h"
#include "app/ZORTermsOfServiceUpdatePrompt.h"
#include "app/ZORUserSettings.h"
#include "care/ZORAppRater.h"
#include "care/ZOREmailCustomerServiceProvider.h"
#include "care/ZORHelpshiftProvider.h"
#include "care/ZORNotificationManager.h"
#include "care/ZORSurveyPrompter.h"
#include "care/ZORUserDataRightsManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Label.h"
#include "foundation/AndroidAppSetIdProvider.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORPlatformStrings.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORTimeSpan.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORTapMovePrompt.h"
#include "goals/ZORSocialManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/KSESManager.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"

namespace ZOR {

namespace {

constexpr const char* HINTS_KEY = "Hints";

// When players are asked to rate the game. `promptDays` count from the start of a cycle.
struct RaterSchedule {
  int32_t daysBetweenPrompts;
  int32_t daysBetweenCycles;
  std::vector<int32_t> promptDays;
};

}  // namespace

void ZORGameManagerBase::DoFirstUpdate() {
  using App = ZORGameManagerBase;
  static constexpr ZORStep<App> ORDER[] = {
      {"the saved game", [](App& app) { app.LoadUserData(); }},
      {"the latest date", [](App& app) { app.UpdateLatestDateTimeEver(); }},
      {"AndroidAppSetIdProvider", [](App&) { AndroidAppSetIdProvider::Initialize(); }},
      {"KSESManager",
       [](App& app) {
         const auto events = KSESManager::instance();
         if (!events || !app.ksesApplicationName) return;
         events->Initialize(app.ksesApplicationName->GetValue(ZORPlatformTypeiOS::Free, ZORPlatformTypeAndroid::Google,
                                                              ZOREnvironmentType::Prod),
                            app.enabledKSESAnalyticsForSession);
       }},
      {"ZORAnalyticsManager",
       [](App& app) {
         const auto analytics = ZORAnalyticsManager::instance();
         if (analytics) analytics->onSDKsInitialized += {&app, &App::OnAllAnalyticsInitialized};
       }},
      {"ZORNotificationManager", Calls<&ZORNotificationManager::ClearAllLocalNotifications>},
      {"ZORCloudSaveManager", Starts<ZORCloudSaveManager>, ZORCloudSaveManager::IsFeatureAvailable},
      {"ZORAuthenticationManager", Starts<ZORAuthenticationManager>, ZORAuthenticationManager::IsFeatureAvailable},
      {"a notification",
       [](App& app) {
         const auto timers = ZORTimerManager::instance();
         if (timers) timers->StartFrameTimer(2, {&app, &App::HandleLaunchFromNotification});
       }},
      {"the debug label",
       [](App& app) {
         if (app.debugLabel) app.debugLabel->object()->SetActive(false);
       }},
      {"remote parameters",
       [](App& app) {
         ZORAdManager::RegisterOnAdParamsReadyCB({&app, &App::HandleAdParamsReady});
         ZORAdManager::RegisterOnAdParamsReadyCB({&app, &App::DismissLoadingScreen});
       }},
      {"the end of the loading screen",
       [](App& app) {
         if (const auto timers = ZORTimerManager::instance()) {
           timers->StartCountdownTimer(app.loadingScreenAdParamsTimeout(), {&app, &App::DismissLoadingScreen});
         }
       }},
      {"ZORServerTimeManager",
       [](App&) {
         const auto time = ZORServerTimeManager::instance();
         if (time && Available<ZORDailyChallengesManager>()) time->FetchLatestTime();
       }},
      {"ZORAppRater", [](App& app) { app.SetupAppRaterPromptSchedule(); }},
      {"ZORFrameRateLimiter", [](App& app) { app.frameRateLimiter->DoFirstUpdate(); }},
      {"ZORTapMovePrompt",
       [](App& app) {
         if (app.tapMovePrompt) app.tapMovePrompt->StartTrackingIfNeeded();
       }},
      {"ZORAndroidInstallReferrer",
       [](App& app) {
         if (app.installReferrer) app.installReferrer->DoFirstUpdate();
       }},
  };
  startProgress.Run(ORDER, *this);
}

void ZORGameManagerBase::LoadUserData() {
  if (!ZORStorageManager::instance()) return;
  const bool needsMigration = NeedsDataMigration();
  if (!needsMigration) {
    ZAVIStorageReader& reader = GetDefaultStorageReader();
    if (!NeedsDataRemigration(reader)) return LoadPreferences(reader);
  }
  MigrateUserData();
  baseSettings().LoadSupportedOrientation();
  if (!needsMigration) OnRemigrationComplete();
}

void ZORGameManagerBase::OnFirstUpdateFinished() {
  if (const auto links = ZORLinkManager::instance()) links->OnFirstUpdateFinished();
  if (installReferrer) {
    installReferrer->WaitForInstallReferrerData({this, &ZORGameManagerBase::OnInstallReferrerDataReceived});
  }
  if (!ShouldWaitForAdParamsToDismissLoadingScreen()) DismissLoadingScreen();
  hasEverPerformedATTPromptStartupDelay = true;
  CheckForDailyEvents();
  AttemptPendingRestore();
  if (const auto notifications = ZORNotificationManager::instance()) {
    notifications->ClearAllLocalNotifications();
    notifications->RefreshLocalNotifications();
  }
  if (const auto mail = ZOREmailCustomerServiceProvider::instance()) mail->DoFirstUpdate();
}

void ZORGameManagerBase::HandleAdParamsReady() {
  engine::Preferences::SetString(HINTS_KEY, ZORAdManager::GetAdParamString(HINTS_KEY, ""));
  if (termsOfServicePrompt) termsOfServicePrompt->OnAdParamsReady();
  showDarkModePromptToNewUsers = ZORAdManager::GetAdParamBool("ShowDarkModePromptToNewUsers", false);
  _playfieldBannerAdEnabledByAdParams = ZORAdManager::GetAdParamBool("PlayfieldBannerAdEnabled", true);
  enabledKSESAnalyticsForSession =
      ZORAdManager::GetAdParamBool("KSESAnalyticsTrafficEnabled", enabledKSESAnalyticsForSession);
}

void ZORGameManagerBase::SetupAppRaterPromptSchedule() {
  if (!appRater) return;
  const RaterSchedule schedule =
      _isMigratedNativeUser ? RaterSchedule{7, 365, {7, 14, 30}} : RaterSchedule{3, 365, {3, 7, 14}};
  appRater->SetupWithListOfPromptDays(schedule.daysBetweenPrompts, schedule.daysBetweenCycles, schedule.promptDays);
}

void ZORGameManagerBase::CheckForDailyEvents() {
  const engine::DateTime now = ZORDateTime::Now();
  DoDailyEvents({_freshInstallDateTime, now}, {_gameLastRanDateTime, now},
                {_freshInstallDateTime, _gameLastRanDateTime});
}

void ZORGameManagerBase::DoDailyEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan& argTimeSinceLastRun,
                                       const ZORTimeSpan& argTimeSinceInstallAndLastRun) {
  FireAnalyticsEvents(argTimeSinceInstall, argTimeSinceLastRun, argTimeSinceInstallAndLastRun);
}

void ZORGameManagerBase::FireAnalyticsEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan&,
                                             const ZORTimeSpan&) {
  if (const auto analytics = ZORAnalyticsManager::instance()) analytics->FireDailyAnalyticsEvents(argTimeSinceInstall);
}

void ZORGameManagerBase::OnAllAnalyticsInitialized() {
  if (_isInitialized) UpdateCrashReporterKeyValues();
}

void ZORGameManagerBase::UpdateCrashReporterKeyValues() {
  const std::string id = ZORAnalyticsManager::instance()->GetTreasureDataUUID();
  if (!id.empty()) ZORFirebaseCrashlyticsHandler::SetCustomKey("TD_UUID", id);
}

void ZORGameManagerBase::AuthenticateUserIfScheduled(bool authenticateFromLaunch, float argDelay) {
  const auto tellResult = [](bool success) {
    if (const auto rights = ZORUserDataRightsManager::instance()) rights->UserAuthenticatedFromSocialManager(success);
  };
  const auto social = ZORSocialManager::instance();
  if (!userAuthenticationScheduled || !social || !social->socialEnabled()) return tellResult(false);

  userAuthenticationScheduled = false;
  ZORTimerManager::instance()->StartCountdownTimer(
      argDelay, {social, [social, tellResult, authenticateFromLaunch] {
                   social->AuthenticateUser(
                       authenticateFromLaunch ? engine::Callback<bool>(tellResult) : engine::Callback<bool>(),
                       authenticateFromLaunch);
                 }});
}

void ZORGameManagerBase::PrepareAppRater() {
  if (appRater && CanShowAppRaterNow()) appRater->PrepareRaterIfNeeded();
}

bool ZORGameManagerBase::AttemptToShowAppRater() {
  return appRater && CanShowAppRaterNow() && appRater->Show();
}

bool ZORGameManagerBase::AttemptToShowSurvey() {
  return surveyPrompter && surveyPrompter->AttemptToShowSurveyPrompt();
}

void ZORGameManagerBase::IsCustomerServiceResponseWaiting(engine::Callback<bool> argOnAnswered) {
  const auto chat = ZORHelpshiftProvider::instance();
  if (!chat || !ZORHelpshiftProvider::DeviceMeetsOSRequirements()) return argOnAnswered(false);
  chat->GetUnreadMessagesCount({this, [argOnAnswered](int32_t count) { argOnAnswered(count > 0); }});
}

}  // namespace ZOR
