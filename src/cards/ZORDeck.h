#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "cards/ZORCard.h"
#include "engine/scene/Component.h"
#include "foundation/ZAVIUpdatable.h"

namespace ZOR {

class ZORCardBackDefinition;
class ZORCardDefinition;
class ZORCardFaceDefinition;
class ZORCardLoader;
class ZORCardShadowDefinition;

// All cards of the game, one for each suit and rank. They are made once and every deal uses them again.
class ZORDeck : public engine::Component, public virtual ZAVIUpdatable {
 public:
  using Cards = std::vector<engine::Ref<ZORCard>>;

  static constexpr int32_t NUM_CARDS_IN_STANDARD_DECK = 52;

  // Before the cards are made.
  void Init(engine::Ref<ZORCardLoader> argCardLoader) { cardLoader = argCardLoader; }
  engine::Ref<ZORCardLoader> GetCardLoader() const { return cardLoader; }

  // Makes the cards, unless they are there already. Those of another set are destroyed.
  virtual void RebuildDeck(std::span<const ZORCardSuit> suits, std::span<const ZORCardRank> ranks = ZORCard::allRanks);
  // Gives the cards that are there other suits, for games with fewer of them.
  void RepurposeCardsInTheDeckToNewSuits(std::span<const ZORCardSuit> suits,
                                         std::span<const ZORCardRank> ranks = ZORCard::allRanks);

  // Suit by suit, from Ace to King.
  const Cards& myCards() const { return _myCards; }
  engine::Ref<ZORCard> GetCard(ZORCardRank rank, ZORCardSuit suit) const;  // missing when there is none

  // In the order of a standard deck: Spades, Diamonds, Clubs, Hearts, each from Ace to King.
  static int32_t GetCardIndexForStandardDeck(ZORCardRank rank, ZORCardSuit suit);
  // 52 places in that order. Where the deck has no such card, another of its rank stands in, of its colour if there is
  // one; a place can stay empty.
  Cards GetModelDeck();

  // For callers that place one card after another: each is taken out of a working copy of the deck.
  void ResetInitializingCardMapping() { myInitializingCardMapping = _myCards; }
  engine::Ref<ZORCard> GetCardFromInitializingCardMapping(ZORCardRank rank, ZORCardSuit suit);
  engine::Ref<ZORCard> GetCardFromInitializingCardMappingByRank(ZORCardRank rank);
  // Of the other suit of the same colour.
  engine::Ref<ZORCard> GetCardFromInitializingCardMappingWithSameSuitColor(ZORCardSuit cardSuit, ZORCardRank cardRank);

  // The height is that of a card at scale 1; a ratio of 0 or less is the picture's own.
  void ChangeCardFace(const ZORCardFaceDefinition& argFaceDefinition, float argWidthHeightRatio, float argHeight);
  void ChangeCardBack(const ZORCardBackDefinition& argBackDefinition, float argWidthHeightRatio, float argHeight);
  void ChangeCardShadow(const ZORCardShadowDefinition& argShadowDefinition, float argWidthHeightRatio, float argHeight);

  void SetCardsVisiblity(bool visible);
  // Puts the card objects into the order of the deck.
  void ReorderCardsInHierarchy();

  void DoFirstUpdate() override;
  void DoUpdate(ZORTimeVals timeVals) override;

 protected:
  virtual engine::Ref<ZORCard> CreateCard(ZORCardRank argRank, ZORCardSuit argSuit);

 private:
  void ChangeCardImage(const ZORCardDefinition& argCardDefinition, ZORCardSide cardSide, float argWidthHeightRatio,
                       float argHeight);

  engine::Ref<ZORCardLoader> cardLoader;
  Cards _myCards;
  Cards myInitializingCardMapping;
  std::vector<ZORCardSuit> configuredSuits;
  std::vector<ZORCardRank> configuredRanks;
};

}  // namespace ZOR
