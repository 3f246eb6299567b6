#include "account/ZORCloudSaveClientKSCloud.h"
#include "account/ZORNickname.h"
#include "account/ZORNicknameConfig.h"
#include "appearance/customize/ZORCustomizePickerController.h"
#include "care/ZOREmailCustomerServiceProvider.h"
#include "care/ZORHelpshiftProvider.h"
#include "care/ZORLegalLinks.h"
#include "care/ZORLegalMenus.h"
#include "care/ZORUserDataRightsManager.h"
#include "engine/device/Device.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORPlatformStrings.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORStatistics.h"
#include "goals/ZORGoalsManager.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowMenuRows.h"
#include "quarrow/QuarrowPlayfield.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/audio/ZORMusicManager.h"
#include "ui/framework/lists/ZORListViewController.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/manager/ZORCloudSavePrompts.h"
#include "ui/manager/ZORPrompt.h"
#include "winning/ZORAnimationCollectionMenuController.h"

namespace ZOR {
namespace {

constexpr const char* CELEBRATIONS_MENU = "Resources/screens/winning/Collection";
constexpr const char* LIKE_US_CAMPAIGN = "?campaign_name=inhouse&site_id=facebook&creative_id=likeus";

bool HasAddress(const char* settingsFile) {
  return !ZORPlatformStrings::ValueOf(settingsFile).empty();
}

template <class Feature>
QuarrowMenuRows::Row If(const Feature& feature, QuarrowMenuRows::Row row) {
  return feature ? std::move(row) : nullptr;
}

}  // namespace

void QuarrowGameManager::PreCacheSettingsMenu() {
  using namespace QuarrowMenuRows;
  using Game = QuarrowGameManager;
  using Settings = QuarrowUserSettings;
  const auto ui = QuarrowUIManager::gameInstance();
  const auto hub = Available<ZOREventsHubManager>();
  const auto goals = Available<ZORGoalsManager>();
  const auto copyright = Link("Copyright", LocKey::ZOR::COPYRIGHT,
                              HasAddress("HomePage") ? engine::Callback<>(this, &Game::ShowKestrineWebpage) : nullptr);
  copyright->nameLocStringArgs = {ZORDateTime::Now().year()};
  copyright->description = GetVersionDescriptionLabel();

  const auto mail = ZOREmailCustomerServiceProvider::instance();
  const auto support = Link("Support", LocKey::ZOR::SUPPORT, {this, &Game::ShowSupportFromSettings});
  support->onLongPressed += {this, &Game::ShowCustomerSupportEmail};

  const auto customize = [this](ZORCustomizationType type) {
    return engine::Callback<>(this, [type] {
      ZAVUIManager::instance()->ShowThemesPickerMenu(ZORCustomizationPage::BasicCustomization, type);
    });
  };

  std::vector<Row> rows{
      Link("SETTINGS_CUSTOMIZE_BACKGROUND", LocKey::ZOR::SETTINGS_CUSTOMIZE_BACKGROUND,
           customize(ZORCustomizationType::Backgrounds), SettingsIconType::Background),
      Link("SETTINGS_CUSTOMIZE_CARD_FACE", LocKey::ZOR::SETTINGS_CUSTOMIZE_CARD_FACE,
           customize(ZORCustomizationType::CardFace), SettingsIconType::CardFace),
      Link("SETTINGS_CUSTOMIZE_CARD_BACK", LocKey::ZOR::SETTINGS_CUSTOMIZE_CARD_BACK,
           customize(ZORCustomizationType::CardBack), SettingsIconType::CardBack),
      If(hub, Link("OPEN_BADGE_COLLECTION", LocKey::ZOR::WEEKLY_EVENT_BADGE_COLLECTION_SETTINGS_BUTTON,
                   {hub, [hub] { hub->ShowEventsRewardCollection(); }}, SettingsIconType::BadgeCollection)),
      If(ZORCloudSaveClientKSCloud::IsFeatureAvailable(),
         Link("SETTINGS_CLOUD_SAVE", LocKey::ZOR::SETTINGS_CLOUD_SAVE,
              {ui, [] { ZORCloudSavePrompts::ShowCloudSavePopup(ZORAnalyticsKeys::CLOUD_SAVE_ENTRY_POINT_SETTINGS); }},
              SettingsIconType::CloudSave)),
      If(gameLogic->IsCollectingWinningAnimations(),
         Link(ZORAnimationCollectionMenuController::SETTINGS_MENU_ENTRY_ID,
              LocKey::ZOR::WINNING_ANIMATION_COLLECTION_TITLE,
              {ui, [ui] { ui->ShowAnimationCollectionMenu(ZORStringBackedAsset(CELEBRATIONS_MENU)); }})),
      Link("Statistics", LocKey::ZOR::STATISTICS, {ui, &QuarrowUIManager::ShowStatisticsMenu}),
      Switch("Sounds", LocKey::ZOR::SOUNDS, {}, &Settings::isAudioEnabled, {this, &Game::SetSoundOption}),
      Link("Local Leaderboards", LocKey::ZOR::LOCAL_LEADERBOARD_SETTING,
           {ui, &QuarrowUIManager::ShowLocalLeaderboardsSettings}),
      If(nicknameManager,
         Link("Nickname", LocKey::ZOR::NICKNAME_EDIT_SETTINGS, {this, [] { ZORNicknameConfig::Show(nullptr); }})),

      Section("Preferences", LocKey::Game::PREFERENCES_SETTINGS_HEADER, &Settings::preferencesHeaderCollapsed),
      // On a PC players can resize the window, so there is no orientation to choose.
      If(!engine::Device::facts().hasDesktop,
         Choice("Orientation", LocKey::ZOR::ORIENTATION,
                {LocKey::ZOR::PORTRAIT, LocKey::ZOR::LANDSCAPE, LocKey::ZOR::AUTO},
                {this, &Game::GetSupportedScreenOrientation},
                {this,
                 [this](int32_t index) { SetSupportedScreenOrientation(static_cast<ZORScreenOrientation>(index)); }})),
      Switch("AutoHints", LocKey::ZOR::AUTO_HINTS, LocKey::ZOR::AUTO_HINTS_DESC, &Settings::isAutoHintsEnabled,
             {this, &Game::SetAutoHintsEnabled}),
      Switch("GapGuides", LocKey::Game::SETTING_GAP_GUIDE, LocKey::Game::SETTING_DESCRIPTION_GAP_GUIDE,
             &Settings::showGapGuides, {this, &Game::SetGapGuidesEnabled}),
      Switch("HardMode", LocKey::Game::HARD_MODE, LocKey::Game::HARD_MODE_DESC, &Settings::hardModeEnabled,
             {this, &Game::SetHardModeEnabled}),
      Switch("OutOfMovesDetection", LocKey::ZOR::SETTING_OUT_OF_MOVES_DETECTION, {},
             &Settings::outOfMovesDetectionEnabled),
      If(hub, Switch("SpecialEventsEnabled", LocKey::ZOR::SETTINGS_ENABLE_EVENTS,
                     LocKey::ZOR::SETTINGS_ENABLE_EVENTS_DESCRIPTION, &Settings::eventsEnabled,
                     {this, &Game::SetEventsEnabled})),

      Section("Visual_Style", LocKey::Game::VISUAL_STYLE_SETTINGS_HEADER, &Settings::visualStylesHeaderCollapsed),
      Switch("FewerAnimations", LocKey::Game::FEWER_ANIMATIONS_AND_SOUNDS,
             LocKey::Game::FEWER_ANIMATIONS_AND_SOUNDS_DESC, &Settings::isReducedAnimationsEnabled),
      Switch("RightHanded", LocKey::ZOR::RIGHT_HANDED, {}, {this, &Game::IsRightHandMode},
             {this, &Game::SetRightHandMode}),
      Switch("ShowWinPercentages", LocKey::Game::SETTING_SHOW_WIN_PERCENTAGES,
             LocKey::Game::SETTING_DESCRIPTION_SHOW_WIN_PERCENTAGES, &Settings::showWinPercentages),

      If(goals, Section("Goals", LocKey::ZOR::GOALS, &Settings::goalsHeaderCollapsed)),
      If(goals,
         Switch("GOAL_ANIMATIONS", LocKey::ZOR::GOAL_ANIMATIONS, {}, {goals, &ZORGoalsManager::goalAnimationsEnabled},
                {goals, &ZORGoalsManager::SetGoalAnimationsEnabled})),
      If(goals, Switch("GOAL_NOTIFICATIONS", LocKey::ZOR::GOAL_NOTIFICATIONS, {},
                       {goals, &ZORGoalsManager::goalNotificationsEnabled},
                       {goals, &ZORGoalsManager::SetGoalNotificationsEnabled})),

      Section("Information", LocKey::ZOR::INFORMATION, &Settings::informationHeaderCollapsed),
      Link("HowToPlay", LocKey::ZOR::HOW_TO_PLAY, {this, &Game::ShowHowToPlayFromSettings}),
      If(mail && mail->HasAddress(), support),
      If(HasAddress("MoreGamesAddress"),
         Link("MoreGames", LocKey::ZOR::MORE_GAMES, {this, &Game::ShowMoreGamesPageFromSettings})),
      If(HasAddress("LikeUsAddress"), Link("LikeUsOnFacebook", LocKey::ZOR::LIKE_US_ON_FACEBOOK,
                                           {this, &Game::ShowLikeUsOnFacebookPageFromSettings})),
      If(ZORLegalLinks::HaveAddress(),
         Link("Legal", LocKey::ZOR::SETTINGS_PRIVACY_AND_TOS, engine::Callback<>(&ZORLegalMenus::ShowLegalSettings))),
      copyright,
  };
  std::erase(rows, nullptr);
  if (ZORUserDataRightsManager::instance()) ZORLegalMenus::AddDataPrivacySettingsMenuEntries(rows);

  const auto menu =
      ui->CreateSettingsMenu(ZORLocalization::Get(LocKey::ZOR::SETTINGS), rows, {this, &Game::DismissSettingsMenu});
  menu->object()->SetActive(false);
  menu->object()->name("SETTINGS_MENU");
  menu->SetBannerTrackingName("Settings");
  ui->AddInteractionAnalyticsEventsToSettingsMenu(menu, "Settings");
  ui->settingsMenu = menu;
}

void QuarrowGameManager::DismissSettingsMenu() {
  ZAVUIManager::instance()->DismissSettingsMenu();
  UpdateCrashReporterKeyValues();
}

// --- Functions for the rows of the settings menu ---

void QuarrowGameManager::SetSoundOption(bool argEnabled) {
  gameSettings().SetIsAudioEnabled(argEnabled);
  const auto music = ZORMusicManager::instance();
  if (music && !argEnabled) music->StopMusic(ZORMusicManager::Fade::None);
}

void QuarrowGameManager::SetAutoHintsEnabled(bool argEnabled) {
  if (gameSettings().isAutoHintsEnabled == argEnabled) return;
  gameSettings().isAutoHintsEnabled = argEnabled;
  if (!argEnabled) gameLogic->hintManagerBase()->ClearHints();
}

void QuarrowGameManager::SetGapGuidesEnabled(bool argEnabled) {
  if (gameSettings().showGapGuides == argEnabled) return;
  gameSettings().showGapGuides = argEnabled;
  gameLogic->playfield()->RefreshGapImages();
}

void QuarrowGameManager::SetHardModeEnabled(bool argEnabled) {
  static const ZORPrompt kFromNextDealOn{
      .title = LocKey::Game::HARD_MODE, .text = LocKey::Game::CHANGE_MODE_WARNING, .button1 = {LocKey::ZOR::OK}};
  gameSettings().hardModeEnabled = argEnabled;
  gameLogic->UpdateTutorialOnHardModeEnabledChanged(argEnabled);
  if (!gameLogic->IsGameInProgress() || gameLogic->currDeal()->hardModeEnabled() == argEnabled) return;
  ZAVUIManager::instance()->ShowPrompt(kFromNextDealOn);
}

void QuarrowGameManager::SetEventsEnabled(bool argEnabled) {
  gameSettings().eventsEnabled = argEnabled;
  const auto hub = Available<ZOREventsHubManager>();
  const auto button = hub ? hub->eventsPlayfieldButton() : nullptr;
  if (button) button->SetButtonVisible(argEnabled);
}

// A setting that was changed on another device takes effect here at once, as if it were changed in this menu.
void QuarrowGameManager::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud,
                                               ZAVIStorageReader* prevDataFromCloud) {
  const bool hadAutoHints = gameSettings().isAutoHintsEnabled;
  ZORGameManagerBase::MergeNewDataFromCloud(newDataFromCloud, prevDataFromCloud);
  SetSoundOption(gameSettings().isAudioEnabled);
  SetEventsEnabled(gameSettings().eventsEnabled);
  if (hadAutoHints && !gameSettings().isAutoHintsEnabled) gameLogic->hintManagerBase()->ClearHints();
  // A player who has won on another device needs no tutorial deals on this one.
  if (gameLogic->statisticsBase()->GetNumGamesEverWon() > 0) gameLogic->UpdateTutorialDealToExitTutorial();
  const auto ui = QuarrowUIManager::gameInstance();
  for (const auto& menu : {ui->settingsMenu, ui->statisticsMenu}) {
    if (menu) menu->Refresh();  // the menu may be open
  }
}

void QuarrowGameManager::ShowHowToPlayFromSettings() {
  QuarrowUIManager::gameInstance()->ShowTutorialView(0, false);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::HOW_TO_PLAY_SHOWN_FROM_SETTINGS);
}

void QuarrowGameManager::ShowSupportFromSettings() {
  ZORHelpshiftProvider::instance() ? ShowHelpshiftFromSettings() : ShowCustomerSupportEmail();
}

void QuarrowGameManager::ShowFAQSection(const std::string& argSectionName) {
  if (const auto chat = ZORHelpshiftProvider::instance()) chat->ShowFaqSection(argSectionName);
}

void QuarrowGameManager::ShowCustomerSupportEmail() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::SUPPORT_CLICK, {{"Type", "EMail"}});
  if (const auto mail = ZOREmailCustomerServiceProvider::instance()) mail->ContactUs();
}

void QuarrowGameManager::ShowMoreGamesPageFromSettings() {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::MORE_GAMES);
  ShowMoreGamesStorePage();
}

void QuarrowGameManager::ShowLikeUsOnFacebookPageFromSettings() {
  engine::Device::OpenLink(ZORPlatformStrings::ValueOf("LikeUsAddress") + LIKE_US_CAMPAIGN);
}

}  // namespace ZOR
