#include "events/sagamap/ZORSagaMapGeometry.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "engine/core/Numbers.h"

namespace ZOR {

ZORSagaMapTiles::ZORSagaMapTiles(int32_t first, std::vector<int32_t> others)
    : first(first), others(std::move(others)), cycle(std::accumulate(this->others.begin(), this->others.end(), 0)) {}

int32_t ZORSagaMapTiles::GetStartingNodeIndexBasedOnElementIndex(int32_t element) const {
  if (element <= 0) return 0;
  const int32_t kinds = static_cast<int32_t>(others.size()), before = element - 1;
  return std::accumulate(others.begin(), others.begin() + before % kinds, first + before / kinds * cycle);
}

int32_t ZORSagaMapTiles::GetElementIndexBasedOnNodeIndex(int32_t node) const {
  if (node < first) return 0;
  const int32_t kinds = static_cast<int32_t>(others.size());
  int32_t element = 1 + (node - first) / cycle * kinds, left = (node - first) % cycle;
  for (const int32_t amount : others) {
    if (left < amount) break;
    left -= amount;
    ++element;
  }
  return element;
}

ZORSagaMapWindow GetSagaMapWindow(int32_t target, int32_t count, int32_t ending) {
  // No tiles lie below the first one. Near the start, the window therefore holds more tiles above the target.
  const int32_t highest = std::min(std::max(target + count / 2, count - 1), ending);
  return {std::max(0, highest - count + 1), highest};
}

void ZORSagaMapGlide::Start(float speed) {
  _speed = speed;
  acceleration = 0.0f;
}

float ZORSagaMapGlide::Follow(float distance, float seconds, const Settings& settings) {
  const float frames = seconds * FRAMES_PER_SECOND;
  if (frames <= 0.0f) return 0.0f;
  const float reach = settings.scrollMaxSpeed * frames;
  const float way = std::clamp(distance, -reach, reach);
  // Averages the speed over a short time, since the finger may be reported less often than frames are drawn.
  constexpr float MEMORY_SECONDS = 0.03f;
  const float share = 1.0f - std::exp(-seconds / MEMORY_SECONDS);
  _speed += (way / frames - _speed) * share;
  acceleration = 0.0f;
  return way;
}

float ZORSagaMapGlide::Coast(float seconds, const Settings& settings) {
  const float slower = std::abs(_speed) - settings.scrollDeceleration * seconds;
  if (slower <= 0.0f) Stop();
  if (!isMoving()) return 0.0f;
  _speed = std::copysign(slower, _speed);
  return Travel(seconds, settings);
}

float ZORSagaMapGlide::Travel(float seconds, const Settings& settings) {
  const float way = _speed * seconds * FRAMES_PER_SECOND;
  Calm(seconds, settings);
  return way;
}

void ZORSagaMapGlide::Calm(float seconds, const Settings& settings) {
  if (isMoving()) {
    _speed =
        engine::SmoothDamp(_speed, 0.0f, acceleration, settings.autoScrollTime, settings.autoScrollMaxSpeed, seconds);
  }
}

}  // namespace ZOR
