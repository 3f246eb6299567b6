#include "winning/kinds/ZORWinningAnimationSimpleParticles.h"

#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "winning/kinds/FrameSteps.h"

namespace ZOR {
namespace {

constexpr float SPARK_SCALE = 0.3f;

float EitherWay(float min, float max) {
  engine::Random& random = engine::Random::General();
  const float strength = random.NextFloat(min, max);
  return random.NextFloat() < 0.5f ? -strength : strength;
}

}  // namespace

ZORWinningAnimationSimpleParticles::ZORWinningAnimationSimpleParticles(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  isLaidOutInPlace = true;
  beginDuration = 1.0f;
  performanceDuration = 3.0f;
  beginCardDuration = 0.3f;
  beginInBetweenCardDelay = 0.02f;
}

void ZORWinningAnimationSimpleParticles::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                    const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  cardParticles.clear();
  engine::Random& random = engine::Random::General();
  for (const engine::Ref<ZORCard>& card : cards) {
    AddDestination(engine::Format("Card{0}", cardDestinations.size()), card, glm::vec3(playfieldRect.center(), 0.0f),
                   SPARK_SCALE);
    const float sideways = EitherWay(0.1f * playfieldRect.width, 0.9f * playfieldRect.width);
    const float upwards = random.NextFloat(0.5f * playfieldRect.height, 2.0f * playfieldRect.height);
    const float spin = EitherWay(90.0f, 360.0f);
    cardParticles.push_back({{sideways, upwards}, spin, random.NextFloat(0.0f, 0.5f)});
  }
}

void ZORWinningAnimationSimpleParticles::DoPerformanceUpdate(float deltaTime, float) {
  for (const auto& destination : cardDestinations) {
    CardParticle& particle = cardParticles[destination->index];
    engine::Transform& node = *destination->destination;
    InFrameSteps(deltaTime, [&](float step) {
      if (particle.delay > 0.0f) {
        particle.delay -= step;
        return;
      }
      particle.velocity.y -= playfieldRect.height * step;
      node.localPosition(node.localPosition() + glm::vec3(particle.velocity * step, 0.0f));
      node.localRotation(node.localRotation() * engine::FromEuler({0.0f, 0.0f, particle.rotationStrength * step}));
    });
  }
}

ZORWinningAnimationSimpleParticles::Tween ZORWinningAnimationSimpleParticles::MoveCardToEndPosition(
    Destination& cardDestination) {
  return MoveCardBy(cardDestination, {0.0f, -1.5f * playfieldRect.height}, endDuration);
}

}  // namespace ZOR
