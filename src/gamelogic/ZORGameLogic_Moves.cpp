#include "cards/ZORDealBase.h"
#include "daily/ZORDailyChallengesArchives.h"
#include "daily/ZORDailyChallengesManager.h"
#include "daily/multiplayer/ZORMultiplayerGhostMatchReplayer.h"
#include "engine/core/Numbers.h"
#include "events/core/ZAVIDealEventManager.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORDateTime.h"
#include "foundation/ZORTimerManager.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/ZORHoldUndoBehavior.h"
#include "goals/ZORGoalsManager.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/framework/views/ZAVUIManagerBase.h"
#include "ui/manager/ZORPrompt.h"

namespace ZOR {

void ZORGameLogic::HandleMoveMade(const ZORMoveData& argMoveMade, OnMoveAttempted argOnMoveCB, bool countAsMove) {
  if (!CanMoveBeMade(argMoveMade)) {
    OnMoveCannotBePerformed(argMoveMade, std::move(argOnMoveCB));
    return;
  }
  RecordMoveMade(argMoveMade, countAsMove);
  PerformMoveMade(argMoveMade, std::move(argOnMoveCB));
  if (const auto goals = Available<ZORGoalsManager>()) goals->MovePerformed();
  if (const auto event = GetEventOfCurrentDeal()) event->OnMovePerformed();
  AttemptToShowAutoCompletePopUp();
}

void ZORGameLogic::RecordMoveMade(const ZORMoveData& argMoveMade, bool countAsMove) {
  ZORGameLogicState& state = logicStateBase();
  lastMoveTime = ZORDateTime::Now();
  if (countAsMove) {
    engine::CountUp(state.movesMade);
    const auto deal = state.currDealBase();
    const auto challenges = Available<ZORDailyChallengesManager>();
    if (state.movesMade == 1 && deal && deal->type() == ZORDealBaseType::Daily && challenges) {
      challenges->archives()->MarkChallengeAttempted(deal->date());
    }
  }
  StartGameplayTimerIfNeeded();
  if (!IsGameBeingReplayed()) RecordMoveMadeAnalytics(argMoveMade, countAsMove);

  if (!argMoveMade.isUndo) state.moveDataStack.push_back(argMoveMade);
  state.totalMovesDataStack.push_back(argMoveMade);
  if (multiplayerReplayer) multiplayerReplayer->HandlePlayerMove(argMoveMade);
  if (const auto goals = Available<ZORGoalsManager>()) goals->MoveRecorded();
  if (const auto event = GetEventOfCurrentDeal()) event->OnMoveRecorded();
}

void ZORGameLogic::RecordMoveMadeAnalytics(const ZORMoveData&, bool countAsMove) {
  if (!countAsMove || logicStateBase().movesMade != 1) return;
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::GAME_FIRST_MOVE);
}

void ZORGameLogic::PerformMoveMade(const ZORMoveData& argMoveToMake, OnMoveAttempted) {
  if (!holdUndoPromptedThisSession && !argMoveToMake.isUndo) numIndividualUndosPerformInRow = 0;
}

void ZORGameLogic::PerformHints() {
  engine::CountUp(logicStateBase().hintsUsed);
  hintManagerBase()->PerformHints();
}

// --- Undo while the button is held ---

void ZORGameLogic::CheckHoldUndoMessage() {
  if (_isPerformingHoldUndo || holdUndoPromptedThisSession || !holdUndoBehavior || IsPlayingMultiplayerMatch()) return;
  if (numHoldUndoPromptsShown >= holdUndoBehavior->numPromptsToUser) return;
  if (++numIndividualUndosPerformInRow <= holdUndoBehavior->individualUndoThreshold) return;

  static const ZORPrompt kPrompt{.title = LocKey::ZOR::HOLD_UNDO_MESSAGE_TITLE,
                                 .text = LocKey::ZOR::HOLD_UNDO_MESSAGE_DESC,
                                 .button1 = {LocKey::ZOR::CLOSE}};
  ZAVUIManagerBase::instance()->ShowPrompt(kPrompt)->SetCancelable(false);
  CountHoldUndoPrompt();
}

void ZORGameLogic::CountHoldUndoPrompt() {
  holdUndoPromptedThisSession = true;
  engine::CountUp(numHoldUndoPromptsShown);
}

void ZORGameLogic::StartHoldUndoBehavior() {
  if (!holdUndoBehavior || _isPerformingHoldUndo) return;
  holdUndoTimeUntilNextTrigger = holdUndoBehavior->GetTimeUntilNextTrigger(0.0f);
  holdUndoTotalTime = 0.0f;
}

void ZORGameLogic::UpdateUndoButton(ZORTimeVals timeVals) {
  if (holdUndoTotalTime < 0.0f) return;
  holdUndoTotalTime += timeVals.deltaRealTime();
  holdUndoTimeUntilNextTrigger -= timeVals.deltaRealTime();
  if (holdUndoTimeUntilNextTrigger >= 0.0f) return;

  _isPerformingHoldUndo = true;
  // The player has discovered that the undo button can be held, so the tip about it counts as shown.
  if (!holdUndoPromptedThisSession && numHoldUndoPromptsShown < holdUndoBehavior->numPromptsToUser) {
    CountHoldUndoPrompt();
  }
  holdUndoTimeUntilNextTrigger = holdUndoBehavior->GetTimeUntilNextTrigger(holdUndoTotalTime);
  PerformUndo();
}

void ZORGameLogic::StopHoldUndoBehavior() {
  holdUndoTotalTime = -1.0f;
  if (!_isPerformingHoldUndo) return;
  ZORTimerManager::instance()->StartCountdownTimer(holdUndoBehavior->timeInSecUntilNextUndoClick,
                                                   {this, [this] { _isPerformingHoldUndo = false; }});
}

}  // namespace ZOR
