#include "daily/multiplayer/ZORMultiplayerGhostMatchReplayer.h"

#include <algorithm>
#include <utility>

#include "cards/playfield/ZORPlayfield.h"
#include "daily/multiplayer/ZORMultiplayerManager.h"
#include "daily/streak/ZORDailyStreakAnimationSequence.h"
#include "engine/core/Clock.h"
#include "foundation/ZORLogger.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/ZORGameLogicState.h"
#include "gamelogic/ZORGameWonResult.h"
#include "gamelogic/ZORHintManager.h"
#include "gamelogic/input/ZORTouchInputManager.h"
#include "goals/progression/ZORGameWonExpResult.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/popups/ZORMessageBoxController.h"
#include "ui/manager/ZAVUIManager.h"
#include "ui/manager/ZORPrompt.h"
#include "winning/ZORVictoryExperienceAnimationSequence.h"
#include "winning/ZORWinningAnimationBase.h"
#include "winning/ZORWinningAnimations.h"

namespace ZOR {
namespace {

constexpr float QUICK_VICTORY_ANIMATION_DURATION = 5.0f;

}  // namespace

// --- Before a match ---

void ZORMultiplayerGhostMatchReplayer::InitializeReplayer(engine::Ref<ZORGameLogic> argGameLogic,
                                                          std::shared_ptr<ZORMultiplayerGhostMatches> argMPMatches,
                                                          engine::Callback<> argOnMatchEnded,
                                                          engine::Callback<> argOnEnded) {
  gameLogic = argGameLogic;
  ghostMatches = std::move(argMPMatches);
  onMatchEnded = std::move(argOnMatchEnded);
  onMultiplayerEnded = std::move(argOnEnded);
  PrepareForMultiplayerMatch();
}

void ZORMultiplayerGhostMatchReplayer::PrepareForMultiplayerMatch() {
  gameLogic->hintManagerBase()->ClearHints();
  gameLogic->logicStateBase().ResetToBeginning();
  ZORTouchInputManager::instance()->CancelTouchingCardGroup();
  gameLogic->playfieldBase()->ClearAllStacks();
  gameLogic->StopAutoComplete();
  ZAVUIManager::instance()->SetUIForAfterGame();
  gameLogic->winningAnimations->ClearCachedAnimation();
}

void ZORMultiplayerGhostMatchReplayer::DoDealNextMatch() {
  if (!ghostMatches->HasNext()) {
    ZORLogger::LogError("There is no match left to deal.");
    return OnMultiplayerEnd();
  }
  _ghostMatch = ghostMatches->matches[static_cast<size_t>(ghostMatches->matchIndex++)];
  opponentMoves = ZORMoveData::FromMiniMoveData(_ghostMatch.opponentMiniMoves);
  matchTime = 0.0f;
  currentOpponentMoveIndex = 0;
  currentOpponentMoveTimer = GetWaitTimeForMove(0);
  _currentMatchState = MultiplayerMatchState::WaitingForMatchStart;
  ZAVUIManager::instance()->StopPlayButtonGlow();
}

// --- During a match ---

void ZORMultiplayerGhostMatchReplayer::DoUpdate(ZORTimeVals argTimeVals) {
  if (_currentMatchState == MultiplayerMatchState::WaitingForMatchDeal &&
      gameLogic->gameState() == ZORGameLogic::State::Normal) {
    OnMatchDealt();
  }
  if (!IsPlayingMatch()) return;
  matchTime += argTimeVals.deltaGameTime();
  if (HasMatchTimedOut()) {
    matchTime = GetMultiplayerMatchDuration();
    return HandleMatchTimedOut();
  }
  UpdateGhostMoves(argTimeVals);
}

void ZORMultiplayerGhostMatchReplayer::OnMatchDealt() {
  _currentMatchState = MultiplayerMatchState::PlayingMatch;
  gameLogic->StartGameplayTimerIfNeeded();
}

// A long frame may contain several moves of the opponent.
void ZORMultiplayerGhostMatchReplayer::UpdateGhostMoves(ZORTimeVals argTimeVals) {
  float delta = argTimeVals.deltaGameTime();
  const auto count = static_cast<int32_t>(opponentMoves.size());
  while (currentOpponentMoveIndex < count && delta > 0.0f) {
    if (delta < currentOpponentMoveTimer) {
      currentOpponentMoveTimer -= delta;
      return;
    }
    delta -= currentOpponentMoveTimer;
    HandleOpponentMove(opponentMoves[static_cast<size_t>(currentOpponentMoveIndex++)]);
    if (currentOpponentMoveIndex < count) currentOpponentMoveTimer = GetWaitTimeForMove(currentOpponentMoveIndex);
  }
}

float ZORMultiplayerGhostMatchReplayer::GetWaitTimeForMove(int32_t argCurrIndex) const {
  const auto timeOf = [this](int32_t index) {
    return index < 0 ? 0.0f : opponentMoves[static_cast<size_t>(index)].gameplayTimestamp;
  };
  return std::max((timeOf(argCurrIndex) - timeOf(argCurrIndex - 1)) * _ghostMatch.timeScale, MIN_MOVE_DURATION);
}

void ZORMultiplayerGhostMatchReplayer::OnAppPause() {
  timeAtPause = engine::Clock::realtimeSinceStartup();
}

void ZORMultiplayerGhostMatchReplayer::OnAppResume() {
  DoUpdate({static_cast<float>(engine::Clock::realtimeSinceStartup() - timeAtPause), 0.0f});
}

// --- After a match ---

void ZORMultiplayerGhostMatchReplayer::HandleMatchEnd() {
  const ZORMultiplayerPlayerState result = GetPlayerState();
  const bool isWon = result == ZORMultiplayerPlayerState::PlayerWinning;
  _currentMatchState = isWon && !HasMatchTimedOut() ? MultiplayerMatchState::MatchEndedWaitingForAnimations
                                                    : MultiplayerMatchState::MatchEnded;
  _ghostMatch.matchResult = result;
  OnMultiplayerMatchEnded();
  if (HasMatchEnded()) StartEndGameAnimations();
  ReportMatchToServer();
}

void ZORMultiplayerGhostMatchReplayer::OnMultiplayerMatchEnded() {
  ZAVUIManager::instance()->DismissAllViewsImmediately();
  onMatchEnded();
}

void ZORMultiplayerGhostMatchReplayer::StartEndGameAnimations() {
  _currentMatchState = MultiplayerMatchState::MatchEnded;
  gameLogic->QueueWinningSequences(GetMultiplayerWinningSequences(),
                                   {this, &ZORMultiplayerGhostMatchReplayer::OnWinningSequencesCompleted});
}

void ZORMultiplayerGhostMatchReplayer::ReportMatchToServer() {
  const auto multiplayer = ZORMultiplayerManager::instance();
  if (!multiplayer || GetPlayerState() != ZORMultiplayerPlayerState::PlayerWinning) return;
  if (const auto match = GetGhostMatchFromPlayer()) multiplayer->ReportMultiplayerResults(*match);
}

std::shared_ptr<ZORMultiplayerGhostMatch> ZORMultiplayerGhostMatchReplayer::GetGhostMatchFromPlayer() const {
  const auto match = gameLogic->GetGhostMatchFromCurrentGame();
  if (!match) return nullptr;
  // Tells the server which of its matches the player has won.
  match->matchId = _ghostMatch.matchId;
  match->gameOptions = _ghostMatch.gameOptions;
  return match;
}

ZORMultiplayerGhostMatchReplayer::Sequences ZORMultiplayerGhostMatchReplayer::GetMultiplayerWinningSequences() {
  Sequences steps;
  if (GetPlayerState() == ZORMultiplayerPlayerState::PlayerLosing) {
    EnqueueDailyStreakSequence(steps);
    return steps;
  }
  const auto result = gameLogic->gameWonResultBase();
  EnqueueQuickVictorySequence(steps);
  const auto victory = steps.empty() ? nullptr : steps.back();
  EnqueueWinningAnimationSequence(steps);
  for (const auto& step : gameLogic->GetProgressionWinningSequences(result ? result->expResult : nullptr, victory)) {
    steps.push_back(step);
  }
  EnqueueDailyStreakSequence(steps);
  gameLogic->AddGoalWinningSequences(steps);
  return steps;
}

void ZORMultiplayerGhostMatchReplayer::EnqueueQuickVictorySequence(Sequences& steps) const {
  const auto result = gameLogic->gameWonResultBase();
  const auto deal = gameLogic->currDealBase();
  if (!result || !deal || !ZAVUIManager::instance()->ShouldUseQuickVictoryAnimation()) return;
  // Shows only bonus experience above the words. New records and leaderboard places don't show after a match.
  const auto& experience = result->expResult;
  const std::string header = experience && experience->HasExtraBonus()
                                 ? ZORVictoryExperienceAnimationSequence::GetBonusXPString(*experience)
                                 : std::string();
  steps.push_back(
      gameLogic->ConfigureVictorySequenceInstance(header, gameLogic->GetQuickVictorySubHeader(*deal, *result), false));
}

void ZORMultiplayerGhostMatchReplayer::EnqueueWinningAnimationSequence(Sequences& steps) {
  const auto animation = GetPlayerWonAnimation();
  if (!animation) return;
  const auto playfield = gameLogic->playfieldBase();
  animation->Initialize(playfield->GetWinningAnimationFoundationCardStacks(), playfield->deck(),
                        gameLogic->GetWinningAnimationRects());
  if (ZAVUIManager::instance()->ShouldUseQuickVictoryAnimation()) {
    animation->timeLimit(QUICK_VICTORY_ANIMATION_DURATION);
    animation->centerOnRectParameters(true);
  }
  steps.push_back(animation);
}

void ZORMultiplayerGhostMatchReplayer::EnqueueDailyStreakSequence(Sequences& steps) const {
  if (gameLogic->ShouldShowDailyStreakWinningSequence()) {
    steps.push_back(engine::Make<ZORDailyStreakAnimationSequence>());
  }
}

// --- Another match, or the end ---

void ZORMultiplayerGhostMatchReplayer::OnRematchRequested() {
  gameLogic->OnEndGameFlowFinished();
  if (!ZORUtil::IsInternetAvailable()) {
    ZAVUIManager::instance()->ShowNetworkNotAvailableMessageBox(
        {this, &ZORMultiplayerGhostMatchReplayer::OnMultiplayerEnd});
  } else if (ghostMatches->HasNext()) {
    DealNextMatch();
  } else {
    gameLogic->RequestMultiplayerMatch();
  }
}

void ZORMultiplayerGhostMatchReplayer::OnRematchQuit() {
  gameLogic->OnEndGameFlowFinished();
  OnMultiplayerEnd();
}

void ZORMultiplayerGhostMatchReplayer::OnMultiplayerEnd() {
  gameLogic->StopAutoComplete();
  onMultiplayerEnded();
}

void ZORMultiplayerGhostMatchReplayer::DisplayDisconnectedMessage(engine::Callback<> closeAction) {
  static const ZORPrompt kPrompt{.title = LocKey::ZOR::MULTIPLAYER_DISCONNECTED_TITLE,
                                 .text = LocKey::ZOR::MULTIPLAYER_DISCONNECTED_MESSAGE,
                                 .image = "Message Box Images/Img_Popup_Icon_MessageBox_Cry_",
                                 .button1 = {LocKey::ZOR::OK}};
  ZAVUIManager::instance()->ShowPrompt(kPrompt, std::move(closeAction));
}

}  // namespace ZOR
