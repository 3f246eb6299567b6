#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/ZORGameManagerBase.h"
#include "quarrow/QuarrowUserSettings.h"

namespace ZOR {

class QuarrowGameLogic;
class ZORDealAsset;
class ZORPlayerProfile;

// The app root of this game. Defines the order in which managers start, run, load and save. The settings menu is in
// QuarrowGameManager_Settings.cpp.
class QuarrowGameManager : public ZORGameManagerBase {
 public:
  QuarrowGameManager();

  // Null if the game's manager is of another class.
  static engine::Ref<QuarrowGameManager> AsGM() { return instance().As<QuarrowGameManager>(); }

  // Set in the scene.
  engine::Ref<QuarrowGameLogic> gameLogic;
  std::vector<engine::Ref<ZORDealAsset>> tutorialDeals;
  std::vector<int32_t> postTutorialInitialDeals;  // indexes of the deals after the tutorial
  engine::Ref<ZORDealAsset> tutorialHardDeal;
  float tutorialHardDealWinRate = 0.0f;

  QuarrowUserSettings& gameSettings() const { return *_gameSettings; }
  const std::shared_ptr<ZORPlayerProfile>& playerProfile() const { return _playerProfile; }

  // --- The settings menu ---

  // Creates the settings menu. The UI manager shows it.
  void PreCacheSettingsMenu();
  void DismissSettingsMenu();

  // Opens a section of the help in the chat with customer support.
  void ShowFAQSection(const std::string& argSectionName);

  void SetSoundOption(bool argEnabled);
  void SetAutoHintsEnabled(bool argEnabled);
  void SetGapGuidesEnabled(bool argEnabled);
  // Hard mode applies from the next deal on.
  void SetHardModeEnabled(bool argEnabled);
  static constexpr std::string_view BoolToOnOff(bool argOn) { return argOn ? "On" : "Off"; }

  std::string GetCustomerSupportInfoString() const;
  bool ShouldShowNewFeaturesPopup() const;

  engine::Ref<ZORGameLogic> gameLogicBase() const override;
  ZORUserSettings& baseSettings() const override { return *_gameSettings; }
  bool NeedsDataMigration() override { return false; }
  void MigrateUserData() override {}
  void PauseGameplayTimer() override;
  std::string GetAppStoreID() const override { return "com.kestrine.quarrow"; }
  std::vector<engine::Ref<ZORCardStack>> GetAllStacksArray() const override;
  std::string GetAppTitle() const override;
  void OnBlockingViewDismissed() override;
  void ClearCurrDeal() override;
  void OnInternalBannerAdClicked(engine::Ref<ZORInternalBannerAdDefinition>) override {}

  void SaveMyData(ZAVIStorageWriter& argWriter) override;
  void LoadMyData(ZAVIStorageReader& argReader) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;
  void OnStart() override;
  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals argTimeVals) override;
  using ZORGameManagerBase::OnPause;
  void OnPause() override;
  void OnResume() override;
  void DoDailyEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan& argTimeSinceLastRun,
                     const ZORTimeSpan& argTimeSinceInstallAndLastRun) override;
  bool ShowStartupPrompts() override;
  void HandleAdParamsReady() override;
  bool CanShowAppRaterNow() const override;
  // Unlike the base class, updates the data for crash reports even before the app has started.
  void OnAllAnalyticsInitialized() override { UpdateCrashReporterKeyValues(); }
  void UpdateCrashReporterKeyValues() override;

 private:
  void SetEventsEnabled(bool argEnabled);
  void ShowHowToPlayFromSettings();
  // Opens the support chat, or an email if there is no chat.
  void ShowSupportFromSettings();
  void ShowCustomerSupportEmail();
  void ShowMoreGamesPageFromSettings();
  void ShowLikeUsOnFacebookPageFromSettings();

  std::shared_ptr<ZORPlayerProfile> _playerProfile;
  std::unique_ptr<QuarrowUserSettings> _gameSettings = std::make_unique<QuarrowUserSettings>();
  std::string lastSeenNewFeaturesPromptVersion = "0.0.0";
  ZORStartProgress startProgress;
  ZORSafeOrder frameOrder;
};

}  // namespace ZOR
