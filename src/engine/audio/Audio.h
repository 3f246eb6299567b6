#pragma once

#include <cstdint>
#include <vector>

namespace engine {

// The sound device. Until one opens, and where none does, sounds are mixed silently in step with the frames, so that
// all of them still take their time.
class Audio {
 public:
  // To be called before the first sound. False when there is no device yet.
  static bool OpenDevice();

  // Seconds of sound since the start. What must begin at an exact moment is given in this time.
  static double clock();

  // Starts what is due, notices what has ended, and without a device lets the time pass. A step of the frame.
  static void Step(double seconds);
  // The device is gone, and no other has taken its place yet.
  static bool isLost();
  // While the app is in the background.
  static void Pause(bool paused);

  // For tests: from now on all that is mixed silently is added to `samples`, left and right in turn. Null ends it.
  static constexpr int kSilentFrequency = 11025;
  static void Record(std::vector<int16_t>* samples);
};

}  // namespace engine
