#pragma once

#include "gamelogic/input/ZORTouchInputManager.h"

namespace ZOR {

// Decides what taps and drops do in this game. A tap makes the card's best move. If a card can't go where the player
// wants, cards that can be moved wiggle.
class QuarrowInputManager final : public ZORTouchInputManager {
 public:
  static engine::Ref<QuarrowInputManager> gameInstance() { return instance().As<QuarrowInputManager>(); }

  // True only while the game makes the move that a tap has caused.
  bool isNormalTapMoveBeingMade() const { return _isNormalTapMoveBeingMade; }

 protected:
  // Players can also pick up flying cards.
  bool CanCardsBeMoved(const ZORTouchCardGroup&) const override { return true; }
  bool IsLegalTouchEnd(engine::Ref<ZORCard> curTouchedCard, engine::Ref<ZORCard> startTouchedCard) const override;
  engine::Ref<ZORCard> GetCardHit(glm::vec3 touchWorldCoord, const std::vector<engine::Ref<ZORCard>>& cards) override;
  void OnCardsDragStarted(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) override;
  void OnCardsDragEnded(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) override;
  void OnCardsTapped(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) override;
  void OnAttemptMoveSelectedCardGroup(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& sourceGroup,
                                      engine::Ref<ZORCardStack> destStack) override;

 private:
  bool _isNormalTapMoveBeingMade = false;
};

}  // namespace ZOR
