#pragma once

#include <cstdint>
#include <string>

#include "engine/core/DateTime.h"

namespace engine {

// The only source of time: frame times, real time, the device's date and its time zone. After a test has called Hold,
// real time and date advance only with frames and with Wait.
class Clock {
 public:
  // Frame times are in seconds and leave out the time that the app spent in the background. A frame that took long
  // counts in full.
  static float deltaTime();  // multiplied by the time scale
  static float unscaledDeltaTime();
  static float smoothDeltaTime();
  static double time();  // in seconds since the start, slower or faster by the time scale
  static double unscaledTime();
  static int64_t frameCount();
  static float timeScale();
  static void timeScale(float scale);

  // Seconds since the start. They also pass within a frame and in the background.
  static double realtimeSinceStartup();

  static DateTime UtcNow();
  static DateTime Now();

  // The device's time zone by its name, such as "Europe/Berlin".
  static std::string zone();
  static void zone(const std::string& name);
  // Reads the device's time zone anew: the player may have travelled.
  static void LookForZone();
  // How far the zone is ahead of UTC at a moment.
  static TimeSpan UtcOffset(DateTime utc);
  // How far the zone is ahead of UTC when its clocks show `local`. An hour that occurs twice counts as standard time.
  static TimeSpan LocalOffset(DateTime local);

  // Begins a frame that is `seconds` later than the last one.
  static void Advance(double seconds);

  // For tests: Hold stops the clock at a date. Wait lets some time pass without a frame.
  static void Hold(DateTime utcNow);
  static void Wait(double seconds);
};

}  // namespace engine
