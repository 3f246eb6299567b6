#include "cards/ZORDealReplayer.h"

#include "cards/ZORDealBase.h"
#include "engine/scene/FrameWait.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/network/ZORAnalyticsKeys.h"
#include "services/network/ZORAnalyticsManager.h"
#include "ui/game/replay/ZORReplayController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

constexpr float REPLAY_WAIT_TIME[] = {1.0f, 0.5f, 0.25f};  // in seconds, for each speed
constexpr float SOLVED_TABLE_TIME = 1.0f;                  // in seconds, the same for all speeds

}  // namespace

ZORDealReplayer::ZORDealReplayer(ZORGameLogic& argLogic) : gameLogic(&argLogic) {}

// --- Start and end ---

void ZORDealReplayer::ReplaySolution(std::shared_ptr<ZORDealBase> argDealToReplay, engine::Callback<bool> argOnComplete,
                                     ReplaySpeed argStartingSpeed) {
  ResetReplayer();
  dealBeingReplayed = argDealToReplay;
  onReplayCompleteCB = std::move(argOnComplete);
  currentSpeed = argStartingSpeed;
  ShowControls();
  ZORAnalyticsManager::LogEvent(AnalyticsServices::FlurryAndTD, ZORAnalyticsKeys::SMHTW);

  currentState = ReplayState::WaitingForDeal;
  gameLogic->SetLastKnownEntryPoint(ZORGameLogic::DealEntryPoint::ShowMeHowToWin);
  gameLogic->DealGame(argDealToReplay, true);
  gameLogic->ShowSpecialEventPlayfieldUI(false);
  replayMoves = argDealToReplay->GetSolutionMoves();
}

void ZORDealReplayer::ShowControls() {
  const auto controls = ZAVUIManager::instance()->ShowReplayControls();
  if (!controls) return;
  using Button = ZORReplayElements::ButtonType;
  controls->SetButtonAction(Button::Stop, {this, &ZORDealReplayer::StopReplay});
  controls->SetButtonAction(Button::Pause, {this, &ZORDealReplayer::PauseReplay});
  controls->SetButtonAction(Button::Play, {this, &ZORDealReplayer::ResumeAtNormalSpeed});
  controls->SetButtonAction(Button::DoubleSpeed, {this, &ZORDealReplayer::ResumeAtDoubleSpeed});
  controls->SetButtonAction(Button::TripleSpeed, {this, &ZORDealReplayer::ResumeAtTripleSpeed});
  controls->SelectButton(ZORReplayElements::ReplaySpeedToButtonType(currentSpeed));
}

void ZORDealReplayer::OnReplayComplete(bool argReplayWasStopped) {
  if (!IsActive() || IsDoneReplayingMoves()) return;
  currentState = ReplayState::WaitingToEnd;
  ZAVUIManager::instance()->HideReplayControls();
  onReplayCompleteCB(argReplayWasStopped);
}

void ZORDealReplayer::ResetReplayer() {
  replayMoves.clear();
  dealBeingReplayed = nullptr;
  onReplayCompleteCB = nullptr;
  currentState = ReplayState::Stopped;
  currentSpeed = ReplaySpeed::Double;
  isPaused = false;
  moveIndex = 0;
  waitTime = 0.0f;
}

// --- The moves ---

void ZORDealReplayer::DoUpdate(ZORTimeVals timeVals) {
  if (isPaused) return;
  if (currentState == ReplayState::WaitingForDeal) {
    if (gameLogic->gameState() == ZORGameLogic::State::Normal) ResetForNextMove();
  } else if (currentState == ReplayState::WaitingForTimer) {
    waitTime += timeVals.deltaGameTime();
    const float left =
        (IsSolved() ? SOLVED_TABLE_TIME : REPLAY_WAIT_TIME[static_cast<int32_t>(currentSpeed) - 1]) - waitTime;
    left > 0.0f ? engine::FrameWait::AtMost(left) : GoOn();
  }
}

void ZORDealReplayer::GoOn() {
  IsSolved() ? OnReplayComplete(false) : PerformNextMove();
}

void ZORDealReplayer::ResetForNextMove() {
  currentState = ReplayState::WaitingForTimer;
  waitTime = 0.0f;
}

const ZORMoveData* ZORDealReplayer::BeginNextMove() {
  if (moveIndex >= replayMoves.size()) return nullptr;
  currentState = ReplayState::WaitingForMove;
  return &replayMoves[moveIndex++];
}

engine::Callback<> ZORDealReplayer::WhenMoveEnds() {
  return {this, [this, awaited = moveIndex] {
            if (IsWaitingForMove() && moveIndex == awaited) OnMovePerformed();
          }};
}

void ZORDealReplayer::PerformNextMove() {
  if (const ZORMoveData* move = BeginNextMove()) gameLogic->HandleMoveMade(*move, WhenMoveEnds());
}

void ZORDealReplayer::OnMovePerformed() {
  if (!replayMoves.empty()) ResetForNextMove();
}

// --- The player's buttons ---

void ZORDealReplayer::StopReplay() {
  isPaused = true;
  OnReplayComplete(true);
}

void ZORDealReplayer::PauseReplay() {
  const bool isDealt =
      currentState == ReplayState::WaitingForDeal && gameLogic->gameState() == ZORGameLogic::State::Normal;
  if (isPaused && (isDealt || currentState == ReplayState::WaitingForTimer)) GoOn();
  isPaused = true;
}

void ZORDealReplayer::ResumeAtSpeed(ReplaySpeed argSpeedToResume) {
  currentSpeed = argSpeedToResume;
  ResumeReplay();
}

void ZORDealReplayer::SkipToNextMove() {
  if (IsWaitingForMove()) OnMovePerformed();
}

}  // namespace ZOR
