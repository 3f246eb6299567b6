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

// The app root: the one component whose frame callback drives the whole game. It starts, updates, saves and loads all
// managers in fixed orders, and is where screens and the phone reach what concerns the whole app. The game derives its
// own from it. One class in several files: each section below names its own.
//
// How a manager joins the orders: see ZORStepOrder.h.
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
  // Whether each deal that resumes without an ad is reported.
  static constexpr bool optInAdSuppressionAnalytics = false;
  static constexpr ZORRestoreSalt MULTI_RESTORE_DATA_MD5_SALT{"MultiRestore", 15};

  // The one that woke first.
  static engine::Ref<ZORGameManagerBase> instance() { return *_instance; }

  // --- What a game supplies ---

  virtual engine::Ref<ZORGameLogic> gameLogicBase() const = 0;
  virtual ZORUserSettings& baseSettings() const = 0;
  virtual bool NeedsDataMigration() = 0;
  virtual void MigrateUserData() = 0;
  virtual void PauseGameplayTimer() = 0;
  virtual std::string GetAppStoreID() const = 0;
  virtual std::vector<engine::Ref<ZORCardStack>> GetAllStacksArray() const = 0;
  virtual std::string GetAppTitle() const = 0;

  // --- Life and frames: ZORGameManagerBase.cpp ---

  // Set in the scene.
  engine::Ref<ZORCardLoader> cardLoader;
  engine::Ref<engine::Camera> gameCamera;  // sees the table
  std::vector<engine::Ref<engine::Camera>> supportGameCameras;

  // The first update is done.
  bool isInitialized() const { return _isInitialized; }
  bool isPaused() const { return _isPaused; }
  bool HaveSystemChecksBeenCompleted() const { return hasTexturePackerCheckBeenCompleted; }
  // The deltas of the latest frame.
  ZORTimeVals lastDoUpdateTimeVals = ZORTimeVals::ZERO;
  float fps() const { return frameRateTracker.fps(); }

  // Unloads what nobody uses any more, so many frames from now.
  virtual void ScheduleMemoryCleanup(int32_t argNumFrames) { numFramesBeforeMemoryCleanup = argNumFrames; }
  void UpdateLatestDateTimeEver();

  // A screen that kept the player from the table has gone.
  virtual void OnBlockingViewDismissed() {}

  // --- Saving, loading, accounts: ZORGameManagerBase_Saving.cpp ---

  struct SaveOptions {
    bool force = false;  // even when the last save was less than a second ago
    bool beforeFirstUpdate = false;
    CloudSaveType cloud = CloudSaveType::DontSave;
  };
  // The one way to save. The whole game is written anew, at once; when a part of it throws, the old save stays.
  void SavePreferences(SaveOptions options);
  void SetSavingIsAllowed(bool argAllowSaving) { savingIsAllowed = argAllowSaving; }

  bool isFreshInstall() const { return _isFreshInstall; }
  // Has played another version before.
  bool isExistingUser() const { return _isExistingUser; }
  bool isMigratedNativeUser() const { return _isMigratedNativeUser; }
  engine::DateTime freshInstallDateTime() const { return _freshInstallDateTime; }
  // Looks that players get for something.
  const std::shared_ptr<ZORVisualCustomizationUnlockableRewards>& unlockableRewards() const {
    return visualCustomizationUnlockableRewards;
  }
  engine::DateTime currVersionInstallDateTime() const { return _currVersionInstallDateTime; }
  engine::DateTime gameLastRanDateTime() const { return _gameLastRanDateTime; }
  engine::DateTime gameBootDateTime() const { return _gameBootDateTime; }
  // The device's clock may go back, this doesn't.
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
  // Leaves an empty table.
  virtual void ClearCurrDeal();
  // Deletes everything that the game keeps of the player, at the player's request.
  virtual void DeleteGameData(bool argAllowSaving);
  // Marks the data that an earlier app has left as that of an existing player.
  virtual void SetOnNativeMigrationFlags(ZORDictionaryStorage& storageDict);

  // --- Start: ZORGameManagerBase_Start.cpp ---

  // The player is signed in some time after the loading screen has gone.
  void AuthenticateUserIfScheduled(bool authenticateFromLaunch, float argDelay);
  void PrepareAppRater();
  bool AttemptToShowAppRater();
  virtual bool AttemptToShowSurvey();
  bool playfieldBannerAdEnabledByAdParams() const { return _playfieldBannerAdEnabledByAdParams; }

  // --- Prompts: ZORGameManagerBase_Prompts.cpp ---

  // The loading screen may go; it asks every frame.
  static bool isLoadingScreenToBeDismissed() { return *_dismissLoadingScreen; }
  virtual void OnLoadingScreenDismissed();

  // Each shows one prompt if it is due, and answers whether it did.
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
  // Whether the player wants seasonal prompts.
  bool seasonalPromptNotificationsEnabled() const;

  // --- Links and notifications: ZORGameManagerBase_Links.cpp ---

  // An address that opened the app, at its start or later. Others than the app's own are ignored.
  void OnDeepLinkActivated(const std::string& link);
  // Gives each code in the address to its manager. Customer support restores by such links what a player has lost.
  virtual void LaunchUrl(const std::string& launchUrl);
  static bool IsValidLaunchUrl(std::string_view argUrl);
  // Whether LaunchUrl or attribution reads this key.
  static bool IsLaunchUrlKey(std::string_view argKey);
  // As others may see an address: without the values that restore something or sign the player in.
  static std::string WithoutSecrets(const std::string& argUrl);
  // Handles only the campaign link that has brought a new player.
  LinkStatus AttemptHandleLink(PendingLink& pendingLink, HandlingContext context) override;

  // --- Settings and screens: ZORGameManagerBase_Actions.cpp ---

  ZORScreenOrientation GetSupportedScreenOrientation() const;
  void SetSupportedScreenOrientation(ZORScreenOrientation argOrientation);
  // Notes how the screen stands before it is forced. RestoreScreenToSupportedOrientation(true) goes back to that.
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
  std::shared_ptr<ZORTapMovePrompt> tapMovePrompt;  // only in games that want it
  virtual std::string GetPlayerAlias() const;
  virtual std::string GetAnonymousAlias() const { return "."; }
  // Under which names the player may stand on leaderboards.
  virtual std::vector<std::string> GetPlayerAliases() const;
  virtual bool PlayerHasValidAlias() const;

  virtual void UpdateSettingsMenu();
  // Answers whether customer support has written.
  void IsCustomerServiceResponseWaiting(engine::Callback<bool> argOnAnswered);
  void LaunchAppStorePage();
  void ShowMoreGamesStorePage();
  void ShowMoreGamesPopup();
  void ShowPrivacyPolicy();
  void ShowKestrineTermsOfService();

  // For views that draw cards of their own.
  ZORCardImage GetCardFrontAtlasImageData(ZORCardSuit argCardSuit, ZORCardRank argCardRank) const;
  ZORCardImage GetCardBackAtlasImageData() const;
  // Answers in a later frame: the picture, or none and why.
  void DownloadImage(const std::string& argImageURL,
                     engine::Callback<std::shared_ptr<engine::Texture>, const std::string&> argOnImageDownloaded,
                     bool argNonReadable);

  std::string GetVersionDescriptionLabel() const;
  virtual std::string GetAppTitleForNotifications() const { return GetAppTitle(); }
  static constexpr const char* GetMessageBoxAppIcon() {
    return "Message Box Images/Img_Popup_Icon_MessageBox_AppIcon_";
  }
  virtual void OnInternalBannerAdClicked(engine::Ref<ZORInternalBannerAdDefinition> bannerAdClicked);
  // The cameras that see more than the table follow its size.
  void HandleSupportGameCameras();

  virtual bool PuzzleFeaturesEnabled() const { return false; }
  // Whether the save after a win, which also goes to the cloud, is left out.
  virtual bool shouldAlwaysSkipCloudSavePointDuringGameWon() const { return false; }
  virtual bool ShouldShowPremiumGemIcons() const { return true; }
  virtual bool ShouldAttemptToShowCPXLoadingViewNextSession() const { return false; }
  virtual int32_t GetAvatarOffsetIndex() const { return 0; }

  // The frame rate may fall while nothing moves. Keep it up for some seconds, or as long as a test answers true.
  virtual void ResetFrameRateLimiterTimer(float timerAmount);
  virtual void ResetAndPauseFrameRateLimiter();
  virtual void ResumeFrameRateLimiter();
  virtual void PauseFrameRateLimiter();
  virtual void AddFrameRateLimiterBlocker(engine::Function<bool()> func);
  virtual void RemoveFrameRateLimiterBlocker(const engine::Function<bool()>& func);
  virtual void FrameRateLimiterObserveScrollRect(engine::Ref<engine::ScrollView> scrollView);

  // Messages of the phone's side.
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

  // The steps to which a game adds its own. An override runs the base's first, or in its place of an order.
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

  virtual bool NeedsDataRemigration(ZAVIStorageReader&) { return false; }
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
  // Runs once a start. The third time span goes from the install to the last run.
  virtual void DoDailyEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan& argTimeSinceLastRun,
                             const ZORTimeSpan& argTimeSinceInstallAndLastRun);
  virtual void FireAnalyticsEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan& argTimeSinceLastRun,
                                   const ZORTimeSpan& argTimeSinceInstallAndLastRun);
  virtual void OnAllAnalyticsInitialized();
  virtual void UpdateCrashReporterKeyValues();
  void ScheduleUserAuthentication() { userAuthenticationScheduled = true; }

  // Restores what links have brought before the managers concerned were ready.
  virtual void AttemptPendingRestore();
  // Several things at once, as names and numbers.
  void AttemptMultiRestoreFromUrl(const std::string& argRestoreParam, const std::string& argRestoreHash);
  virtual bool AttemptMultiRestore(const engine::Dictionary<std::string, std::string>& argParameters);
  virtual void FireLocalNotificationClicked(const ZORTypedEventParameters& userInfo);
  // A game that wants to know how it came to be installed makes one.
  virtual std::shared_ptr<ZORAndroidInstallReferrer> CreateAndroidInstallReferrer() { return nullptr; }
  virtual void OnInstallReferrerDataReceived(const std::string& argInstallReferrer);

  virtual float loadingScreenAdParamsTimeout() const { return 2.0f; }
  // Only the very first start waits for them.
  virtual bool ShouldWaitForAdParamsToDismissLoadingScreen() const { return !hasEverPerformedATTPromptStartupDelay; }
  virtual void DismissLoadingScreen();
  virtual void HandleLoadingScreenDismissed();
  virtual void ShowBeforeStartupPrompts(engine::Callback<> onPromptsDismissed);
  // The first prompt that is due, in a fixed order. True when one is up.
  virtual bool ShowStartupPrompts();
  virtual bool ShouldShowOSNotificationPromptStartup() const;
  virtual void ShowOSNotificationPromptStartup(engine::Callback<> onPromptDismissed);
  virtual void TryShowPlayMenuOnStartUp();
  virtual bool CanShowResumePrompts() const;
  virtual bool ShouldShowPrivacyPolicyPrompt() const;

  virtual bool DoesAppSupportAndroidFullscreenSetting() const { return false; }
  void RestoreAndroidFullscreenSetting();
  // Analytics send their expensive events while nothing moves.
  virtual void HandleFrameRateLimiterStarted();
  virtual void HandleFrameRateLimiterStopped();
  void ShowHelpshiftFromSettings();
  void ShowKestrineWebpage();

  // Made when the game wakes.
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
  // These two answer whether the frame goes on.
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
  engine::Dictionary<std::string, std::string> pendingRestores;  // by the keys of their links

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

  // Remote parameters. Those of the last run hold until new ones arrive.
  bool _playfieldBannerAdEnabledByAdParams = true;
  bool showDarkModePromptToNewUsers = false;
  bool enabledKSESAnalyticsForSession = true;

  bool hasEverPerformedATTPromptStartupDelay = false;
  bool userAuthenticationScheduled = false;
  bool cardBackPrompted = false;
  engine::ScreenOrientation restoreOrientation = engine::ScreenOrientation::Unknown;
};

}  // namespace ZOR
