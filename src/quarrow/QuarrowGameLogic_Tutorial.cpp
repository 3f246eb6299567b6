#include "foundation/ZORTimerManager.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/howtoplay/ZAVFTUEHelpController.h"

namespace ZOR {
namespace {

using ButtonColor = ZORMessageBoxButtonColor;

constexpr int32_t MINIMUM_GAMES_WON_FOR_HARD_MODE_POPUP = 11;
constexpr float HOW_TO_PLAY_DELAY = 0.25f;
constexpr const char* ACE_PICTURE = "Message Box Images/Img_Popup_Icon_MessageBox_Ace_Card";

void LogToTreasureData(const char* event, const engine::Dictionary<std::string, std::string>& parameters = {}) {
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, event, parameters);
}

int32_t NumTutorialDeals() {
  return static_cast<int32_t>(QuarrowGameManager::AsGM()->tutorialDeals.size());
}

}  // namespace

// --- The first start ---

void QuarrowGameLogic::ShowFTUEOnStartupIfNeeded() {
  if (nextTutorialDealIndex != 0 || NumTutorialDeals() == 0) return;
  _waitingForHowToPlayToShow = true;
  ZORTimerManager::instance()->StartCountdownTimer(HOW_TO_PLAY_DELAY, {this, [this] {
                                                                         _waitingForHowToPlayToShow = false;
                                                                         ShowFTUETutorialView();
                                                                       }});
}

// Explains the game to new players, and reports once for each page how long it was open. The first deal begins when the
// last page is closed.
void QuarrowGameLogic::ShowFTUETutorialView() {
  const auto view = QuarrowUIManager::gameInstance()->ShowTutorialView(0, true);
  if (!view) return DealTutorialGame();
  StartPageTimer();
  view->SetOnCloseButtonPressed({this, [this] {
                                   LogPageTime(ZORAnalyticsKeys::FTUE_PAGE_3);
                                   ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD,
                                                                 ZORAnalyticsKeys::HOW_TO_PLAY_FIRST_RUN_HID);
                                   DealTutorialGame();
                                 }});
  view->SetOnNextButtonPressed({this, [this, view] {
                                  const int32_t page = view->GetCurrentPageIndex();
                                  ftueTimer->Stop();
                                  if (page == 1 && !std::exchange(hasReadPage1, true)) {
                                    LogPageTime(ZORAnalyticsKeys::FTUE_PAGE_1);
                                  } else if (page == 2 && !std::exchange(hasReadPage2, true)) {
                                    LogPageTime(ZORAnalyticsKeys::FTUE_PAGE_2);
                                  } else {
                                    return;
                                  }
                                  StartPageTimer();
                                }});
}

void QuarrowGameLogic::StartPageTimer() {
  ftueTimer = ZORTimerManager::instance()->StartCountupTimer(ZORCountupTimer::INFINITE_COUNT_UP_TIME, nullptr);
}

void QuarrowGameLogic::LogPageTime(const char* event) {
  ftueTimer->Stop();
  LogToTreasureData(event, {{"FTUE_Time", engine::Format("{0}", ftueTimer->time())}});
}

void QuarrowGameLogic::ResetTutorialToBeginning() {
  hasReadPage1 = false;
  hasReadPage2 = false;
  nextTutorialDealIndex = 0;
  needsToSeeHardModePopup = true;
  needsToSeeHardModeFollowupPopup = false;
  needsToTryHardModeTutorialDeal = true;
}

bool QuarrowGameLogic::HasFinishedInitialTutorial() const {
  const int32_t numTutorialDeals = NumTutorialDeals();
  return (numTutorialDeals > 0 && nextTutorialDealIndex > numTutorialDeals) ||
         QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled;
}

bool QuarrowGameLogic::IsFirstTutorialDeal() const {
  return IsTutorialDeal() && nextTutorialDealIndex == 1;
}

// --- Hard mode ---

void QuarrowGameLogic::UpdateTutorialOnHardModeEnabledChanged(bool hardModeEnabled) {
  if (hardModeEnabled) UpdateTutorialDealToExitTutorial();
  needsToSeeHardModePopup = false;
  needsToSeeHardModeFollowupPopup = false;
}

bool QuarrowGameLogic::ShouldShowHardModePopup() const {
  return needsToSeeHardModePopup && _stats->GetNumGamesEverWon() >= MINIMUM_GAMES_WON_FOR_HARD_MODE_POPUP;
}

void QuarrowGameLogic::ShowHardModePopup() {
  const auto ui = QuarrowUIManager::gameInstance();
  const auto box = ui->CreateMessageBox();
  box->SetTitle(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_TITLE))
      .SetMainText(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_MESSAGE))
      .SetImage(ACE_PICTURE)
      .SetButton1(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_NO_BUTTON),
                  {this, [this] { ShowHardModeDonePopup(nullptr); }}, ButtonColor::Grey)
      .SetButton2(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_YES_BUTTTON),
                  {this, [this] {
                     QuarrowUIManager::gameInstance()->CloseScreensForDeal();
                     QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled = true;
                     DealHardModeTutorialGame();
                     needsToSeeHardModeFollowupPopup = true;
                     LogToTreasureData(ZORAnalyticsKeys::HARD_MODE_POPUP_YES);
                   }});
  ui->ShowMessageBox(box);
  LogToTreasureData(ZORAnalyticsKeys::HARD_MODE_POPUP_SHOWN);
  needsToSeeHardModePopup = false;
}

void QuarrowGameLogic::ShowHardModeFollowupPopup(engine::Callback<bool> onHardModeFollowupDone) {
  const auto choose = [this, onHardModeFollowupDone](bool keepHardModeEnabled) {
    return engine::Callback<>(this, [this, keepHardModeEnabled, onHardModeFollowupDone] {
      HardModeFollowupChoiceMade(keepHardModeEnabled, onHardModeFollowupDone);
    });
  };
  const auto ui = QuarrowUIManager::gameInstance();
  const auto box = ui->CreateMessageBox();
  box->SetTitle(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_FOLLOW_UP_TITLE))
      .SetMainText(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_FOLLOW_UP_MESSAGE))
      .SetImage(ACE_PICTURE)
      .SetButton1(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_FOLLOW_UP_EASY_BUTTON), choose(false))
      .SetButton2(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_FOLLOW_UP_HARD_BUTTON), choose(true))
      .SetCancelable(false);
  ui->ShowMessageBox(box);
}

void QuarrowGameLogic::HardModeFollowupChoiceMade(bool keepHardModeEnabled,
                                                  engine::Callback<bool> onHardModeFollowupDone) {
  QuarrowGameManager::AsGM()->gameSettings().hardModeEnabled = keepHardModeEnabled;
  LogToTreasureData(keepHardModeEnabled ? ZORAnalyticsKeys::HARD_MODE_FOLLOWUP_YES
                                        : ZORAnalyticsKeys::HARD_MODE_FOLLOWUP_NO);
  needsToSeeHardModeFollowupPopup = false;
  ShowHardModeDonePopup(
      {this, [keepHardModeEnabled, onHardModeFollowupDone] { onHardModeFollowupDone(keepHardModeEnabled); }});
}

// Tells the player where to find the setting for hard mode.
void QuarrowGameLogic::ShowHardModeDonePopup(engine::Callback<> onDismissedAction) {
  const auto ui = QuarrowUIManager::gameInstance();
  const auto box = ui->CreateMessageBox();
  box->SetTitle(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_DONE_TITLE))
      .SetMainText(ZORLocalization::Get(LocKey::Game::TRY_HARD_MODE_DONE_MESSAGE))
      .SetImage("Message Box Images/ZOR_ui_v5_img_messagebox_settings")
      .SetButton1(ZORLocalization::Get(LocKey::ZOR::AWESOME))
      .SetButton2Active(false)
      .SetOnDismissedAction(std::move(onDismissedAction));
  ui->ShowMessageBox(box);
}

}  // namespace ZOR
