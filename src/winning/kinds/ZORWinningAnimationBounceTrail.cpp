#include "winning/kinds/ZORWinningAnimationBounceTrail.h"

#include <algorithm>
#include <cmath>

#include "cards/ZORCard.h"
#include "cards/ZORDealBase.h"
#include "cards/ZORDeck.h"
#include "engine/core/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "foundation/TransformExtensions.h"
#include "gamelogic/ZORGameLogic.h"
#include "winning/kinds/FrameSteps.h"
#include "winning/kinds/ZORWinningAnimationBounceTrailCamera.h"

namespace ZOR {
namespace {

constexpr float CARD_Z_OFFSET = 0.01f;
constexpr float BOUNCE_DECAY_Y_VELOCITY = 0.8f;
// As fractions of the screen's height.
constexpr float GRAVITY_HEIGHT_MODIFIER = 3.0f;
constexpr float MIN_VELOCITY_HEIGHT_MODIFIER = 0.25f;
constexpr float MAX_VELOCITY_HEIGHT_MODIFIER = 0.5f;
constexpr float SPLIT_MIN_VELOCITY_HEIGHT_MODIFIER = 0.5f;
constexpr float SPLIT_MAX_VELOCITY_HEIGHT_MODIFIER = 1.0f;
// MAX_VELOCITY_X_MODIFIER is a fraction of the distance to the screen's side. The other two are fractions of the
// screen's width.
constexpr float MAX_VELOCITY_X_MODIFIER = 5.0f / 6.0f;
constexpr float MIN_SPEED_X = 1.0f / 6.0f;
constexpr float MIN_ROOM_X = 1.0f / 8.0f;

}  // namespace

ZORWinningAnimationBounceTrail::ZORWinningAnimationBounceTrail(BounceTrailMode mode,
                                                               engine::Ref<engine::SceneObject> argCameraTemplate,
                                                               engine::Ref<ZORDeck> argDeck, const Rects& rects)
    : ZORWinningAnimationBase(argDeck, rects), curMode(mode), cameraTemplate(argCameraTemplate) {}

void ZORWinningAnimationBounceTrail::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                const Rects& rects) {
  ZORWinningAnimationBase::Initialize(foundations, argDeck, rects);
  cards = deck->GetModelDeck();
  foundationPiles = CardPile::Of(foundations);
}

void ZORWinningAnimationBounceTrail::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  const auto tracker = cameraTemplate ? cameraTemplate->GetComponent<ZORWinningAnimationBounceTrailCamera>() : nullptr;
  if (!tracker) return Cleanup(true);
  isRunning(true);
  FlipAllCardsToFront();
  ResetAllCardsScaleToNormal();
  BuildPiles();
  instantiatedCameraComp = engine::Instantiate(tracker, deck->transform()->parent());
  instantiatedCameraComp->Initialize(TIME_BETWEEN_SNAPSHOTS);
  StartAnimationTimer(GetDuration());
}

// Lays the cards on piles. The Kings of all piles will leave first.
void ZORWinningAnimationBounceTrail::BuildPiles() {
  const auto deal = ZORGameLogic::instance()->currDealBase();
  const bool hasOwnPiles = !foundationPiles.empty() && !isDisplayingPreview() && !(deal && deal->IsEventDeal());
  originStacks =
      hasOwnPiles ? foundationPiles : CardPile::InsteadOfFoundations(cards, {playfieldRect, screenRect, cardRect});
  if (curMode == BounceTrailMode::SPLIT && originStacks.size() % 2 == 0) GatherPiles();

  waiting.clear();
  size_t highest = 0;
  for (const CardPile& pile : originStacks) highest = std::max(highest, pile.cards.size());
  for (size_t k = 0; k < highest; ++k) {
    for (auto pile = originStacks.rbegin(); pile != originStacks.rend(); ++pile) {
      if (k >= pile->cards.size()) continue;
      pile->cards[k]->transform()->position(glm::vec3(pile->position, -CARD_Z_OFFSET * static_cast<float>(k + 1)));
      waiting.push_back(pile->cards[k]);
    }
  }
  numCardsPopped = 0;
  timeUntilNextPop = 0.0f;
  opacity = 1.0f;
  isLeaving = false;
  activeProjectiles.clear();
}

// Moves the piles to the middle of the screen, in pairs to its left and right.
void ZORWinningAnimationBounceTrail::GatherPiles() {
  const glm::vec2 card = cardRect.size();
  const auto numPairs = static_cast<float>(originStacks.size() / 2);
  for (size_t i = 0; i < originStacks.size(); ++i) {
    const auto pair = static_cast<float>(i / 2);
    const float x = card.x / 2.0f * (1.0f + pair);
    originStacks[i].position =
        screenRect.center() + glm::vec2(i % 2 == 0 ? x : -x, card.y * (1.0f - numPairs) / 2.0f + pair * card.y);
  }
}

void ZORWinningAnimationBounceTrail::DoUpdate(ZORTimeVals timeVals) {
  if (!isRunning()) return;
  const float seconds = timeVals.deltaGameTime();
  for (Projectile& projectile : activeProjectiles) {
    InFrameSteps(seconds, [&](float step) { MoveProjectile(projectile, step); });
    if (!HasLeft(projectile)) continue;
    instantiatedCameraComp->RemoveItem(projectile.targetCard);
    projectile.targetCard->SetVisibility(false);
  }
  std::erase_if(activeProjectiles, [this](const Projectile& projectile) { return HasLeft(projectile); });
  PopCards(seconds);
  if (isLeaving) Fade(seconds);
  if (opacity <= 0.0f || (waiting.empty() && activeProjectiles.empty())) Cleanup(true);
}

// Fades out the cards and their trails. They fill most of the screen, which would otherwise be empty from one frame to
// the next.
void ZORWinningAnimationBounceTrail::Fade(float seconds) {
  opacity -= seconds / FADE_SECONDS;
  const engine::Color color(1.0f, 1.0f, 1.0f, std::max(opacity, 0.0f));
  instantiatedCameraComp->color(color);
  for (const engine::Ref<ZORCard>& card : deck->myCards()) card->SetVertexColor(color);
}

void ZORWinningAnimationBounceTrail::CancelSequence(bool argPerformCallback, bool argImmediate) {
  isLeaving = isRunning() && argPerformCallback && !argImmediate;
  if (!isLeaving) Cleanup(argPerformCallback);
}

void ZORWinningAnimationBounceTrail::MoveProjectile(Projectile& projectile, float seconds) const {
  glm::vec2& velocity = projectile.velocity;
  velocity.y -= GRAVITY_HEIGHT_MODIFIER * screenRect.height * seconds;
  engine::Transform& card = *projectile.targetCard->transform();
  glm::vec3 place = card.position() + glm::vec3(velocity * seconds, 0.0f);
  const float floor = screenRect.y + cardRect.height / 2.0f;
  if (place.y < floor) {
    place.y = floor;
    velocity.y *= -BOUNCE_DECAY_Y_VELOCITY;
  }
  card.position(place);
}

bool ZORWinningAnimationBounceTrail::HasLeft(const Projectile& projectile) const {
  const float x = projectile.targetCard->transform()->position().x;
  return x < screenRect.x - cardRect.width / 2.0f || x > screenRect.xMax() + cardRect.width / 2.0f;
}

void ZORWinningAnimationBounceTrail::PopCards(float seconds) {
  timeUntilNextPop -= seconds;
  while (timeUntilNextPop <= 0.0f && !waiting.empty()) {
    Pop(waiting.back());
    waiting.pop_back();
    timeUntilNextPop += TIME_BETWEEN_PROJECTILES;
  }
}

void ZORWinningAnimationBounceTrail::Pop(engine::Ref<ZORCard> card) {
  const float z = -CARD_Z_OFFSET * static_cast<float>(numCardsPopped++);
  TransformExtensions::SetPositionZ(*card->transform(), z);
  activeProjectiles.push_back({card, TakeOffVelocity(card->transform()->position().x)});
  instantiatedCameraComp->AddTrackingItem(card);
}

// The card always flies to a side that has enough room.
glm::vec2 ZORWinningAnimationBounceTrail::TakeOffVelocity(float x) const {
  engine::Random& random = engine::Random::General();
  const glm::vec2 screen = screenRect.size();
  if (curMode == BounceTrailMode::SPLIT) {
    const float up = random.NextFloat(SPLIT_MIN_VELOCITY_HEIGHT_MODIFIER, SPLIT_MAX_VELOCITY_HEIGHT_MODIFIER);
    return screen * glm::vec2(x < screenRect.center().x ? -MIN_SPEED_X : MIN_SPEED_X, up);
  }
  const float minRoom = MIN_ROOM_X * screen.x;
  float left = (screenRect.x - x) * MAX_VELOCITY_X_MODIFIER, right = (screenRect.xMax() - x) * MAX_VELOCITY_X_MODIFIER;
  if (left > -minRoom) left = minRoom;
  if (right < minRoom) right = -minRoom;
  const float sideways = random.NextFloat(left, right);
  const float down = random.NextFloat(MIN_VELOCITY_HEIGHT_MODIFIER, MAX_VELOCITY_HEIGHT_MODIFIER);
  return {std::copysign(std::max(std::abs(sideways), MIN_SPEED_X * screen.x), sideways), -down * screen.y};
}

void ZORWinningAnimationBounceTrail::Cleanup(bool performCallback) {
  if (instantiatedCameraComp) instantiatedCameraComp->object()->Destroy();
  activeProjectiles.clear();
  waiting.clear();
  cards = deck->myCards();
  ReorderZValues(true);
  ZORWinningAnimationBase::Cleanup(performCallback);
}

}  // namespace ZOR
