#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <string>

#include "engine/core/EnumNames.h"
#include "engine/core/Geometry.h"

namespace engine {

enum class ScreenOrientation : int32_t {
  Unknown = 0,
  Portrait = 1,
  PortraitUpsideDown = 2,
  LandscapeLeft = 3,
  LandscapeRight = 4,
  AutoRotation = 5
};
constexpr auto NamesOf(ScreenOrientation) {
  return Names<ScreenOrientation>({{"Unknown", ScreenOrientation::Unknown},
                                   {"Portrait", ScreenOrientation::Portrait},
                                   {"PortraitUpsideDown", ScreenOrientation::PortraitUpsideDown},
                                   {"LandscapeLeft", ScreenOrientation::LandscapeLeft},
                                   {"LandscapeRight", ScreenOrientation::LandscapeRight},
                                   {"AutoRotation", ScreenOrientation::AutoRotation}});
}

// What the screen is like: the window's, or that of a device that is being tried.
class Screen {
 public:
  static int width();  // pixels
  static int height();
  static glm::vec2 size() { return {width(), height()}; }
  static float dpi();  // 0 when it isn't known
  // Free of notches and rounded corners; in pixels from the lower left.
  static Rect safeArea();

  // How the device is held. Setting one turns the screen that way; AutoRotation lets it follow the device within what
  // the switches allow. A window has no way to be held: it turns by changing its shape.
  static ScreenOrientation orientation();
  static void orientation(ScreenOrientation orientation);
  static bool autorotateToPortrait();
  static void autorotateToPortrait(bool allowed);
  static bool autorotateToPortraitUpsideDown();
  static void autorotateToPortraitUpsideDown(bool allowed);
  static bool autorotateToLandscapeLeft();
  static void autorotateToLandscapeLeft(bool allowed);
  static bool autorotateToLandscapeRight();
  static void autorotateToLandscapeRight(bool allowed);

  static bool fullScreen();
  static void fullScreen(bool fullScreen);
  static double refreshRate();  // of the display, in Hz
  // Frames a second that the run loop aims at; 0 or less: the display's rate.
  static int targetFrameRate();
  static void targetFrameRate(int rate);

  // A device to be tried in place of the window's screen.
  struct Device {
    int width = 1080;  // as it is held
    int height = 1920;
    float dpi = 420.0f;
    float refreshRate = 60.0f;
    // What notches and corners take: left, bottom, right, top, in pixels, when it is held upright.
    std::array<float, 4> insets{};
  };
  static void Simulate(const std::optional<Device>& device);
  // The player turns the simulated device. Nothing happens when the switches forbid it.
  static void Turn(ScreenOrientation heldAs);
};

}  // namespace engine
