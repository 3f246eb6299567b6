#include "quarrow/QuarrowGameManager.h"

#include <array>

#include "app/ZAVABTestManager.h"
#include "app/ZORThreadManager.h"
#include "appearance/ZORDynamicContentManager.h"
#include "cards/ZORDealAsset.h"
#include "care/ZORAppRater.h"
#include "care/ZORNotificationManager.h"
#include "care/ZORUserDataRightsManager.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/leaderboards/ZORLocalLeaderboardsManager.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Text.h"
#include "engine/device/Device.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORTimeSpan.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "goals/ZORGoalsManager.h"
#include "goals/progression/ZORPlayerProfile.h"
#include "goals/progression/ZORProgressionManager.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowLocalLeaderboardType.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "services/network/ZORFirebaseCrashlyticsHandler.h"
#include "tween/ZORTweenManager.h"
#include "ui/framework/audio/ZORAudioManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using Game = QuarrowGameManager;

constexpr int32_t PROCESS_KILLER_DEFAULT_SECONDS = 600;
constexpr const char* LAST_SHOWN_NEW_FEATURES_PROMPT_KEY = "LastShownNewFeaturesPrompt";
constexpr const char* NEW_FEATURES_PROMPT_VERSION = "2.0.0";

std::string TrueOrFalse(bool value) {
  return value ? "True" : "False";
}

// Splits a version like "2.0.10" into numbers. Returns an empty list if the text isn't a version.
std::vector<int32_t> VersionOf(std::string_view text) {
  std::vector<int32_t> numbers;
  for (const std::string& part : engine::Split(text, ".")) {
    if (!engine::ParseWhole(part, numbers.emplace_back())) return {};
  }
  return numbers;
}

}  // namespace

ENGINE_COMPONENT(QuarrowGameManager)

QuarrowGameManager::QuarrowGameManager() : _playerProfile(engine::Make<ZORPlayerProfile>()) {
  // The play menu opens behind the prompts, so that closing a prompt doesn't leave an empty table.
  canShowPlayMenuOnStartUpWhenNoDealInProgress = true;
}

void QuarrowGameManager::Fields(engine::FieldVisitor& fields) {
  ZORGameManagerBase::Fields(fields);
  fields("gameLogic", gameLogic);
  fields("tutorialDeals", tutorialDeals);
  fields("postTutorialInitialDeals", postTutorialInitialDeals);
  fields("tutorialHardDeal", tutorialHardDeal);
  fields("tutorialHardDealWinRate", tutorialHardDealWinRate);
}

// --- The order of managers for starting, running, loading and saving ---

void QuarrowGameManager::DoFirstUpdate() {
  static constexpr ZORStep<Game> ORDER[] = {
      {"ZORThreadManager", Starts<ZORThreadManager>},
      {"ZAVABTestManager", Starts<ZAVABTestManager>},
      {"the local leaderboards",
       [](Game&) {
         const auto leaderboards = Available<ZORLocalLeaderboardsManager>();
         if (!leaderboards) return;
         leaderboards->RegisterLeaderboard(static_cast<int32_t>(QuarrowLocalLeaderboardType::Normal));
         leaderboards->RegisterLeaderboard(static_cast<int32_t>(QuarrowLocalLeaderboardType::Hard));
       }},
      {"the framework", [](Game& game) { game.ZORGameManagerBase::DoFirstUpdate(); }},
      {"ZORAdManager", Starts<ZORAdManager>},
      {"ads",
       [](Game&) {
         const auto ads = ZORAdManager::instance();
         ads->InitializeAds(false);
         ads->DoUpdate(ZORTimeVals::ZERO);
       }},
      {"ZORAnalyticsManager", Starts<ZORAnalyticsManager>},
      {"A/B tests", [](Game& game) { ZAVABTestManager::instance()->InitializeTests(game.isFreshInstall()); }},
      {"ZORTimerManager", Starts<ZORTimerManager>},
      {"ZORTweenManager", Starts<ZORTweenManager>},
      {"ZAVUIManager", Starts<ZAVUIManager>},
      {"ZORTouchInputManager", Starts<ZORTouchInputManager>},
      {"QuarrowGameLogic", [](Game& game) { game.gameLogic->DoFirstUpdate(); }},
      {"ZORAudioManager", Starts<ZORAudioManager>},
      {"ZORNotificationManager", Starts<ZORNotificationManager>},
      {"ZORDailyStreakManager", Starts<ZORDailyStreakManager>},
      {"ZORDailyChallengesManager", Starts<ZORDailyChallengesManager>},
      {"ZORProgressionManager", Starts<ZORProgressionManager>},
      {"the player's progress",
       [](Game& game) {
         const auto progression = ZORProgressionManager::instance();
         if (progression) progression->SetProgressionProfile(game._playerProfile);
       }},
      {"ZORGoalsManager", Starts<ZORGoalsManager>},
      {"ZOREventsHubManager", Starts<ZOREventsHubManager>, ZOREventsHubManager::IsFeatureAvailable},
      {"ZORTimedEventLibraryManager", Starts<ZORTimedEventLibraryManager>},
      {"ZORWeeklyEventsManager", Starts<ZORWeeklyEventsManager>, ZORWeeklyEventsManager::IsFeatureAvailable},
      {"ZORCrossPromoManager", Starts<ZORCrossPromoManager>},
      {"ZORDynamicContentManager", Starts<ZORDynamicContentManager>, ZORDynamicContentManager::IsFeatureAvailable},
      {"the process killer", [](Game&) { ZORUtil::AndroidCreateProcessKiller(PROCESS_KILLER_DEFAULT_SECONDS, DEBUG); }},
      {"customer support",
       [](Game& game) {
         const auto ui = ZAVUIManager::instance();
         game.IsCustomerServiceResponseWaiting(
             {ui, [ui](bool isWaiting) { ui->SetSettingsButtonBadgeVisible(isWaiting); }});
       }},
      {"ZORUserDataRightsManager", Starts<ZORUserDataRightsManager>},
      {"the event of the start",
       [](Game& game) {
         ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::START,
                                       {{"Games", std::to_string(game.gameLogic->numGamesEverStarted())}});
       }},
      {"the event of the region",
       [](Game&) {
         ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::START_REGION,
                                       {{"Region", ZORUtil::GetCountryCode()}});
       }},
      {"signing in", [](Game& game) { game.ScheduleUserAuthentication(); }},
      {"the winning animation",
       [](Game& game) {
         if (game.gameLogic->IsGameInProgress()) game.gameLogic->CacheWinningAnimation();
       }},
      {"the features", [](Game& game) { game.features.DoFirstUpdate(); }},
  };
  startProgress.Run(ORDER, *this);
}

void QuarrowGameManager::DoUpdate(ZORTimeVals argTimeVals) {
  static constexpr ZORStep<Game, ZORTimeVals> ORDER[] = {
      {"the framework", [](Game& game, ZORTimeVals time) { game.ZORGameManagerBase::DoUpdate(time); }},
      {"ZORThreadManager", Updates<ZORThreadManager>},
      {"ZORTimerManager", Updates<ZORTimerManager>},
      {"ZORTweenManager", Updates<ZORTweenManager>},
      {"ZORTouchInputManager", Updates<ZORTouchInputManager>},
      {"QuarrowGameLogic", [](Game& game, ZORTimeVals time) { game.gameLogic->DoUpdate(time); }},
      {"ZAVUIManager", Updates<ZAVUIManager>},
      {"ZORAudioManager", Updates<ZORAudioManager>},
      {"ZORAdManager", Updates<ZORAdManager>},
      {"ZORDailyStreakManager", Updates<ZORDailyStreakManager>},
      {"ZORProgressionManager", Updates<ZORProgressionManager>},
      {"ZORGoalsManager", Updates<ZORGoalsManager>},
      {"ZOREventsHubManager", Updates<ZOREventsHubManager>, ZOREventsHubManager::IsFeatureAvailable},
      {"ZORTimedEventLibraryManager", Updates<ZORTimedEventLibraryManager>},
      {"ZORWeeklyEventsManager", Updates<ZORWeeklyEventsManager>, ZORWeeklyEventsManager::IsFeatureAvailable},
      {"ZORCrossPromoManager", Updates<ZORCrossPromoManager>},
      {"ZORDynamicContentManager", Updates<ZORDynamicContentManager>, ZORDynamicContentManager::IsFeatureAvailable},
      {"the features", [](Game& game, ZORTimeVals time) { game.features.DoUpdate(time); }},
      {"ZORFrameRateLimiter", [](Game& game, ZORTimeVals time) { game.UpdateFrameRateLimiter(time); }},
  };
  frameOrder.Run(ORDER, *this, argTimeVals);
}

void QuarrowGameManager::LoadMyData(ZAVIStorageReader& argReader) {
  static constexpr ZORStep<Game, ZAVIStorageReader&> ORDER[] = {
      {"the framework", [](Game& game, ZAVIStorageReader& reader) { game.ZORGameManagerBase::LoadMyData(reader); }},
      {"ZORThreadManager", Loads<ZORThreadManager>},
      {"ZORAnalyticsManager", Loads<ZORAnalyticsManager>},
      {"ZAVABTestManager", Loads<ZAVABTestManager>},
      {"ZORDynamicContentManager", Loads<ZORDynamicContentManager>},
      {"QuarrowGameLogic", LoadsOwn<&Game::gameLogic>},
      {"ZORAdManager", Loads<ZORAdManager>},
      {"ZORAppRater", LoadsOwn<&Game::appRater>},
      {"ZORPlayerProfile", LoadsOwn<&Game::_playerProfile>},
      {"ZORProgressionManager", Loads<ZORProgressionManager>},
      {"ZORDailyChallengesManager", Loads<ZORDailyChallengesManager>},
      {"the new features",
       [](Game& game, ZAVIStorageReader& reader) {
         game.lastSeenNewFeaturesPromptVersion = reader.GetString(LAST_SHOWN_NEW_FEATURES_PROMPT_KEY, "0.0.0");
       }},
      {"the features", [](Game& game, ZAVIStorageReader& reader) { game.features.LoadMyData(reader); }},
  };
  for (const auto& load : ORDER) load(*this, argReader);
}

void QuarrowGameManager::SaveMyData(ZAVIStorageWriter& argWriter) {
  static constexpr ZORStep<Game, ZAVIStorageWriter&> ORDER[] = {
      {"the framework", [](Game& game, ZAVIStorageWriter& writer) { game.ZORGameManagerBase::SaveMyData(writer); }},
      {"ZORThreadManager", Saves<ZORThreadManager>},
      {"ZORPlayerProfile", SavesOwn<&Game::_playerProfile>},
      {"ZORProgressionManager", Saves<ZORProgressionManager>},
      {"ZORAnalyticsManager", Saves<ZORAnalyticsManager>},
      {"ZAVABTestManager", Saves<ZAVABTestManager>},
      {"QuarrowGameLogic", SavesOwn<&Game::gameLogic>},
      {"ZORAdManager", Saves<ZORAdManager>},
      {"ZORAppRater", SavesOwn<&Game::appRater>},
      {"ZORDailyChallengesManager", Saves<ZORDailyChallengesManager>},
      {"ZORDynamicContentManager", Saves<ZORDynamicContentManager>},
      {"the new features",
       [](Game& game, ZAVIStorageWriter& writer) {
         writer.SetString(LAST_SHOWN_NEW_FEATURES_PROMPT_KEY, game.lastSeenNewFeaturesPromptVersion);
       }},
      {"the features", [](Game& game, ZAVIStorageWriter& writer) { game.features.SaveMyData(writer); }},
  };
  for (const auto& save : ORDER) save(*this, argWriter);
}

// --- Waking, pausing and daily events ---

void QuarrowGameManager::OnWake() {
  ZORGameManagerBase::OnWake();
  if (appRater) appRater->messageBoxConfig().mainText = ZORLocalization::Get(LocKey::Game::RATE_PROMPT_MESSAGE);
}

void QuarrowGameManager::OnStart() {
  ZORGameManagerBase::OnStart();
  const std::pair<bool, const char*> parts[] = {
      {static_cast<bool>(ZORAudioManager::instance()), "Audio Manager"},
      {static_cast<bool>(gameLogic), "GameLogic"},
      {static_cast<bool>(ZORTweenManager::instance()), "TweenManager"},
      {static_cast<bool>(ZORTouchInputManager::instance()), "InputManager"},
      {static_cast<bool>(ZAVUIManager::instance()), "UIManager"},
  };
  for (const auto& [isThere, part] : parts) {
    if (!isThere) ZORLogger::LogErrorFormat("CRITICAL ERROR - No {0} on GameManager!", part);
  }
}

void QuarrowGameManager::OnPause() {
  ZORGameManagerBase::OnPause();
  PauseGameplayTimer();
  ZORAnalyticsManager::instance()->SendQueuedEvents();
}

void QuarrowGameManager::OnResume() {
  ZORGameManagerBase::OnResume();
  const auto ui = ZAVUIManager::instance();
  if (ui->IsViewDisplayed(ui->playMenu)) ui->playMenu->UpdatePlayMenuAfterResume();
  // The time of a finished deal must not change.
  if (gameLogic->IsGameInProgress()) gameLogic->AdjustGameplayTimerForResumedFocus();
}

void QuarrowGameManager::DoDailyEvents(const ZORTimeSpan& argTimeSinceInstall, const ZORTimeSpan& argTimeSinceLastRun,
                                       const ZORTimeSpan& argTimeSinceInstallAndLastRun) {
  ZORGameManagerBase::DoDailyEvents(argTimeSinceInstall, argTimeSinceLastRun, argTimeSinceInstallAndLastRun);
  if (isFreshInstall() || argTimeSinceLastRun.spanBetweenDates().days() < 1) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::SETTING_TRIANGLE,
                                {{"triangle", TrueOrFalse(gameSettings().showGapGuides)}});
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::SETTING_WIN_PERCENT,
                                {{"winPercent", TrueOrFalse(gameSettings().showWinPercentages)}});
}

// --- Prompts ---

bool QuarrowGameManager::ShowStartupPrompts() {
  if (gameLogic->waitingForHowToPlayToShow()) return false;
  if (ZORGameManagerBase::ShowStartupPrompts()) return true;
  const auto ui = ZAVUIManager::instance();
  return ui->IsViewDisplayed(ui->playMenu);
}

bool QuarrowGameManager::ShouldShowNewFeaturesPopup() const {
  const std::vector<int32_t> seen = VersionOf(lastSeenNewFeaturesPromptVersion);
  if (seen.empty()) {
    ZORLogger::LogError("Invalid version detected. Unable to determine whether the new features prompt should show");
    return false;
  }
  return isExistingUser() && seen < VersionOf(NEW_FEATURES_PROMPT_VERSION);
}

void QuarrowGameManager::HandleAdParamsReady() {
  ZORGameManagerBase::HandleAdParamsReady();
  const auto ads = ZORAdManager::instance();
  if (ads->AreAdsEnabled()) ads->ActivateRewardedAds();
}

// On a PC there is no store for ratings, and the request for a rating would replace a more useful prompt.
bool QuarrowGameManager::CanShowAppRaterNow() const {
  return !engine::Device::facts().hasDesktop;
}

void QuarrowGameManager::OnBlockingViewDismissed() {
  const auto ui = ZAVUIManager::instance();
  if (ui->WillAnyViewBeShowing()) return;
  if (gameLogic->ShouldGlowPlayButton()) ui->StartPlayButtonGlow();
  if (!gameLogic->IsGameInProgress()) return;
  if (const auto hints = gameLogic->hintManagerBase()) hints->ScheduleAutoHints();
  gameLogic->AdjustGameplayTimerForResumedFocus();
}

void QuarrowGameManager::ClearCurrDeal() {
  ZORGameManagerBase::ClearCurrDeal();
  gameLogic->ClearMarksOfDeal();
}

// --- Support ---

void QuarrowGameManager::UpdateCrashReporterKeyValues() {
  ZORGameManagerBase::UpdateCrashReporterKeyValues();
  ZORFirebaseCrashlyticsHandler::SetCustomKey(
      "customer_info", ZORUtil::GetGeneralCustomerSupportInfo() + GetCustomerSupportInfoString());
}

std::string QuarrowGameManager::GetCustomerSupportInfoString() const {
  std::string info = engine::Format("Sounds={0}\n", BoolToOnOff(gameSettings().isAudioEnabled));
  const auto ads = ZORAdManager::instance();
  if (ads->GetAdControlVersion().empty()) return info;
  info += engine::Format("AdControl={0}\n", ads->GetAdControlVersion());
  const std::string networks = ads->GetLastAdNets();
  if (!networks.empty()) info += engine::Format("Ad net={0}\n", networks);
  return info;
}

// --- Functions that the framework needs ---

engine::Ref<ZORGameLogic> QuarrowGameManager::gameLogicBase() const {
  return gameLogic;
}

void QuarrowGameManager::PauseGameplayTimer() {
  gameLogic->PauseGameplayTimerIfNeeded();
}

std::vector<engine::Ref<ZORCardStack>> QuarrowGameManager::GetAllStacksArray() const {
  return gameLogic->allStacks();
}

std::string QuarrowGameManager::GetAppTitle() const {
  return ZORLocalization::Get(LocKey::Game::APPTITLE);
}

}  // namespace ZOR
