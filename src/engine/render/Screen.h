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

// The screen: the game's window, or a simulated device. The window stands for a phone or tablet: when the player pulls
// it into another shape, the device counts as turned.
class Screen {
 public:
  static int width();  // in pixels
  static int height();
  static glm::vec2 size() { return {width(), height()}; }
  static float dpi();  // 0 when it isn't known
  // The part of the screen without notches and rounded corners, in pixels from the lower left.
  static Rect safeArea();

  // How the screen stands now. Setting an orientation turns the screen and keeps it so. AutoRotation lets the screen
  // follow the player again, as far as the four switches below allow.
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
  static double refreshRate();  // frames that the display shows a second
  // How many frames a second the game aims at. 0 or less means the display's rate.
  static int targetFrameRate();
  static void targetFrameRate(int rate);

  // A device that is simulated in place of the window. Width and height say how it is held at first.
  struct Device {
    int width = 1080;
    int height = 1920;
    float dpi = 420.0f;
    float refreshRate = 60.0f;
    // Width in pixels of the borders that notches and corners take: left, bottom, right, top, on an upright device.
    std::array<float, 4> insets{};
  };
  static void Simulate(const std::optional<Device>& device);
  static bool isSimulated();
  // Turns the simulated device as a player would. The screen follows if the orientation is allowed.
  static void Turn(ScreenOrientation heldAs);
};

}  // namespace engine
