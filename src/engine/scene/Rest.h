#pragma once

namespace engine {

// How long the game may wait for its player where nothing moves. Whoever counts the time until something happens says
// in each frame how much is left. What others look at by themselves is late by half a second at most, so that no clock
// leaves out a second.
class Rest {
 public:
  // 0 where no frame may be left out.
  static void EndsIn(double seconds);
  // The shortest time that was named since the last call.
  static double Take();

  // The next frame follows at once, for those who only count frames. Tells whether somebody wanted that.
  static void SkipPause();
  static bool TakeSkip();

  // Frames that make up for a rest are no longer than this, so that whoever adds up their time can follow.
  static constexpr double kLongestStep = 0.2;
};

}  // namespace engine
