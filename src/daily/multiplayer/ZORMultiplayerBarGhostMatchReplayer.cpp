#include "daily/multiplayer/ZORMultiplayerBarGhostMatchReplayer.h"

#include "account/ZORNickname.h"
#include "app/ZORGameManagerBase.h"
#include "daily/multiplayer/ZORCountdownView.h"
#include "daily/multiplayer/ZORMultiplayerBarController.h"
#include "daily/multiplayer/ZORMultiplayerManager.h"
#include "engine/render/Texture.h"
#include "events/core/ZAVIPlayfieldButton.h"
#include "events/core/ZOREventsHubManager.h"
#include "foundation/ZORAvailable.h"
#include "gamelogic/ZORGameLogic.h"
#include "gamelogic/winningdeals/ZORWinDealLeaderboardEntry.h"
#include "services/ads/ZORAdManager.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"
#include "ui/framework/views/ZAVUIManagerBase.h"

namespace ZOR {

namespace {

constexpr int32_t COUNTDOWN_SECONDS = 3;

std::string NameOrAnonymous(const std::string& name) {
  const bool isAnonymous = name.empty() || name == ZORGameManagerBase::instance()->GetAnonymousAlias();
  return ZORWinDealLeaderboardEntry::GetSanitizedNicknameString(
      isAnonymous ? ZORLocalization::Get(LocKey::ZOR::ANONYMOUS) : name);
}

}  // namespace

void ZORMultiplayerBarGhostMatchReplayer::InitializeReplayer(engine::Ref<ZORGameLogic> argGameLogic,
                                                             std::shared_ptr<ZORMultiplayerGhostMatches> argMPMatches,
                                                             engine::Callback<> argOnMatchEnded,
                                                             engine::Callback<> argOnEnded) {
  ZORMultiplayerGhostMatchReplayer::InitializeReplayer(argGameLogic, std::move(argMPMatches),
                                                       std::move(argOnMatchEnded), std::move(argOnEnded));
  if (!multiplayerBar) multiplayerBar = CreateMultiplayerBar();
  if (ghostMatches->HasNext()) {
    InitializeMultiplayerBar(ghostMatches->matches[static_cast<size_t>(ghostMatches->matchIndex)]);
  }
}

void ZORMultiplayerBarGhostMatchReplayer::InitializeMultiplayerBar(const ZORMultiplayerGhostMatch& argMatch) {
  multiplayerBar->UpdatePlayerNames(GetNicknameForPlayer(), GetNicknameForOpponent(argMatch));
  UpdateMultiplayerBarScores(0, 0, false);
  multiplayerBar->UpdatePlayerAvatars(GetAvatarForPlayer(), GetAvatarForOpponent(argMatch));
  const auto hub = Available<ZOREventsHubManager>();
  if (const auto button = hub ? hub->eventsPlayfieldButton() : nullptr) button->SetButtonVisible(false);
}

std::string ZORMultiplayerBarGhostMatchReplayer::GetNicknameForPlayer() const {
  const auto& nickname = ZORGameManagerBase::instance()->nicknameManager;
  return NameOrAnonymous(nickname ? nickname->nickname() : std::string());
}

std::string ZORMultiplayerBarGhostMatchReplayer::GetNicknameForOpponent(
    const ZORMultiplayerGhostMatch& argMatch) const {
  return NameOrAnonymous(argMatch.opponentDisplayName);
}

// --- Before a match ---

bool ZORMultiplayerBarGhostMatchReplayer::ShouldShowAdForMultiplayerMatch() const {
  const auto multiplayer = ZORMultiplayerManager::instance();
  return ZORAdManager::instance()->AreAdsEnabled() && gameLogic->ShouldShowNextInterstitial() && multiplayer &&
         multiplayer->shouldShowNextInterstitialAd;
}

void ZORMultiplayerBarGhostMatchReplayer::DealNextMatch() {
  if (!ShouldShowAdForMultiplayerMatch()) return DoDealNextMatch();
  const auto ui = ZAVUIManagerBase::instance();
  const engine::Callback<> deal(this, [this] { DoDealNextMatch(); });
  ZORAdManager::instance()->DisplayAd({ui, [ui] { ui->DismissAllViewsImmediately(); }}, deal, deal);
}

void ZORMultiplayerBarGhostMatchReplayer::DoDealNextMatch() {
  const bool hasMatch = ghostMatches->HasNext();
  ZORMultiplayerGhostMatchReplayer::DoDealNextMatch();
  if (!hasMatch) return;
  InitializeMultiplayerBar(ghostMatch());  // each match has another opponent
  playerStateLastMove = ZORMultiplayerPlayerState::PlayerTied;
  if (!countDownView) countDownView = CreateCountdownView();
  countDownView->StartCountdown(COUNTDOWN_SECONDS, {this, [this] { OnCountDownComplete(); }});
}

void ZORMultiplayerBarGhostMatchReplayer::OnCountDownComplete() {
  if (const auto multiplayer = ZORMultiplayerManager::instance()) multiplayer->HandleMultiplayerMatchDealt();
  _currentMatchState = MultiplayerMatchState::WaitingForMatchDeal;
}

// --- Points ---

void ZORMultiplayerBarGhostMatchReplayer::HandleOpponentMove(const ZORMoveData&) {
  UpdateMultiplayerBarScores(GetPlayersScore(), GetOpponentsScore(), true);
}

ZORMultiplayerPlayerState ZORMultiplayerBarGhostMatchReplayer::GetPlayerState() const {
  const int32_t own = GetPlayersScore(), other = GetOpponentsScore();
  if (own == other) return ZORMultiplayerPlayerState::PlayerTied;
  return own > other ? ZORMultiplayerPlayerState::PlayerWinning : ZORMultiplayerPlayerState::PlayerLosing;
}

void ZORMultiplayerBarGhostMatchReplayer::UpdateMultiplayerBarScores(int32_t argPlayerScore, int32_t argOpponentScore,
                                                                     bool argAnimate) {
  const int32_t most = GetMaxScore();
  const auto [playerColor, opponentColor] = GetFillBarColors(argPlayerScore, argOpponentScore);
  multiplayerBar->UpdatePlayerScores({argPlayerScore, GetFillPercent(argPlayerScore, most, true), playerColor},
                                     {argOpponentScore, GetFillPercent(argOpponentScore, most, false), opponentColor},
                                     argAnimate);
  const ZORMultiplayerPlayerState state = GetPlayerState();
  if (argAnimate && state != playerStateLastMove && state != ZORMultiplayerPlayerState::PlayerTied) {
    multiplayerBar->FireCenterParticles();
  }
  playerStateLastMove = state;
}

std::pair<engine::Color, engine::Color> ZORMultiplayerBarGhostMatchReplayer::GetFillBarColors(
    int32_t argPlayerScore, int32_t argOpponentScore) const {
  return {GetBarColorForScore(argPlayerScore, argOpponentScore), GetBarColorForScore(argOpponentScore, argPlayerScore)};
}

float ZORMultiplayerBarGhostMatchReplayer::GetFillPercent(int32_t argCurrentScore, int32_t argMaxScore, bool) const {
  return static_cast<float>(argCurrentScore) / static_cast<float>(argMaxScore);
}

}  // namespace ZOR
