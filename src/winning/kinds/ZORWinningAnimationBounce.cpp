#include "winning/kinds/ZORWinningAnimationBounce.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "winning/kinds/CardPiles.h"

namespace ZOR {
namespace {

// Speeds per second. Names with X are fractions of the distance to the screen's side, names with HEIGHT are fractions
// of the screen's height.
constexpr float MAX_VELOCITY_X_MODIFIER = 5.0f / 6.0f;
constexpr float MIN_VELOCITY_HEIGHT_MODIFIER = 0.25f;
constexpr float MAX_VELOCITY_HEIGHT_MODIFIER = 5.0f / 6.0f;
constexpr float CARD_Z_OFFSET = 0.01f;
constexpr float END_MOVE_Y_MULTIPLIER = 4.0f;  // in card heights, below the screen

}  // namespace

ZORWinningAnimationBounce::ZORWinningAnimationBounce(engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationCascade(argDeck, rects) {
  autoAdjustCoordScale = false;
  useDestinationZFor2DAnimation = true;
  isLaidOutInPlace = true;
  beginDuration = 0.0f;
  performanceDuration = TOTAL_BOUNCE_ANIM_DURATION;
}

void ZORWinningAnimationBounce::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  LayOutPiles();
  ZORWinningAnimationCascade::StartSequence(std::move(argOnComplete));
}

// Lays the cards on piles. The cards that will leave first lie on top.
void ZORWinningAnimationBounce::LayOutPiles() {
  cardDestinations.clear();
  projectiles.Clear();
  projectiles.Initialize(screenRect, cardRect);
  const std::vector<CardPile> piles =
      CardPile::InsteadOfFoundations(deck->GetModelDeck(), {playfieldRect, screenRect, cardRect});
  engine::Random& random = engine::Random::General();
  for (size_t k = piles.front().cards.size(); k-- > 0;) {
    for (size_t i = 0; i < piles.size(); ++i) {
      const auto number = static_cast<float>(cardDestinations.size());
      const glm::vec2 place = piles[i].position;
      AddDestination(engine::Format("Card[{0}][{1}]", i, k), piles[i].cards[k],
                     glm::vec3(place, CARD_Z_OFFSET * number));
      const float sideways = random.NextFloat(screenRect.x - place.x, screenRect.xMax() - place.x);
      const float down = random.NextFloat(MIN_VELOCITY_HEIGHT_MODIFIER, MAX_VELOCITY_HEIGHT_MODIFIER);
      projectiles.Add({cardDestinations.back(),
                       {sideways * MAX_VELOCITY_X_MODIFIER, -down * screenRect.height},
                       TIME_BETWEEN_PROJECTILES * number});
    }
  }
}

void ZORWinningAnimationBounce::BeginAnimation() {
  for (const auto& destination : cardDestinations) destination->card->transform()->localPosition(glm::vec3(0.0f));
}

void ZORWinningAnimationBounce::DoPerformanceUpdate(float deltaTime, float) {
  projectiles.Move(deltaTime);
}

void ZORWinningAnimationBounce::DoEndAnimation() {
  CancelAllTweeners(false);
  const glm::vec3 from = containerObject->localPosition();
  const float below =
      std::min(screenRect.y - (0.5f + END_MOVE_Y_MULTIPLIER) * cardRect.height, -screenRect.height - cardRect.height);
  AnimateToPosition(from, {from.x, below, from.z}, containerObject,
                    {.duration = endDuration, .easing = TweenEasing::SineOut});
}

}  // namespace ZOR
