#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "account/CloudSaveType.h"
#include "app/ZAVILinkHandler.h"
#include "app/ZORFeatures.h"
#include "app/ZORFrameRateLimiter.h"
#include "app/ZORStepOrder.h"
#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"
#include "engine/core/Dictionary.h"
#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/core/PerGame.h"
#include "engine/render/Screen.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVICloudSaveable.h"
#include "foundation/ZAVISaveable.h"
#include "foundation/ZORRestoreSalt.h"
#include "foundation/ZORTimeVals.h"
#include "services/network/AnalyticsServices.h"

namespace engine {
class Camera;
class Label;
class ScrollView;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORAndroidInstallReferrer;
class ZORAppRater;
class ZORCardLoader;
class ZORCardStack;
class ZORDailyChallengeMonthExpirationNotification;
class ZORDailyChallengesIntroPrompter;
class ZORDarkModePrompt;
class ZORDictionaryStorage;
class ZORDisableDarkModePrompt;
class ZORGameLogic;
class ZORInternalBannerAdDefinition;
class ZORNickname;
class ZORPlatformSchemeStrings;
class ZORPrivacyPolicy;
class ZORSurveyPrompter;
class ZORTapMovePrompt;
class ZORTermsOfServiceUpdatePrompt;
class ZORThemeEventSpecifications;
class ZORThemeEvents;
class ZORTimeSpan;
class ZORUpdateAppPrompt;
class ZORUserSettings;
class ZORUserTrackingPopup;
class ZORVisualCustomizationUnlockableRewards;
struct ZORCardImage;
struct ZORTexturePackerFunctionalityCheckResults;
enum class ZORCardRank : int32_t;
enum class ZORCardSuit : int32_t;
enum class ZORScreenOrientation : int32_t;

enum class ZOREnvType : int32_t { Local = 0, Dev = 1, Test = 2, Stage = 3, Prod = 4 };
constexpr auto NamesOf(ZOREnvType) {
  using E = ZOREnvType;
  return engine::Names<E>(
      {{"Local", E::Local}, {"Dev", E::Dev}, {"Test", E::Test}, {"Stage", E::Stage}, {"Prod", E::Prod}});
}
enum class ZORSchemeType : int32_t { Free = 0, Paid = 1 };

// The app root: the component that drives the whole game. It starts, updates, saves and loads all managers in fixed
// orders (see ZORStepOrder.h). Each game derives its own app root. The class has several source files, which the
// headings below name.
class ZORGameManagerBase : public engine::Component,
                           public virtual ZAVISaveable,
                           public virtual ZAVILinkHandler,
                           public virtual ZAVICloudSaveable,
                           public virtual ZAVICloudSaveableAccountResettable {
 public:
  static constexpr ZOREnvType ENV = ZOREnvType::Prod;
  static constexpr bool DEBUG = ENV == ZOREnvType::Local;
  static constexpr ZORSchemeType SCHEME = ZORSchemeType::Free;
  static constexpr int32_t DEFAULT_TARGET_FRAME_RATE = 60;
  // Whether analytics get a report when a deal resumes without an ad.
  static constexpr bool optInAdSuppressionAnalytics = false;
  static constexpr ZORRestoreSalt MULTI_RESTORE_DATA_MD5_SALT{"MultiRestore", 15};

  static engine::Ref<ZORGameManagerBase> instance() { return *_instance; }

  // --- What a game supplies ---

  virtual engine::Ref<ZORGameLogic> gameLogicBase() const = 0;
  virtual ZORUserSettings& baseSettings() const = 0;
  virtual bool NeedsDataMigration() = 0;  // never in this game
  virtual void MigrateUserData() = 0;
  virtual void PauseGameplayTimer() = 0;
  virtual std::string GetAppStoreID() const = 0;
  virtual std::vector<engine::Ref<ZORCardStack>> GetAllStacksArray() const = 0;
  virtual std::string GetAppTitle() const = 0;

  // --- Life and frames: ZORGameManagerBase.cpp ---

  // Set in the scene.
  engine::Ref<ZORCardLoader> cardLoader;
  engine::Ref<engine::Camera> gameCamera;  // shows the table
  std::vector<engine::Ref<engine::Camera>> supportGameCameras;

  // Whether the first update is complete.
  bool isInitialized() const { return _isInitialized; }
  bool isPaused() const { return _isPaused; }
  bool HaveSystemChecksBeenCompleted() const { return hasTexturePackerCheckBeenCompleted; }
  ZORTimeVals lastDoUpdateTimeVals = ZORTimeVals::ZERO;
  float fps() const { return frameRateTracker.fps(); }

  // Unloads unused assets after this number of frames.
  virtual void ScheduleMemoryCleanup(int32_t argNumFrames) { numFramesBeforeMemoryCleanup = argNumFrames; }
  void UpdateLatestDateTimeEver();

  // Called when a screen that covered the table was closed.
  virtual void OnBlockingViewDismissed() {}

  // --- Saving, loading, accounts: ZORGameManagerBase_Saving.cpp ---

  struct SaveOptions {
    bool force = false;  // save even when the last save was less than a second ago
    bool beforeFirstUpdate = false;
    CloudSaveType cloud = CloudSaveType::DontSave;
  };
  // Saves the whole game. When a part of it throws, the last save stays as it is.
  void SavePreferences(SaveOptions options);
  void SetSavingIsAllowed(bool argAllowSaving) { savingIsAllowed = argAllowSaving; }

  bool isFreshInstall() const { return _isFreshInstall; }
  // Whether the player has also played an earlier version.
  bool isExistingUser() const { return _isExistingUser; }
  bool isMigratedNativeUser() const { return _isMigratedNativeUser; }
  engine::DateTime freshInstallDateTime() const { return _freshInstallDateTime; }
  // Card backs and other designs that players can earn.
  const std::shared_ptr<ZORVisualCustomizationUnlockableRewards>& unlockableRewards() const {
    return visualCustomizationUnlockableRewards;
  }
  engine::DateTime currVersionInstallDateTime() const { return _currVersionInstallDateTime; }
  engine::DateTime gameLastRanDateTime() const { return _gameLastRanDateTime; }
  engine::DateTime gameBootDateTime() const { return _gameBootDateTime; }
  // The latest time that the device's clock has ever shown, even if the clock was set back later.
  engine::DateTime latestDateTimeEver() const { return _latestDateTimeEver; }
  engine::DateTime migratedDate() const { return _migratedDate; }
  const std::string& migratedVersion() const { return _migratedVersion; }
  const std::string& oldestAppVersionRan() const { return _oldestAppVersionRan; }
  const std::string& lastAppVersionRan() const { return _lastAppVersionRan; }
  int32_t realDaysPlayedSinceLastUpdate() const { return _realDaysPlayedSinceLastUpdate; }

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveFreeToOrvaneCloudData(ZAVIStorageWriter& writer) override;
  void ResetPlayerAccountData() override;
  // Ends the current deal and clears the table.
  virtual void ClearCurrDeal();
  // Deletes all data about the player, at the player's request.
  virtual void DeleteGameData(bool argAllowSaving);
  // Marks the player as an existing one, after data was taken over from an earlier native app.
  virtual void SetOnNativeMigrationFlags(ZORDictionaryStorage& storageDict);

  // --- Start: ZORGameManagerBase_Start.cpp ---

  // Signs the player in after argDelay seconds, if ScheduleUserAuthentication was called before.
  void AuthenticateUserIfScheduled(bool authenticateFromLaunch, float argDelay);
  void PrepareAppRater();
  bool AttemptToShowAppRater();
  virtual bool AttemptToShowSurvey();
  bool playfieldBannerAdEnabledByAdParams() const { return _playfieldBannerAdEnabledByAdParams; }

  // --- Prompts: ZORGameManagerBase_Prompts.cpp ---

  // Whether the loading screen can close. The loading screen asks this in every frame.
  static bool isLoadingScreenToBeDismissed() { return *_dismissLoadingScreen; }
  virtual void OnLoadingScreenDismissed();

  // Each of these functions shows its prompt if the prompt is due, and returns whether it has done so.
  bool ShowResumePrompts() { return AttemptToShowCardBackRewardPopup(); }
  bool AttemptToShowCrossPromoRewardPopups() { return AttemptToShowCardBackRewardPopup(); }
  bool AttemptToShowUserTrackingPopup(engine::Callback<> onPopupDismissed, bool shouldShowPrePopup);
  bool AttemptToShowDarkModePopup();
  bool AttemptToShowGetXPopup();
  virtual bool AttemptToShowDisableDarkModePopup();
  virtual bool AttemptToShowCardBackRewardPopup();
  virtual bool AttemptToShowNewFeaturesPopups();
  virtual bool AttemptDisplayDailyChallengeMonthExpirationPopup();
  virtual bool AttemptToShowDailyChallengeIntroPrompt();
  // Functions of the same kind, by which features add prompts to the start of the game. All other prompts come first.
  std::vector<engine::Function<bool()>> startupPrompts;
  // Whether the player wants to be offered the card back and the background of each season.
  bool seasonalPromptNotificationsEnabled() const;

  // --- Links and notifications: ZORGameManagerBase_Links.cpp ---

  // Handles a link that has opened the app or brought it to the front. Links of other apps are ignored.
  void OnDeepLinkActivated(const std::string& link);
  // Follows the codes in a link. With such links customer support restores what a player has lost.
  virtual void LaunchUrl(const std::string& launchUrl);
  static bool IsValidLaunchUrl(std::string_view argUrl);
  // Whether LaunchUrl or attribution uses this parameter of a link, so that no link handler can use it.
  static bool IsLaunchUrlKey(std::string_view argKey);
  // Removes codes and sign-in data from a link, so that the link can be written to logs and analytics.
  static std::string WithoutSecrets(const std::string& argUrl);
  // Handles only links of ad campaigns, and only for new players.
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;

  // --- Settings and screens: ZORGameManagerBase_Actions.cpp ---

  ZORScreenOrientation GetSupportedScreenOrientation() const;
  void SetSupportedScreenOrientation(ZORScreenOrientation argOrientation);
  // Remembers how the screen is turned, for RestoreScreenToSupportedOrientation(true).
  void RememberRestoreOrientation() { restoreOrientation = engine::Screen::orientation(); }
  void RestoreScreenToSupportedOrientation(bool argUseRestoreOrientation);
  void LockScreenOrientation(ZORScreenOrientation argOrientation, bool argUseRestoreOrientation);

  bool ShouldShowAndroidFullscreenSetting() const { return DoesAppSupportAndroidFullscreenSetting(); }
  bool GetAndroidFullscreenSetting() const;
  void SetAndroidFullscreenSetting(bool argFullscreen);
  std::string GetAndroidFullscreenSettingAnalyticDescription() const;
  virtual void SetStatusBarState(bool enabled);
  virtual bool ShouldShowStatusBarByDefault() const { return false; }
  std::string androidWindowInsets;

  void SetRightHandMode(bool argIsRightHandedMode);
  bool IsRightHandMode() const;

  std::shared_ptr<ZORNickname> nicknameManager;
  std::shared_ptr<ZORTapMovePrompt> tapMovePrompt;  // missing in games without this prompt
  virtual std::string GetPlayerAlias() const;
  virtual std::string GetAnonymousAlias() const { return "."; }
  // The names that the player can choose for leaderboards.
  virtual std::vector<std::string> GetPlayerAliases() const;
  virtual bool PlayerHasValidAlias() const;

  virtual void UpdateSettingsMenu();
  // Calls back with true when customer support has written to the player.
  void IsCustomerServiceResponseWaiting(engine::Callback<bool> argOnAnswered);
  void LaunchAppStorePage();
  void ShowMoreGamesStorePage();
  void ShowMoreGamesPopup();
  void ShowPrivacyPolicy();
  void ShowKestrineTermsOfService();

  // The pictures of cards, for views that draw cards themselves.
  ZORCardImage GetCardFrontAtlasImageData(ZORCardSuit argCardSuit, ZORCardRank argCardRank) const;
  ZORCardImage GetCardBackAtlasImageData() const;
  // Calls back in a later frame, with the picture or with null and the reason.
  void DownloadImage(const std::string& argImageURL,
                     engine::Callback<std::shared_ptr<engine::Texture>, const std::string&> argOnImageDownloaded,
                     bool argNonReadable);

  std::string GetVersionDescriptionLabel() const;
  virtual std::string GetAppTitleForNotifications() const { return GetAppTitle(); }
  static constexpr const char* GetMessageBoxAppIcon() {
    return "Message Box Images/Img_Popup_Icon_MessageBox_AppIcon_";
  }
  virtual void OnInternalBannerAdClicked(engine::Ref<ZORInternalBannerAdDefinition> bannerAdClicked);
  // Makes all supportGameCameras show an area as large as gameCamera does.
  void HandleSupportGameCameras();

  virtual bool PuzzleFeaturesEnabled() const { return false; }  // never in this game: it has no collection of puzzles
  // Whether the game skips the save after a win, which also goes to the cloud.
  virtual bool shouldAlwaysSkipCloudSavePointDuringGameWon() const { return false; }  // never in this game
  virtual bool ShouldShowPremiumGemIcons() const { return true; }
  // Never in this game: its loading screen recommends no other games.
  virtual bool ShouldAttemptToShowCPXLoadingViewNextSession() const { return false; }
  virtual int32_t GetAvatarOffsetIndex() const { return 0; }

  // The frame rate falls while nothing moves. These functions prevent or allow that; see ZORFrameRateLimiter.
  virtual void ResetFrameRateLimiterTimer(float timerAmount);
  virtual void ResetAndPauseFrameRateLimiter();
  virtual void ResumeFrameRateLimiter();
  virtual void PauseFrameRateLimiter();
  virtual void AddFrameRateLimiterBlocker(engine::Function<bool()> func);
  virtual void RemoveFrameRateLimiterBlocker(const engine::Function<bool()>& func);
  virtual void FrameRateLimiterObserveScrollRect(engine::Ref<engine::ScrollView> scrollView);

  // Called by the phone.
  void AndroidWindowInsetsChanged(const std::string& argWindowInsets);
  void OnImagePickerSucceeded(const std::string& sourcePathAndPreviewPath);
  void OnImagePickerFailed(const std::string& argMessage);
  void OnNicknameDialogConfirmed(const std::string& nickname);
  void OnNicknameDialogCancelled(const std::string& error);
  void LaunchSource(const std::string& launchSource);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void BecomeInstance();
  void OnWake() override;
  void OnStart() override;
  void OnFrame() override;
  void OnPause(bool paused) override;
  void OnFocus(bool focused) override;
  void OnQuit() override;

  // A game can override these steps to add its own. The override must also call the base's step.
  virtual void DoFirstUpdate();
  virtual void OnFirstUpdateFinished();
  virtual void DoUpdate(ZORTimeVals argTimeVals);
  virtual void UpdateFrameRateLimiter(ZORTimeVals argTimeVals);
  virtual void DoSystemChecks();
  virtual void OnPause();
  virtual void OnResume();
  virtual void OnEngineSplashScreenDismissed();
  virtual void OnAndroidBackButtonPressed();
  void OnAndroidBackButtonReleased();
  virtual void PerformResourcesCleanup();

  virtual bool NeedsDataRemigration(ZAVIStorageReader&) { return false; }  // never in this game
  virtual void OnRemigrationComplete() {}
  virtual void LoadPreferences(ZAVIStorageReader& reader);
  virtual void OnSavePreferencesCompleted() {}
  virtual void OnFreshInstall();
  virtual void OnNewVersion();
  virtual void InitializePrivacyPolicyPrompt(ZAVIStorageReader& reader);
  virtual void DeleteThirdPartyData();
  ZAVIStorageReader& GetDefaultStorageReader();

  virtual void HandleAdParamsReady();
  virtual void SetupAppRaterPromptSchedule();
  virtual bool CanShowAppRaterNow() const { return true; }
  // Runs once at each start of the game, despite its name. The third time span is that from the installation to the
  // last run.
  virtual void DoDailyEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan& argTimeSinceLastRun,
                             const ZORTimeSpan& argTimeSinceInstallAndLastRun);
  virtual void FireAnalyticsEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan& argTimeSinceLastRun,
                                   const ZORTimeSpan& argTimeSinceInstallAndLastRun);
  virtual void OnAllAnalyticsInitialized();
  virtual void UpdateCrashReporterKeyValues();
  void ScheduleUserAuthentication() { userAuthenticationScheduled = true; }

  // Follows the restore links that arrived before the managers they need were ready.
  virtual void AttemptPendingRestore();
  // Restores several things with one link, which lists them as names and numbers.
  void AttemptMultiRestoreFromUrl(const std::string& argRestoreParam, const std::string& argRestoreHash);
  virtual bool AttemptMultiRestore(const engine::Dictionary<std::string, std::string>& argParameters);
  virtual void FireLocalNotificationClicked(const ZORTypedEventParameters& userInfo);
  // A game that wants to know how it came to be installed overrides this function. This game doesn't.
  virtual std::shared_ptr<ZORAndroidInstallReferrer> CreateAndroidInstallReferrer() { return nullptr; }
  virtual void OnInstallReferrerDataReceived(const std::string& argInstallReferrer);

  virtual float loadingScreenAdParamsTimeout() const { return 2.0f; }
  // Only the first start after the installation waits for the remote parameters.
  virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const { return !hasEverPerformedATTPromptStartupDelay; }
  virtual void DismissLoadingScreen();
  virtual void HandleLoadingScreenDismissed();
  virtual void ShowBeforeStartupPrompts(engine::Callback<> onPromptsDismissed);
  // Shows the first prompt that is due, in a fixed order. Returns whether a prompt is shown.
  virtual bool ShowStartupPrompts();
  virtual bool ShouldShowOSNotificationPromptStartup() const;
  virtual void ShowOSNotificationPromptStartup(engine::Callback<> onPromptDismissed);
  virtual void TryShowPlayMenuOnStartUp();
  virtual bool CanShowResumePrompts() const;
  virtual bool ShouldShowPrivacyPolicyPrompt() const;

  virtual bool DoesAppSupportAndroidFullscreenSetting() const { return false; }  // never in this game
  void RestoreAndroidFullscreenSetting();
  // Analytics send their expensive events only while the frame rate is low, since nothing moves then.
  virtual void HandleFrameRateLimiterStarted();
  virtual void HandleFrameRateLimiterStopped();
  void ShowHelpshiftFromSettings();
  void ShowKestrineWebpage();

  // Created in OnWake.
  std::shared_ptr<ZORAppRater> appRater;
  std::shared_ptr<ZORSurveyPrompter> surveyPrompter;
  std::shared_ptr<ZORDailyChallengesIntroPrompter> dailyChallengesIntroPrompter;
  std::shared_ptr<ZORDailyChallengeMonthExpirationNotification> dailyChallengeMonthExpirationNotification;
  std::shared_ptr<ZORTermsOfServiceUpdatePrompt> termsOfServicePrompt;
  std::shared_ptr<ZORPrivacyPolicy> privacyPolicyPrompt;
  std::shared_ptr<ZORDarkModePrompt> darkModePrompt;
  std::shared_ptr<ZORDisableDarkModePrompt> disableDarkModePrompt;
  std::shared_ptr<ZORUpdateAppPrompt> updateAppPrompt;
  std::shared_ptr<ZORUserTrackingPopup> userTrackingPopup;
  std::shared_ptr<ZORThemeEvents> themeEventPrompts;
  std::shared_ptr<ZORVisualCustomizationUnlockableRewards> visualCustomizationUnlockableRewards;
  std::shared_ptr<ZORFrameRateLimiter> frameRateLimiter;
  ZORFeatures features;

  bool canShowPlayMenuOnStartUpWhenNoDealInProgress = false;
  bool orientationLockSettingWasReset = false;

 private:
  // CheckSystems and Start return whether the rest of the frame can run.
  bool CheckSystems();
  void OnTexturePackerFunctionalityChecked(ZORTexturePackerFunctionalityCheckResults results);
  bool Start();
  void CountDownToCleanup();
  void FollowBackKey();
  void OnScrolled();

  struct RestoreLink;
  static std::span<const RestoreLink> RestoreLinks();
  static bool IsRestoreKey(std::string_view key);
  static bool IsSecretKey(std::string_view key);
  void HandleLaunchFromNotification();

  void LoadUserData();
  void LoadHistory(ZAVIStorageReader& reader);
  void CheckForDailyEvents();

  bool IsGameInProgress() const;
  void AttemptToShowStartupPrompts();
  bool AttemptToShowDailyStreakHub();
  void DailyStreakHubStartupWasDismissed();
  bool AttemptToShowOrientationLockSettingRemovedPopup();
  bool AttemptToShowRevertedCustomizationPopup();

  static inline engine::PerGame<engine::Ref<ZORGameManagerBase>> _instance;
  static inline engine::PerGame<bool> _dismissLoadingScreen;

  // Set in the scene.
  engine::Ref<engine::Label> debugLabel;
  engine::Ref<ZORPlatformSchemeStrings> ksesApplicationName;
  engine::Ref<ZORThemeEventSpecifications> themeEventSpecifications;
  ZORFrameRateLimiter::Steps FramerateLimiterSteps;

  bool _isInitialized = false;
  bool _isPaused = false;
  bool doSystemsNeedToBeChecked = true;
  bool hasTexturePackerCheckBeenCompleted = false;
  uint32_t numFailedInitializations = 0;
  ZORStartProgress startProgress;
  int32_t numFramesBeforeMemoryCleanup = -1;
  bool engineSplashScreenDismissed = false;
  bool wasBackButtonPressed = false;
  bool isBackButtonForGame = false;
  float debugTimeScale = 1.0f;
  ZORFrameRateTracker frameRateTracker;

  std::shared_ptr<ZORAndroidInstallReferrer> installReferrer;
  // The codes and hashes of links that restore what a player has lost, by parameter name. They wait here until the game
  // can use them.
  engine::Dictionary<std::string, std::string> pendingRestores;

  double timeOfLastSave = -1.0;
  bool savingIsAllowed = true;

  bool _isFreshInstall = false;
  bool _isExistingUser = false;
  bool _isMigratedNativeUser = false;
  engine::DateTime _freshInstallDateTime;
  engine::DateTime _currVersionInstallDateTime;
  engine::DateTime _gameLastRanDateTime;
  engine::DateTime _gameBootDateTime;
  engine::DateTime _latestDateTimeEver;
  engine::DateTime _migratedDate;
  std::string _migratedVersion;
  std::string _oldestAppVersionRan;
  std::string _lastAppVersionRan;
  int32_t _realDaysPlayedSinceLastUpdate = 0;
  engine::DateTime lastRealDayPlayed;
  int32_t numberTimesUserAuthenticationFailedAtLaunch = 0;

  // Remote parameters. The values of the last run are used until new ones arrive.
  bool _playfieldBannerAdEnabledByAdParams = true;
  bool showDarkModePromptToNewUsers = false;
  bool enabledKSESAnalyticsForSession = true;

  bool hasEverPerformedATTPromptStartupDelay = false;
  bool userAuthenticationScheduled = false;
  bool cardBackPrompted = false;
  engine::ScreenOrientation restoreOrientation = engine::ScreenOrientation::Unknown;
};

}  // namespace ZOR
