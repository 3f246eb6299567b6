#include "cards/ZORDeck.h"

#include <algorithm>

#include "cards/atlas/ZORCardDefinition.h"
#include "cards/atlas/ZORCardLoader.h"
#include "engine/core/Format.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORLogger.h"
#include "gamelogic/ZORGameLogic.h"

namespace ZOR {

namespace {

constexpr int32_t kRanks = 13;

std::string NameOfCard(ZORCardRank rank, ZORCardSuit suit) {
  return engine::Format("Card_{0}_Of_{1}", engine::NameOf(rank), engine::NameOf(suit));
}

// Removes the first card that fits from the list and returns it, or a missing one when no card fits.
template <class Fits>
engine::Ref<ZORCard> TakeFirst(ZORDeck::Cards& cards, Fits fits) {
  const auto found = std::find_if(cards.begin(), cards.end(), fits);
  if (found == cards.end()) return nullptr;
  const engine::Ref<ZORCard> card = *found;
  cards.erase(found);
  return card;
}

ZORCardSuit OtherSuitOfSameColor(ZORCardSuit suit) {
  switch (suit) {
    case ZORCardSuit::Spades:
      return ZORCardSuit::Clubs;
    case ZORCardSuit::Clubs:
      return ZORCardSuit::Spades;
    case ZORCardSuit::Diamonds:
      return ZORCardSuit::Hearts;
    case ZORCardSuit::Hearts:
      return ZORCardSuit::Diamonds;
    default:
      return ZORCardSuit::None;
  }
}

}  // namespace

ENGINE_COMPONENT(ZORDeck)

void ZORDeck::RebuildDeck(std::span<const ZORCardSuit> suits, std::span<const ZORCardRank> ranks) {
  const bool isThere = !_myCards.empty() && _myCards.front() && std::ranges::equal(configuredSuits, suits) &&
                       std::ranges::equal(configuredRanks, ranks);
  if (isThere) return;
  for (const engine::Ref<ZORCard>& card : _myCards) {
    if (card) card->object()->Destroy();
  }
  _myCards.clear();
  for (const ZORCardSuit suit : suits) {
    for (const ZORCardRank rank : ranks) _myCards.push_back(CreateCard(rank, suit));
  }
  configuredSuits.assign(suits.begin(), suits.end());
  configuredRanks.assign(ranks.begin(), ranks.end());
}

engine::Ref<ZORCard> ZORDeck::CreateCard(ZORCardRank argRank, ZORCardSuit argSuit) {
  const auto object = engine::SceneObject::Create(NameOfCard(argRank, argSuit), transform());
  const engine::Ref<ZORCard> card = object->AddComponent<ZORCard>();
  card->Init(argRank, argSuit);
  cardLoader->CreateCard(*card);
  return card;
}

void ZORDeck::RepurposeCardsInTheDeckToNewSuits(std::span<const ZORCardSuit> suits,
                                                std::span<const ZORCardRank> ranks) {
  if (std::ranges::equal(configuredSuits, suits) && std::ranges::equal(configuredRanks, ranks)) return;
  if (_myCards.size() < suits.size() * ranks.size()) {
    ZORLogger::LogError("CRITICAL ERROR - RepurposeCardsInTheDeckToNewSuit called without any cards in the deck.");
    return;
  }
  const auto face = ZORGameLogic::instance()->currentCardFace();
  auto card = _myCards.begin();
  for (const ZORCardSuit suit : suits) {
    for (const ZORCardRank rank : ranks) {
      (*card)->SetRankAndSuit(rank, suit);
      (*card)->object()->name(NameOfCard(rank, suit));
      cardLoader->SetCardImage(**card, ZORCardSide::Front, *face, -1.0f, 1.0f);
      ++card;
    }
  }
  configuredSuits.assign(suits.begin(), suits.end());
  configuredRanks.assign(ranks.begin(), ranks.end());
}

engine::Ref<ZORCard> ZORDeck::GetCard(ZORCardRank rank, ZORCardSuit suit) const {
  const auto found = std::ranges::find_if(_myCards, [=](const auto& card) { return card->Equals(rank, suit); });
  return found == _myCards.end() ? nullptr : *found;
}

// --- The standard deck ---

int32_t ZORDeck::GetCardIndexForStandardDeck(ZORCardRank rank, ZORCardSuit suit) {
  return (static_cast<int32_t>(suit) - 1) * kRanks + static_cast<int32_t>(rank) - 1;
}

ZORDeck::Cards ZORDeck::GetModelDeck() {
  ResetInitializingCardMapping();
  Cards model;
  for (int32_t place = 0; place < NUM_CARDS_IN_STANDARD_DECK; ++place) {
    const ZORCardSuit suit{place / kRanks + 1};
    const ZORCardRank rank{place % kRanks + 1};
    engine::Ref<ZORCard> card = GetCardFromInitializingCardMapping(rank, suit);
    if (!card) card = GetCardFromInitializingCardMappingWithSameSuitColor(suit, rank);
    if (!card) card = GetCardFromInitializingCardMappingByRank(rank);
    if (!card) ZORLogger::LogErrorFormat("Deck does not contain a card of {0} rank.", engine::NameOf(rank));
    model.push_back(card);
  }
  return model;
}

engine::Ref<ZORCard> ZORDeck::GetCardFromInitializingCardMapping(ZORCardRank rank, ZORCardSuit suit) {
  return TakeFirst(myInitializingCardMapping, [=](const auto& card) { return card->Equals(rank, suit); });
}

engine::Ref<ZORCard> ZORDeck::GetCardFromInitializingCardMappingByRank(ZORCardRank rank) {
  return TakeFirst(myInitializingCardMapping, [=](const auto& card) { return card->rank() == rank; });
}

engine::Ref<ZORCard> ZORDeck::GetCardFromInitializingCardMappingWithSameSuitColor(ZORCardSuit cardSuit,
                                                                                  ZORCardRank cardRank) {
  return GetCardFromInitializingCardMapping(cardRank, OtherSuitOfSameColor(cardSuit));
}

// --- Looks ---

void ZORDeck::ChangeCardFace(const ZORCardFaceDefinition& argFaceDefinition, float argWidthHeightRatio,
                             float argHeight) {
  ChangeCardImage(argFaceDefinition, ZORCardSide::Front, argWidthHeightRatio, argHeight);
}

void ZORDeck::ChangeCardBack(const ZORCardBackDefinition& argBackDefinition, float argWidthHeightRatio,
                             float argHeight) {
  ChangeCardImage(argBackDefinition, ZORCardSide::Back, argWidthHeightRatio, argHeight);
}

void ZORDeck::ChangeCardImage(const ZORCardDefinition& argCardDefinition, ZORCardSide cardSide,
                              float argWidthHeightRatio, float argHeight) {
  for (const engine::Ref<ZORCard>& card : _myCards) {
    cardLoader->SetCardImage(*card, cardSide, argCardDefinition, argWidthHeightRatio, argHeight);
  }
}

void ZORDeck::ChangeCardShadow(const ZORCardShadowDefinition& argShadowDefinition, float argWidthHeightRatio,
                               float argHeight) {
  cardLoader->UpdateShadowMesh(argShadowDefinition, argWidthHeightRatio, argHeight);
}

void ZORDeck::SetCardsVisiblity(bool visible) {
  for (const engine::Ref<ZORCard>& card : _myCards) card->SetVisibility(visible);
}

void ZORDeck::ReorderCardsInHierarchy() {
  for (const engine::Ref<ZORCard>& card : _myCards) card->transform()->SetAsLastSibling();
}

void ZORDeck::DoFirstUpdate() {
  for (const engine::Ref<ZORCard>& card : _myCards) card->DoFirstUpdate();
}

void ZORDeck::DoUpdate(ZORTimeVals timeVals) {
  for (const engine::Ref<ZORCard>& card : _myCards) card->DoUpdate(timeVals);
}

}  // namespace ZOR
