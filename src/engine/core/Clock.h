#pragma once

#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"

namespace engine {

// The one source of time: that of the frames, that of the wall, and the device's date with its zone. A test holds it;
// from then on all of it moves by the length of each frame, and by nothing else.
class Clock {
 public:
  // Time of the frames in seconds, without what the app spent in the background. It isn't capped after a stall.
  static float deltaTime();  // follows the time scale
  static float unscaledDeltaTime();
  static float smoothDeltaTime();
  static double time();  // since the start, scaled
  static double unscaledTime();
  static int64_t frameCount();
  static float timeScale();
  static void timeScale(float scale);

  // Seconds since the start that run on between frames and in the background.
  static double realtimeSinceStartup();

  // The device's date.
  static DateTime UtcNow();
  static DateTime Now();

  // The device's time zone by its name, such as "Europe/Berlin".
  static std::string zone();
  static void zone(const std::string& name);
  // Reads the device's time zone anew: the player may have travelled.
  static void LookForZone();
  // How far the zone is ahead of UTC at a moment.
  static TimeSpan UtcOffset(DateTime utc);
  // The same for a time that clocks of the zone show. An hour that occurs twice counts as standard time.
  static TimeSpan LocalOffset(DateTime local);

  // Begins a frame so many seconds after the last one.
  static void Advance(double seconds);

  // For tests: stops the wall clock at a date. Wait moves it without a frame.
  static void Hold(DateTime utcNow);
  static void Wait(double seconds);
};

}  // namespace engine
