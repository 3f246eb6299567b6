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

// A pile of cards at one place of the table. It knows their order and where each lies, which of them are seen, and
// which cards may come and go. A game's own stacks bring its rules. Moving a card there is the game logic's business.
class ZORCardStack : public engine::Component {
 public:
  using StackType = ZORCardStackType;
  // Cards that are moved together, the lowest first.
  using Cards = std::vector<engine::Ref<ZORCard>>;

  StackType type = StackType::DEFAULT;

  // From the lowest to the top one.
  const Cards& cards() const { return _cards; }
  // Its place among the stacks of the playfield, by which moves name it.
  int32_t stackIndex() const { return _stackIndex; }
  void stackIndex(int32_t stackIndex) { _stackIndex = stackIndex; }

  // All of these answer a missing card where there is none.
  engine::Ref<ZORCard> operator[](int32_t argIndex) const;
  engine::Ref<ZORCard> GetTopCard() const { return GetCardFromTop(0); }
  engine::Ref<ZORCard> GetBottomCard() const { return (*this)[0]; }
  engine::Ref<ZORCard> GetCardFromTop(int32_t depth) const;

  bool IsEmpty() const { return _cards.empty(); }
  int32_t GetCardIndex(engine::Ref<ZORCard> card) const;  // -1 when it isn't here
  virtual std::string ToString() const;

  // The rules. Here, a card that isn't in the stack may come and one that is may go.
  virtual bool CanAdd(engine::Ref<ZORCard> card) const;
  virtual bool CanAdd(const Cards& cardGroup) const;
  virtual bool CanRemove(engine::Ref<ZORCard> card) const;
  virtual bool CanRemove(const Cards& cardGroup) const;

  // Whatever the rules say. The card comes on top; it must have left its old stack. False when there is no card or
  // nothing to do.
  virtual bool AddAlways(engine::Ref<ZORCard> card, bool handleCardVisibility = true);
  virtual bool RemoveAlways(engine::Ref<ZORCard> card, bool handleCardVisibility = true);
  // One by one; true when all of them did.
  virtual bool AddAlways(const Cards& cardGroup);
  virtual bool RemoveAlways(const Cards& cardGroup);
  // When the rules allow it.
  virtual bool AddIfValid(engine::Ref<ZORCard> card) { return CanAdd(card) && AddAlways(card); }
  virtual bool AddIfValid(const Cards& cardGroup) { return CanAdd(cardGroup) && AddAlways(cardGroup); }
  virtual bool RemoveIfValid(engine::Ref<ZORCard> card) { return CanRemove(card) && RemoveAlways(card); }
  virtual bool RemoveIfValid(const Cards& cardGroup) { return CanRemove(cardGroup) && RemoveAlways(cardGroup); }
  virtual void RemoveAllCards();

  // Answers the card that went over.
  static engine::Ref<ZORCard> TransferTopCardAlways(ZORCardStack& argFromStack, ZORCardStack& argToStack);
  // One by one from the top, so that their order is turned round.
  static void TransferAllCardsAlways(ZORCardStack& argStack, ZORCardStack& argStackRecipient);

  // Local, like the stack's own. Here all cards lie on one spot.
  virtual glm::vec3 GetPositionForCardIndex(int32_t indexInStack) const;
  glm::vec3 GetPositionForCard(engine::Ref<ZORCard> card) const { return GetPositionForCardIndex(GetCardIndex(card)); }
  // Where a finger meets it, in the world.
  virtual engine::Rect GetHitRect() const;

  // How many cards are seen, from the top.
  virtual int32_t MaxCardShadowStackCount() const { return std::numeric_limits<int32_t>::max(); }
  // Shows these and hides those below.
  virtual void SetMaxCardsVisible();

  // What is drawn under the cards.
  engine::Ref<ZORCardStackBackground> background();
  void SetBackground(std::shared_ptr<engine::Material> argMaterialToUse, glm::vec2 argBackgroundSize,
                     const engine::Rect& argBackgroundUVRect);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  // False: its cards are shown and hidden by others.
  virtual bool ControlCardVisibility() const { return true; }

  // The first two run after each attempt and hear whether it changed anything. HandleCardAdded(card) runs only after a
  // change, HandleCardRemoved(card) always.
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
