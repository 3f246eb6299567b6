#include "winning/GatherCards.h"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORPositionTweener.h"

namespace ZOR {
namespace {

constexpr float GATHERING_SECONDS = 0.4f;
constexpr float GATHERING_MARGIN = 0.06f;  // of a card
constexpr float GATHERED_DEPTH = 10.0f;

// Where a place between two ends comes to lie when these stand in the middle of a room, drawn together if need be.
float Fit(float place, float low, float high, float roomLow, float roomHigh) {
  const float share = std::min((roomHigh - roomLow) / std::max(high - low, 1.0f), 1.0f);
  return (roomLow + roomHigh) * 0.5f + (place - (low + high) * 0.5f) * share;
}

}  // namespace

std::vector<std::shared_ptr<ZORTweenerBase>> GatherCards(const engine::Rect& room) {
  const auto playfield = ZORGameLogic::instance()->playfieldBase();
  std::vector<engine::Ref<engine::Transform>> cards;
  glm::vec2 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
  for (const engine::Ref<ZORCard>& card : playfield->deck()->myCards()) {
    if (!card->GetVisibility()) continue;
    cards.push_back(card->transform());
    const glm::vec2 place = card->transform()->localPosition();
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  const glm::vec2 inset = playfield->GetCurrentCardRect().size() * (0.5f + GATHERING_MARGIN);
  const glm::vec2 roomLow = room.min() + inset, roomHigh = room.max() - inset;
  std::vector<std::shared_ptr<ZORTweenerBase>> movements;
  for (const engine::Ref<engine::Transform>& card : cards) {
    const glm::vec3 from = card->localPosition();
    // Where they overlap, the corners with the ranks show.
    const glm::vec2 share = (glm::vec2(from) - low) / glm::max(high - low, 1.0f);
    const glm::vec3 to(Fit(from.x, low.x, high.x, roomLow.x, roomHigh.x),
                       Fit(from.y, low.y, high.y, roomLow.y, roomHigh.y), share.y * GATHERED_DEPTH - share.x);
    movements.push_back(ZORPositionTweener::GetPooledTween(
        {from.x, from.y, to.z}, to, card, false,
        {.duration = GATHERING_SECONDS, .easing = ZORTweenerBase::TweenEasing::QuadOut}));
  }
  return movements;
}

}  // namespace ZOR
