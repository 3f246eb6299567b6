#include "winning/kinds/ZORWinningAnimationHouseOfCards.h"

#include <algorithm>

#include "cards/ZORCard.h"
#include "engine/core/Format.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr glm::vec3 FORWARD_TILT(-22.5f, 0.0f, 0.0f);
constexpr glm::vec3 LYING(90.0f, 0.0f, -90.0f);
constexpr float TENT_HEIGHT = 0.8660254f;  // in card heights

}  // namespace

ZORWinningAnimationHouseOfCards::ZORWinningAnimationHouseOfCards(engine::Ref<ZORDeck> argDeck, const Rects& rects,
                                                                 const Stage& argStage)
    : ZORWinningAnimationModel3D(argDeck, rects, {}, argStage) {
  const float duration = beginDuration + performanceDuration;
  beginDuration = duration / 3.0f;
  performanceDuration = duration - beginDuration;
  beginType = BeginType::DEAL;
  performanceType = PerformanceType::SPIN;
  tilt = FORWARD_TILT;
}

void ZORWinningAnimationHouseOfCards::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                 const Rects& rects) {
  ZORWinningAnimationModel3D::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  SortCardsBySuit();
  std::reverse(cards.begin(), cards.end());
  MakeHouseOfCards();
}

// Builds the house row by row from the ground. The first cards of the deck form the top.
void ZORWinningAnimationHouseOfCards::MakeHouseOfCards() {
  const float height = cardRect.height, half = 0.5f * BIG_TRIANGLE_SIZE;
  for (int32_t row = 0; row < BIG_TRIANGLE_SIZE; ++row) {
    const int32_t numTents = BIG_TRIANGLE_SIZE - row;
    // The cards before this one are for the rows above.
    size_t card = static_cast<size_t>(3 * numTents * (numTents - 1) / 2);
    const float ground = height * (static_cast<float>(row) * TENT_HEIGHT - half * 2.0f * TENT_HEIGHT / 3.0f);
    for (int32_t tent = 0; tent < numTents; ++tent) {
      const float left = height * (static_cast<float>(row) / 2.0f + static_cast<float>(tent) - half);
      const auto add = [&](const char* name, float x, float y, glm::vec3 turn) {
        AddDestination(engine::Format("Row{0}Col{1}{2}", row, tent, name), cards[card++],
                       {left + x * height, ground + y * TENT_HEIGHT * height, 0.0f})
            .rotation = engine::FromEuler(turn);
      };
      add("Left", 0.25f, 0.5f, {30.0f, 90.0f, 0.0f});
      add("Right", 0.75f, 0.5f, {30.0f, -90.0f, 0.0f});
      add("Bottom", 0.5f, 0.0f, LYING);
    }
  }
}

void ZORWinningAnimationHouseOfCards::BeginAnimation() {
  for (const auto& destination : cardDestinations) {
    const engine::Ref<engine::Transform> card = destination->card->transform();
    card->localPosition(glm::vec3(0.0f));
    card->position(card->position() + glm::vec3(0.0f, playfieldRect.height, 0.0f));
    const float turn = destination == cardDestinations.back() ? 1080.0f : 540.0f;
    card->localEulerAngles({turn, 0.0f, turn});
  }
  ZORWinningAnimationModel3D::BeginAnimation();
  containerObject->localRotation(engine::FromEuler(glm::vec3(0.0f)));
  ResetSpinSpeeds(OVERRIDE_SPIN_SPEED);
}

void ZORWinningAnimationHouseOfCards::DoPerformanceAnimation() {
  ZORWinningAnimationModel3D::DoPerformanceAnimation();
  performanceSpinSpeed = OVERRIDE_SPIN_SPEED;
}

}  // namespace ZOR
