#pragma once

#include <memory>
#include <string>
#include <utility>

#include "daily/multiplayer/ZORMultiplayerGhostMatchReplayer.h"
#include "engine/core/Geometry.h"

namespace engine {
class Texture;
}

namespace ZOR {

class ZORCountdownView;
class ZORMultiplayerBarController;

// Replays recorded matches of games with scores. A bar shows which player leads, and a countdown comes before each
// match.
// This game doesn't use the class.
class ZORMultiplayerBarGhostMatchReplayer : public ZORMultiplayerGhostMatchReplayer {
 public:
  void InitializeReplayer(engine::Ref<ZORGameLogic> argGameLogic,
                          std::shared_ptr<ZORMultiplayerGhostMatches> argMPMatches, engine::Callback<> argOnMatchEnded,
                          engine::Callback<> argOnEnded) override;
  void DealNextMatch() override;

 protected:
  // --- For derived classes to override ---

  virtual int32_t GetPlayersScore() const = 0;
  virtual int32_t GetOpponentsScore() const = 0;
  virtual int32_t GetMaxScore() const = 0;
  virtual engine::Color GetBarColorForScore(int32_t argPlayerScore, int32_t argOpponentScore) const = 0;
  virtual std::shared_ptr<engine::Texture> GetAvatarForPlayer() const = 0;
  virtual std::shared_ptr<engine::Texture> GetAvatarForOpponent(const ZORMultiplayerGhostMatch& argMatch) const = 0;
  virtual engine::Ref<ZORMultiplayerBarController> CreateMultiplayerBar() = 0;
  virtual engine::Ref<ZORCountdownView> CreateCountdownView() = 0;

  void DoDealNextMatch() override;
  void HandleOpponentMove(const ZORMoveData& argOpponentMove) override;
  ZORMultiplayerPlayerState GetPlayerState() const override;

  virtual bool ShouldShowAdForMultiplayerMatch() const;
  virtual void OnCountDownComplete();
  virtual void InitializeMultiplayerBar(const ZORMultiplayerGhostMatch& argMatch);
  virtual std::string GetNicknameForPlayer() const;
  virtual std::string GetNicknameForOpponent(const ZORMultiplayerGhostMatch& argMatch) const;
  virtual void UpdateMultiplayerBarScores(int32_t argPlayerScore, int32_t argOpponentScore, bool argAnimate);
  virtual std::pair<engine::Color, engine::Color> GetFillBarColors(int32_t argPlayerScore,
                                                                   int32_t argOpponentScore) const;
  virtual float GetFillPercent(int32_t argCurrentScore, int32_t argMaxScore, bool isPlayer) const;

  engine::Ref<ZORMultiplayerBarController> multiplayerBar;
  engine::Ref<ZORCountdownView> countDownView;
  ZORMultiplayerPlayerState playerStateLastMove = ZORMultiplayerPlayerState::PlayerTied;
};

}  // namespace ZOR
