#include "winning/kinds/ZORWinningAnimationFans.h"

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr float FIRST_SPREAD = 180.0f;
constexpr float MORE_SPREAD = 60.0f;

}  // namespace

ZORWinningAnimationFans::ZORWinningAnimationFans(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  useDestinationZFor2DAnimation = true;
  isLaidOutInPlace = true;
}

void ZORWinningAnimationFans::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                         const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  for (int32_t fan = 0; fan < FAN_COUNT; ++fan) {
    for (int32_t i = 0; i < FAN_CARD_COUNT; ++i) {
      AddDestination(engine::Format("Fan{0}Card{1}", fan, i), cards[cardDestinations.size()]);
    }
    SpreadFan(fan, FIRST_SPREAD);
  }
}

void ZORWinningAnimationFans::SpreadFan(int32_t fan, float spread) {
  const float inset = cardRect.height;
  const glm::vec3 center(fan % 2 == 0 ? playfieldRect.xMax() - inset : playfieldRect.x + inset,
                         fan < 2 ? playfieldRect.y + inset : playfieldRect.yMax() - inset, 0.0f);
  for (int32_t i = 0; i < FAN_CARD_COUNT; ++i) {
    const int32_t index = fan * FAN_CARD_COUNT + i;
    Destination& destination = *cardDestinations[static_cast<size_t>(index)];
    const float angle = (static_cast<float>(i) / (FAN_CARD_COUNT - 1) - 0.5f) * spread;
    destination.PlaceAt(Destination::PlaceOnCircle(center, cardRect.height / 2.0f, angle));
    destination.position.z = static_cast<float>(index);
    if (!destination.destination) continue;
    destination.destination->localPosition(destination.position);
    destination.destination->localRotation(destination.rotation);
  }
}

// The fans always open all the way, faster under a time limit.
void ZORWinningAnimationFans::DoPerformanceUpdate(float, float elapsedPerformanceTime) {
  const float spread = FIRST_SPREAD + MORE_SPREAD * elapsedPerformanceTime / availablePerformanceDuration();
  for (int32_t fan = 0; fan < FAN_COUNT; ++fan) SpreadFan(fan, spread);
}

}  // namespace ZOR
