#include <algorithm>

#include "app/DealInPlay.h"
#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesManager.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/InputField.h"
#include "events/core/ZOREventsHubManager.h"
#include "events/weekly/ZORWeeklyEventsManager.h"
#include "foundation/StringExtensions.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORStatisticsRecords.h"
#include "quarrow/QuarrowDeal.h"
#include "quarrow/QuarrowGameLogic.h"
#include "quarrow/QuarrowGameManager.h"
#include "quarrow/QuarrowLazyLoadingDefinitions.h"
#include "quarrow/QuarrowNumberedDealsManager.h"
#include "quarrow/QuarrowStatistics.h"
#include "quarrow/QuarrowUIManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/game/playmenu/ZORNumberedDealSelectorController.h"
#include "ui/game/playmenu/ZORPlayMenuController.h"
#include "ui/manager/ZORPrompt.h"
#include "ui/manager/toasts/ZORToastConfig.h"
#include "ui/manager/toasts/ZORToastManagerToastType.h"

namespace ZOR {
namespace {

constexpr float WIN_PERCENT_TOAST_SECONDS = 4.0f;
constexpr int32_t SHORTEST_STREAK = 2;

void ShowWhatCanBeDoneWithDeal(ZORPlayMenuController& menu) {
  const std::shared_ptr<ZORDealBase> deal = DealInPlay();
  menu.SetPlayMenuButtonVisible(PlayMenuButtons::ReplayDeal, static_cast<bool>(deal));
  const bool canBeLost =
      deal && deal->type() != ZORDealBaseType::Tutorial && ZORGameLogic::instance()->IsGameInProgress();
  menu.SetPlayMenuButtonVisible(PlayMenuButtons::GiveUp, canBeLost);
}

}  // namespace

void QuarrowUIManager::InitPlayMenu() {
  const auto prefab = definitions->playMenuPath.LoadFromResources<ZORPlayMenuController>();
  if (!prefab) return;
  playMenu = engine::Instantiate(prefab, uiRoot);
  ZAVUIManager::InitPlayMenu();
  playMenu->SetPlayMenuButtonCallback(PlayMenuButtons::RandomDeal,
                                      {this, &QuarrowUIManager::OnPlayMenuRandomDealPressed});
  playMenu->SetPlayMenuButtonCallback(PlayMenuButtons::ReplayDeal, {this, &QuarrowUIManager::OnPlayMenuReplayPressed});
  playMenu->SetPlayMenuButtonCallback(PlayMenuButtons::GiveUp, {this, &QuarrowUIManager::OnPlayMenuGiveUpPressed});
  playMenu->SetPlayMenuButtonCallback(PlayMenuButtons::NumberedDeal, {this, &QuarrowUIManager::ShowNumberedDealMenu});
  playMenu->SetPlayMenuButtonCallback(PlayMenuButtons::DailyChallenge,
                                      {this, &QuarrowUIManager::OnPlayMenuDailyChallengePressed});
  playMenu->SetPlayMenuButtonCallback(PlayMenuButtons::Events, {this, &QuarrowUIManager::OnPlayMenuEventsPressed});

  // A button shows only if this game has what the button opens.
  const std::pair<PlayMenuButtons, bool> areThere[] = {
      {PlayMenuButtons::Events, Available<ZOREventsHubManager>() || Available<ZORWeeklyEventsManager>()},
      {PlayMenuButtons::DailyChallenge, static_cast<bool>(ZORDailyChallengesManager::instance())},
      {PlayMenuButtons::NumberedDeal, static_cast<bool>(QuarrowNumberedDealsManager::instance())},
      {PlayMenuButtons::WinningDeal, false},
      {PlayMenuButtons::Multiplayer, false},
      {PlayMenuButtons::OnlineGame, false},
      {PlayMenuButtons::DailyTournament, false}};
  for (const auto& [button, isThere] : areThere) playMenu->SetPlayMenuButtonVisible(button, isThere);
}

void QuarrowUIManager::ShowPlayMenu(engine::Callback<> argOnTweenInComplete) {
  ZAVUIManager::ShowPlayMenu(std::move(argOnTweenInComplete));
  if (playMenu) ShowWhatCanBeDoneWithDeal(*playMenu);
}

// Returns a warning if another deal would end a winning streak. Normal and hard mode each have a streak of their own.
std::string QuarrowUIManager::GetPriceOfAnotherDeal() const {
  const auto app = QuarrowGameManager::AsGM();
  if (!app || !app->gameLogic->IsDealAtStake()) return {};
  const auto* streak = app->gameLogic->stats()->GetSingleIntRecord(QuarrowStatistics::GetStatKeyForGameMode(
      app->gameLogic->currDeal()->hardModeEnabled(), QuarrowStatistics::STAT_CURR_WIN_STREAK));
  if (!streak || streak->value() < SHORTEST_STREAK) return {};
  return ZORLocalization::Get(LocKey::Game::END_DEAL_PROMPT_BODY);
}

void QuarrowUIManager::OnPlayMenuRandomDealPressed() {
  DismissPlayMenu();
  WhenDealMayEnd({this, [] { QuarrowGameManager::AsGM()->gameLogic->DealNewRandomGame(); }});
}

void QuarrowUIManager::OnPlayMenuReplayPressed() {
  DismissPlayMenu();
  ZORGameLogic::instance()->DealReplay();
}

void QuarrowUIManager::OnPlayMenuGiveUpPressed() {
  DismissPlayMenu();
  ShowEndDealMessageBox(nullptr);
}

void QuarrowUIManager::OnPlayMenuDailyChallengePressed() {
  DismissPlayMenu();
  ShowCalendarOrDealDailyChallenge();
}

void QuarrowUIManager::ShowCalendarOrDealDailyChallenge() {
  const auto challenges = Available<ZORDailyChallengesManager>();
  if (!challenges) return;
  const auto deal = ZORGameLogic::instance()->currDealBase();
  const bool isKnown = challenges->archives()->hasPlayedAnyChallenges();
  if (isKnown || (deal && deal->type() == ZORDealBaseType::Daily)) return ShowDailyChallengesUI();
  WhenDealMayEnd({this, [this] {
                    QuarrowGameManager::AsGM()->gameLogic->UpdateTutorialDealToExitTutorial();
                    DealCurrentDailyChallenge();
                    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::SHOW_DAILY_DEALS);
                  }});
}

void QuarrowUIManager::OnPlayMenuEventsPressed() {
  DismissPlayMenu();
  if (const auto hub = Available<ZOREventsHubManager>()) {
    hub->ShowEventsHub();
    ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::EVENTS_PLAY_MENU_BUTTON_CLICK);
  } else if (const auto weekly = Available<ZORWeeklyEventsManager>()) {
    weekly->ShowEventView("PlayMenu");
  }
  ZORGameLogic::instance()->SetLastKnownEntryPoint("PlayMenu");
}

void QuarrowUIManager::ShowNumberedDealMenu() {
  const auto numberedDeals = QuarrowNumberedDealsManager::instance();
  const auto menu = InstantiateMultiLayoutUI(numberedDealMenuPrefab);
  menu->UpdateSolvedDealTMPValueText(numberedDeals->wonDealsString());
  menu->Ask(std::to_string(numberedDeals->GetNextDealNumber()),
            ZORNumberedDealSelectorController::Validator([](const std::string& text) {
              return QuarrowNumberedDealsManager::IsValidGameNumber(StringExtensions::ToInt32(text, -1));
            }),
            {this, [this, menu](const std::string& number) {
               WhenDealMayEnd({this, [this, menu, number] { DealNumberOf(menu, number); }},
                              {ZORDealBaseType::Numbered, number});
             }});
  ShowView(menu);
  if (!IsViewDisplayed(playMenu)) return;
  playMenu->StepAside(true);
  menu->onLeaving = {this, [this] {
                       if (IsViewDisplayed(playMenu)) playMenu->StepAside(false);
                     }};
}

void QuarrowUIManager::DealNumberOf(engine::Ref<ZORNumberedDealSelectorController> menu, const std::string& number) {
  const auto logic = QuarrowGameManager::AsGM()->gameLogic;
  logic->UpdateTutorialDealToExitTutorial();
  logic->DealNumberedGame(StringExtensions::ToInt32(number, -1), {this, [this, menu](bool isDealt) {
                                                                    if (!isDealt) return;
                                                                    DismissPlayMenu();
                                                                    DismissView(menu);
                                                                  }});
  ZORAnalyticsManager::LogEvent(AnalyticsServices::TreasureData, ZORAnalyticsKeys::ENTERED_DEAL_NUMBER,
                                {{ZORAnalyticsKeys::ENTERED_DEAL_NUMBER_ID, number}});
}

// The rate was measured with a limited number of plays. So the text never says 0 % or 100 %.
std::string QuarrowUIManager::GetWinPercentText(float winRate) {
  return ZORLocalization::Get(LocKey::Game::WIN_PERCENT_TOAST, std::clamp(engine::RoundToInt(winRate * 100.0f), 1, 99));
}

void QuarrowUIManager::ShowDealWinPercentToast(const std::shared_ptr<ZORDealBase>& deal) {
  const auto quarrowDeal = std::dynamic_pointer_cast<QuarrowDeal>(deal);
  if (!quarrowDeal || deal->type() == ZORDealBaseType::Tutorial || quarrowDeal->winRate() <= 0.0f) return;
  const auto toast = engine::Make<ZORToastConfig>(GetWinPercentText(quarrowDeal->winRate()), ToastImages::None,
                                                  WIN_PERCENT_TOAST_SECONDS, nullptr, nullptr, true);
  toast->canBeDismissedEarly = false;
  EnqueueToast(ToastType::DealInfo, toast);
}

void QuarrowUIManager::ShowEndDealMessageBox(engine::Callback<> onDismissed) {
  const auto logic = QuarrowGameManager::AsGM()->gameLogic;
  ZORPrompt prompt{.title = LocKey::Game::END_DEAL_PROMPT_HEADER,
                   .text = LocKey::Game::END_DEAL_PROMPT_BODY,
                   .image = "Message Box Images/Img_Popup_Icon_MessageBox_Cry_",
                   .button1 = {LocKey::ZOR::CANCEL, ZORMessageBoxButtonColor::Grey},
                   .button2 = {LocKey::ZOR::YES}};
  if (!logic->IsDealAtStake()) prompt.text = {};
  const auto giveUp = [this, logic] {
    logic->DisplayGameLostAd();
    logic->LoseGame(false);
    ShowWhatCanBeDoneWithDeal(*playMenu);  // the play menu may have opened before the deal was lost
  };
  ShowPrompt(prompt, nullptr, {this, giveUp})->SetOnDismissedAction(std::move(onDismissed));
}

void QuarrowUIManager::ShowNewFeaturesPopup() {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::EVENTS_HUB_PROMPT_HEADER,
                                 .text = LocKey::ZOR::EVENTS_HUB_PROMPT_DESCRIPTION,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Events_Hub",
                                 .button1 = {LocKey::ZOR::CLOSE, ZORMessageBoxButtonColor::Blue, "Close"},
                                 .button2 = {LocKey::ZOR::GENERAL_TRY_NOW, ZORMessageBoxButtonColor::Green, "TryNow"},
                                 .popupName = "EventHubIntroPrompt"};
  ShowPrompt(kPrompt, nullptr, {this, [] {
                                  if (const auto hub = Available<ZOREventsHubManager>()) hub->ShowEventsHub();
                                }});
}

}  // namespace ZOR
