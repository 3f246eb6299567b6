#pragma once

#include <glm/vec3.hpp>

#include "engine/core/Callback.h"
#include "foundation/ZORFeature.h"

namespace ZOR {

class ZORMiniGameBase;

// Knows which small game covers the table, so that the cards below don't react. Each game belongs to its event, which
// activates it here while it is played.
class ZORMiniGameManager final : public ZORFeature<ZORMiniGameManager> {
 public:
  void ActivateGame(engine::Ref<ZORMiniGameBase> argMiniGame, engine::Callback<> argOnGameComplete);
  void DeactivateGame(engine::Ref<ZORMiniGameBase> argMiniGame);
  engine::Ref<ZORMiniGameBase> GetActiveGame() const { return activeGame; }  // null while no small game is played
  bool IsMiniGameActive() const { return static_cast<bool>(activeGame); }

  // Passes touches on to the active game, unless another view covers the game's screen. The coordinates are those of
  // the table's camera.
  void OnTouchStarted(glm::vec3 touchWorldCoord);
  void OnTouchEnded(glm::vec3 touchWorldCoord);
  void HandleScreenSizeChanged();
  void UpdateCanvasScalers();

  void DoUpdate(ZORTimeVals argTimeVals) override;

 private:
  bool TakesTouches() const;

  engine::Ref<ZORMiniGameBase> activeGame;
};

}  // namespace ZOR
