#pragma once

#include <cstdint>
#include <vector>

namespace engine {

// The sound device. Without one, sounds are mixed silently in step with the frames, so that each sound still takes its
// time.
class Audio {
 public:
  // Call this before the first sound. False when there is no sound device yet.
  static bool OpenDevice();

  // The present time in seconds, on the clock by which AudioSource::PlayAt starts sounds.
  static double clock();

  // Starts sounds that are due and ends those that are over. Called once in each frame.
  static void Step(double seconds);
  // True while the sound device is lost and no other has been found.
  static bool isLost();
  // Silences the device while the app is in the background.
  static void Pause(bool paused);

  // For tests: while the game has no sound device, appends all sound to `samples`, left and right in turn. Null ends
  // the recording.
  static constexpr int kSilentFrequency = 11025;
  static void Record(std::vector<int16_t>* samples);
};

}  // namespace engine
