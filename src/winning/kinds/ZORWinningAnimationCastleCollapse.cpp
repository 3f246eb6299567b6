#include "winning/kinds/ZORWinningAnimationCastleCollapse.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {
namespace {

constexpr int32_t CANNONBALL_CARDS = 6;
constexpr float CANNONBALL_RADIUS = 0.1f;
constexpr float CANNONBALL_RECOIL = 200.0f;  // in pixels of a phone, per second; faster on larger screens
constexpr float CANNONBALL_DEPTH = 50.0f;    // how far the cannonball flies behind the castle

}  // namespace

ZORWinningAnimationCastleCollapse::ZORWinningAnimationCastleCollapse(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationSimpleCastle(argDeck, rects) {
  performanceDuration = 4.0f;
  endDuration = 0.5f;
}

void ZORWinningAnimationCastleCollapse::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                   const Rects& rects) {
  ZORWinningAnimationSimpleCastle::Initialize(foundations, argDeck, rects);
  numStones = cardDestinations.size();
  cannonballPosition = {2.0f * playfieldRect.width, -2.0f * playfieldRect.height, 0.0f};
  const glm::vec2 way = playfieldRect.center() - glm::vec2(cannonballPosition);
  cannonballVelocity = way * glm::vec2(8.0f / 420.0f, 2.0f / 60.0f);
  cannonballDrag = -cannonballVelocity / glm::vec2(240.0f, 60.0f);
  for (int32_t i = 0; i < CANNONBALL_CARDS; ++i) {
    AddDestination(engine::Format("CannonballCard{0}", i), cards[static_cast<size_t>(i)])
        .PlaceAt(Destination::PlaceOnCircle(cannonballPosition, CANNONBALL_RADIUS,
                                            static_cast<float>(i) / CANNONBALL_CARDS * 180.0f));
  }
  debris.Initialize(screenRect, cardRect);
}

void ZORWinningAnimationCastleCollapse::BeginAnimation() {
  hasCollided = false;
  debris.Clear();
  cannonballObject = Gather("Cannonball", cannonballPosition, std::span(cardDestinations).subspan(numStones));
  ZORWinningAnimationSimpleCastle::BeginAnimation();
}

void ZORWinningAnimationCastleCollapse::DoPerformanceUpdate(float deltaTime, float) {
  if (hasCollided) return debris.Move(deltaTime);
  InFrameSteps(deltaTime, [this](float step) { MoveCannonball(step); });
}

void ZORWinningAnimationCastleCollapse::MoveCannonball(float seconds) {
  if (hasCollided) return;
  const float frames = ToFrames(seconds);
  cannonballObject->localPosition(cannonballObject->localPosition() + glm::vec3(cannonballVelocity * frames, 0.0f));
  cannonballVelocity += cannonballDrag * frames;
  if (cannonballObject->localPosition().x <= playfieldRect.center().x) Collide();
}

// The cards in the middle of the castle fly off first, and fastest.
void ZORWinningAnimationCastleCollapse::Collide() {
  hasCollided = true;
  cannonballObject->localPosition(cannonballObject->localPosition() + glm::vec3(0.0f, 0.0f, CANNONBALL_DEPTH));
  const float radius = std::max(playfieldRect.width, playfieldRect.height) / 2.0f;
  for (const auto& destination : cardDestinations) {
    const bool isCannonball = destination->index >= numStones;
    const glm::vec2 offset = glm::vec2(destination->position) - playfieldRect.center();
    const float distance = std::clamp(glm::length(offset) / radius, 0.1f, 1.0f);
    const glm::vec2 ways(offset.x < 0.0f ? -1.0f : 1.0f, offset.y < 0.0f ? -1.0f : 1.0f);
    debris.Add({destination,
                isCannonball ? glm::vec2(-PhonePixels(CANNONBALL_RECOIL), 0.0f)
                             : ways * playfieldRect.width / (10.0f * distance),
                isCannonball ? 0.05f : distance / 2.0f});
  }
}

ZORWinningAnimationCastleCollapse::Tween ZORWinningAnimationCastleCollapse::MoveCardToEndPosition(
    Destination& cardDestination) {
  return MoveCardBy(cardDestination, {0.0f, -2.0f * playfieldRect.height}, endDuration / 3.0f);
}

}  // namespace ZOR
