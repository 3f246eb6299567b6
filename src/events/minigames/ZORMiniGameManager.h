#pragma once

#include <glm/vec3.hpp>

#include "engine/core/Callback.h"
#include "foundation/ZORFeature.h"

namespace ZOR {

class ZORMiniGameBase;

// Knows the small game that lies over the table, so that the cards below it keep still. It owns none of them: an event
// makes its game, saves it, and hands it over while it is played.
class ZORMiniGameManager final : public ZORFeature<ZORMiniGameManager> {
 public:
  void ActivateGame(engine::Ref<ZORMiniGameBase> argMiniGame, engine::Callback<> argOnGameComplete);
  void DeactivateGame(engine::Ref<ZORMiniGameBase> argMiniGame);
  engine::Ref<ZORMiniGameBase> GetActiveGame() const { return activeGame; }  // missing between games
  bool IsMiniGameActive() const { return static_cast<bool>(activeGame); }

  // Places on the table, as its own camera sees them. A game hears of them while nothing lies over its screen.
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
