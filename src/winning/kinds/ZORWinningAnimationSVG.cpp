#include "winning/kinds/ZORWinningAnimationSVG.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <limits>

#include "cards/ZORCard.h"
#include "cards/ZORDeck.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "foundation/ZORUtil.h"

namespace ZOR {
namespace {

constexpr float THROB_SECONDS = 1.25f;
constexpr float THROB_SCALE = 1.225f;
constexpr float WAVE_SECONDS = 0.8f;  // for each card
constexpr float WAVE_SCALE = 1.5f;
constexpr float SWINGS = 3.0f;
constexpr float SPIRAL_TURN = 30.0f;    // radians in a whole performance
constexpr float TRAVEL_SPEED = 400.0f;  // in pixels of a phone, per second
constexpr float HALF_TILTS = 4.0f;
constexpr float TILT_DEGREES = 10.0f;
constexpr float REASSEMBLE_PART = 0.8f;        // part of the performance in which cards find their places
constexpr float SHORT_REASSEMBLE_PART = 0.5f;  // the same part under a time limit
constexpr float END_DISTANCE = 1.4f;           // how far the cards fly at the end, in sizes of the playfield
constexpr float END_MARGIN = 0.05f;            // seconds between the arrival of the last card and the end
constexpr float RAIN_DELAY = 0.4f;

bool FlipACoin() {
  return engine::Random::General().NextFloat() < 0.5f;
}

}  // namespace

ZORWinningAnimationSVG::ZORWinningAnimationSVG(engine::Ref<ZORDeck> argDeck, const Rects& rects, std::string svg,
                                               Reading svgReading)
    : ZORWinningAnimationCascade(argDeck, rects), text(std::move(svg)), reading(svgReading) {
  RandomizePresentationTypes();
}

void ZORWinningAnimationSVG::RandomizePresentationTypes() {
  beginType = ZORUtil::GetRandomEnumValue<BeginType>();
  performanceType = ZORUtil::GetRandomEnumValue<PerformanceType>();
  endType = ZORUtil::GetRandomEnumValue<EndType>();
  waveScanType = ZORUtil::GetRandomEnumValue<WaveScanType>();
  for (bool* choice : {&reverseWaveScan, &flipOrientation, &spiralClockwise, &travelMovingLeft, &travelMovingUp}) {
    *choice = FlipACoin();
  }
}

// The shape is read only here, since it depends on the size of the cards, which may have changed since the deal began.
void ZORWinningAnimationSVG::Initialize(const Foundations& foundations, engine::Ref<ZORDeck> argDeck,
                                        const Rects& rects) {
  ZORWinningAnimationCascade::Initialize(foundations, argDeck, rects);
  cardDestinations = ZORWinningAnimationSVGParser::ParseShape(text, *deck, cardRect, reading);
}

std::string ZORWinningAnimationSVG::GetAdditionalDescription() const {
  return engine::Format("(beginType={0},performType={1},endType={2},waveType={3})", engine::NameOf(beginType),
                        engine::NameOf(performanceType), engine::NameOf(endType), engine::NameOf(waveScanType));
}

void ZORWinningAnimationSVG::CancelSequence(bool argPerformCallback, bool argImmediate) {
  for (const engine::Ref<ZORTimerBase>& timer : std::exchange(waveTimers, {})) {
    if (timer) timer->Stop();
  }
  ZORWinningAnimationCascade::CancelSequence(argPerformCallback, argImmediate);
}

// --- How it comes ---

void ZORWinningAnimationSVG::PositionCardsForBeginning() {
  glm::vec2 largest(1.0f);
  for (const auto& destination : cardDestinations) largest = glm::max(largest, glm::vec2(destination->scale));
  cornerDistance = (screenRect.size() + glm::length(largest) * glm::length(cardRect.size())) / 2.0f;

  engine::Random& random = engine::Random::General();
  scatters.clear();
  for (const auto& destination : cardDestinations) {
    engine::Transform& card = *destination->card->transform();
    const float z = card.localPosition().z;
    if (beginType == BeginType::DEAL_CORNERS) card.localPosition(glm::vec3(CornerOf(*destination), z));
    if (beginType == BeginType::PINPOINT) {
      card.localPosition(glm::vec3(playfieldRect.center(), z));
      card.localScale({0.0f, 0.0f, 1.0f});
    }
    if (performanceType != PerformanceType::REASSEMBLE) continue;
    const float x = random.NextFloat(playfieldRect.x, playfieldRect.xMax());
    const float y = random.NextFloat(playfieldRect.y, playfieldRect.yMax());
    scatters.push_back({{x, y, destination->position.z}, random.NextFloat(0.0f, 360.0f)});
  }
}

// Each suit has its own corner, just outside the screen.
glm::vec2 ZORWinningAnimationSVG::CornerOf(const Destination& destination) const {
  const ZORCardSuit suit = destination.card->suit();
  const bool isLeft = suit == ZORCardSuit::Spades || suit == ZORCardSuit::Clubs;
  const bool isUp = suit == ZORCardSuit::Spades || suit == ZORCardSuit::Diamonds;
  return screenRect.center() + cornerDistance * glm::vec2(isLeft ? -1.0f : 1.0f, isUp ? 1.0f : -1.0f);
}

void ZORWinningAnimationSVG::BeginAnimation() {
  for (size_t i = 0; i < scatters.size(); ++i) {
    scatters[i].position = cardDestinations[i]->destination->InverseTransformPoint(scatters[i].position);
    scatters[i].position.z = 0.0f;
  }
  ZORWinningAnimationCascade::BeginAnimation();
}

void ZORWinningAnimationSVG::AnimateCardToDestination(Destination& cardDestination, float duration, float delay) {
  if (performanceType != PerformanceType::REASSEMBLE || beginAnimationComplete) {
    return ZORWinningAnimationCascade::AnimateCardToDestination(cardDestination, duration, delay);
  }
  const Scatter& scatter = scatters[cardDestination.index];
  const engine::Ref<engine::Transform> card = cardDestination.card->transform();
  const ZORTweenTiming timing{.duration = duration, .delay = delay};
  AnimateToPosition(card->localPosition(), scatter.position, card, timing);
  AnimateToRotation(card->localEulerAngles(), {0.0f, 0.0f, scatter.turn}, card, Turn::ShortestPath, timing);
  AnimateToScale(card->localScale(), cardDestination.card->GetNormalScale(), card, timing);
}

// --- What it does ---

float ZORWinningAnimationSVG::FitToTimeLimit(float times) const {
  if (!IsCutShort()) return times;
  const double fitting = engine::RoundHalfEven(times * availablePerformanceDuration() / performanceDuration);
  return std::max(1.0f, static_cast<float>(fitting));
}

void ZORWinningAnimationSVG::DoPerformanceAnimation() {
  hierarchyStartPosition = nodeHierarchy->localPosition();
  const float available = availablePerformanceDuration();
  switch (performanceType) {
    case PerformanceType::REASSEMBLE:
      for (const auto& destination : cardDestinations) {
        AnimateCardToDestination(*destination, available * (IsCutShort() ? SHORT_REASSEMBLE_PART : REASSEMBLE_PART),
                                 0.0f);
      }
      return;
    case PerformanceType::THROB:
      return Throb();
    case PerformanceType::WAVE_SCALE:
    case PerformanceType::WAVE_ROTATE:
    case PerformanceType::WAVE_FLIP:
    case PerformanceType::WAVE_FLIP_3D:
      return StartWaves();
    case PerformanceType::SWING:
      AnimateToRotation(nodeHierarchy->localEulerAngles(), {0.0f, 0.0f, 360.0f}, nodeHierarchy, Turn::AsGiven,
                        {.duration = available / FitToTimeLimit(SWINGS),
                         .easing = TweenEasing::QuarticInOut,
                         .playStyle = PlayStyle::Loop,
                         .runtimeLimit = performanceDuration});
      return;
    default:  // DoPerformanceUpdate moves the figure
      return;
  }
}

void ZORWinningAnimationSVG::Throb() {
  const float available = availablePerformanceDuration();
  float cycle = THROB_SECONDS;
  if (IsCutShort()) cycle = available / std::max(1.0f, static_cast<float>(engine::RoundHalfEven(available / cycle)));
  for (const auto& destination : cardDestinations) {
    AnimateToScale(destination->scale, destination->scale * THROB_SCALE, destination->destination,
                   {.duration = cycle / 2.0f, .easing = TweenEasing::SineOut, .playStyle = PlayStyle::PingPong});
  }
}

void ZORWinningAnimationSVG::StartWaves() {
  numWaves = static_cast<int32_t>(FitToTimeLimit(DEFAULT_NUM_WAVES));
  DoWave();
  for (int32_t i = 1; i < numWaves; ++i) {
    const float start = availablePerformanceDuration() * static_cast<float>(i) / static_cast<float>(numWaves);
    waveTimers.push_back(After(start, [this] { DoWave(); }));
  }
}

// Each wave runs in the opposite direction to the last one.
void ZORWinningAnimationSVG::DoWave() {
  reverseWaveScan = !reverseWaveScan;
  const float spread = std::max(availablePerformanceDuration() / static_cast<float>(numWaves) - WAVE_SECONDS, 0.0f);
  float lowest = std::numeric_limits<float>::max(), highest = std::numeric_limits<float>::lowest();
  for (const auto& destination : cardDestinations) {
    lowest = std::min(lowest, PlaceInWave(*destination));
    highest = std::max(highest, PlaceInWave(*destination));
  }
  for (const auto& destination : cardDestinations) {
    const float part = highest > lowest ? (PlaceInWave(*destination) - lowest) / (highest - lowest) : 0.0f;
    PlayWave(*destination, spread * (reverseWaveScan ? 1.0f - part : part));
  }
}

float ZORWinningAnimationSVG::PlaceInWave(const Destination& destination) const {
  switch (waveScanType) {
    case WaveScanType::SCAN_HORIZONTAL:
      return destination.position.x;
    case WaveScanType::SCAN_VERTICAL:
      return destination.position.y;
    default:
      return static_cast<float>(destination.index);
  }
}

void ZORWinningAnimationSVG::PlayWave(const Destination& destination, float delay) {
  const engine::Ref<engine::Transform> node = destination.destination;
  const glm::vec3 turn = engine::ToEuler(destination.rotation), scale = destination.scale;
  const ZORTweenTiming thereAndBack{
      .duration = WAVE_SECONDS / 2.0f, .delay = delay, .playStyle = PlayStyle::PingPongOnce};
  switch (performanceType) {
    case PerformanceType::WAVE_SCALE:
      AnimateToScale(scale, scale * WAVE_SCALE, node, thereAndBack);
      return;
    case PerformanceType::WAVE_FLIP:
      AnimateToScale(scale, scale * glm::vec3(flipOrientation ? 0.0f : 1.0f, flipOrientation ? 1.0f : 0.0f, 1.0f), node,
                     thereAndBack);
      return;
    case PerformanceType::WAVE_ROTATE:
      AnimateToRotation(turn, turn + glm::vec3(0.0f, 0.0f, reverseWaveScan ? -360.0f : 360.0f), node, Turn::AsGiven,
                        {.duration = WAVE_SECONDS, .delay = delay});
      return;
    default:
      AnimateToRotation(turn, turn + glm::vec3(flipOrientation ? 360.0f : 0.0f, flipOrientation ? 0.0f : 360.0f, 0.0f),
                        node, Turn::AsGiven, {.duration = WAVE_SECONDS / 2.0f, .delay = delay});
      return;
  }
}

void ZORWinningAnimationSVG::DoPerformanceUpdate(float deltaTime, float elapsedPerformanceTime) {
  if (performanceType == PerformanceType::TRAVEL_SPIRAL) Spiral(elapsedPerformanceTime);
  if (performanceType == PerformanceType::TRAVEL_BOUNCE) TravelAndBounce(deltaTime);
  if (performanceType == PerformanceType::TILT) Tilt(elapsedPerformanceTime);
}

// Moves the figure out of the middle in a spiral, and back. The spiral is so small that the figure never covers the
// words, and that at most an eighth of the figure leaves the playfield.
void ZORWinningAnimationSVG::Spiral(float time) {
  const float part = std::min(time / availablePerformanceDuration(), 1.0f);
  const float angle = (spiralClockwise ? SPIRAL_TURN : -SPIRAL_TURN) * time / performanceDuration;
  const glm::vec2 half = playfieldRect.size() / 2.0f;
  const glm::vec2 room = half - glm::vec2(hierarchyBounds.extents) * glm::vec2(0.75f, 1.0f);
  const glm::vec2 radius = glm::min(room, std::min(half.x, half.y)) * 2.0f * std::min(part, 1.0f - part);
  const glm::vec2 way = radius * glm::vec2(std::cos(angle), std::sin(angle));
  nodeHierarchy->localPosition(hierarchyStartPosition + glm::vec3(way, 0.0f));
}

// The figure turns back at the edges of the playfield, when a quarter of it is outside.
void ZORWinningAnimationSVG::TravelAndBounce(float seconds) {
  const float way = PhonePixels(TRAVEL_SPEED) * seconds;
  const glm::vec2 quarter = glm::vec2(hierarchyBounds.extents) / 2.0f;
  const glm::vec3 place = nodeHierarchy->localPosition() +
                          way * glm::vec3(travelMovingLeft ? -1.0f : 1.0f, travelMovingUp ? 1.0f : -1.0f, 0.0f);
  if (place.x - quarter.x < playfieldRect.x) travelMovingLeft = false;
  if (place.x + quarter.x > playfieldRect.xMax()) travelMovingLeft = true;
  if (place.y - quarter.y < playfieldRect.y) travelMovingUp = true;
  if (place.y + quarter.y > playfieldRect.yMax()) travelMovingUp = false;
  nodeHierarchy->localPosition(place);
}

// The figure rocks on its foot. If it rocked about a lower point, half of the figure would leave the screen of a phone.
void ZORWinningAnimationSVG::Tilt(float time) {
  const float tilts = FitToTimeLimit(HALF_TILTS) / 2.0f;
  const float part = time * tilts / availablePerformanceDuration();
  const float turn = 2.0f * TILT_DEGREES * std::sin(2.0f * static_cast<float>(M_PI) * part);
  const glm::quat rotation = engine::FromEuler({0.0f, 0.0f, turn});
  const glm::vec3 up(0.0f, hierarchyBounds.extents.y, 0.0f);
  nodeHierarchy->localPosition(hierarchyStartPosition + rotation * up - up);
  nodeHierarchy->localRotation(rotation);
}

// --- How it leaves ---

ZORWinningAnimationSVG::Tween ZORWinningAnimationSVG::MoveCardToEndPosition(Destination& cardDestination) {
  const engine::Ref<engine::Transform> card = cardDestination.card->transform();
  const glm::vec3 from = card->localPosition(), scale = card->localScale();
  const glm::vec2 way = END_DISTANCE * playfieldRect.size();
  const glm::vec2 ways[] = {{way.x, 0.0f}, {-way.x, 0.0f}, {0.0f, way.y}, {0.0f, -way.y}};
  glm::vec2 to = from;
  glm::vec3 toScale = scale;
  float duration = endDuration - END_MARGIN, delay = 0.0f;
  switch (endType) {
    case EndType::SPLIT_HORIZONTAL:
      to += ways[cardDestination.index % 2];
      break;
    case EndType::SPLIT_VERTICAL:
      to += ways[2 + cardDestination.index % 2];
      break;
    case EndType::SPLIT_FOUR_WAYS:
      to += ways[cardDestination.index % 4];
      break;
    case EndType::EXPLODE_CENTER: {
      const glm::vec2 outward = card->position() - nodeHierarchy->position();
      if (glm::length(outward) > 0.0f) to += glm::normalize(outward) * glm::length(way);
      break;
    }
    case EndType::RAIN:
      to += ways[3];
      delay = engine::Random::General().NextFloat(0.0f, RAIN_DELAY);
      duration -= RAIN_DELAY;
      break;
    case EndType::VANISHING_POINT:
      to = performanceType == PerformanceType::TRAVEL_BOUNCE ? glm::vec2(nodeHierarchy->localPosition())
                                                             : playfieldRect.center();
      toScale = {0.0f, 0.0f, scale.z};
      break;
    case EndType::MOVE_TO_CORNERS:
      to = CornerOf(cardDestination);
      break;
  }
  const ZORTweenTiming timing{.duration = duration, .delay = delay};
  if (toScale != scale) AnimateToScale(scale, toScale, card, timing);
  return AnimateToPosition(from, glm::vec3(to, from.z), card, timing);
}

}  // namespace ZOR
