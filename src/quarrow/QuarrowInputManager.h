#pragma once

#include "gamelogic/input/ZORTouchInputManager.h"

namespace ZOR {

// What a tap and a drop mean in this game. A tap plays the card's best move. A card that can't go where the player
// wants it makes those wiggle that could.
class QuarrowInputManager final : public ZORTouchInputManager {
 public:
  static engine::Ref<QuarrowInputManager> gameInstance() { return instance().As<QuarrowInputManager>(); }

  // Only while the move of a tap is being made.
  bool isNormalTapMoveBeingMade() const { return _isNormalTapMoveBeingMade; }

 protected:
  // A flying card may be picked up, too.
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
