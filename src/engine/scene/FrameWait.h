#pragma once

namespace engine {

// How long the game may wait before its next frame while nothing moves. Code that has something due later says in each
// frame how much time is left until then. The wait is never longer than half a second, so that no clock on the screen
// leaves out a second.
class FrameWait {
 public:
  // Limits the wait before the next frame; 0 means no wait. The limit holds for one frame, so call this function in
  // each frame.
  static void AtMost(double seconds);
  // Returns the shortest time that was given to AtMost since the last call.
  static double Take();

  // SkipPause makes the next frame follow at once, for code that waits for some frames and not for a time. TakeSkip
  // returns whether SkipPause was called.
  static void SkipPause();
  static bool TakeSkip();

  // After a wait, the game makes up for the missed time in frames of at most this many seconds. Code that adds up frame
  // times can't handle longer frames.
  static constexpr double kLongestStep = 0.2;
};

}  // namespace engine
