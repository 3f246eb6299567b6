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

// Turns one finger on the table into taps and drags of cards. It moves the cards with the finger; a game decides what a
// tap or a drop means, by overriding the steps below.
//
// A touch begins, perhaps becomes a drag once the finger has gone far enough, and ends. World positions are those of
// the table.
class ZORTouchInputManager : public ZORSingletonManagerBehaviour<ZORTouchInputManager> {
 public:
  // Inches that the finger moves before it drags; twice that where cards can't be dragged.
  static constexpr float DRAG_TAP_DIST_THRESHOLD = 0.0920245423913002f;
  static constexpr double DOUBLE_TAP_MAX_INTERVAL = 0.5;

  bool IsTouchingCardGroup() const { return !touchingCardGroup.empty(); }
  bool IsTouchingCard(engine::Ref<ZORCard> card) const;
  bool IsDraggingCardGroup() const { return IsTouchingCardGroup() && isCurrTouchADrag; }
  virtual ZORTapToMoveOption GetCurrTapToMoveOption() const { return ZORTapToMoveOption::Auto; }
  // Cards that are held go back to where they came from, at once.
  virtual void CancelTouchingCardGroup();

  // All stacks that the group lies over, the one with the most of it first.
  std::vector<engine::Ref<ZORCardStack>> GetOverlappingCardStacksList(const ZORTouchCardGroup& cardGroup) const;
  // The cards fly there, also back to their own stack. They change stacks when the new one takes them.
  void MoveCardGroupToDestStack(const ZORTouchCardGroup& cardGroup, engine::Ref<ZORCardStack> destStack);

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;
  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // --- What may be touched ---

  virtual bool CanCardsBeTouchedRightNow() const;
  // For a game that hides its toolbar at a tap on the table.
  virtual bool CanToolbarBeToggledRightNow() const;
  // False makes the whole touch invalid. By default, flying cards can't be moved.
  virtual bool CanCardsBeMoved(const ZORTouchCardGroup& touchCardGroup) const;
  virtual bool IsCardDraggingEnabled() const { return true; }
  // Those that may be touched, in the order of the hits.
  virtual std::vector<engine::Ref<ZORCard>> GetAllCardsHit(const std::vector<engine::RaycastHit>& hits) const;
  // Chooses the card that the player means among those under the finger. The frontmost is the first.
  virtual engine::Ref<ZORCard> GetCardHit(glm::vec3 touchWorldCoord, const std::vector<engine::Ref<ZORCard>>& cards);
  virtual void AddValidCardsToCardGroup(glm::vec3 touchWorldCoord, ZORTouchCardGroup& cardGroup,
                                        engine::Ref<ZORCard> cardTouchRegistered);
  // Whether a touch that ends on one card and began on another is a tap.
  virtual bool IsLegalTouchEnd(engine::Ref<ZORCard> curTouchedCard, engine::Ref<ZORCard> startTouchedCard) const;

  // --- What becomes of it ---

  virtual void OnCardsDragStarted(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards);
  virtual void OnCardsDragMoved(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards) {}
  virtual void OnCardsDragEnded(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards);
  virtual void OnCardsTapped(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& cards);
  virtual void OnEmptyStackTapped(glm::vec3 touchWorldCoord, engine::Ref<ZORCardStack> cardStack) {}
  virtual void OnTouchEndedOnPlayfield(glm::vec3 touchWorldCoord) {}
  // True when the game did something with it.
  virtual bool OnDragEndedOnPlayfield(glm::vec2 touchStartScreenCoord, glm::vec2 touchEndScreenCoord) { return false; }
  virtual bool OnDoubleTapToFoundation(engine::Ref<ZORCard> tappedCard) { return false; }
  // Where a first tap selects cards and a second one says where they go.
  virtual void OnSelectCardGroup(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& tapGroup);
  virtual void OnAttemptMoveSelectedCardGroup(glm::vec3 touchWorldCoord, const ZORTouchCardGroup& sourceGroup,
                                              engine::Ref<ZORCardStack> destStack);
  virtual void ClearSelectedCardGroup();

  // Every touch, whatever it hits.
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

  // How cards fly when they are let go. Set in the scene.
  float cardDragTweeningDuration = 0.15f;
  ZORTweenerBaseTweenEasing cardDragTweeningMethod = ZORTweenerBaseTweenEasing::Linear;

  glm::vec2 touchPosition{0.0f};  // pixels, like the next one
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
  std::vector<engine::RaycastHit> raycastHits;  // kept, so that touches need no new memory
};

}  // namespace ZOR
