#pragma once

namespace engine {

// How long the game may wait before its next frame while nothing moves. Code that has something due later says in each
// frame how much time is left until then. The wait is never longer than half a second, so that no clock on the screen
// leaves out a second.
class FrameWait {
 public:
  // Call it with 0 while no frame may be left out.
  static void AtMost(double seconds);
  // The shortest time that was named since the last call.
  static double Take();

  // SkipPause has the next frame follow at once, for code that only counts frames. TakeSkip tells whether it was
  // called.
  static void SkipPause();
  static bool TakeSkip();

  // Frames that make up for a wait are no longer than this: code that adds up frame times can't follow longer ones.
  static constexpr double kLongestStep = 0.2;
};

}  // namespace engine
