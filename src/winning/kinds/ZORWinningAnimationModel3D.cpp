#include "winning/kinds/ZORWinningAnimationModel3D.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Scenes.h"
#include "foundation/ZORUtil.h"
#include "tween/ZORVector3Tweener.h"
#include "winning/kinds/ZORWinningAnimationModel3DParser.h"

namespace ZOR {
namespace {

constexpr float MODEL_SIZE = 87.5f;  // size of a sculpture that is read from a file
constexpr float MODEL_FILL = 0.8f;   // part of the playfield that such a sculpture fills
constexpr float FIRST_TURN = 90.0f;
constexpr float USUAL_SPIN = 20.0f;
constexpr float FAST_SPIN = 180.0f;
constexpr float FLY_IN_SPIN = 5.0f;
constexpr float DEAL_CARD_SECONDS = 0.3f;
constexpr float BUILD_UP_CARD_SECONDS = 0.75f;
constexpr float POP_CARD_SECONDS = 0.6f;
constexpr float WAVE_SECONDS = 1.1f;
constexpr float WAVE_HEIGHT = 5.0f;
constexpr float BOUNCE_SECONDS = 2.0f;
constexpr float BOUNCE_HEIGHT = 10.0f;
constexpr float BOUNCE_DELAY = 0.2f;
constexpr float END_DISTANCE = 1.4f;  // how far the cards fly at the end, in sizes of the playfield

constexpr float TWO_PI = ZORTweenerBase::TWO_PI;

// Changes the length of a cycle a little, so that whole cycles fit into the time.
float FitCycle(float cycle, float available) {
  return available / std::max(1.0f, static_cast<float>(engine::RoundHalfEven(available / cycle)));
}

}  // namespace

ZORWinningAnimationModel3D::ZORWinningAnimationModel3D(engine::Ref<ZORDeck> argDeck, const Rects& rects,
                                                       std::string modelText, const Stage& argStage)
    : ZORWinningAnimationCascade(argDeck, rects), text(std::move(modelText)), stage(argStage) {
  autoAdjustCoordScale = text.empty();
  animationIs3D = true;
  beginDuration = 2.0f;
  beginType = ZORUtil::GetRandomEnumValue<BeginType>();
  performanceType = ZORUtil::GetRandomEnumValue<PerformanceType>();
  endType = ZORUtil::GetRandomEnumValue<EndType>();
  if (beginType != BeginType::FLYIN) return;
  performanceType = PerformanceType::SPIN;
  endType = EndType::FLYINALLDIRECTIONS;
  beginDuration = 9.0f;
  performanceDuration = 1.0f;
}

// Sculptures are made for cards of one height. The scale adapts them to the cards on the table.
void ZORWinningAnimationModel3D::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                            const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  if (text.empty()) return;
  cardDestinations = ZORWinningAnimationModel3DParser::ParseModel(text, *deck);
  for (const auto& destination : cardDestinations) destination->scale *= MODEL_3D_CARD_HEIGHT / cardRect.height;
}

// --- The stage ---

void ZORWinningAnimationModel3D::StartSequence(engine::Callback<> argOnComplete) {
  if (isRunning()) return;
  ResetSpinSpeeds(USUAL_SPIN);
  SetUpCameras();
  if (stage.cardShader) SetCardShader(stage.cardShader);
  lowest = glm::vec3(std::numeric_limits<float>::max());
  highest = -lowest;
  const int layer = engine::Layers::FromName(stage.cardLayerName);
  for (const auto& destination : cardDestinations) {
    if (layer >= 0) destination->card->object()->layer(layer);
    lowest = glm::min(lowest, destination->position);
    highest = glm::max(highest, destination->position);
  }
  ZORWinningAnimationCascade::StartSequence(std::move(argOnComplete));
}

// Moves each camera so far from the table that it sees exactly the height of the screen.
void ZORWinningAnimationModel3D::SetUpCameras() {
  if (!stage.cameraTemplate) return;
  cameraRootObject = engine::Instantiate(stage.cameraTemplate, deck->transform()->parent());
  for (const auto& camera : cameraRootObject->GetComponents<engine::Camera>(engine::Scope::Children)) {
    const float farEnd = camera->transform()->position().z + camera->farClipPlane();
    cameraDistance = ZORUtil::CalculateCameraDistance(camera->fieldOfView(), screenRect.height);
    const glm::vec3 place = camera->transform()->localPosition();
    camera->transform()->localPosition({place.x, place.y, -cameraDistance});
    camera->farClipPlane(std::max(camera->farClipPlane(), farEnd - camera->transform()->position().z));
    if (showsBesideCollectionPopup) camera->depth(0.0f);
  }
}

engine::Ref<engine::Camera> ZORWinningAnimationModel3D::GetCamera() const {
  return cameraRootObject ? cameraRootObject->GetComponentInChildren<engine::Camera>() : nullptr;
}

// Changes only the first card's material, since all cards share one.
void ZORWinningAnimationModel3D::SetCardShader(const std::shared_ptr<engine::Shader>& shader) {
  const auto& material = cards.front()->cardComponents().renderer->sharedMaterial();
  originalCardShader = material->shader();
  material->shader(shader);
}

void ZORWinningAnimationModel3D::Cleanup(bool performCallback) {
  if (const auto shader = std::exchange(originalCardShader, nullptr)) {
    cards.front()->cardComponents().renderer->sharedMaterial()->shader(shader);
  }
  ReturnCardsToDeck();
  for (const auto& destination : cardDestinations) destination->card->transform()->localPosition(glm::vec3(0.0f));
  if (cameraRootObject) cameraRootObject->Destroy();
  ZORWinningAnimationCascade::Cleanup(performCallback);
}

void ZORWinningAnimationModel3D::DoUpdate(ZORTimeVals timeVals) {
  ZORWinningAnimationCascade::DoUpdate(timeVals);
  if (isRunning()) ApplySpinSpeed(timeVals);
}

// Turns the sculpture of cards about its own axis, which may be tilted.
void ZORWinningAnimationModel3D::ApplySpinSpeed(ZORTimeVals timeVals) {
  const float turn = -currentSpinSpeed * timeVals.deltaGameTime();
  containerObject->localRotation(containerObject->localRotation() * engine::FromEuler({0.0f, turn, 0.0f}));
}

// --- How it comes ---

void ZORWinningAnimationModel3D::PositionCardsForBeginning() {
  for (const auto& destination : cardDestinations) destination->card->transform()->localPosition(GetFigurePosition());
}

void ZORWinningAnimationModel3D::BeginAnimation() {
  if (!autoAdjustCoordScale) {
    const float side = std::min(playfieldRect.width, playfieldRect.height);
    nodeHierarchy->localScale(glm::vec3(side / MODEL_SIZE * MODEL_FILL));
  }
  nodeHierarchy->localRotation(engine::FromEuler(tilt));
  containerObject->localRotation(engine::FromEuler({0.0f, FIRST_TURN, 0.0f}));
  for (const auto& destination : cardDestinations) destination->card->transform()->localScale(glm::vec3(0.0f));
  switch (beginType) {
    case BeginType::DEAL: {
      ResetSpinSpeeds(USUAL_SPIN / 2.0f);
      const float delay = (beginDuration - DEAL_CARD_SECONDS) / static_cast<float>(cardDestinations.size());
      for (const auto& destination : cardDestinations) {
        AnimateCardToDestination(*destination, DEAL_CARD_SECONDS, delay * static_cast<float>(destination->index));
      }
      return;
    }
    case BeginType::BUILDUP:
      return BuildUp();
    case BeginType::POPINTOEXISTENCE:
      return PopIntoExistence();
    case BeginType::FLYIN:
      return FlyIn();
  }
}

float ZORWinningAnimationModel3D::PartAlong(Axis axis, const Destination& destination) const {
  const float length = highest.*axis - lowest.*axis;
  return length > 0.0f ? (destination.position.*axis - lowest.*axis) / length : 0.0f;
}

// Each card falls into its place and turns over on its way, the lowest place first.
void ZORWinningAnimationModel3D::BuildUp() {
  for (const auto& destination : cardDestinations) {
    const engine::Ref<engine::Transform> card = destination->card->transform();
    card->localPosition(glm::vec3(0.0f));
    card->position(card->position() + glm::vec3(0.0f, playfieldRect.height, 0.0f));
    card->localScale(destination->card->GetNormalScale());
    const bool isLast = destination == cardDestinations.back();
    const float turn = isLast ? 1080.0f : 540.0f;
    const ZORTweenTiming timing{
        .duration = BUILD_UP_CARD_SECONDS,
        .delay = PartAlong(&glm::vec3::y, *destination) * (beginDuration - BUILD_UP_CARD_SECONDS)};
    AnimateToPosition(card->localPosition(), glm::vec3(0.0f), card, timing);
    AnimateToRotation({turn, 0.0f, turn}, glm::vec3(0.0f), card, Turn::AsGiven, timing);
  }
}

void ZORWinningAnimationModel3D::PopIntoExistence() {
  ResetSpinSpeeds(FAST_SPIN / 2.0f);
  for (const auto& destination : cardDestinations) {
    const engine::Ref<engine::Transform> card = destination->card->transform();
    card->localPosition(glm::vec3(0.0f));
    const float part = ZORTweenerBase::IOSEaseIn(PartAlong(&glm::vec3::z, *destination));
    const ZORTweenTiming timing{.duration = POP_CARD_SECONDS, .delay = part * (beginDuration - POP_CARD_SECONDS)};
    AnimateToScale(card->localScale(), destination->card->GetNormalScale(), card, timing);
    AnimateToRotation({360.0f, 360.0f, 0.0f}, glm::vec3(0.0f), card, Turn::AsGiven, timing);
  }
}

// The cards fly past the viewer into the sculpture, the last card first.
void ZORWinningAnimationModel3D::FlyIn() {
  float factor = 1.0f;
  if (HasTimeLimit() && timeLimit() < beginDuration) {
    const float shorter = timeLimit() - performanceDuration - endDuration;
    factor = shorter / std::exchange(beginDuration, shorter);
  }
  ResetSpinSpeeds(FLY_IN_SPIN / factor);
  for (const auto& destination : cardDestinations) {
    const engine::Ref<engine::Transform> card = destination->card->transform();
    const float place = static_cast<float>(destination->index) / 13.0f;
    const ZORTweenTiming timing{.duration = factor * std::clamp(6.0f - place, 0.0f, 6.0f),
                                .delay = factor * std::clamp(3.0f - place, 0.0f, 3.0f),
                                .easing = TweenEasing::IOSEaseOut};
    const auto flight = std::dynamic_pointer_cast<ZORVector3Tweener>(
        AnimateToPosition(card->localPosition(), glm::vec3(0.0f), card, timing));
    // The sculpture has turned since the tween was made, so the tween needs another start.
    flight->onTweenBegan += WhileItLasts([this, card, destination, tween = engine::Ref<ZORVector3Tweener>(flight)] {
      card->localScale(destination->card->GetNormalScale());
      card->localPosition(glm::vec3(0.0f));
      card->position(card->position() - glm::vec3(0.0f, 0.0f, cameraDistance));
      tween->from(card->localPosition());
    });
    AnimateToRotation({360.0f, 360.0f, 0.0f}, glm::vec3(0.0f), card, Turn::AsGiven, timing);
  }
}

// --- What it does ---

void ZORWinningAnimationModel3D::DoPerformanceAnimation() {
  switch (performanceType) {
    case PerformanceType::WAVE:
      performanceSpinSpeed = FAST_SPIN;
      return Wave();
    case PerformanceType::SPIN:
      if (beginType != BeginType::FLYIN) performanceSpinSpeed = USUAL_SPIN;
      return;
    case PerformanceType::FASTSPIN:
      performanceSpinSpeed = FAST_SPIN;
      return;
    case PerformanceType::FASTSPINBOUNCE:
      performanceSpinSpeed = FAST_SPIN;
      return Bounce();
  }
}

void ZORWinningAnimationModel3D::Wave() {
  const float cycle = IsCutShort() ? FitCycle(WAVE_SECONDS, availablePerformanceDuration()) : WAVE_SECONDS;
  for (const auto& destination : cardDestinations) {
    const float delay =
        cycle * PartAlong(&glm::vec3::z, *destination) + PartAlong(&glm::vec3::y, *destination) * 0.25f + 0.2f;
    const auto lift =
        AnimateToPosition(destination->position, destination->position + glm::vec3(0.0f, WAVE_HEIGHT, 0.0f),
                          destination->destination, {.duration = cycle, .delay = delay, .playStyle = PlayStyle::Loop});
    lift->customEaseMethod = {this,
                              [](float part) { return 2.0f * std::clamp(std::sin(TWO_PI * part) - 0.5f, 0.0f, 1.0f); }};
  }
}

// Lets the sculpture of cards hop. While the sculpture turns at full speed, it hops only half as high.
void ZORWinningAnimationModel3D::Bounce() {
  const float cycle = IsCutShort()
                          ? FitCycle(BOUNCE_SECONDS / 2.0f, availablePerformanceDuration() - BOUNCE_DELAY) * 2.0f
                          : BOUNCE_SECONDS;
  const glm::vec3 place = nodeHierarchy->localPosition();
  const auto hops =
      AnimateToPosition(place, place + glm::vec3(0.0f, BOUNCE_HEIGHT * nodeHierarchy->localScale().y, 0.0f),
                        nodeHierarchy, {.duration = cycle, .delay = BOUNCE_DELAY, .playStyle = PlayStyle::Loop});
  hops->customEaseMethod = {this, [this](float part) {
                              const float speed = std::clamp(currentSpinSpeed / performanceSpinSpeed, 0.0f, 1.0f);
                              return std::abs(std::sin(TWO_PI * part)) *
                                     (1.0f - 0.5f * ZORTweenerBase::IOSEaseInOut(speed));
                            }};
}

void ZORWinningAnimationModel3D::DoPerformanceUpdate(float, float elapsedPerformanceTime) {
  const float part = ZORTweenerBase::IOSEaseInOut(std::clamp(elapsedPerformanceTime, 0.0f, 1.0f));
  currentSpinSpeed = glm::mix(beginSpinSpeed, performanceSpinSpeed, std::clamp(part, 0.0f, 1.0f));
}

// --- How it leaves ---

ZORWinningAnimationModel3D::Tween ZORWinningAnimationModel3D::MoveCardToEndPosition(Destination& cardDestination) {
  const engine::Ref<engine::Transform> card = cardDestination.card->transform();
  const glm::vec3 from = card->localPosition(), turn = card->localEulerAngles(), scale = card->localScale();
  const glm::vec2 way = END_DISTANCE * playfieldRect.size();
  ZORTweenTiming timing{.duration = 0.5f, .easing = TweenEasing::IOSEaseInOut};
  glm::vec3 to = from;
  switch (endType) {
    case EndType::VERTICALSPLIT:
      to.x += cardDestination.index % 2 == 0 ? way.x : -way.x;
      break;
    case EndType::FLYINALLDIRECTIONS: {
      const float angle = engine::Random::General().NextFloat(0.0f, TWO_PI);
      to += glm::vec3(std::cos(angle), std::sin(angle), 0.0f) * glm::length(way);
      timing.duration = 1.0f;
      break;
    }
    case EndType::POPOUTOFEXISTENCE:
      timing.duration = 0.75f;
      AnimateToRotation(turn, glm::vec3(0.0f), card, Turn::AsGiven, timing);
      AnimateToScale(scale, glm::vec3(0.0f), card, timing);
      break;
    case EndType::FADEOUT:
      AnimateToVertexColor(cardDestination.card->GetLeftVertexColor(), {1.0f, 1.0f, 1.0f, 0.0f},
                           cardDestination.card->cardComponents().filter->sharedMesh(), timing);
      break;
  }
  return AnimateToPosition(from, to, card, timing);
}

}  // namespace ZOR
