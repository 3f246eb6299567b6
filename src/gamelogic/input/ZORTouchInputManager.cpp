#include "gamelogic/input/ZORTouchInputManager.h"

#include <algorithm>

#include "app/ZORGameManagerBase.h"
#include "app/ZORLoadingScreenController.h"
#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "engine/core/Clock.h"
#include "engine/device/Input.h"
#include "engine/render/Camera.h"
#include "events/core/ZAVIDealEventManager.h"
#include "events/minigames/ZORMiniGameManager.h"
#include "events/travel/ZORTravelSouvenirEventsManager.h"
#include "foundation/RectExtensions.h"
#include "foundation/TransformExtensions.h"
#include "foundation/ZORAvailable.h"
#include "foundation/ZORUtil.h"
#include "gamelogic/ZORGameLogic.h"
#include "services/ads/ZORAdManager.h"
#include "tween/ZORPositionTweener.h"
#include "ui/game/header/ZORHeaderController.h"
#include "ui/manager/ZAVUIManager.h"

namespace ZOR {
namespace {

std::vector<engine::Ref<ZORCardStack>> AllStacks() {
  return ZORGameManagerBase::instance()->GetAllStacksArray();
}

glm::vec3 ToWorld(glm::vec2 screenCoords) {
  return ZORGameManagerBase::instance()->gameCamera->ScreenToWorldPoint({screenCoords, 0.0f});
}

bool IsBlockedByUI(glm::vec2 screenCoords) {
  return ZAVUIManager::instance()->IsScreenPointBlockedByUI(screenCoords);
}

// Returns where a card of the group will lie on the destination stack. If the group comes from this stack, its own
// cards aren't counted.
glm::vec3 GetDestPositionForCard(const ZORTouchCardGroup& group, const ZORCardStack& destination, size_t place) {
  size_t numBelow = destination.cards().size();
  if (group.sourceStack() == &destination) numBelow -= group.cards.size();
  return destination.GetPositionForCardIndex(static_cast<int32_t>(numBelow + place));
}

}  // namespace

void ZORTouchInputManager::Fields(engine::FieldVisitor& fields) {
  engine::Component::Fields(fields);
  fields("cardDragTweeningDuration", cardDragTweeningDuration);
  fields("cardDragTweeningMethod", cardDragTweeningMethod);
}

void ZORTouchInputManager::DoFirstUpdate() {
  wasTouchDownLastFrame = false;
  ZAVUIManager::instance()->DelHandleScreenSizeChanged += {this, &ZORTouchInputManager::CancelTouchingCardGroup};
}

void ZORTouchInputManager::DoUpdate(ZORTimeVals) {
  const auto& touches = engine::Input::touches();
  const auto ads = ZORAdManager::instance();
  bool isDown = false;
  if (!touches.empty()) {
    touchPosition = touches.front().position;
    const engine::TouchPhase phase = touches.front().phase;
    isDown = phase != engine::TouchPhase::Ended && phase != engine::TouchPhase::Canceled &&
             !(ads && ads->ShouldIgnoreInputBelowAd());
    if (phase == engine::TouchPhase::Canceled) {  // the phone has interrupted the touch
      CancelTouchingCardGroup();
      isTouchValid = false;
    }
  }
  const bool wasDown = std::exchange(wasTouchDownLastFrame, isDown);
  if (isDown && !wasDown) TouchStarted(touchPosition);
  if (!isDown && wasDown) TouchEnded(touchPosition);
  if (isDown) {
    TouchHappening(touchPosition);
  } else {
    OnNoTouch();
  }
}

// --- A touch begins ---

void ZORTouchInputManager::TouchStarted(glm::vec2 screenCoords) {
  const glm::vec3 touchWorldPos = ToWorld(screenCoords);
  currTouchStartPos = screenCoords;
  isTouchValid = true;
  isCurrTouchADrag = false;
  touchingCardGroup = {};
  touchingEmptyStack = nullptr;
  if (CanCardsBeTouchedRightNow() && !IsBlockedByUI(screenCoords) &&
      !ZORLoadingScreenController::isLoadingScreenVisible()) {
    PickUpCards(screenCoords, touchWorldPos);
  }
  OnTouchStarted(touchWorldPos);
}

void ZORTouchInputManager::PickUpCards(glm::vec2 screenCoords, glm::vec3 touchWorldPos) {
  currTouchStartCardHit = GetCardHitByTouch(screenCoords, touchWorldPos);
  if (currTouchStartCardHit && currTouchStartCardHit->myStack()) {
    AddValidCardsToCardGroup(touchWorldPos, touchingCardGroup, currTouchStartCardHit);
  }
  if (IsTouchingCardGroup()) {
    isCurrTouchGroupRemovable = touchingCardGroup.sourceStack()->CanRemove(touchingCardGroup.cards);
    isTouchValid = CanCardsBeMoved(touchingCardGroup);
    return;
  }
  const auto stacks = AllStacks();
  const auto touched = std::find_if(stacks.begin(), stacks.end(), [touchWorldPos](const auto& stack) {
    return stack->GetHitRect().Contains(glm::vec2(touchWorldPos));
  });
  if (touched != stacks.end()) touchingEmptyStack = *touched;
}

engine::Ref<ZORCard> ZORTouchInputManager::GetCardHitByTouch(glm::vec2 screenCoords, glm::vec3 touchWorldPos) {
  const auto camera = ZORGameManagerBase::instance()->gameCamera;
  engine::Collider::RaycastAll(camera->ScreenPointToRay(screenCoords), raycastHits);
  std::vector<engine::Ref<ZORCard>> cards = GetAllCardsHit(raycastHits);
  if (cards.empty()) return nullptr;
  std::stable_sort(cards.begin(), cards.end(), [](const auto& a, const auto& b) {
    return a->transform()->position().z < b->transform()->position().z;
  });
  return GetCardHit({touchWorldPos.x, touchWorldPos.y, 0.0f}, cards);
}

std::vector<engine::Ref<ZORCard>> ZORTouchInputManager::GetAllCardsHit(
    const std::vector<engine::RaycastHit>& hits) const {
  std::vector<engine::Ref<ZORCard>> cards;
  for (const engine::RaycastHit& hit : hits) {
    const auto card = hit.collider->GetComponent<ZORCard>();
    if (card && card->IsTouchable()) cards.push_back(card);
  }
  return cards;
}

engine::Ref<ZORCard> ZORTouchInputManager::GetCardHit(glm::vec3, const std::vector<engine::Ref<ZORCard>>& cards) {
  return cards.front();
}

void ZORTouchInputManager::AddValidCardsToCardGroup(glm::vec3, ZORTouchCardGroup& cardGroup,
                                                    engine::Ref<ZORCard> cardTouchRegistered) {
  const auto stack = cardTouchRegistered->myStack();
  if (stack->type == ZORCardStackType::WASTE) {
    cardGroup.cards.push_back(stack->GetTopCard());
  } else {
    const auto& cards = stack->cards();
    cardGroup.cards.assign(cards.begin() + stack->GetCardIndex(cardTouchRegistered), cards.end());
  }
}

bool ZORTouchInputManager::CanCardsBeTouchedRightNow() const {
  return ZORGameLogic::instance()->CanCardsBeTouchedRightNow();
}

bool ZORTouchInputManager::CanToolbarBeToggledRightNow() const {
  const auto header = ZAVUIManager::instance()->inGameHeader;
  const auto miniGames = Available<ZORMiniGameManager>();
  return !(header && header->IsObjectiveHeaderAnimationPlaying()) && !(miniGames && miniGames->IsMiniGameActive());
}

bool ZORTouchInputManager::CanCardsBeMoved(const ZORTouchCardGroup& touchCardGroup) const {
  return std::none_of(touchCardGroup.cards.begin(), touchCardGroup.cards.end(),
                      [](const auto& card) { return card->IsMoving(); });
}

// --- The touch goes on ---

void ZORTouchInputManager::TouchHappening(glm::vec2 screenCoords) {
  const glm::vec3 touchWorldPos = ToWorld(screenCoords);
  if (IsTouchingCardGroup() && isTouchValid) {
    if (IsCurrTouchBecomingADrag(screenCoords)) StartDrag(touchWorldPos);
    if (IsDraggingCardGroup()) {
      touchingCardGroup.MoveDraggedCards(touchWorldPos);
      OnCardsDragMoved(touchWorldPos, touchingCardGroup);
    }
  }
  if (const auto ads = ZORAdManager::instance()) ads->OnTouchCheckCancelAdShowing();
  OnTouch(touchWorldPos);
  lastWorldTouchPos = touchWorldPos;
}

bool ZORTouchInputManager::IsCurrTouchBecomingADrag(glm::vec2 screenCoords) const {
  if (isCurrTouchADrag) return false;
  const glm::vec2 way = screenCoords - currTouchStartPos;
  const float threshold = IsCardDraggingEnabled() ? DRAG_TAP_DIST_THRESHOLD : 2.0f * DRAG_TAP_DIST_THRESHOLD;
  return ZORUtil::GetScreenVectorLengthInches(way.x, way.y) > threshold;
}

void ZORTouchInputManager::StartDrag(glm::vec3 touchWorldPos) {
  if (!IsCardDraggingEnabled() || !isCurrTouchGroupRemovable) {
    touchingCardGroup = {};
    isTouchValid = false;
    return;
  }
  isCurrTouchADrag = true;
  // Uses the finger's position in the last frame, so that the cards catch up with the finger.
  touchingCardGroup.SetDragPositions(lastWorldTouchPos);
  OnCardsDragStarted(touchWorldPos, touchingCardGroup);
  BringCardGroupToFront(touchingCardGroup);
  ClearSelectedCardGroup();
}

void ZORTouchInputManager::OnCardsDragStarted(glm::vec3, const ZORTouchCardGroup& cards) {
  CancelAnimationsOnTouchStart(cards);
  const auto event = Available<ZORTravelSouvenirEventsManager>();
  if (event && event->IsPlayingEventDeal()) event->OnCardsDragStarted(cards);
}

void ZORTouchInputManager::CancelAnimationsOnTouchStart(const ZORTouchCardGroup& cardGroup) {
  for (const auto& card : cardGroup.cards) card->CancelAllAnimations(false, true);
}

void ZORTouchInputManager::BringCardGroupToFront(const ZORTouchCardGroup& cards) {
  ZORGameLogic::instance()->BringCardGroupToFront(cards);
}

// --- The touch ends ---

void ZORTouchInputManager::TouchEnded(glm::vec2 screenCoords) {
  const glm::vec3 touchWorldPos = ToWorld(screenCoords);
  if (!isTouchValid) {
    touchingCardGroup = {};
    OnTouchEndedWhenTouchIsInvalid();
    return;
  }
  if (IsTouchingCardGroup()) {
    TouchEndedOnCards(screenCoords, touchWorldPos);
  } else if (touchingEmptyStack) {
    TouchEndedOnEmptyStack(touchWorldPos);
  } else {
    if (!IsBlockedByUI(currTouchStartPos) && !OnDragEndedOnPlayfield(currTouchStartPos, screenCoords) &&
        !IsBlockedByUI(screenCoords)) {
      OnTouchEndedOnPlayfield(touchWorldPos);
    }
    ClearSelectedCardGroup();
  }
  OnTouchEnded(touchWorldPos);
  isTouchValid = false;
}

void ZORTouchInputManager::TouchEndedOnCards(glm::vec2 screenCoords, glm::vec3 touchWorldPos) {
  // Copies the group, since a move may end the deal and clear touchingCardGroup.
  const ZORTouchCardGroup group = touchingCardGroup;
  if (isCurrTouchADrag) {
    OnCardsDragEnded(touchWorldPos, group);
  } else {
    const auto card = GetCardHitByTouch(screenCoords, touchWorldPos);
    if (IsLegalTouchEnd(card, currTouchStartCardHit)) TapEnded(card, touchWorldPos, group);
  }
  touchingCardGroup = {};
}

void ZORTouchInputManager::TapEnded(engine::Ref<ZORCard> card, glm::vec3 touchWorldPos,
                                    const ZORTouchCardGroup& group) {
  const auto logic = ZORGameLogic::instance();
  const auto event = logic->IsGameInProgress() ? logic->GetEventOfCurrentDeal() : nullptr;
  if (event && event->AttemptOverrideTapToMoveLogic(group)) return ClearSelectedCardGroup();
  const bool canBeDoubled = card && card->sideShown() == ZORCardSide::Front;
  if (PlaysTapAtOnce(*group.sourceStack())) {
    OnCardsTapped(touchWorldPos, group);
    ClearSelectedCardGroup();
  } else if (IsDoubleTap(card) && OnDoubleTapToFoundation(card)) {
    ClearSelectedCardGroup();
  } else if (GetCurrTapToMoveOption() == ZORTapToMoveOption::On) {
    DoTapToMoveOnTouchingCardGroupEnded(touchWorldPos, group);
  }
  if (!canBeDoubled) return;
  lastCardTouched = card;
  lastCardTouchedTime = engine::Clock::time();
}

bool ZORTouchInputManager::PlaysTapAtOnce(const ZORCardStack& stack) const {
  return GetCurrTapToMoveOption() == ZORTapToMoveOption::Auto || stack.type == ZORCardStackType::STOCK;
}

bool ZORTouchInputManager::IsDoubleTap(engine::Ref<ZORCard> card) const {
  return card && card == lastCardTouched && card == card->myStack()->GetTopCard() &&
         engine::Clock::time() - lastCardTouchedTime < DOUBLE_TAP_MAX_INTERVAL;
}

void ZORTouchInputManager::TouchEndedOnEmptyStack(glm::vec3 touchWorldPos) {
  const auto stack = std::exchange(touchingEmptyStack, nullptr);
  if (stack->GetHitRect().Contains(glm::vec2(touchWorldPos))) {
    if (PlaysTapAtOnce(*stack)) {
      OnEmptyStackTapped(touchWorldPos, stack);
    } else if (GetCurrTapToMoveOption() == ZORTapToMoveOption::On && !selectedCardGroup.empty()) {
      OnAttemptMoveSelectedCardGroup(touchWorldPos, selectedCardGroup, stack);
    }
  }
  ClearSelectedCardGroup();
}

bool ZORTouchInputManager::IsLegalTouchEnd(engine::Ref<ZORCard> curTouchedCard,
                                           engine::Ref<ZORCard> startTouchedCard) const {
  return curTouchedCard && curTouchedCard == startTouchedCard;
}

// --- Taps and drops ---

void ZORTouchInputManager::OnCardsTapped(glm::vec3, const ZORTouchCardGroup& cards) {
  const auto source = cards.sourceStack();
  if (!source->CanRemove(cards.cards)) return;
  for (const auto& stack : AllStacks()) {
    if (stack == source || !stack->CanAdd(cards.cards)) continue;
    BringCardGroupToFront(cards);
    MoveCardGroupToDestStack(cards, stack);
    return;
  }
}

void ZORTouchInputManager::OnCardsDragEnded(glm::vec3, const ZORTouchCardGroup& cards) {
  const auto stacks = GetOverlappingCardStacksList(cards);
  const auto taker =
      std::find_if(stacks.begin(), stacks.end(), [&cards](const auto& stack) { return stack->CanAdd(cards.cards); });
  MoveCardGroupToDestStack(cards, taker != stacks.end() ? *taker : cards.sourceStack());
}

std::vector<engine::Ref<ZORCardStack>> ZORTouchInputManager::GetOverlappingCardStacksList(
    const ZORTouchCardGroup& cardGroup) const {
  const engine::Rect rect = cardGroup.GetHitRect();
  const auto source = cardGroup.sourceStack();
  std::vector<std::pair<float, engine::Ref<ZORCardStack>>> found;
  for (const auto& stack : AllStacks()) {
    const float area = RectExtensions::Area(RectExtensions::Intersection(stack->GetHitRect(), rect));
    if (stack != source && area > 0.0f) found.emplace_back(area, stack);
  }
  std::stable_sort(found.begin(), found.end(), [](const auto& a, const auto& b) { return a.first > b.first; });

  std::vector<engine::Ref<ZORCardStack>> stacks;
  for (const auto& [area, stack] : found) stacks.push_back(stack);
  return stacks;
}

void ZORTouchInputManager::MoveCardGroupToDestStack(const ZORTouchCardGroup& cardGroup,
                                                    engine::Ref<ZORCardStack> destStack) {
  for (size_t i = 0; i < cardGroup.cards.size(); ++i) {
    const auto transform = cardGroup.cards[i]->transform();
    const glm::vec3 from = transform->localPosition();
    const glm::vec3 to = GetDestPositionForCard(cardGroup, *destStack, i);
    // The card stays in front of other cards until it has arrived.
    ZORPositionTweener::GetPooledTween(
        from, {to.x, to.y, from.z}, transform, false,
        {.duration = cardDragTweeningDuration,
         .easing = cardDragTweeningMethod,
         .onComplete = {transform, [transform, z = to.z] { TransformExtensions::SetLocalPositionZ(*transform, z); }}})
        ->Start();
  }
  const auto source = cardGroup.sourceStack();
  if (destStack == source || !destStack->CanAdd(cardGroup.cards)) return;
  source->RemoveAlways(cardGroup.cards);
  destStack->AddAlways(cardGroup.cards);
}

bool ZORTouchInputManager::IsTouchingCard(engine::Ref<ZORCard> card) const {
  const auto& cards = touchingCardGroup.cards;
  return std::find(cards.begin(), cards.end(), card) != cards.end();
}

void ZORTouchInputManager::CancelTouchingCardGroup() {
  const ZORTouchCardGroup group = std::exchange(touchingCardGroup, {});
  const auto stack = group.sourceStack();
  if (!isCurrTouchADrag || !stack) return;
  for (size_t i = 0; i < group.cards.size(); ++i) {
    group.cards[i]->transform()->localPosition(GetDestPositionForCard(group, *stack, i));
  }
}

// --- One tap selects cards, the next tap their new stack ---

void ZORTouchInputManager::DoTapToMoveOnTouchingCardGroupEnded(glm::vec3 touchWorldPos,
                                                               const ZORTouchCardGroup& tapped) {
  const ZORTouchCardGroup selected = selectedCardGroup;
  if (!selected.empty() && selected.sourceStack() != tapped.sourceStack()) {
    OnAttemptMoveSelectedCardGroup(touchWorldPos, selected, tapped.sourceStack());
    ClearSelectedCardGroup();
  } else if (!selected.empty() && selected.cards.size() == tapped.cards.size()) {
    ClearSelectedCardGroup();
  } else {
    OnSelectCardGroup(touchWorldPos, tapped);
  }
}

void ZORTouchInputManager::OnSelectCardGroup(glm::vec3, const ZORTouchCardGroup& tapGroup) {
  ClearSelectedCardGroup();
  if (!tapGroup.sourceStack()->CanRemove(tapGroup.cards)) return;
  selectedCardGroup = tapGroup;
  for (const auto& card : selectedCardGroup.cards) card->SetSelected(true);
}

void ZORTouchInputManager::OnAttemptMoveSelectedCardGroup(glm::vec3, const ZORTouchCardGroup& sourceGroup,
                                                          engine::Ref<ZORCardStack> destStack) {
  if (!sourceGroup.sourceStack()->CanRemove(sourceGroup.cards) || !destStack->CanAdd(sourceGroup.cards)) return;
  BringCardGroupToFront(sourceGroup);
  MoveCardGroupToDestStack(sourceGroup, destStack);
}

void ZORTouchInputManager::ClearSelectedCardGroup() {
  for (const auto& card : selectedCardGroup.cards) card->SetSelected(false);
  selectedCardGroup = {};
}

// --- Reports to the game logic ---

void ZORTouchInputManager::OnTouchStarted(glm::vec3 touchWorldCoord) {
  ZORGameLogic::instance()->OnTouchStarted(touchWorldCoord);
}
void ZORTouchInputManager::OnTouch(glm::vec3 touchWorldCoord) {
  ZORGameLogic::instance()->OnTouch(touchWorldCoord);
}
void ZORTouchInputManager::OnTouchEnded(glm::vec3 touchWorldCoord) {
  ZORGameLogic::instance()->OnTouchEnded(touchWorldCoord);
}

}  // namespace ZOR
