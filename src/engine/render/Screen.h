#pragma once

#include <array>
#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>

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

// What the screen is like: the window's, or that of a device that is being tried. The window stands for a phone or
// tablet whose player turns it by pulling it into another shape.
class Screen {
 public:
  static int width();  // pixels
  static int height();
  static glm::vec2 size() { return {width(), height()}; }
  static float dpi();  // 0 when it isn't known
  // Free of notches and rounded corners; in pixels from the lower left.
  static Rect safeArea();

  // How the screen stands at the moment. Setting one turns it that way, where it then stays; AutoRotation lets it
  // follow the player again, as far as the four switches allow.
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

  // A device that is tried in place of the window, as it is held at first.
  struct Device {
    int width = 1080;
    int height = 1920;
    float dpi = 420.0f;
    float refreshRate = 60.0f;
    // What notches and corners take: left, bottom, right, top, in pixels, when it stands upright.
    std::array<float, 4> insets{};
  };
  static void Simulate(const std::optional<Device>& device);
  static bool isSimulated();
  // The player turns the simulated device. The screen follows where that is allowed.
  static void Turn(ScreenOrientation heldAs);
};

}  // namespace engine
