#include "winning/kinds/ZORWinningAnimationSVGPath.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "cards/ZORCard.h"
#include "engine/core/Format.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Transform.h"
#include "tween/ZORBezierPathSVGParser.h"
#include "winning/kinds/ZORWinningAnimationSVGParser.h"

namespace ZOR {
namespace {

constexpr float FractionOf(float number) {
  return number - std::floor(number);
}

}  // namespace

ZORWinningAnimationSVGPath::ZORWinningAnimationSVGPath(engine::Ref<ZORDeck> argDeck, const Rects& rects,
                                                       std::string svg, float laps, bool cardsTurn)
    : ZORWinningAnimationCascade(argDeck, rects),
      text(std::move(svg)),
      stepSpeedFactor(laps),
      cardsAlignWithPath(cardsTurn) {
  beginDuration = 0.0f;
  performanceDuration = PERFORMANCE_TIME;
  endDuration = 0.0f;
  if (auto path = ZORBezierPathSVGParser::CreateBezierPathFromTextAsset(text)) bezierCurvePath = std::move(*path);
}

void ZORWinningAnimationSVGPath::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                            const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations.clear();
  const glm::vec3 cardScale = ZORWinningAnimationSVGParser::ParseCardSize(text, cardRect);
  for (size_t i = 0; i < cards.size(); ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(cards.size());
    AddDestination(engine::Format("Card{0}", i), cards[i], bezierCurvePath.GetPointOnPath(part)).scale = cardScale;
  }
}

// The cards wait beyond the upper left corner of the screen.
void ZORWinningAnimationSVGPath::PositionCardsForBeginning() {
  const glm::vec2 start = GetExitPosition();
  for (const auto& destination : cardDestinations) {
    const engine::Ref<engine::Transform> card = destination->card->transform();
    card->localPosition(glm::vec3(start, card->localPosition().z));
  }
}

void ZORWinningAnimationSVGPath::DoPerformanceAnimation() {
  const float speed = IsCutShort() ? timeLimit() / performanceDuration : 1.0f;
  for (const auto& destination : cardDestinations) {
    const float delay = FADE_OUT_DELAY + FADE_OUT_STAGGER * static_cast<float>(destination->index);
    const auto fade = AnimateToVertexColor(
        destination->card->GetLeftVertexColor(), {1.0f, 1.0f, 1.0f, 0.0f},
        destination->card->cardComponents().filter->sharedMesh(),
        {.duration = FADE_OUT_TIME * speed, .delay = delay * speed, .easing = TweenEasing::IOSEaseInOut});
    if (destination != cardDestinations.back()) continue;
    fade->SetOnTweenCompleted(WhileItLasts([this] { CancelSequence(true, true); }));
  }
}

void ZORWinningAnimationSVGPath::DoPerformanceUpdate(float, float elapsedPerformanceTime) {
  const float lap = FractionOf(stepSpeedFactor * elapsedPerformanceTime / performanceDuration);
  for (const auto& destination : cardDestinations) {
    const float place = static_cast<float>(destination->index) / static_cast<float>(cardDestinations.size());
    const auto [point, tangent] = bezierCurvePath.GetPointAndTanAlongPath(FractionOf(lap + place));
    destination->destination->localPosition({point.x, point.y, destination->position.z});
    if (!cardsAlignWithPath) continue;
    destination->card->transform()->localEulerAngles(
        {0.0f, 0.0f, glm::degrees(std::atan2(tangent.y, tangent.x)) - 90.0f});
  }
}

}  // namespace ZOR
