#include "account/ZORCloudSaveClientKSCloud.h"
#include "app/ZORDarkModePrompt.h"
#include "app/ZORDisableDarkModePrompt.h"
#include "app/ZORGameManagerBase.h"
#include "app/ZORLinkManager.h"
#include "app/ZORPrivacyPolicy.h"
#include "app/ZORServerTimeManager.h"
#include "app/ZORTermsOfServiceUpdatePrompt.h"
#include "app/ZORThemeEvents.h"
#include "app/ZORUpdateAppPrompt.h"
#include "app/ZORUserSettings.h"
#include "app/ZORUserTrackingPopup.h"
#include "appearance/ZORCustomizationType.h"
#include "appearance/ZORDynamicContentManager.h"
#include "appearance/ZORVisualCustomizationUnlockableRewards.h"
#include "care/ZORNotificationManager.h"
#include "daily/ZORDailyChallengeMonthExpirationNotification.h"
#include "daily/ZORDailyChallengesIntroPrompter.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/Log.h"
#include "events/core/ZOREventManagerBase.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/core/ZORTimedEventLibraryManager.h"
#include "events/holiday/ZORHolidayEventsManager.h"
#include "events/royalgarden/ZORRoyalGardenEventsManager.h"
#include "events/travel/ZORTravelEventsManager.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimerManager.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "goals/progression/ZORProgressionEvent.h"
#include "goals/progression/ZORProgressionManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/ads/ZORCrossPromoManager.h"
#include "services/ads/ZORSponsorshipManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

namespace {

using App = ZORGameManagerBase;

constexpr float STREAK_HUB_PAUSE = 0.2f;

// Players who have installed another game of the maker get a card back as a reward.
struct CardBackReward {
  const char* gameIdentifier;
  const char* rewardName;
};
constexpr CardBackReward CARD_BACK_REWARDS[] = {
    {"com.kestrine.harbourpatience", "CardBackHarbour"},
    {"com.kestrine.lanternpairs", "CardBackLantern"},
    {"com.kestrine.orchardstacks", "CardBackOrchard"},
    {"com.kestrine.northwindsolitaire", "CardBackNorthwind"},
};

// A prompt at the start of the game. `attempt` shows the prompt if it is due, and returns whether it has done so.
struct StartupPrompt {
  bool (*attempt)(App& app);
  bool (*applies)() = nullptr;  // null when the prompt always applies
};

// Calls an operation of a manager. Name the manager's class if the operation belongs to one of its base classes.
template <auto kOperation, class Manager = decltype(OwnerOf(kOperation))>
bool Attempts(App&) {
  const auto manager = Manager::instance();
  return manager && ((*manager).*kOperation)();
}

bool AttemptsOfFeatures(App& app) {
  return std::ranges::any_of(app.startupPrompts, [](const engine::Function<bool()>& attempt) {
    bool isShown = false;
    engine::Guard("A prompt at the start", [&] { isShown = attempt(); });
    return isShown;
  });
}

// Events are announced only at the first start of a day. At later starts players just want to go on with their game.
bool IsFirstStartToday() {
  return ZORGameManagerBase::instance()->gameLastRanDateTime().date() < ZORDateTime::Today();
}

template <class Manager>
bool MayTellOfEndedEvent() {
  return IsFirstStartToday() && Manager::IsFeatureAvailable() &&
         ZOREventManagerBase::ShouldShowEventExpiredPromptAtStartup();
}

}  // namespace

// --- The loading screen ---

void ZORGameManagerBase::DismissLoadingScreen() {
  if (std::exchange(*_dismissLoadingScreen, true)) return;
  HandleLoadingScreenDismissed();
}

void ZORGameManagerBase::HandleLoadingScreenDismissed() {
  ZORAnalyticsManager::LogEvent(
      AnalyticsServices::TreasureData, ZORAnalyticsKeys::LOADING_SCREEN_DISMISSED,
      {{"adParamsReceivedBeforeTimeOut", ZORAdManager::adParamsReceived() ? "True" : "False"}});
  ShowBeforeStartupPrompts({this, &ZORGameManagerBase::AttemptToShowStartupPrompts});
}

void ZORGameManagerBase::OnLoadingScreenDismissed() {
  ZAVUIManager::instance()->TryToShowPlayfieldBannerAd();
}

// --- Prompts before all others ---

void ZORGameManagerBase::ShowBeforeStartupPrompts(engine::Callback<> onPromptsDismissed) {
  const engine::Callback<> goOn(this, [this, onPromptsDismissed] {
    if (ShouldShowOSNotificationPromptStartup()) {
      ShowOSNotificationPromptStartup(onPromptsDismissed);
    } else {
      onPromptsDismissed();
    }
  });
  if (!AttemptToShowUserTrackingPopup(goOn, false)) goOn();
}

bool ZORGameManagerBase::ShouldShowOSNotificationPromptStartup() const {
  const auto notifications = ZORNotificationManager::instance();
  return !notifications->localNotificationsEnabled() && !notifications->localNotificationsDenied() && _isFreshInstall &&
         notifications->showOSNotificationPromptAtFirstLaunch();
}

void ZORGameManagerBase::ShowOSNotificationPromptStartup(engine::Callback<> onPromptDismissed) {
  ZORNotificationManager::instance()->RegisterForLocalNotifications(
      {this, [onPromptDismissed](bool isAllowed) {
         ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                       isAllowed ? ZORAnalyticsKeys::CLICKED_ALLOW_OS_NOTIFICATION_PROMPT
                                                 : ZORAnalyticsKeys::CLICKED_DENY_OS_NOTIFICATION_PROMPT);
         onPromptDismissed();
       }});
}

// --- Prompts at the start ---

void ZORGameManagerBase::AttemptToShowStartupPrompts() {
  if (_isInitialized) {
    ShowStartupPrompts();
  } else {
    ZORTimerManager::instance()->StartFrameTimer(1, {this, [this] { ShowStartupPrompts(); }});
  }
}

bool ZORGameManagerBase::ShowStartupPrompts() {
  const auto links = ZORLinkManager::instance();
  ZORTimerManager::instance()->StartFrameTimer(
      1, {links, [links] { links->AttemptHandleLink(HandlingContext::AfterStartupPrompts); }});
  if (_isFreshInstall || gameLogicBase()->IsWaitingOnAnimationForGameWon()) return false;
  TryShowPlayMenuOnStartUp();
  if (termsOfServicePrompt && termsOfServicePrompt->AttemptToShow()) return true;
  if (ShouldShowPrivacyPolicyPrompt()) {
    privacyPolicyPrompt->ShowPrivacyPolicyMessageBox({this, [this] { AttemptToShowNewFeaturesPopups(); }});
    return true;
  }
  if (links->AttemptHandleLink(HandlingContext::InterruptStartupPrompts)) return true;

  static constexpr StartupPrompt ORDER[] = {
      {[](App& app) { return app.AttemptToShowDailyStreakHub(); }},
      {[](App& app) { return app.AttemptToShowOrientationLockSettingRemovedPopup(); }},
      {[](App& app) { return app.AttemptToShowNewFeaturesPopups(); }},
      {[](App& app) { return app.AttemptToShowRevertedCustomizationPopup(); }},
      {[](App& app) { return app.AttemptToShowDarkModePopup(); }},
      {[](App& app) { return app.AttemptToShowDisableDarkModePopup(); }},
      {[](App& app) { return app.AttemptToShowGetXPopup(); }},
      {Attempts<&ZORSponsorshipManager::AttemptToShowSponsorshipPrompt>, ZORSponsorshipManager::IsFeatureAvailable},
      {Attempts<&ZORTimedEventLibraryManager::ShowStartupPrompts>},
      {Attempts<&ZORHolidayEventsManager::AttemptToShowEventExpiredPrompt, ZORHolidayEventsManager>,
       MayTellOfEndedEvent<ZORHolidayEventsManager>},
      {Attempts<&ZORTravelEventsManager::AttemptToShowEventExpiredPrompt, ZORTravelEventsManager>,
       MayTellOfEndedEvent<ZORTravelEventsManager>},
      {Attempts<&ZORTravelSouvenirEventsManager::AttemptToShowEventExpiredPrompt, ZORTravelSouvenirEventsManager>,
       MayTellOfEndedEvent<ZORTravelSouvenirEventsManager>},
      {Attempts<&ZORWeeklyEventsManager::AttemptToShowEndEventPrompt>, ZORWeeklyEventsManager::IsFeatureAvailable},
      {Attempts<&ZOREventsHubManager::AttemptToShowStartupPrompt>,
       [] { return IsFirstStartToday() && ZOREventsHubManager::IsFeatureAvailable(); }},
      {Attempts<&ZORWeeklyEventsManager::AttemptToShowStartupPrompt, ZORWeeklyEventsManager>,
       ZORWeeklyEventsManager::IsFeatureAvailable},
      {[](App&) {
        const auto challenges = Available<ZORDailyChallengesManager>();
        const auto campaign = challenges ? challenges->dailyChallengeCampaign() : nullptr;
        if (!campaign || !campaign->ShouldShowCampaignMessage()) return false;
        campaign->ShowCampaignMessage();
        return true;
      }},
      {[](App&) {
        const auto progression = Available<ZORProgressionManager>();
        const auto event = progression ? progression->progressionEvent() : nullptr;
        if (!event || !event->ShouldShowEventMessage()) return false;
        event->ShowEventMessage();
        return true;
      }},
      {[](App& app) {
        const auto challenges = Available<ZORDailyChallengesManager>();
        return challenges && !app.IsGameInProgress() && challenges->inGameReminder()->AttemptToShow();
      }},
      {[](App& app) { return app.AttemptDisplayDailyChallengeMonthExpirationPopup(); }},
      {[](App& app) { return app.updateAppPrompt && app.updateAppPrompt->AttemptToShow(); }},
      {[](App& app) { return app.AttemptToShowCardBackRewardPopup(); }},
      {[](App& app) {
        return app.themeEventSpecifications && app.themeEventPrompts &&
               app.themeEventPrompts->AttemptToShowThemeEventMessageBox();
      }},
      {Attempts<&ZORDynamicContentManager::AttemptToShowDlcPromo>, ZORDynamicContentManager::IsFeatureAvailable},
      {AttemptsOfFeatures},
  };
  return std::any_of(std::begin(ORDER), std::end(ORDER), [this](const StartupPrompt& prompt) {
    return (!prompt.applies || prompt.applies()) && prompt.attempt(*this);
  });
}

void ZORGameManagerBase::TryShowPlayMenuOnStartUp() {
  if (canShowPlayMenuOnStartUpWhenNoDealInProgress && !IsGameInProgress()) ZAVUIManager::instance()->ShowPlayMenu();
}

bool ZORGameManagerBase::ShouldShowPrivacyPolicyPrompt() const {
  return privacyPolicyPrompt && privacyPolicyPrompt->ShouldShowPrivacyPolicyMessageBox();
}

bool ZORGameManagerBase::IsGameInProgress() const {
  return gameLogicBase()->IsGameInProgress();
}

bool ZORGameManagerBase::AttemptToShowDailyStreakHub() {
  return ZAVUIManager::instance()->AttemptShowDailyStreakHubStartup(
      {this, &ZORGameManagerBase::DailyStreakHubStartupWasDismissed});
}

// Shows the remaining prompts of the start, unless the player has opened or closed another view meanwhile.
void ZORGameManagerBase::DailyStreakHubStartupWasDismissed() {
  const auto ui = ZAVUIManager::instance();
  const auto goOn = [this, ui, top = ui->GetTopDisplayedView()] {
    if (ui->GetTopDisplayedView() == top) ShowStartupPrompts();
  };
  ZORTimerManager::instance()->StartCountdownTimer(STREAK_HUB_PAUSE, {this, goOn});
}

bool ZORGameManagerBase::AttemptToShowOrientationLockSettingRemovedPopup() {
  if (!std::exchange(orientationLockSettingWasReset, false)) return false;
  ZAVUIManager::instance()->ShowOrientationLockSettingRemovedPopup();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, "OrientationSettingRemovedPopupShown");
  return true;
}

bool ZORGameManagerBase::AttemptToShowNewFeaturesPopups() {
  const auto garden = Available<ZORRoyalGardenEventsManager>();
  if (garden && garden->AttemptToShowNewFeaturePopup()) return true;
  const auto souvenirs = Available<ZORTravelSouvenirEventsManager>();
  if (souvenirs && souvenirs->AttemptToShowSouvenirNewFeaturePopup()) return true;
  const auto cloud = Available<ZORCloudSaveClientKSCloud>();
  return cloud && cloud->AttemptToShowCloudSaveNewFeaturePopup();
}

bool ZORGameManagerBase::AttemptToShowRevertedCustomizationPopup() {
  const auto logic = gameLogicBase();
  if (!logic->revertedBgToDefault() && !logic->revertedCardBackToDefault()) return false;
  ZAVUIManager::instance()->ShowCustomizationOptionsReset(
      logic->revertedBgToDefault() ? ZORCustomizationType::Backgrounds : ZORCustomizationType::CardBack);
  return true;
}

bool ZORGameManagerBase::AttemptToShowUserTrackingPopup(engine::Callback<> onPopupDismissed, bool shouldShowPrePopup) {
  return userTrackingPopup && userTrackingPopup->AttemptToShow(std::move(onPopupDismissed), shouldShowPrePopup);
}

bool ZORGameManagerBase::AttemptToShowDarkModePopup() {
  return darkModePrompt && darkModePrompt->AttemptToShowDarkModeMessageBox(
                               gameLogicBase()->darkModeAvailable(), _isExistingUser || showDarkModePromptToNewUsers);
}

bool ZORGameManagerBase::AttemptToShowDisableDarkModePopup() {
  return disableDarkModePrompt &&
         disableDarkModePrompt->AttemptShowDisableDarkModeMessageBox(
             gameLogicBase()->darkModeAvailable(), darkModePrompt && darkModePrompt->hasShownDarkModePrompt(),
             baseSettings().isDarkModeEnabled);
}

bool ZORGameManagerBase::AttemptToShowGetXPopup() {
  const auto crossPromo = ZORCrossPromoManager::instance();
  const auto time = ZORServerTimeManager::instance();
  if ((ZORDateTime::Now() - _freshInstallDateTime).days() < 1 || !crossPromo) return false;
  return crossPromo->cpxBurstConfigured() && crossPromo->DisplayGetXPromotionForDate(time->currentTime());
}

bool ZORGameManagerBase::AttemptToShowCardBackRewardPopup() {
  if (_isFreshInstall || cardBackPrompted || !visualCustomizationUnlockableRewards) return false;
  cardBackPrompted =
      std::any_of(std::begin(CARD_BACK_REWARDS), std::end(CARD_BACK_REWARDS), [this](const CardBackReward& reward) {
        return ZORUtil::ApplicationInstalled(reward.gameIdentifier) &&
               visualCustomizationUnlockableRewards->AttemptToUnlockCardBackReward(reward.rewardName, true);
      });
  return cardBackPrompted;
}

bool ZORGameManagerBase::AttemptDisplayDailyChallengeMonthExpirationPopup() {
  return Available<ZORDailyChallengesManager>() && dailyChallengeMonthExpirationNotification &&
         dailyChallengeMonthExpirationNotification->AttemptToShow();
}

bool ZORGameManagerBase::AttemptToShowDailyChallengeIntroPrompt() {
  return dailyChallengesIntroPrompter && dailyChallengesIntroPrompter->AttemptToShowDailyChallengeIntroPrompt();
}

bool ZORGameManagerBase::seasonalPromptNotificationsEnabled() const {
  return themeEventPrompts && themeEventPrompts->inGameNotificationsEnabled();
}

bool ZORGameManagerBase::CanShowResumePrompts() const {
  const auto ui = ZAVUIManager::instance();
  const auto logic = gameLogicBase();
  return !ui->IsViewDisplayed() && !ui->IsLoadingScreenBackgroundDummyVisible() &&
         logic->gameState() == ZORGameLogic::State::Normal && !logic->IsDoingWinningSequence() &&
         !logic->IsGameBeingReplayed() && !logic->isAutoCompleteRunning();
}

}  // namespace ZOR
