#include "winning/kinds/ZORWinningAnimationSpider.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "cards/ZORCard.h"
#include "cards/ZORCardStack.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr float SPIDER_LEG_RETRACT_SPEED = 0.05f;
constexpr float SPIDER_LEG_RETRACT_STAGGER = 0.01f;
constexpr float SPIDER_LEG_RETRACT_MAX_PATH_LENGTH = 1.0f;
constexpr float SPIDER_LEG_RETRACT_DIFF_PATH_LENGTH = 0.35f;
constexpr float OFFSET_FROM_TOP = 0.4f;  // of the screen's height

// The points of a leg, in widths and heights of a card. Legs with an even index are on the right.
struct LegShape {
  glm::vec2 root;
  glm::vec2 peak;
  glm::vec2 curve;
  glm::vec2 body;
  int32_t retractOrder;
};
constexpr LegShape LEG_SHAPES[ZORWinningAnimationSpider::SPIDER_SUPPORTED_FOUNDATIONS] = {
    {{2.0f, 0.0f}, {-1.0f, -1.5f}, {3.5f, 2.25f}, {0.0f, -2.0f}, 6},
    {{-2.0f, 0.0f}, {1.0f, -1.5f}, {-3.5f, 2.25f}, {0.0f, -2.0f}, 7},
    {{1.5f, -1.0f}, {-1.0f, -1.5f}, {2.75f, 2.0f}, {-0.5f, -1.0f}, 4},
    {{-1.5f, -1.0f}, {1.0f, -1.5f}, {-2.75f, 2.0f}, {0.5f, -1.0f}, 5},
    {{1.0f, -2.0f}, {-1.0f, -1.5f}, {2.0f, 1.75f}, {-1.0f, 0.0f}, 2},
    {{-1.0f, -2.0f}, {1.0f, -1.5f}, {-2.0f, 1.75f}, {0.0f, 0.0f}, 3},
    {{0.5f, -3.0f}, {-0.5f, -1.5f}, {1.5f, 1.25f}, {1.0f, 0.0f}, 0},
    {{-0.5f, -3.0f}, {0.5f, -1.5f}, {-1.5f, 1.25f}, {1.0f, 0.0f}, 1},
};

}  // namespace

void ZORWinningAnimationSpider::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                           const Rects& rects) {
  ZORWinningAnimationBase::Initialize(foundations, argDeck, rects);
  SetUpLegs(foundations);
  const glm::vec2 card = cardRect.size();
  const glm::vec2 top(0.0f, OFFSET_FROM_TOP * screenRect.height);
  for (size_t i = 0; i < spiderLegs.size(); ++i) {
    const LegShape& shape = LEG_SHAPES[i];
    SpiderLeg& leg = spiderLegs[i];
    leg.root = top + shape.root * card;
    leg.body = top + shape.body * card;
    // The curve's points are relative to the leg's root.
    leg.legCurve.emplace(glm::vec3(0.0f), glm::vec3(-shape.peak * card, 0.0f),
                         glm::vec3(shape.curve.x * card.x, -shape.curve.y * card.y, 0.0f));
  }
}

// A complete foundation becomes a leg. The other legs share the remaining cards of the deck.
void ZORWinningAnimationSpider::SetUpLegs(const Foundations& foundations) {
  Cards rest = cards;
  for (size_t i = 0; i < spiderLegs.size(); ++i) {
    spiderLegs[i].cards.clear();
    if (i >= foundations.size() || foundations[i]->cards().size() != NUM_CARDS_IN_SUIT) continue;
    spiderLegs[i].cards = foundations[i]->cards();
    std::erase_if(rest, [&](const auto& card) { return std::ranges::count(spiderLegs[i].cards, card) > 0; });
  }
  auto next = rest.begin();
  for (SpiderLeg& leg : spiderLegs) {
    if (!leg.cards.empty()) continue;
    const auto end = next + std::min<std::ptrdiff_t>(NUM_CARDS_IN_SUIT, rest.end() - next);
    leg.cards.assign(next, end);
    next = end;
  }
}

// At first only two cards of each leg are visible. These cards form the spider's body.
void ZORWinningAnimationSpider::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ZORWinningAnimationBase::StartSequence(std::move(argOnComplete));
  isRunning(true);
  elapsedTime = distanceFromStartingYPosition = 0.0f;
  FlipAllCardsToFront();
  for (const engine::Ref<ZORCard>& card : cards) {
    card->transform()->position({screenRect.xMax() + cardRect.width, 0.0f, 1.0f});
  }
  FormBody(0.0f);
}

void ZORWinningAnimationSpider::DoUpdate(ZORTimeVals timeVals) {
  if (!isRunning()) return;
  if (distanceFromStartingYPosition < -screenRect.height) return CancelSequence(true, true);
  const float seconds = timeVals.deltaGameTime();
  elapsedTime += seconds;
  if (elapsedTime < SPIDER_BODY_FORM_TIME) return FormBody(elapsedTime / SPIDER_BODY_FORM_TIME);
  const float growth = std::min((elapsedTime - SPIDER_BODY_FORM_TIME) / SPIDER_LEG_GROWTH_TIME, 1.0f);
  const bool isWalking = growth == 1.0f;
  if (isWalking) distanceFromStartingYPosition -= screenRect.height * seconds / SPIDER_LEG_WALKING_TIME;
  for (size_t i = 0; i < spiderLegs.size(); ++i) {
    LayOutLeg(i, isWalking ? GetLegPercentage(i, elapsedTime / SPIDER_LEG_WALKING_TIME) : growth);
  }
}

void ZORWinningAnimationSpider::FormBody(float part) {
  for (size_t i = 0; i < spiderLegs.size(); ++i) {
    const SpiderLeg& leg = spiderLegs[i];
    if (leg.cards.size() < 2) continue;
    const float z = -0.1f * static_cast<float>(i) - 1.0f;
    leg.cards[0]->transform()->position(glm::vec3(leg.root * part, z));
    leg.cards[1]->transform()->position(glm::vec3(leg.body * part, z));
  }
}

void ZORWinningAnimationSpider::LayOutLeg(size_t index, float length) {
  const SpiderLeg& leg = spiderLegs[index];
  if (leg.cards.size() < 2) return;
  const glm::vec2 walked(0.0f, distanceFromStartingYPosition);
  const glm::vec2 root = leg.root + walked;
  leg.cards[0]->transform()->position(glm::vec3(root, 0.5f * static_cast<float>(index)));
  leg.cards[1]->transform()->position(glm::vec3(leg.body + walked, 0.6f * static_cast<float>(index)));
  for (size_t i = 2; i < leg.cards.size(); ++i) {
    const float place = static_cast<float>(i - 1) / static_cast<float>(leg.cards.size() - 1) * length;
    const glm::vec2 point = leg.legCurve->GetPointAlongCurve(place), way = leg.legCurve->GetTangentAlongCurve(place);
    leg.cards[i]->transform()->position(glm::vec3(root + point, -0.3f * static_cast<float>(i - 1)));
    const float turn = way.x == 0.0f ? 90.0f : glm::degrees(std::atan(way.y / way.x));
    leg.cards[i]->SetRotation(engine::FromEuler({0.0f, 0.0f, turn + (index % 2 == 0 ? 90.0f : -90.0f)}));
  }
}

// Returns how far the leg is stretched. The legs are pulled in and stretched again one after another, the lowest pair
// first.
float ZORWinningAnimationSpider::GetLegPercentage(size_t leg, float walked) {
  const float time =
      std::max(0.0f, walked - static_cast<float>(LEG_SHAPES[leg].retractOrder) * SPIDER_LEG_RETRACT_STAGGER);
  const float halves = time / SPIDER_LEG_RETRACT_SPEED, part = halves - std::floor(halves);
  const bool isPulledIn = static_cast<int32_t>(halves) % 2 == 0;
  return SPIDER_LEG_RETRACT_MAX_PATH_LENGTH - SPIDER_LEG_RETRACT_DIFF_PATH_LENGTH * (isPulledIn ? part : 1.0f - part);
}

}  // namespace ZOR
