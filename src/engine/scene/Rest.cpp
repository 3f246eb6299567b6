#include "engine/scene/Rest.h"

#include <algorithm>
#include <utility>

#include "engine/core/PerGame.h"

namespace engine {

namespace {

constexpr double kLongest = 0.5;

struct Left {
  double seconds = kLongest;
  bool skips = false;
};
PerGame<Left> TheRest;

}  // namespace

void Rest::EndsIn(double seconds) {
  TheRest->seconds = std::min(TheRest->seconds, std::max(0.0, seconds));
}

double Rest::Take() {
  return std::exchange(TheRest->seconds, kLongest);
}

void Rest::SkipPause() {
  TheRest->skips = true;
}

bool Rest::TakeSkip() {
  return std::exchange(TheRest->skips, false);
}

}  // namespace engine
