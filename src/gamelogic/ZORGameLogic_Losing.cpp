#include "app/ZORGameManagerBase.h"
#include "app/ZORStepOrder.h"
#include "app/ZORUserSettings.h"
#include "appearance/ZORDeckThemesAnalytics.h"
#include "cards/ZORDealBase.h"
#include "daily/multiplayer/ZORMultiplayerGhostMatchReplayer.h"
#include "daily/streak/ZORDailyStreakManager.h"
#include "engine/core/Log.h"
#include "events/braintraining/ZORBrainTrainingEventsManager.h"
#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORStatistics.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "goals/ZORGoalsManager.h"
#include "services/ads/ZORAdManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

// --- No more moves ---

void ZORGameLogic::StartOutOfMovesTimer(float seconds, engine::Callback<> onComplete) {
  CancelOutOfMovesCheckTimer();
  outOfMovesCheckTimer =
      ZORTimerManager::instance()->StartCountupTimer(seconds, {this, [onComplete] { onComplete(); }});
}

void ZORGameLogic::CancelOutOfMovesCheckTimer() {
  if (outOfMovesCheckTimer) outOfMovesCheckTimer->Stop();
  outOfMovesCheckTimer = nullptr;
}

void ZORGameLogic::ScheduleOutOfMovesCheck(float delay) {
  if (delay > 0.0f) {
    StartOutOfMovesTimer(delay, {this, &ZORGameLogic::CheckOutOfMoves});
  } else {
    CancelOutOfMovesCheckTimer();
    CheckOutOfMoves();
  }
}

void ZORGameLogic::CheckOutOfMoves() {
  if (IsOutOfMoves()) OnOutOfMoves();
}

void ZORGameLogic::OnOutOfMoves() {
  StartOutOfMovesTimer(outOfMovesDelay, {this, [this] { AttemptToShowOutOfMovesMessage(); }});
}

bool ZORGameLogic::AttemptToShowOutOfMovesMessage() {
  if (!ShouldShowOutOfMovesMessage()) return false;
  ShowOutOfMovesMessage();
  return true;
}

bool ZORGameLogic::ShouldShowOutOfMovesMessage() const {
  const auto deal = currDealBase();
  return ZORGameManagerBase::instance()->baseSettings().outOfMovesDetectionEnabled && deal && !IsGameBeingReplayed() &&
         ShouldShowOutOfMovesMessageForDeal(*deal) && !ZAVUIManager::instance()->WillAnyViewBeShowing() &&
         IsOutOfMoves();
}

bool ZORGameLogic::ShouldShowOutOfMovesMessageForDeal(const ZORDealBase& argDeal) const {
  return argDeal.type() != ZORDealBaseType::Daily && argDeal.type() != ZORDealBaseType::Multi;
}

void ZORGameLogic::ShowOutOfMovesMessageWithGameOverYesAction(engine::Callback<> gameOverYesAction,
                                                              engine::Callback<> onDismissCallback) {
  CancelOutOfMovesCheckTimer();
  ZAVUIManager::instance()->ShowMessageBox(
      CreateOutOfMovesMessage(std::move(gameOverYesAction), std::move(onDismissCallback)));
}

engine::Ref<ZORMessageBoxController> ZORGameLogic::CreateOutOfMovesMessage(engine::Callback<> gameOverYesAction,
                                                                           engine::Callback<> onDismissCallback) {
  const auto event = GetEventOfCurrentDeal();
  const auto box = event ? event->CreateNoMoreMovesPopup()
                         : CreateGameOverMessage(std::move(gameOverYesAction), std::move(onDismissCallback));
  if (!CanUserDisableOutOfMovesDetection()) return box;

  const std::string popupName = event ? event->noMoreMovesPopupName() : "";
  box->SetCheckBox(ZORLocalization::Get(LocKey::ZOR::DAILY_CHALLENGE_IN_GAME_REMINDER_OPT_OUT), false);
  box->SetOnDismissedAction({this, [box, popupName] {
                               if (!box->IsChecked()) return;
                               ZORGameManagerBase::instance()->baseSettings().outOfMovesDetectionEnabled = false;
                               if (!popupName.empty()) {
                                 ZORAnalyticsManager::FirePopupClickedEvent(popupName, "DoNotShowAgain");
                               }
                             }});
  return box;
}

engine::Ref<ZORMessageBoxController> ZORGameLogic::CreateGameOverMessage(engine::Callback<> onYes,
                                                                         engine::Callback<> onNo) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::GAME_OVER_TITLE,
                                 .text = LocKey::ZOR::GAME_OVER_MAIN_TEXT,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_ReplayWinningDeal_",
                                 .button1 = {LocKey::ZOR::GAME_OVER_NO, ZORMessageBoxButtonColor::Grey},
                                 .button2 = {LocKey::ZOR::GAME_OVER_YES}};
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::NO_MORE_MOVES_PROMPT);
  const auto box = ZAVUIManager::instance()->CreatePrompt(kPrompt, std::move(onNo),
                                                          {this, [this, onYes] {
                                                             SetLastKnownEntryPoint(DealEntryPoint::OutOfMovesPrompt);
                                                             if (onYes) {
                                                               onYes();
                                                             } else {
                                                               DealNextGame();
                                                             }
                                                           }});
  box->SetMainText(
      ZORLocalization::JoinSentences(kPrompt.text.Get(), ZAVUIManager::instance()->GetPriceOfAnotherDeal()));
  return box;
}

// --- Lost deals ---

// A level of an event can be lost from its start, any other deal only after its first move.
bool ZORGameLogic::CanGameBeLost(const ZORGameLogicState& argState) const {
  return argState.gameInProgress && (argState.IsBegun() || GetEventOfCurrentDeal());
}

bool ZORGameLogic::IsDealAtStake() const {
  const auto deal = currDealBase();
  const bool isLesson = deal && deal->type() == ZORDealBaseType::Tutorial;
  return CanGameBeLost(logicStateBase()) && !logicStateBase().HasCounted() && !isLesson;
}

void ZORGameLogic::LoseGame(bool argIsReplay) {
  if (!IsGameInProgress()) return;
  const auto ui = ZAVUIManager::instance();
  const auto event = GetEventOfCurrentDeal();
  // The player's finger may still hold a card.
  ZORTouchInputManager::instance()->CancelTouchingCardGroup();
  FinishDealAnimationImmediately();
  CheckForLostGame(logicStateBase(), argIsReplay);
  HandleDataForGameLost();
  ui->SetUIForAfterGame();
  CancelOutOfMovesCheckTimer();
  if (event && !ui->IsViewDisplayed()) event->OnDealLost();
}

// Runs whenever a deal ends without a win. If the same cards are dealt again, the deal isn't lost.
void ZORGameLogic::CheckForLostGame(const ZORGameLogicState& argState, bool argIsReplayingSameDeal) {
  const auto deal = currDealBase();
  const bool isMatchForfeited =
      IsGameInProgress() && deal && deal->type() == ZORDealBaseType::Multi && IsPlayingMultiplayerMatch();
  if (isMatchForfeited) OnMultiplayerMatchForfeited(true);  // also calls OnGameLost
  if (!CanGameBeLost(argState)) return;

  const bool isLost = !argIsReplayingSameDeal && IsDealAtStake();
  if (isLost && !isMatchForfeited) OnGameLost();
  if (deal && ShouldSendDealCollectionReport() && (isLost || ShouldSendDealCollectionReportOnReplay())) {
    SendDealCollectionReport(false, *deal);
  }
  TellOfLoss(!isLost);
}

// Goals and events count anew with each deal, so they also hear of a deal that ends without being lost.
void ZORGameLogic::TellOfLoss(bool isReplayingSameDeal) {
  static constexpr ZORStep<ZORGameLogic, bool> ORDER[] = {
      {"ZORGoalsManager", Tells<&ZORGoalsManager::GameLost>},
      {"the event of the deal",
       [](ZORGameLogic& logic, bool isReplay) {
         if (const auto event = logic.GetEventOfCurrentDeal()) event->OnEventDealReset(isReplay);
       }},
      {"ZORBrainTrainingEventsManager",
       [](ZORGameLogic&, bool) {
         const auto training = Available<ZORBrainTrainingEventsManager>();
         if (training && training->IsPlayingEventDeal()) training->OnEventDealReset();
       }},
  };
  ZORSafeOrder().Run(ORDER, *this, isReplayingSameDeal);
}

void ZORGameLogic::OnGameLost() {
  const auto deal = currDealBase();
  ZOREventParameters parameters = GameEndAnalyticsParameters(*deal, nullptr);
  ZORDeckThemesAnalytics::AddDeckProgressParameters(parameters);
  if (const auto streak = Available<ZORDailyStreakManager>()) {
    parameters[ZORAnalyticsKeys::CURRENT_DAILY_STREAK_PARAM_KEY] = std::to_string(streak->GetCurrentStreak());
  }
  AddCustomGameLostParams(parameters);
  ZORAnalyticsManager::LogEvent(AnalyticsServices::Flurry, ZORAnalyticsKeys::GAME_LOST, parameters);
  AddCustomTreasureDataEndGameParameters(parameters, *deal, nullptr);
  ZORAnalyticsManager::LogDealEvent(ZORAnalyticsKeys::GAME_LOST, parameters);

  if (const auto statistics = statisticsBase()) statistics->UpdateGameLostStatistics(deal, logicStateBase());
  _lastGameScoreInfo = LAST_GAME_INFO_LOST;
  if (const auto hints = hintManagerBase()) hints->ClearCardHighlights();
  for (const auto& listener : onNewLoss.listeners()) {
    engine::Guard("Who hears of a loss", [&] { listener(deal); });
  }
}

void ZORGameLogic::OnMultiplayerMatchForfeited(bool argSilent) {
  if (!IsPlayingMultiplayerMatch()) return;
  multiplayerReplayer->OnMultiplayerMatchForfeited(argSilent);
  OnGameLost();
  multiplayerReplayer = nullptr;
}

bool ZORGameLogic::ShouldSendDealCollectionReport() const {
  return ZORAdManager::GetAdParamBool("DealCollection_Enabled", true);
}

}  // namespace ZOR
