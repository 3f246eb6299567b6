#include "winning/GatherCards.h"

#include <algorithm>
#include <glm/common.hpp>
#include <limits>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "cards/playfield/ZORPlayfield.h"
#include "gamelogic/ZORGameLogic.h"
#include "tween/ZORPositionTweener.h"
#include "tween/ZORScaleTweener.h"

namespace ZOR {
namespace {

constexpr float GATHERING_SECONDS = 0.4f;
constexpr float GATHERING_MARGIN = 0.06f;  // as a fraction of a card's size

}  // namespace

std::vector<std::shared_ptr<ZORTweenerBase>> GatherCards(const engine::Rect& room) {
  const auto playfield = ZORGameLogic::instance()->playfieldBase();
  std::vector<engine::Ref<ZORCard>> cards;
  glm::vec2 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
  for (const engine::Ref<ZORCard>& card : playfield->deck()->myCards()) {
    if (!card->GetVisibility()) continue;
    cards.push_back(card);
    const glm::vec2 place = card->transform()->localPosition();
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  const glm::vec2 needed = high - low + playfield->GetCurrentCardRect().size() * (1.0f + 2.0f * GATHERING_MARGIN);
  const float scale = std::min({room.width / needed.x, room.height / needed.y, 1.0f});
  const glm::vec2 shift = room.center() - (low + high) * 0.5f * scale;
  const ZORTweenTiming timing{.duration = GATHERING_SECONDS, .easing = ZORTweenerBase::TweenEasing::QuadOut};
  std::vector<std::shared_ptr<ZORTweenerBase>> movements;
  for (const engine::Ref<ZORCard>& card : cards) {
    const auto transform = card->transform();
    const glm::vec3 from = transform->localPosition(), to(glm::vec2(from) * scale + shift, from.z);
    movements.push_back(ZORPositionTweener::GetPooledTween(from, to, transform, false, timing));
    movements.push_back(ZORScaleTweener::GetPooledTween(
        transform->localScale(), card->GetNormalScale() * glm::vec3(scale, scale, 1.0f), transform, false, timing));
  }
  return movements;
}

}  // namespace ZOR
