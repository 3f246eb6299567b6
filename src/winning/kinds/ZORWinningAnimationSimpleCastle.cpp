#include "winning/kinds/ZORWinningAnimationSimpleCastle.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr float BODY_WIDTH = 2.0f / 3.0f;  // as a part of the battlements' width
constexpr float HOP_HEIGHT = 15.0f;        // in pixels of a phone
constexpr float WAVE_LENGTH = 60.0f;       // in pixels of a phone

}  // namespace

ZORWinningAnimationSimpleCastle::ZORWinningAnimationSimpleCastle(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  isLaidOutInPlace = true;
  performanceDuration = 2.0f;
  endDuration = 2.0f;
}

void ZORWinningAnimationSimpleCastle::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                 const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  MakeCastle();
}

// Builds the castle column by column. Every second column has no battlement, and the castle is narrower below its
// second row.
void ZORWinningAnimationSimpleCastle::MakeCastle() {
  stones.clear();
  const glm::vec2 size = glm::min(playfieldRect.size(), 7.0f * cardRect.size());
  spaceBetweenColumns = (size.x - cardRect.width) / (CASTLE_COL_COUNT - 1);
  const float spaceBetweenRows = (size.y - 3.0f * cardRect.height) / 4.0f;
  const glm::vec2 center = playfieldRect.center();
  auto card = cards.rbegin();
  for (int32_t column = 0; column < CASTLE_COL_COUNT; ++column) {
    const float x = spaceBetweenColumns * static_cast<float>(column - CASTLE_COL_COUNT / 2);
    float y = (size.y - cardRect.height) / 2.0f;
    for (int32_t row = 0; row < CASTLE_ROW_COUNT; ++row) {
      if (row > 0 || column % 2 == 0) {
        AddDestination(engine::Format("Row{0}Col{1}", row, column), *card++,
                       {center.x + (row < 2 ? x : x * BODY_WIDTH), center.y + y, 0.0f});
        stones.push_back({row, column, false});
      }
      y -= row < 2 ? cardRect.height : spaceBetweenRows;
    }
  }
}

void ZORWinningAnimationSimpleCastle::DoPerformanceUpdate(float, float elapsedPerformanceTime) {
  const float reach = playfieldRect.width / PhonePixels(WAVE_LENGTH) * elapsedPerformanceTime;
  const float left = playfieldRect.x + cardRect.width / 2.0f;
  for (size_t i = 0; i < stones.size(); ++i) {
    const Destination& destination = *cardDestinations[i];
    const float phase = reach + (left - destination.position.x) / spaceBetweenColumns;
    if (phase <= 0.0f || stones[i].hasAnimated) continue;
    const float hop = std::sin(std::min(phase, static_cast<float>(M_PI)));
    stones[i].hasAnimated = phase >= static_cast<float>(M_PI);
    destination.destination->localPosition(destination.position + glm::vec3(0.0f, PhonePixels(HOP_HEIGHT) * hop, 0.0f));
  }
}

// The cards leave to both sides, one row after another.
ZORWinningAnimationSimpleCastle::Tween ZORWinningAnimationSimpleCastle::MoveCardToEndPosition(
    Destination& cardDestination) {
  const Stone& stone = stones[cardDestination.index];
  const bool isOdd = (stone.row == 0 && (stone.column + 1) % 3 == 0) != (stone.column % 2 != 0);
  const float way = (isOdd ? -2.0f : 2.0f) * playfieldRect.width;
  return MoveCardBy(cardDestination, {way, 0.0f}, endDuration / 5.0f, TweenEasing::Linear,
                    static_cast<float>(stone.column) * 0.05f + static_cast<float>(stone.row) * 0.2f);
}

}  // namespace ZOR
