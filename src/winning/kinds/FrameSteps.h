#pragma once

#include <algorithm>
#include <cmath>

namespace ZOR {

// What flies and hits something moves by small steps, however long a frame takes, or cards would pass through each
// other on slow phones. The work gets the seconds of a step.
template <class Work>
void InFrameSteps(float seconds, Work work) {
  constexpr float STEPS_PER_SECOND = 60.0f;
  const int numSteps = std::max(1, static_cast<int>(std::ceil(seconds * STEPS_PER_SECOND - 0.01f)));
  for (int i = 0; i < numSteps; ++i) work(seconds / static_cast<float>(numSteps));
}

// Seconds as a number of frames, for speeds that are given by frame, at 60 frames a second.
constexpr float ToFrames(float seconds) {
  return seconds * 60.0f;
}

}  // namespace ZOR
