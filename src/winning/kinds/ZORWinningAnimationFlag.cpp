#include "winning/kinds/ZORWinningAnimationFlag.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr float WAVE_HEIGHT = 30.0f;  // in pixels of a phone; larger screens get higher waves
constexpr float WAVE_SPEED = 30.0f;   // in radians per second, for a wave as long as the playfield
constexpr float WAVE_COLUMNS = 3.0f;

}  // namespace

ZORWinningAnimationFlag::ZORWinningAnimationFlag(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  isLaidOutInPlace = true;
}

void ZORWinningAnimationFlag::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                         const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  spaceBetweenColumns = (playfieldRect.width - cardRect.width) / (FLAG_COL_COUNT - 1);
  const glm::vec2 first(playfieldRect.x + cardRect.width / 2.0f,
                        playfieldRect.center().y + (FLAG_ROW_COUNT - 1) / 2.0f * cardRect.height);
  for (int32_t row = 0; row < FLAG_ROW_COUNT; ++row) {
    for (int32_t column = 0; column < FLAG_COL_COUNT; ++column) {
      AddDestination(engine::Format("Row{0}Col{1}", row, column), cards[cardDestinations.size()],
                     {first.x + spaceBetweenColumns * static_cast<float>(column),
                      first.y - cardRect.height * static_cast<float>(row), 0.0f});
    }
  }
}

// The wave enters from the left and goes on for as long as the flag is shown.
void ZORWinningAnimationFlag::DoPerformanceUpdate(float, float elapsedPerformanceTime) {
  const float waveLength = WAVE_COLUMNS * spaceBetweenColumns;
  const float reach = waveLength * WAVE_SPEED / playfieldRect.width * elapsedPerformanceTime;
  for (const auto& destination : cardDestinations) {
    const float phase = reach + (playfieldRect.x + cardRect.width / 2.0f - destination->position.x) / waveLength;
    if (phase <= 0.0f) continue;
    const glm::vec3 wave(0.0f, PhonePixels(WAVE_HEIGHT) * std::sin(phase), 0.0f);
    destination->destination->localPosition(destination->position + wave);
  }
}

ZORWinningAnimationFlag::Tween ZORWinningAnimationFlag::MoveCardToEndPosition(Destination& cardDestination) {
  const bool isEvenRow = cardDestination.index / FLAG_COL_COUNT % 2 == 0;
  // The cards also fly past the text of the win, which may stand beside the playfield.
  const float width = std::max(playfieldRect.width, screenRect.width);
  return MoveCardBy(cardDestination, {isEvenRow ? width : -width, 0.0f}, endDuration);
}

}  // namespace ZOR
