#include "engine/scene/FrameWait.h"

#include <algorithm>
#include <utility>

#include "engine/core/PerGame.h"

namespace engine {

namespace {

constexpr double kLongest = 0.5;

struct State {
  double seconds = kLongest;
  bool skips = false;
};
PerGame<State> TheWait;

}  // namespace

void FrameWait::AtMost(double seconds) {
  TheWait->seconds = std::min(TheWait->seconds, std::max(0.0, seconds));
}

double FrameWait::Take() {
  return std::exchange(TheWait->seconds, kLongest);
}

void FrameWait::SkipPause() {
  TheWait->skips = true;
}

bool FrameWait::TakeSkip() {
  return std::exchange(TheWait->skips, false);
}

}  // namespace engine
