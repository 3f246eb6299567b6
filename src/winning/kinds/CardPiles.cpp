#include "winning/kinds/CardPiles.h"

#include "cards/ZORCardStack.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr size_t SUITS = 4;
constexpr size_t CARDS_PER_SUIT = 13;

}  // namespace

std::vector<CardPile> CardPile::Of(const ZORWinningAnimationBase::Foundations& foundations) {
  std::vector<CardPile> piles;
  for (const auto& foundation : foundations)
    piles.push_back({foundation->transform()->position(), foundation->cards()});
  return piles;
}

std::vector<CardPile> CardPile::InsteadOfFoundations(std::span<const engine::Ref<ZORCard>> deck,
                                                     const ZORWinningAnimationRects& rects) {
  const glm::vec2 card = rects.card.size();
  const bool isColumn = rects.screen.width > rects.screen.height;
  std::vector<CardPile> piles;
  for (size_t suit = 0; suit < SUITS; ++suit) {
    const float place = static_cast<float>(suit) - (SUITS - 1) / 2.0f;
    const glm::vec2 position =
        isColumn ? glm::vec2(rects.screen.xMax() - 1.5f * card.x, rects.screen.center().y + place * card.y)
                 : glm::vec2(rects.screen.center().x + place * card.x, rects.playfield.yMax() - card.y);
    const auto cards = deck.subspan(suit * CARDS_PER_SUIT, CARDS_PER_SUIT);
    piles.push_back({position, {cards.begin(), cards.end()}});
  }
  return piles;
}

}  // namespace ZOR
