#include "account/ZORAuthenticationManager.h"
#include "account/ZORCloudSaveManager.h"
#include "account/ZORNicknameConfig.h"
#include "account/ZORNicknameCustom.h"
#include "account/ZORPlayerIDManager.h"
#include "app/ZORAndroidInstallReferrer.h"
#include "app/ZORAutosave.h"
#include "app/ZORDarkModePrompt.h"
#include "app/ZORDisableDarkModePrompt.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingCPXDataStoreAccess.h"
#include "app/ZORPrivacyPolicy.h"
#include "app/ZORServerTimeManager.h"
#include "app/ZORTermsOfServiceUpdatePrompt.h"
#include "app/ZORThemeEvents.h"
#include "app/ZORUpdateAppPrompt.h"
#include "app/ZORUserSettings.h"
#include "app/ZORUserTrackingPopup.h"
#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "cards/ZORImagePickerHandler.h"
#include "cards/playfield/ZORPlayfield.h"
#include "care/ZORNotificationManager.h"
#include "care/ZORSurveyPrompter.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsManager.h"
#include "daily/ZORDailyChallengeMonthExpirationNotification.h"
#include "daily/ZORDailyChallengesIntroPrompter.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/leaderboards/ZORLeaderboardController.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Clock.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Files.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORFileSaveLoad.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORPlayerPrefsSaveLoad.h"
#include "foundation/ZORStorageManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORTapMovePrompt.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORCrossPromoPlayMenuManager.h"
#include "services/ads/ZORSponsorshipManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORFirebaseHandler.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/game/progression/ZORProgressionController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using App = ZORGameManagerBase;

constexpr float MIN_SECONDS_BETWEEN_SAVES = 1.0f;

constexpr const char* FRESH_INSTALL_TIME_KEY = "FreshInstallTime";
constexpr const char* CURR_VERSION_INSTALL_TIME_KEY = "CurrVersionInstallTime";
constexpr const char* GAME_LAST_RAN_TIME_KEY = "GameLastRanTime";
constexpr const char* LATEST_DATE_TIME_EVER_KEY = "LatestDateTimeEver";
constexpr const char* OLDEST_APP_VERSION_RAN_KEY = "OldestAppVersionRan";
constexpr const char* LAST_APP_VERSION_RAN_KEY = "LastAppVersionRan";
constexpr const char* REAL_DAYS_PLAYED_SINCE_LAST_UPDATE = "RealDaysPlayedSinceLastUpdate";
constexpr const char* LAST_REAL_DAY_PLAYED = "LastRealDayPlayed";
constexpr const char* IS_EXISTING_USER_KEY = "IsExistingUser";
constexpr const char* MIGRATED_NATIVE_USER_KEY = "MigratedNativeUser";
constexpr const char* MIGRATED_DATE_KEY = "MigratedDate";
constexpr const char* MIGRATED_VERSION_KEY = "MigratedVersion";
constexpr const char* NUMBER_TIMES_USER_AUTHENTICATION_FAILED_AT_LAUNCH = "NumberTimesUserAuthenticationFailedAtLaunch";
constexpr const char* HAS_EVER_PERFORMED_ATT_PROMPT_STARTUP_DELAY_KEY = "HasEverWaitedForAdParams";
constexpr const char* ENABLED_KSES_ANALYTICS_FOR_SESSION_KEY = "EnabledKSESAnalyticsForSession";
constexpr const char* PLAYFIELD_BANNER_AD_ENABLED_KEY = "PlayfieldBannerAdEnabled";
constexpr const char* KEY_SHOW_DARK_MODE_PROMPT_TO_NEW_USERS = "ShowDarkModePromptToNewUsers";
constexpr const char* STATUS_BAR_KEY = "statusBar";

}  // namespace

void ZORGameManagerBase::SavePreferences(SaveOptions options) {
  if (!savingIsAllowed || (!_isInitialized && !options.beforeFirstUpdate)) return;
  const auto cloud = Available<ZORCloudSaveManager>();
  if (cloud && cloud->IsGameIncomplete()) return;
  const double now = engine::Clock::realtimeSinceStartup();
  if (options.cloud == CloudSaveType::DontSave && !options.force && now - timeOfLastSave <= MIN_SECONDS_BETWEEN_SAVES) {
    return;
  }
  const auto storage = ZORStorageManager::instance();

  timeOfLastSave = now;
  const std::string folder = ZORUtil::GetPersistentDataPath();
  try {
    storage->RewriteStorage(folder, [this](ZAVIStorageWriter& writer) { SaveMyData(writer); });
  } catch (...) {
    ZORLogger::LogException("SavePreferencesFailed", "Nothing was saved: a part of the game could not be written");
    return;
  }
  if (ZORAutosave::IsInBackground()) {
    storage->WriteStorageValuesInBackground(folder);
  } else {
    storage->WriteStorageValues(folder);
  }
  OnSavePreferencesCompleted();
  if (cloud && options.cloud != CloudSaveType::DontSave) cloud->LoadLatestAndSaveToCloud(options.cloud);
}

void ZORGameManagerBase::SaveMyData(ZAVIStorageWriter& argWriter) {
  argWriter.SetDateTime(FRESH_INSTALL_TIME_KEY, _freshInstallDateTime);
  argWriter.SetDateTime(CURR_VERSION_INSTALL_TIME_KEY, _currVersionInstallDateTime);
  argWriter.SetDateTime(GAME_LAST_RAN_TIME_KEY, _gameBootDateTime);
  argWriter.SetDateTime(LATEST_DATE_TIME_EVER_KEY, _latestDateTimeEver);
  argWriter.SetString(LAST_APP_VERSION_RAN_KEY, ZORUtil::versionFull());
  argWriter.SetString(OLDEST_APP_VERSION_RAN_KEY, _oldestAppVersionRan);
  argWriter.SetInt(REAL_DAYS_PLAYED_SINCE_LAST_UPDATE, _realDaysPlayedSinceLastUpdate);
  argWriter.SetDateTime(LAST_REAL_DAY_PLAYED, lastRealDayPlayed);
  argWriter.SetBool(IS_EXISTING_USER_KEY, _isExistingUser);
  argWriter.SetBool(MIGRATED_NATIVE_USER_KEY, _isMigratedNativeUser);
  argWriter.SetInt(NUMBER_TIMES_USER_AUTHENTICATION_FAILED_AT_LAUNCH, numberTimesUserAuthenticationFailedAtLaunch);
  argWriter.SetBool(HAS_EVER_PERFORMED_ATT_PROMPT_STARTUP_DELAY_KEY, hasEverPerformedATTPromptStartupDelay);
  argWriter.SetBool(ENABLED_KSES_ANALYTICS_FOR_SESSION_KEY, enabledKSESAnalyticsForSession);
  static constexpr ZORStep<App, ZAVIStorageWriter&> CLOUD{"ZORCloudSaveManager", Saves<ZORCloudSaveManager>};
  CLOUD(*this, argWriter);
  argWriter.SetBool(PLAYFIELD_BANNER_AD_ENABLED_KEY, _playfieldBannerAdEnabledByAdParams);
  argWriter.SetBool(KEY_SHOW_DARK_MODE_PROMPT_TO_NEW_USERS, showDarkModePromptToNewUsers);
  if (_isMigratedNativeUser) {
    argWriter.SetDateTime(MIGRATED_DATE_KEY, _migratedDate);
    argWriter.SetString(MIGRATED_VERSION_KEY, _migratedVersion);
  }

  static constexpr ZORStep<App, ZAVIStorageWriter&> ORDER[] = {
      {"ZORUserSettings", [](App& app, ZAVIStorageWriter& writer) { app.baseSettings().SaveMyData(writer); }},
      {"ZORSurveyPrompter", SavesOwn<&App::surveyPrompter>},
      {"ZORDailyChallengesIntroPrompter", SavesOwn<&App::dailyChallengesIntroPrompter>},
      {"ZORNickname", SavesOwn<&App::nicknameManager>},
      {"ZORPlayerIDManager", Saves<ZORPlayerIDManager>},
      {"ZORServerTimeManager", Saves<ZORServerTimeManager>},
      {"ZORUserDataRightsManager", Saves<ZORUserDataRightsManager>},
      {"ZORNotificationManager", Saves<ZORNotificationManager>},
      {"ZORCrossPromoManager", Saves<ZORCrossPromoManager>},
      {"ZORSponsorshipManager", Saves<ZORSponsorshipManager>},
      {"ZORCrossPromoPlayMenuManager", Saves<ZORCrossPromoPlayMenuManager>},
      {"ZORGoalsManager", Saves<ZORGoalsManager>},
      {"ZORWeeklyEventsManager", Saves<ZORWeeklyEventsManager>},
      {"ZOREventsHubManager", Saves<ZOREventsHubManager>},
      {"ZORTimedEventLibraryManager", Saves<ZORTimedEventLibraryManager>},
      {"ZORDailyStreakManager", Saves<ZORDailyStreakManager>},
      {"ZORDailyChallengeMonthExpirationNotification", SavesOwn<&App::dailyChallengeMonthExpirationNotification>},
      {"ZORLocalLeaderboardsManager", Saves<ZORLocalLeaderboardsManager>},
      {"ZORTermsOfServiceUpdatePrompt", SavesOwn<&App::termsOfServicePrompt>},
      {"ZORPrivacyPolicy", SavesOwn<&App::privacyPolicyPrompt>},
      {"ZORDarkModePrompt", SavesOwn<&App::darkModePrompt>},
      {"ZORDisableDarkModePrompt", SavesOwn<&App::disableDarkModePrompt>},
      {"ZORUpdateAppPrompt", SavesOwn<&App::updateAppPrompt>},
      {"ZORUserTrackingPopup", SavesOwn<&App::userTrackingPopup>},
      {"ZORThemeEvents", SavesOwn<&App::themeEventPrompts>},
      {"ZORVisualCustomizationUnlockableRewards", SavesOwn<&App::visualCustomizationUnlockableRewards>},
      {"ZORLeaderboardController",
       [](App&, ZAVIStorageWriter& writer) { ZORLeaderboardController::SaveMyData(writer); }},
      {"ZORFrameRateLimiter", SavesOwn<&App::frameRateLimiter>},
      {"ZORTapMovePrompt", SavesOwn<&App::tapMovePrompt>},
      {"ZORAndroidInstallReferrer", SavesOwn<&App::installReferrer>},
      {"ZORLoadingCPXDataStoreAccess",
       [](App& app, ZAVIStorageWriter&) {
         ZORLoadingCPXDataStoreAccess::SetIsAllowed(app.ShouldAttemptToShowCPXLoadingViewNextSession());
       }},
      {"ZORAuthenticationManager", Saves<ZORAuthenticationManager>},
  };
  for (const auto& save : ORDER) save(*this, argWriter);
}

void ZORGameManagerBase::LoadPreferences(ZAVIStorageReader& reader) {
  LoadMyData(reader);
  if (const auto cloud = Available<ZORCloudSaveManager>()) cloud->LoadFilesFromDisk();
}

ZAVIStorageReader& ZORGameManagerBase::GetDefaultStorageReader() {
  return ZORStorageManager::instance()->GetAndReloadStorageReader(ZORUtil::GetPersistentDataPath());
}

void ZORGameManagerBase::LoadHistory(ZAVIStorageReader& reader) {
  const std::string version = ZORUtil::versionFull();
  _freshInstallDateTime = reader.GetDateTime(FRESH_INSTALL_TIME_KEY, {});
  _currVersionInstallDateTime = reader.GetDateTime(CURR_VERSION_INSTALL_TIME_KEY, {});
  _gameLastRanDateTime = reader.GetDateTime(GAME_LAST_RAN_TIME_KEY, _gameBootDateTime);
  lastRealDayPlayed = reader.GetDateTime(LAST_REAL_DAY_PLAYED, {});
  // A date far ahead was saved while the device's clock was wrong. It would make the player count as new until that
  // date.
  for (engine::DateTime* noted : {&_freshInstallDateTime, &_currVersionInstallDateTime, &lastRealDayPlayed}) {
    *noted = ZORDateTime::UnlessFarAhead(*noted, ZORDateTime::Now());
  }
  _latestDateTimeEver = reader.GetDateTime(LATEST_DATE_TIME_EVER_KEY, ZORDateTime::Now());
  UpdateLatestDateTimeEver();
  _lastAppVersionRan = reader.GetString(LAST_APP_VERSION_RAN_KEY, "");
  _oldestAppVersionRan =
      reader.GetString(OLDEST_APP_VERSION_RAN_KEY, _lastAppVersionRan.empty() ? version : _lastAppVersionRan);
  _realDaysPlayedSinceLastUpdate = reader.GetInt(REAL_DAYS_PLAYED_SINCE_LAST_UPDATE, 0);
  _isExistingUser = reader.GetBool(IS_EXISTING_USER_KEY, false);
  _isMigratedNativeUser = reader.GetBool(MIGRATED_NATIVE_USER_KEY, false);
  if (_isMigratedNativeUser) {
    _migratedDate = reader.GetDateTime(MIGRATED_DATE_KEY, {});
    _migratedVersion = reader.GetString(MIGRATED_VERSION_KEY, "");
  }
  numberTimesUserAuthenticationFailedAtLaunch = reader.GetInt(NUMBER_TIMES_USER_AUTHENTICATION_FAILED_AT_LAUNCH, 0);

  if (_lastAppVersionRan != version) {
    OnNewVersion();
  } else if (ZORDateTime::Today() > lastRealDayPlayed) {
    engine::CountUp(_realDaysPlayedSinceLastUpdate);
    lastRealDayPlayed = ZORDateTime::Today();
  }
}

void ZORGameManagerBase::LoadMyData(ZAVIStorageReader& argReader) {
  if (argReader.HasKey(FRESH_INSTALL_TIME_KEY)) {
    LoadHistory(argReader);
  } else if (!_isFreshInstall) {  // already set when a failed first start is repeated
    OnFreshInstall();
  }

  static constexpr ZORStep<App, ZAVIStorageReader&> CLOUD{"ZORCloudSaveManager", Loads<ZORCloudSaveManager>};
  CLOUD(*this, argReader);
  _playfieldBannerAdEnabledByAdParams = argReader.GetBool(PLAYFIELD_BANNER_AD_ENABLED_KEY, true);
  showDarkModePromptToNewUsers = argReader.GetBool(KEY_SHOW_DARK_MODE_PROMPT_TO_NEW_USERS, false);
  enabledKSESAnalyticsForSession =
      argReader.GetBool(ENABLED_KSES_ANALYTICS_FOR_SESSION_KEY, enabledKSESAnalyticsForSession);
  baseSettings().LoadMyData(argReader);
  SetStatusBarState(argReader.GetBool(STATUS_BAR_KEY, ShouldShowStatusBarByDefault()));
  hasEverPerformedATTPromptStartupDelay = argReader.GetBool(HAS_EVER_PERFORMED_ATT_PROMPT_STARTUP_DELAY_KEY, false);

  static constexpr ZORStep<App, ZAVIStorageReader&> ORDER[] = {
      {"ZORSurveyPrompter", LoadsOwn<&App::surveyPrompter>},
      {"ZORDailyChallengesIntroPrompter", LoadsOwn<&App::dailyChallengesIntroPrompter>},
      {"a player's name",
       [](App& app, ZAVIStorageReader&) {
         if (!app.nicknameManager && ZORNicknameConfig::HasServer()) {
           app.nicknameManager = engine::Make<ZORNicknameCustom>();
         }
       }},
      {"ZORNickname", LoadsOwn<&App::nicknameManager>},
      {"ZORPlayerIDManager", Loads<ZORPlayerIDManager>},
      {"ZORDailyStreakManager", Loads<ZORDailyStreakManager>},
      {"ZORServerTimeManager", Loads<ZORServerTimeManager>},
      {"ZORUserDataRightsManager", Loads<ZORUserDataRightsManager>},
      {"ZORNotificationManager", Loads<ZORNotificationManager>},
      {"ZORCrossPromoManager", Loads<ZORCrossPromoManager>},
      {"ZORSponsorshipManager", Loads<ZORSponsorshipManager>},
      {"ZORCrossPromoPlayMenuManager", Loads<ZORCrossPromoPlayMenuManager>},
      {"ZORGoalsManager", Loads<ZORGoalsManager>},
      {"ZORWeeklyEventsManager", Loads<ZORWeeklyEventsManager>},
      {"ZOREventsHubManager", Loads<ZOREventsHubManager>},
      {"ZORTimedEventLibraryManager", Loads<ZORTimedEventLibraryManager>},
      {"ZORDailyChallengeMonthExpirationNotification", LoadsOwn<&App::dailyChallengeMonthExpirationNotification>},
      {"ZORLocalLeaderboardsManager", Loads<ZORLocalLeaderboardsManager>},
      {"ZORAuthenticationManager", Loads<ZORAuthenticationManager>},
      {"ZORTermsOfServiceUpdatePrompt", LoadsOwn<&App::termsOfServicePrompt>},
      {"a new player's terms",
       [](App& app, ZAVIStorageReader&) {
         if (app.termsOfServicePrompt && app.isFreshInstall()) app.termsOfServicePrompt->OnFreshInstall();
       }},
      {"ZORPrivacyPolicy", [](App& app, ZAVIStorageReader& reader) { app.InitializePrivacyPolicyPrompt(reader); }},
      {"ZORDarkModePrompt", LoadsOwn<&App::darkModePrompt>},
      {"ZORDisableDarkModePrompt", LoadsOwn<&App::disableDarkModePrompt>},
      {"ZORUpdateAppPrompt", LoadsOwn<&App::updateAppPrompt>},
      {"ZORUserTrackingPopup", LoadsOwn<&App::userTrackingPopup>},
      {"ZORThemeEvents",
       [](App& app, ZAVIStorageReader& reader) {
         if (!app.themeEventPrompts || !app.themeEventSpecifications) return;
         app.themeEventPrompts->themeEventSpecs(app.themeEventSpecifications);
         app.themeEventPrompts->LoadMyData(reader);
       }},
      {"ZORVisualCustomizationUnlockableRewards", LoadsOwn<&App::visualCustomizationUnlockableRewards>},
      {"ZORLeaderboardController",
       [](App&, ZAVIStorageReader& reader) { ZORLeaderboardController::LoadMyData(reader); }},
      {"ZORFrameRateLimiter", LoadsOwn<&App::frameRateLimiter>},
      {"ZORTapMovePrompt", LoadsOwn<&App::tapMovePrompt>},
      {"ZORAndroidInstallReferrer", LoadsOwn<&App::installReferrer>},
  };
  for (const auto& load : ORDER) load(*this, argReader);
}

void ZORGameManagerBase::InitializePrivacyPolicyPrompt(ZAVIStorageReader& reader) {
  if (!privacyPolicyPrompt) return;
  privacyPolicyPrompt->LoadMyData(reader);
  if (_isFreshInstall) privacyPolicyPrompt->OnFreshInstall();
}

void ZORGameManagerBase::OnFreshInstall() {
  _isFreshInstall = true;
  _freshInstallDateTime = _gameLastRanDateTime = _currVersionInstallDateTime = ZORDateTime::Now();
  _oldestAppVersionRan = ZORUtil::versionFull();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::NEW_USER_INSTALL);
  if (const auto cloud = Available<ZORCloudSaveManager>()) cloud->OnFreshInstall();
}

void ZORGameManagerBase::OnNewVersion() {
  _isExistingUser = true;
  _currVersionInstallDateTime = ZORDateTime::Now();
  _realDaysPlayedSinceLastUpdate = 1;
  lastRealDayPlayed = ZORDateTime::Today();
}

void ZORGameManagerBase::SetOnNativeMigrationFlags(ZORDictionaryStorage& storageDict) {
  storageDict.SetBool(IS_EXISTING_USER_KEY, true);
  storageDict.SetBool(MIGRATED_NATIVE_USER_KEY, true);
  storageDict.SetDateTime(MIGRATED_DATE_KEY, ZORDateTime::Now());
  storageDict.SetString(MIGRATED_VERSION_KEY, ZORUtil::versionFull());
}

void ZORGameManagerBase::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud,
                                               ZAVIStorageReader* prevDataFromCloud) {
  static constexpr ZORStep<App, ZAVIStorageReader&, ZAVIStorageReader*> ORDER[] = {
      // The settings, such as dark mode, come first. ZORGameLogic then merges the cards and the background, and ends
      // dark mode if these aren't dark.
      {"ZORUserSettings", [](App& app, ZAVIStorageReader& news,
                             ZAVIStorageReader* before) { app.baseSettings().MergeNewDataFromCloud(news, before); }},
      {"ZORGameLogic",
       [](App& app, ZAVIStorageReader& news, ZAVIStorageReader* before) {
         if (const auto logic = app.gameLogicBase()) logic->MergeNewDataFromCloud(news, before);
       }},
      {"ZORDailyChallengesManager", MergesFromCloud<ZORDailyChallengesManager>},
      {"ZORThemeEvents",
       [](App& app, ZAVIStorageReader& news, ZAVIStorageReader* before) {
         if (app.themeEventPrompts) app.themeEventPrompts->MergeNewDataFromCloud(news, before);
       }},
      {"ZORVisualCustomizationUnlockableRewards",
       [](App& app, ZAVIStorageReader& news, ZAVIStorageReader* before) {
         const auto& rewards = app.visualCustomizationUnlockableRewards;
         if (rewards) rewards->MergeNewDataFromCloud(news, before);
       }},
      {"ZORPlayerProfile",
       [](App&, ZAVIStorageReader& news, ZAVIStorageReader* before) {
         const auto progression = ZORProgressionManager::instance();
         const auto profile = progression ? progression->progressionProfile().As<ZAVICloudSaveable>() : nullptr;
         if (profile) profile->MergeNewDataFromCloud(news, before);
       }},
      {"ZORProgressionController",
       [](App&, ZAVIStorageReader&, ZAVIStorageReader*) {
         const auto ui = ZAVUIManager::instance();
         if (ui->progressionBarController) ui->progressionBarController->ReloadViewData();
       }},
      {"ZORNotificationManager",  // schedules the reminders that are still needed
       [](App&, ZAVIStorageReader&, ZAVIStorageReader*) {
         ZORNotificationManager::instance()->RefreshLocalNotifications();
       }},
  };
  ZORSafeOrder().Run(ORDER, *this, newDataFromCloud, prevDataFromCloud);
}

void ZORGameManagerBase::SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) {
  static constexpr ZORStep<App, ZAVIStorageWriter&> ORDER[] = {
      {"ZORGameLogic",
       [](App& app, ZAVIStorageWriter& cloud) {
         if (const auto logic = app.gameLogicBase()) logic->SaveFreeToOrvaneCloudData(cloud);
       }},
      {"ZORDailyChallengesManager", SavesForCloud<ZORDailyChallengesManager>},
      {"ZORVisualCustomizationUnlockableRewards",
       [](App& app, ZAVIStorageWriter& cloud) {
         const auto& rewards = app.visualCustomizationUnlockableRewards;
         if (rewards) rewards->SaveFreeToOrvaneCloudData(cloud);
       }},
  };
  for (const auto& save : ORDER) save(*this, writer);
}

// When a step fails, the others still run, so that they remove their data of the old player.
void ZORGameManagerBase::ResetPlayerAccountData() {
  ZAVUIManager::instance()->DismissAllViewsImmediately();

  static constexpr ZORStep<App> ORDER[] = {
      {"ZORGameLogic",
       [](App& app) {
         if (const auto logic = app.gameLogicBase()) logic->ResetPlayerAccountData();
       }},
      {"ZORThemeEvents",
       [](App& app) {
         if (app.themeEventPrompts) app.themeEventPrompts->ResetPlayerAccountData();
       }},
      {"ZORUserSettings",
       [](App& app) {
         app.baseSettings().ResetPlayerAccountData();
         app.RestoreScreenToSupportedOrientation(false);
       }},
      {"ZORProgressionManager", ResetsAccount<ZORProgressionManager>},
      {"ZORDailyChallengesManager", ResetsAccount<ZORDailyChallengesManager>},
      {"ZORGoalsManager", ResetsAccount<ZORGoalsManager>},
      {"ZOREventsHubManager", ResetsAccount<ZOREventsHubManager>},
      {"the features", [](App& app) { app.features.ResetPlayerAccountData(); }},
  };
  ZORSafeOrder().Run(ORDER, *this);

  gameLogicBase()->logicStateBase().currDealBase(nullptr);
}

void ZORGameManagerBase::ClearCurrDeal() {
  const auto logic = gameLogicBase();
  // Goals count what the player has done in the deal so far, as if the player had given it up.
  if (const auto goals = Available<ZORGoalsManager>(); goals && logic->IsGameInProgress()) goals->KeepProgressOfDeal();
  logic->FinishDealAnimationImmediately();  // the animation would go on over the empty table and delay links
  if (const auto hints = logic->hintManagerBase()) hints->ClearHints();
  logic->logicStateBase().ResetToBeginning();
  ZORTouchInputManager::instance()->CancelTouchingCardGroup();
  logic->CallOffPendingSteps();
  if (const auto playfield = logic->playfieldBase()) playfield->ClearAllStacks();
  logic->StopAutoComplete();

  const auto ui = ZAVUIManager::instance();
  const auto header = ui->inGameHeader;
  if (header && header->IsObjectiveHeaderAnimationPlaying()) header->CleanUpObjectiveCompleteAnimation();
  ui->SetUIForAfterGame();
  ui->ResetHUDHeaderValues();
}

// When a step fails, the others still delete their data.
void ZORGameManagerBase::DeleteGameData(bool argAllowSaving) {
  savingIsAllowed = argAllowSaving;
  static constexpr ZORStep<App> ORDER[] = {
      {"the saved game",
       [](App&) {
         // A save that is still being written would bring the deleted files back.
         ZORStorageManager::instance()->AwaitWriting();
         ZORFileSaveLoad::DeleteAllFilesOnDiskInKnownDirectories();
       }},
      {"the preferences", [](App&) { ZORPlayerPrefsSaveLoad::DeleteKnownPlayerDataFromPlayerPrefs(); }},
      {"the player's pictures", [](App&) { ZORImagePickerHandler::DeleteCustomImages(); }},
      {"ZORUserDataRightsFlags", [](App&) { ZORUserDataRightsFlags::DeleteNativeData(); }},
      {"ZORAuthenticationManager", Calls<&ZORAuthenticationManager::ResetAccountData>,
       ZORAuthenticationManager::IsFeatureAvailable},
      {"ZORCloudSaveManager", Calls<&ZORCloudSaveManager::DeleteAllCachedAndSubmittedDataOnDisk>,
       ZORCloudSaveManager::IsFeatureAvailable},
      {"the player's address", [](App&) { ZORAdManager::DeleteUserEmail(); }},
      {"ZORNotificationManager", Calls<&ZORNotificationManager::StopUntilNextStart>},
      {"other services", [](App& app) { app.DeleteThirdPartyData(); }},
  };
  ZORSafeOrder().Run(ORDER, *this);
}

void ZORGameManagerBase::DeleteThirdPartyData() {
  if (ZORFirebaseHandler::isFirebaseInitialized()) ZORFirebaseHandler::StopAnalytics();
  const auto analytics = ZORAnalyticsManager::instance();
  if (analytics && analytics->IsAppsFlyerStarted()) analytics->StopAppsFlyerSDK();
}

}  // namespace ZOR
