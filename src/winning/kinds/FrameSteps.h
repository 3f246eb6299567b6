#pragma once

#include <algorithm>
#include <cmath>

namespace ZOR {

// Divides a frame into steps of at most a 60th of a second, and calls `work` with the seconds of each step. With longer
// steps, fast cards would pass through each other on slow phones.
template <class Work>
void InFrameSteps(float seconds, Work work) {
  constexpr float STEPS_PER_SECOND = 60.0f;
  const int numSteps = std::max(1, static_cast<int>(std::ceil(seconds * STEPS_PER_SECOND - 0.01f)));
  for (int i = 0; i < numSteps; ++i) work(seconds / static_cast<float>(numSteps));
}

// Converts seconds to frames at 60 frames a second, for speeds that are given per frame.
constexpr float ToFrames(float seconds) {
  return seconds * 60.0f;
}

}  // namespace ZOR
