#include "cards/ZORDealBase.h"
#include "cards/ZORDealReplayer.h"
#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "goals/ZORGoalsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

void ZORGameLogic::CreateReplayer() {
  replayer = engine::Make<ZORDealReplayer>(*this);
}

void ZORGameLogic::ReplaySolutionForCurentDeal() {
  ReplaySolutionForDeal(currDealBase());
}

void ZORGameLogic::ReplaySolutionForDeal(std::shared_ptr<ZORDealBase> argDealToReplay) {
  if (!argDealToReplay || !argDealToReplay->IsValidDeal()) {
    ZORLogger::LogError("Attempting to use Show Me How To Win on an invalid deal. Exiting early.");
    return;
  }
  if (_gameState != State::Normal) {
    ZORLogger::LogError("Attempting to use Show Me How to Win while a game is being dealt.");
    return;
  }
  if (!argDealToReplay->CanViewShowMeHowToWin()) return;
  if (const auto goals = Available<ZORGoalsManager>()) goals->KeepProgressOfDeal();
  playerLogicStateBase().ResetToBeginning();
  replayLogicStateBase().ResetState();
  replayer->ReplaySolution(argDealToReplay, {this, &ZORGameLogic::OnReplayCompleted});
}

void ZORGameLogic::StopReplay() {
  replayer->StopReplay();
}

// Flying cards are put into their places first. Otherwise they would land on the empty table.
void ZORGameLogic::OnReplayCompleted(bool argReplayWasStopped) {
  FinishDealAnimationImmediately();
  CancelOutOfMovesCheckTimer();
  playfieldBase()->PositionAllCards();
  deck()->SetCardsVisiblity(false);
  static const ZORPrompt kAgain{.title = LocKey::ZOR::SMHTW_REPLAY_TITLE,
                                .text = LocKey::ZOR::SMHTW_REPLAY_MESSAGE,
                                .image = "Message Box Images/Img_Popup_Icon_MessageBox_ReplayWinningDeal_",
                                .button1 = {LocKey::ZOR::MENU, ZORMessageBoxButtonColor::Blue},
                                .button2 = {LocKey::ZOR::YES, ZORMessageBoxButtonColor::Blue}};
  static const ZORPrompt kError{.title = LocKey::ZOR::SMHTW_SOLUTION_ERROR_TITLE,
                                .text = LocKey::ZOR::SMHTW_SOLUTION_ERROR_BODY,
                                .image = "Message Box Images/Img_Popup_Icon_MessageBox_Warning_",
                                .button1 = {LocKey::ZOR::OK, ZORMessageBoxButtonColor::Blue}};
  // Closing the prompt does the same as its first button. Otherwise the player would be left with an empty table.
  const engine::Callback<> leave(this, &ZORGameLogic::OnReplayCompleteNewDeal);
  ZAVUIManagerBase::instance()
      ->ShowPrompt(argReplayWasStopped || HasGameBeenWon() ? kAgain : kError, leave,
                   {this, &ZORGameLogic::OnReplayCompleteRedeal})
      ->SetCancelAction(leave);
  replayer->EndReplay();
}

// The shown solution may belong to another deal than the player's last one.
void ZORGameLogic::OnReplayCompleteRedeal() {
  playerLogicStateBase().currDealBase(replayLogicStateBase().currDealBase());
  DealReplay(true);
}

}  // namespace ZOR
