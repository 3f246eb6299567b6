#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {
class Material;
}

namespace ZOR {

class ZORCard;
class ZORCardStackBackground;

enum class ZORCardStackType : int32_t {
  DEFAULT,
  TABLEAU,
  WASTE,
  STOCK,
  FOUNDATION,
  PASSING,
  HAND,
  TRICK,
  COLLECTED,
  WILDCARD,
  EXTRA_CARDS
};
constexpr auto NamesOf(ZORCardStackType) {
  using enum ZORCardStackType;
  return engine::Names<ZORCardStackType>({{"DEFAULT", DEFAULT},
                                          {"TABLEAU", TABLEAU},
                                          {"WASTE", WASTE},
                                          {"STOCK", STOCK},
                                          {"FOUNDATION", FOUNDATION},
                                          {"PASSING", PASSING},
                                          {"HAND", HAND},
                                          {"TRICK", TRICK},
                                          {"COLLECTED", COLLECTED},
                                          {"WILDCARD", WILDCARD},
                                          {"EXTRA_CARDS", EXTRA_CARDS}});
}

// A pile of cards at one place of the table. The stack knows the order and the positions of its cards, and decides
// which of them are visible. Derived classes add a game's rules for the cards that may come and go.
class ZORCardStack : public engine::Component {
 public:
  using StackType = ZORCardStackType;
  // Cards that are moved together, the lowest first.
  using Cards = std::vector<engine::Ref<ZORCard>>;

  StackType type = StackType::DEFAULT;

  // All cards of the stack, from the lowest to the top one.
  const Cards& cards() const { return _cards; }
  // The stack's index in ZORPlayfield::allStacks. Moves name their stacks by this index.
  int32_t stackIndex() const { return _stackIndex; }
  void stackIndex(int32_t stackIndex) { _stackIndex = stackIndex; }

  // These functions return null when the stack has no card at that place.
  engine::Ref<ZORCard> operator[](int32_t argIndex) const;
  engine::Ref<ZORCard> GetTopCard() const { return GetCardFromTop(0); }
  engine::Ref<ZORCard> GetBottomCard() const { return (*this)[0]; }
  engine::Ref<ZORCard> GetCardFromTop(int32_t depth) const;

  bool IsEmpty() const { return _cards.empty(); }
  int32_t GetCardIndex(engine::Ref<ZORCard> card) const;  // -1 when the card isn't in the stack
  virtual std::string ToString() const;

  // Derived classes override these for the rules of their game. By default any card may be added and removed.
  virtual bool CanAdd(engine::Ref<ZORCard> card) const;
  virtual bool CanAdd(const Cards& cardGroup) const;
  virtual bool CanRemove(engine::Ref<ZORCard> card) const;
  virtual bool CanRemove(const Cards& cardGroup) const;

  // Puts the card on top, or removes it, whatever the rules say. A card must leave its old stack before it is added to
  // another. Returns whether the stack has changed.
  virtual bool AddAlways(engine::Ref<ZORCard> card, bool handleCardVisibility = true);
  virtual bool RemoveAlways(engine::Ref<ZORCard> card, bool handleCardVisibility = true);
  // Adds or removes one card after the other. Returns true when this worked for all of them.
  virtual bool AddAlways(const Cards& cardGroup);
  virtual bool RemoveAlways(const Cards& cardGroup);
  virtual bool AddIfValid(engine::Ref<ZORCard> card) { return CanAdd(card) && AddAlways(card); }
  virtual bool AddIfValid(const Cards& cardGroup) { return CanAdd(cardGroup) && AddAlways(cardGroup); }
  virtual bool RemoveIfValid(engine::Ref<ZORCard> card) { return CanRemove(card) && RemoveAlways(card); }
  virtual bool RemoveIfValid(const Cards& cardGroup) { return CanRemove(cardGroup) && RemoveAlways(cardGroup); }
  virtual void RemoveAllCards();

  // Returns the card that was moved, or null when the first stack was empty.
  static engine::Ref<ZORCard> TransferTopCardAlways(ZORCardStack& argFromStack, ZORCardStack& argToStack);
  // Moves one card after the other from the top, so their order is reversed.
  static void TransferAllCardsAlways(ZORCardStack& argStack, ZORCardStack& argStackRecipient);

  // Returns a card's place in the same coordinates as the stack's localPosition(). By default all cards lie on the same
  // spot.
  virtual glm::vec3 GetPositionForCardIndex(int32_t indexInStack) const;
  glm::vec3 GetPositionForCard(engine::Ref<ZORCard> card) const { return GetPositionForCardIndex(GetCardIndex(card)); }
  // The rectangle of the world in which a touch hits the stack.
  virtual engine::Rect GetHitRect() const;

  // How many cards are visible, counted from the top.
  virtual int32_t MaxCardShadowStackCount() const { return std::numeric_limits<int32_t>::max(); }
  // Shows the top MaxCardShadowStackCount() cards and hides all cards below them.
  virtual void SetMaxCardsVisible();

  // What is drawn under the cards.
  engine::Ref<ZORCardStackBackground> background();
  void SetBackground(std::shared_ptr<engine::Material> argMaterialToUse, glm::vec2 argBackgroundSize,
                     const engine::Rect& argBackgroundUVRect);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // False when another class shows and hides the cards of this stack.
  virtual bool ControlCardVisibility() const { return true; }  // always in this game

  // Called after each attempt to add or remove a card. The bool says whether the stack has changed. Only
  // HandleCardAdded(card) isn't called after a failed attempt.
  virtual void HandleCardAdded(engine::Ref<ZORCard> cardAdded, bool didAddCard);
  virtual void HandleCardRemoved(engine::Ref<ZORCard> cardRemoved, bool didRemoveCard);
  virtual void HandleCardAdded(engine::Ref<ZORCard> cardAdded) {}
  virtual void HandleCardRemoved(engine::Ref<ZORCard> cardRemoved) {}

 private:
  Cards _cards;
  int32_t _stackIndex = 0;
  engine::Ref<ZORCardStackBackground> _background;
};

}  // namespace ZOR
