#include "winning/kinds/ZORWinningAnimationCylinder.h"

#include "engine/core/Format.h"
#include "engine/render/Camera.h"
#include "engine/scene/Transform.h"

namespace ZOR {
namespace {

constexpr size_t CARDS_PER_RING = 13;
constexpr size_t RINGS = 4;
constexpr float GAPS = 1.05f;       // from one card to the next, in card widths
constexpr float TO_CAMERA = 0.75f;  // how far the drum moves towards the camera; 1 is the whole way

}  // namespace

ZORWinningAnimationOutsideCylinder::ZORWinningAnimationOutsideCylinder(engine::Ref<ZORDeck> argDeck, const Rects& rects,
                                                                       const Stage& argStage)
    : ZORWinningAnimationModel3D(argDeck, rects, {}, argStage) {
  beginDuration = 1.0f;
  performanceDuration = 5.5f;
  beginType = BeginType::DEAL;
  performanceType = PerformanceType::SPIN;
}

void ZORWinningAnimationOutsideCylinder::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                    const Rects& rects) {
  ZORWinningAnimationModel3D::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  const float radius = CARDS_PER_RING * GAPS * cardRect.width / ZORTweenerBase::TWO_PI;
  for (size_t i = 0; i < RINGS * CARDS_PER_RING; ++i) {
    const size_t column = i % CARDS_PER_RING, ring = RINGS - 1 - i / CARDS_PER_RING;
    const glm::quat turn = engine::FromEuler({0.0f, static_cast<float>(column) * 360.0f / CARDS_PER_RING, 0.0f});
    const float y = (static_cast<float>(ring) - (RINGS - 1) / 2.0f) * cardRect.height;
    AddDestination(engine::Format("Row{0}Col{1}", ring, column), cards[i], turn * glm::vec3(0.0f, y, -radius))
        .rotation = turn;
  }
}

void ZORWinningAnimationInsideCylinder::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                                   const Rects& rects) {
  ZORWinningAnimationOutsideCylinder::Initialize(foundations, argDeck, rects);
  const glm::quat turnedRound = engine::FromEuler({0.0f, 180.0f, 0.0f});
  for (const auto& destination : cardDestinations) destination->rotation = destination->rotation * turnedRound;
}

// The front half of the drum is cut off, or it would hide the inside.
void ZORWinningAnimationInsideCylinder::BeginAnimation() {
  if (const auto camera = GetCamera()) {
    nodeHierarchy->localPosition(camera->transform()->localPosition() * TO_CAMERA +
                                 GetFigurePosition() * (1.0f - TO_CAMERA));
    camera->nearClipPlane(nodeHierarchy->position().z - camera->transform()->position().z);
  }
  ZORWinningAnimationOutsideCylinder::BeginAnimation();
}

}  // namespace ZOR
