#include "winning/kinds/ZORWinningAnimationSaturn.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <numbers>

#include "engine/core/Format.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr float PI = std::numbers::pi_v<float>;
constexpr float CELLS = 40.0f;  // cards around the planet's equator, before DEFAULT_SPHERE_ACCURACY makes them fewer
constexpr size_t MAX_SPHERE_CARDS = 40;
constexpr size_t MAX_RING_CARDS = 12;
constexpr glm::vec3 TILT(-24.0f, 0.0f, 14.0f);  // without it, the ring would look like a line

}  // namespace

ZORWinningAnimationSaturn::ZORWinningAnimationSaturn(engine::Ref<ZORDeck> argDeck, const Rects& rects,
                                                     const Stage& argStage)
    : ZORWinningAnimationModel3D(argDeck, rects, {}, argStage) {
  beginDuration = 1.0f;
  performanceDuration = 5.5f;
  beginType = BeginType::DEAL;
  performanceType = PerformanceType::SPIN;
  tilt = TILT;
}

void ZORWinningAnimationSaturn::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                           const Rects& rects) {
  ZORWinningAnimationModel3D::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  const float radius = 2.0f * cardRect.width;
  MakeSphere(radius);
  MakeRing(1.5f * radius);
}

// Builds the planet row by row, from the south pole upwards.
void ZORWinningAnimationSaturn::MakeSphere(float radius) {
  const int32_t numRows = static_cast<int32_t>(std::ceil(DEFAULT_SPHERE_ACCURACY * CELLS));
  for (int32_t row = 0; row < numRows; ++row) {
    const float latitude = PI / static_cast<float>(numRows) * static_cast<float>(row) - PI / 2.0f;
    const int32_t numColumns = std::max(1, static_cast<int32_t>(std::cos(latitude) * CELLS * DEFAULT_SPHERE_ACCURACY));
    for (int32_t column = 0; column < numColumns && cardDestinations.size() < MAX_SPHERE_CARDS; ++column) {
      const float longitude = 2.0f * PI * static_cast<float>(column) / static_cast<float>(numColumns);
      const glm::vec3 outward(std::cos(latitude) * std::cos(longitude), std::sin(latitude),
                              std::cos(latitude) * std::sin(longitude));
      AddDestination(engine::Format("Sphere_Row{0}_Col{1}", row, column), cards[cardDestinations.size()],
                     radius * outward)
          .rotation = engine::LookRotation(outward);
    }
  }
}

void ZORWinningAnimationSaturn::MakeRing(float radius) {
  const size_t numCards = std::min(cards.size() - cardDestinations.size(), MAX_RING_CARDS);
  for (size_t i = 0; i < numCards; ++i) {
    const float angle = 360.0f * static_cast<float>(i) / static_cast<float>(numCards);
    AddDestination(engine::Format("Ring_Card{0}", i), cards[cardDestinations.size()],
                   radius * glm::vec3(std::cos(glm::radians(angle)), 0.0f, std::sin(glm::radians(angle))))
        .rotation = engine::FromEuler({90.0f, -angle, 0.0f});
  }
}

}  // namespace ZOR
