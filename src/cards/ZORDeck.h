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

  // Must be called before RebuildDeck makes the cards.
  void Init(engine::Ref<ZORCardLoader> argCardLoader) { cardLoader = argCardLoader; }
  engine::Ref<ZORCardLoader> GetCardLoader() const { return cardLoader; }

  // Makes a card for each suit and rank. Does nothing when the deck has these cards already; other cards are destroyed.
  virtual void RebuildDeck(std::span<const ZORCardSuit> suits, std::span<const ZORCardRank> ranks = ZORCard::allRanks);
  // Gives the existing cards new suits and ranks, for games that use fewer suits.
  void RepurposeCardsInTheDeckToNewSuits(std::span<const ZORCardSuit> suits,
                                         std::span<const ZORCardRank> ranks = ZORCard::allRanks);

  // All cards, suit by suit, each suit from Ace to King.
  const Cards& myCards() const { return _myCards; }
  engine::Ref<ZORCard> GetCard(ZORCardRank rank, ZORCardSuit suit) const;  // missing when the deck has no such card

  // The card's place in a standard deck: Spades, Diamonds, Clubs, Hearts, each from Ace to King.
  static int32_t GetCardIndexForStandardDeck(ZORCardRank rank, ZORCardSuit suit);
  // Returns 52 cards in the order of a standard deck. When the deck lacks a card, another card of the same rank takes
  // its place, of the same colour if possible. When no card of this rank is left, the place is null.
  Cards GetModelDeck();

  // Callers that place one card after another take each card out of a copy of the deck, so that none is used twice.
  // ResetInitializingCardMapping makes a new copy.
  void ResetInitializingCardMapping() { myInitializingCardMapping = _myCards; }
  engine::Ref<ZORCard> GetCardFromInitializingCardMapping(ZORCardRank rank, ZORCardSuit suit);
  engine::Ref<ZORCard> GetCardFromInitializingCardMappingByRank(ZORCardRank rank);
  // Takes the card of this rank in the other suit of the same colour.
  engine::Ref<ZORCard> GetCardFromInitializingCardMappingWithSameSuitColor(ZORCardSuit cardSuit, ZORCardRank cardRank);

  // argHeight is the height of a card at scale 1. With a ratio of 0 or less, the picture keeps its own ratio.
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
