#include "daily/streak/ZORDailyStreakEndGameController.h"
#include "daily/streak/ZORDailyStreakHubController.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicDealEntryPoint.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "ui/framework/audio/ZORCoreAudioHooks.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZORLazyLoadingDefinitions.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

// --- The celebration after a win ---

void ZAVUIManager::ShowDailyStreakEndGameController(engine::Callback<> argCallback) {
  dailyStreakEndGameScreenController =
      InstantiateMultiLayoutUI<ZORDailyStreakEndGameController>(prefabDefs().dailyStreakEndGameControllerPath);
  const auto panel = dailyStreakEndGameScreenController;
  if (!panel) return argCallback();
  panel->Configure(std::move(argCallback));
  // Configure has closed the celebration already if there is nothing to celebrate.
  if (dailyStreakEndGameScreenController) ShowView(panel, {.addTweenIfMissing = false, .playDefaultSound = false});
}

void ZAVUIManager::DismissDailyStreakEndGameController() {
  const auto panel = std::exchange(dailyStreakEndGameScreenController, nullptr);
  if (panel && !DismissView(panel, {.playDefaultSound = false})) panel->object()->Destroy();
}

bool ZAVUIManager::CanHideProgressionUIBetweenWinningSequences() const {
  const auto logic = ZORGameLogic::instance();
  return !Available<ZORDailyStreakManager>() || !logic || !logic->HasGameBeenWon();
}

// --- The streak's own screen ---

void ZAVUIManager::ShowDailyStreakHub(DailyStreakHubEntryPoint entryPoint, engine::Callback<> argCallback) {
  if (dailyStreakHubController) return;
  dailyStreakHubController = InstantiateMultiLayoutUI<ZORDailyStreakHubController>(prefabDefs().dailyStreakHubPath);
  if (const auto hub = dailyStreakHubController) {
    hub->Configure(entryPoint, {this, [this, argCallback] {
                                  DismissDailyStreakHubController();
                                  argCallback();
                                }});
    // Configure has closed the screen already if there is no streak to show.
    if (dailyStreakHubController) ShowView(hub, {.playDefaultSound = false});
  }
  ZORCoreAudioHooks::Play(&ZORCoreAudioHooks::dailyStreakHubShown);
  if (const auto streak = Available<ZORDailyStreakManager>()) streak->shouldShowDailyStreakNewFeaturePopup = false;
}

void ZAVUIManager::DismissDailyStreakHubController() {
  const auto hub = std::exchange(dailyStreakHubController, nullptr);
  if (!hub) return;
  if (!DismissView(hub, {.playDefaultSound = false})) hub->object()->Destroy();
}

bool ZAVUIManager::AttemptShowDailyStreakHubStartup(engine::Callback<> argOnDismissed) {
  const auto streak = Available<ZORDailyStreakManager>();
  if (!streak || !streak->ShouldShowStreakHubStartup()) return false;
  ShowDailyStreakHub(DailyStreakHubEntryPoint::Opening, std::move(argOnDismissed));
  streak->lastDayAttemptedShowStreakHubStartup = ZORDateTime::Today();
  return true;
}

// --- Prompts ---

bool ZAVUIManager::AttemptToShowDailyStreakNewFeaturePrompt() {
  static const ZORPrompt kPrompt{
      .title = LocKey::ZOR::DAILY_STREAK_NEW_FEATURE_TITLE,
      .text = LocKey::ZOR::DAILY_STREAK_NEW_FEATURE_BODY,
      .image = "Message Box Images/streak_new_feature",
      .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Grey, "Close"},
      .button2 = {LocKey::ZOR::PLAY, ZORMessageBoxButtonColor::Blue, "Play"},
      .popupName = ZORGameLogicDealEntryPoint::DailyStreakFirstPrompt,
  };
  const auto streak = Available<ZORDailyStreakManager>();
  if (!streak || !std::exchange(streak->shouldShowDailyStreakNewFeaturePopup, false)) return false;
  ShowPrompt(kPrompt, nullptr, {this, [this] {
                                  const auto logic = ZORGameLogic::instance();
                                  if (logic->IsGameInProgress()) return;
                                  logic->SetLastKnownEntryPoint(ZORGameLogicDealEntryPoint::DailyStreakFirstPrompt);
                                  OnDailyStreakNewFeaturePromptPlayClicked();
                                }});
  return true;
}

void ZAVUIManager::OnDailyStreakNewFeaturePromptPlayClicked() {
  ZORGameLogic::instance()->DealNextGame();
}

void ZAVUIManager::ShowDailyStreakFreezePopup(engine::Callback<> argOnDismissed) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::DAILY_STREAK_FREEZE_PROMPT_TITLE,
                                 .text = LocKey::ZOR::DAILY_STREAK_FREEZE_PROMPT_BODY,
                                 .image = "Message Box Images/ice_streak_badge",
                                 .button1 = {LocKey::ZOR::CLOSE}};
  rewardPromptMessageBox = ShowPrompt(kPrompt);
  // The callback also runs when the player closes the box by the back key.
  rewardPromptMessageBox->SetOnDismissedAction({this, [this, argOnDismissed] {
                                                  rewardPromptMessageBox = nullptr;
                                                  argOnDismissed();
                                                }});
  if (const auto streak = Available<ZORDailyStreakManager>()) streak->seenFreezePrompt = true;
}

}  // namespace ZOR
