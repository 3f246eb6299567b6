#include "gamelogic/input/ZORTouchInputManager.h"

namespace ZOR {
bool ZORTouchInputManager::IsTouchingCard(engine::Ref<ZORCard> card) const {
  return {};
}
void ZORTouchInputManager::CancelTouchingCardGroup() {}
std::vector<engine::Ref<ZORCardStack>> ZORTouchInputManager::GetOverlappingCardStacksList(
    const ZORTouchCardGroup& cardGroup) const {
  return {};
}
void ZORTouchInputManager::MoveCardGroupToDestStack(const ZORTouchCardGroup& cardGroup,
                                                    engine::Ref<ZORCardStack> destStack) {}
void ZORTouchInputManager::DoFirstUpdate() {}
void ZORTouchInputManager::DoUpdate(ZORTimeVals timeVals) {}
bool ZORTouchInputManager::CanCardsBeTouchedRightNow() const {
  return {};
}
bool ZORTouchInputManager::CanCardsBeMoved(const ZORTouchCardGroup& touchCardGroup) const {
  return {};
}
engine::Ref<ZORCard> ZORTouchInputManager::GetCardHit(glm::vec3 touchWorldCoord,
                                                      const std::vector<engine::Ref<ZORCard>>& cards) {
  return {};
}
void ZORTouchInputManager::AddValidCardsToCardGroup(glm::vec3 touchWorldCoord, ZORTouchCardGroup& cardGroup,
                                                    engine::Ref<ZORCard> cardTouchRegistered) {}
bool ZORTouchInputManager::IsLegalTouchEnd(engine::Ref<ZORCard> curTouchedCard,
                                           engine::Ref<ZORCard> startTouchedCard) const {
  return {};
}
void ZORTouchInputManager::OnCardsDragStarted(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) {}
void ZORTouchInputManager::OnCardsDragEnded(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) {}
void ZORTouchInputManager::OnCardsTapped(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) {}
void ZORTouchInputManager::OnSelectCardGroup(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& tapGroup) {}
void ZORTouchInputManager::OnAttemptMoveSelectedCardGroup(glm::vec3 touchWorldCoord,
                                                          const ZORTouchCardGroup& sourceGroup,
                                                          engine::Ref<ZORCardStack> destStack) {}
void ZORTouchInputManager::ClearSelectedCardGroup() {}
void ZORTouchInputManager::OnTouchStarted(glm::vec3 touchWorldCoord) {}
void ZORTouchInputManager::OnTouch(glm::vec3 touchWorldCoord) {}
void ZORTouchInputManager::OnTouchEnded(glm::vec3 touchWorldCoord) {}
void ZORTouchInputManager::CancelAnimationsOnTouchStart(const ZORTouchCardGroup& cardGroup) {}
void ZORTouchInputManager::BringCardGroupToFront(const ZORTouchCardGroup& cards) {}
void ZORTouchInputManager::TouchStarted(glm::vec2 screenCoords) {}
void ZORTouchInputManager::TouchHappening(glm::vec2 screenCoords) {}
void ZORTouchInputManager::TouchEnded(glm::vec2 screenCoords) {}
void ZORTouchInputManager::TouchEndedOnCards(glm::vec2 screenCoords, glm::vec3 touchWorldPos) {}
void ZORTouchInputManager::TouchEndedOnEmptyStack(glm::vec3 touchWorldPos) {}
void ZORTouchInputManager::PickUpCards(glm::vec2 screenCoords, glm::vec3 touchWorldPos) {}
void ZORTouchInputManager::DoTapToMoveOnTouchingCardGroupEnded(glm::vec3 touchWorldPos,
                                                               const ZORTouchCardGroup& tapped) {}
bool ZORTouchInputManager::IsCurrTouchBecomingADrag(glm::vec2 screenCoords) const {
  return {};
}
engine::Ref<ZORCard> ZORTouchInputManager::GetCardHitByTouch(glm::vec2 screenCoords, glm::vec3 touchWorldPos) {
  return {};
}
}  // namespace ZOR
