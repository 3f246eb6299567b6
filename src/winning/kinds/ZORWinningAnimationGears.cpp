#include "winning/kinds/ZORWinningAnimationGears.h"

#include <algorithm>

#include "cards/ZORDeck.h"
#include "engine/core/Format.h"
#include "engine/scene/Transform.h"

namespace ZOR {

void ZORWinningAnimationGears::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                          const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  gears.clear();
  const size_t gearCount = cards.size() <= ZORDeck::NUM_CARDS_IN_STANDARD_DECK ? 4 : 8;
  const float radius = std::min(playfieldRect.width, playfieldRect.height) / 4.0f;
  for (size_t i = 0; i < gearCount; ++i) {
    const size_t column = i % 2, row = i / 2;
    const glm::vec2 place = radius + 2.0f * radius * glm::vec2(column, row) - playfieldRect.size() / 2.0f;
    gears.push_back({place, (column ^ row % 2) != 0, nullptr});
    for (size_t j = 0; j < CARDS_PER_GEAR; ++j) {
      AddDestination(engine::Format("Card{0}", j), cards[cardDestinations.size()])
          .PlaceAt(Destination::PlaceOnCircle({place, 0.0f}, radius - cardRect.height / 2.0f,
                                              static_cast<float>(j) / CARDS_PER_GEAR * 360.0f));
    }
    // Puts the first card of the gear on top of the others.
    std::rotate(cardDestinations.end() - CARDS_PER_GEAR, cardDestinations.end() - CARDS_PER_GEAR + 1,
                cardDestinations.end());
  }
}

void ZORWinningAnimationGears::BeginAnimation() {
  for (size_t i = 0; i < gears.size(); ++i) {
    gears[i].sceneObject = Gather(engine::Format("Gear{0}", i), glm::vec3(gears[i].position, 0.0f),
                                  std::span(cardDestinations).subspan(i * CARDS_PER_GEAR, CARDS_PER_GEAR));
  }
  ZORWinningAnimationCascade::BeginAnimation();
}

void ZORWinningAnimationGears::DoPerformanceUpdate(float deltaTime, float) {
  const glm::quat turn = engine::FromEuler({0.0f, 0.0f, GEAR_ROTATION_SPEED * deltaTime});
  for (const Gear& gear : gears) {
    gear.sceneObject->localRotation(gear.sceneObject->localRotation() *
                                    (gear.reverseDirection ? glm::conjugate(turn) : turn));
  }
}

ZORWinningAnimationGears::Tween ZORWinningAnimationGears::MoveCardToEndPosition(Destination& cardDestination) {
  const glm::vec2 size = playfieldRect.size();
  const glm::vec2 ways[] = {{0.0f, -size.y}, {size.x, 0.0f}, {-size.x, 0.0f}, {0.0f, size.y}};
  return MoveCardBy(cardDestination, ways[cardDestination.index / CARDS_PER_GEAR % 4], GEAR_LEAVE_TIME,
                    TweenEasing::IOSEaseInOut);
}

}  // namespace ZOR
