#include "winning/kinds/ZORWinningAnimationNestedCircles.h"

#include <glm/geometric.hpp>

#include "cards/ZORCard.h"
#include "engine/core/Format.h"

namespace ZOR {
namespace {

constexpr float LEAVE_SECONDS = 0.75f;
constexpr float GAP = 5.0f;  // in pixels of a phone; wider on larger screens

}  // namespace

ZORWinningAnimationNestedCircles::ZORWinningAnimationNestedCircles(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  useDestinationZFor2DAnimation = true;
  performanceDuration += beginDuration;
  beginDuration = 0.0f;
}

void ZORWinningAnimationNestedCircles::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                  const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  const float gap = PhonePixels(GAP);
  float radius = 0.5f * std::min(playfieldRect.width, playfieldRect.height) + 0.8f * cardRect.height + gap;
  for (size_t circle = 0; circle < CIRCLE_COUNT; ++circle) {
    for (size_t i = 0; i < CARDS_PER_CIRCLE; ++i) {
      const size_t index = cardDestinations.size();
      Destination& destination = AddDestination(engine::Format("Card{0}", i), cards[index]);
      destination.PlaceAt(
          Destination::PlaceOnCircle(glm::vec3(0.0f), radius, static_cast<float>(i) / CARDS_PER_CIRCLE * 360.0f));
      destination.position.z = static_cast<float>(index);
    }
    radius -= cardRect.height + gap;
  }
}

// The cards grow out of the middle.
void ZORWinningAnimationNestedCircles::PositionCardsForBeginning() {
  for (const engine::Ref<ZORCard>& card : cards) {
    card->transform()->localPosition(GetFigurePosition());
    card->transform()->localScale(glm::vec3(0.0f));
    card->SetRotation(engine::FromEuler(glm::vec3(0.0f)));
  }
}

void ZORWinningAnimationNestedCircles::DoPerformanceUpdate(float, float elapsedPerformanceTime) {
  const glm::quat turn = engine::FromEuler({0.0f, 0.0f, CIRCLE_ROTATION_SPEED * elapsedPerformanceTime});
  for (const auto& destination : cardDestinations) {
    const glm::quat own = destination->index < CARDS_PER_CIRCLE ? turn : glm::conjugate(turn);
    destination->destination->localPosition(own * destination->position);
    destination->destination->localRotation(own * destination->rotation);
  }
}

ZORWinningAnimationNestedCircles::Tween ZORWinningAnimationNestedCircles::MoveCardToEndPosition(
    Destination& cardDestination) {
  const float way = glm::length(playfieldRect.size()) / 2.0f;
  const glm::vec2 outward = cardDestination.card->transform()->up();
  return MoveCardBy(cardDestination, outward * way, LEAVE_SECONDS, TweenEasing::IOSEaseInOut);
}

}  // namespace ZOR
