#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "app/ZORUserSettings.h"
#include "engine/render/Collider.h"
#include "foundation/ZORSingletonManagerBehaviour.h"
#include "gamelogic/input/ZORTouchCardGroup.h"
#include "tween/ZORTweenerBaseEnums.h"

namespace ZOR {

// Recognises taps and drags on the table. Dragged cards follow the finger. Games override the functions below to decide
// what taps and drops do.
//
// A touch becomes a drag when the finger has moved far enough. World coordinates are those of the table.
class ZORTouchInputManager : public ZORSingletonManagerBehaviour<ZORTouchInputManager> {
 public:
  // A touch becomes a drag after this distance in inches. If cards can't be dragged, the distance is twice as long.
  static constexpr float DRAG_TAP_DIST_THRESHOLD = 0.0920245423913002f;
  static constexpr double DOUBLE_TAP_MAX_INTERVAL = 0.5;

  bool IsTouchingCardGroup() const { return !touchingCardGroup.empty(); }
  bool IsTouchingCard(engine::Ref<ZORCard> card) const;
  bool IsDraggingCardGroup() const { return IsTouchingCardGroup() && isCurrTouchADrag; }
  virtual ZORTapToMoveOption GetCurrTapToMoveOption() const { return ZORTapToMoveOption::Auto; }
  // Puts held cards back to their old places, without an animation.
  virtual void CancelTouchingCardGroup();

  // Returns all stacks under the group, except the group's own stack. The stack with the largest overlap comes first.
  std::vector<engine::Ref<ZORCardStack>> GetOverlappingCardStacksList(const ZORTouchCardGroup& cardGroup) const;
  // Lets the cards fly to a stack, or back to their own one. The stack receives the cards only if CanAdd() allows it.
  void MoveCardGroupToDestStack(const ZORTouchCardGroup& cardGroup, engine::Ref<ZORCardStack> destStack);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // --- What may be touched ---

  virtual bool CanCardsBeTouchedRightNow() const;
  // For games in which a tap on the table hides the toolbar.
  virtual bool CanToolbarBeToggledRightNow() const;
  // If this function returns false, the whole touch is ignored. By default, flying cards can't be moved.
  virtual bool CanCardsBeMoved(const ZORTouchCardGroup& touchCardGroup) const;
  virtual bool IsCardDraggingEnabled() const { return true; }  // always in this game
  // Returns the cards that may be touched, in the order of the hits.
  virtual std::vector<engine::Ref<ZORCard>> GetAllCardsHit(const std::vector<engine::RaycastHit>& hits) const;
  // Chooses which of the cards under the finger the player means. The frontmost card comes first in the list.
  virtual engine::Ref<ZORCard> GetCardHit(glm::vec3 touchWorldCoord, const std::vector<engine::Ref<ZORCard>>& cards);
  virtual void AddValidCardsToCardGroup(glm::vec3 touchWorldCoord, ZORTouchCardGroup& cardGroup,
                                        engine::Ref<ZORCard> cardTouchRegistered);
  // Decides whether a touch is a tap if it began on one card and ended on another.
  virtual bool IsLegalTouchEnd(engine::Ref<ZORCard> curTouchedCard, engine::Ref<ZORCard> startTouchedCard) const;

  // --- Reactions to touches ---

  virtual void OnCardsDragStarted(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards);
  virtual void OnCardsDragMoved(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) {}
  virtual void OnCardsDragEnded(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards);
  virtual void OnCardsTapped(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards);
  virtual void OnEmptyStackTapped(glm::vec3 touchWorldCoord, engine::Ref<ZORCardStack> cardStack) {}
  virtual void OnTouchEndedOnPlayfield(glm::vec3 touchWorldCoord) {}
  // These two functions return whether they have reacted to the touch. Never in this game.
  virtual bool OnDragEndedOnPlayfield(glm::vec2 touchStartScreenCoord, glm::vec2 touchEndScreenCoord) { return false; }
  virtual bool OnDoubleTapToFoundation(engine::Ref<ZORCard> tappedCard) { return false; }
  // For the setting in which the first tap selects cards and the second tap chooses their new stack.
  virtual void OnSelectCardGroup(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& tapGroup);
  virtual void OnAttemptMoveSelectedCardGroup(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& sourceGroup,
                                              engine::Ref<ZORCardStack> destStack);
  virtual void ClearSelectedCardGroup();

  // These functions are called for every touch, no matter what it hits.
  virtual void OnTouchStarted(glm::vec3 touchWorldCoord);
  virtual void OnTouch(glm::vec3 touchWorldCoord);
  virtual void OnTouchEnded(glm::vec3 touchWorldCoord);
  virtual void OnTouchEndedWhenTouchIsInvalid() {}
  virtual void OnNoTouch() {}

  virtual void CancelAnimationsOnTouchStart(const ZORTouchCardGroup& cardGroup);
  virtual void BringCardGroupToFront(const ZORTouchCardGroup& cards);

 private:
  void TouchStarted(glm::vec2 screenCoords);
  void TouchHappening(glm::vec2 screenCoords);
  void TouchEnded(glm::vec2 screenCoords);
  void TouchEndedOnCards(glm::vec2 screenCoords, glm::vec3 touchWorldPos);
  void TouchEndedOnEmptyStack(glm::vec3 touchWorldPos);
  void PickUpCards(glm::vec2 screenCoords, glm::vec3 touchWorldPos);
  void StartDrag(glm::vec3 touchWorldPos);
  void TapEnded(engine::Ref<ZORCard> card, glm::vec3 touchWorldPos, const ZORTouchCardGroup& group);
  bool PlaysTapAtOnce(const ZORCardStack& stack) const;
  bool IsDoubleTap(engine::Ref<ZORCard> card) const;
  void DoTapToMoveOnTouchingCardGroupEnded(glm::vec3 touchWorldPos, const ZORTouchCardGroup& tapped);
  bool IsCurrTouchBecomingADrag(glm::vec2 screenCoords) const;
  engine::Ref<ZORCard> GetCardHitByTouch(glm::vec2 screenCoords, glm::vec3 touchWorldPos);

  // How cards fly when the player lets them go. Set in the scene.
  float cardDragTweeningDuration = 0.15f;
  ZORTweenerBaseTweenEasing cardDragTweeningMethod = ZORTweenerBaseTweenEasing::Linear;

  // touchPosition and currTouchStartPos are in pixels.
  glm::vec2 touchPosition{0.0f};
  glm::vec2 currTouchStartPos{0.0f};
  bool wasTouchDownLastFrame = false;
  bool isTouchValid = false;
  bool isCurrTouchADrag = false;
  bool isCurrTouchGroupRemovable = false;
  glm::vec3 lastWorldTouchPos{0.0f};
  engine::Ref<ZORCard> currTouchStartCardHit;
  ZORTouchCardGroup touchingCardGroup;
  engine::Ref<ZORCardStack> touchingEmptyStack;
  ZORTouchCardGroup selectedCardGroup;
  engine::Ref<ZORCard> lastCardTouched;
  double lastCardTouchedTime = 0.0;
  std::vector<engine::RaycastHit> raycastHits;  // reused, so that touches allocate no memory
};

}  // namespace ZOR
