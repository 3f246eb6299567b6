#pragma once

#include <glm/vec2.hpp>

namespace engine {

// The program's window, either on the screen or without a display (SDL_VIDEODRIVER=offscreen).
class Window {
 public:
  // Runs frames until the window is closed or the system asks the program to end (SIGTERM, SIGINT). A hidden window
  // pauses the game. While nothing moves, no frame runs until something is due or happens.
  static void Run();

  // Opens the window where the last game left it, with its graphics device, unless that has happened already. Throws
  // when there is no display or device.
  static void Open();
  // Shows what was drawn.
  static void Show();
  // Each frame is drawn over an older picture. Returns how many frames ago this picture was drawn, or 0 when this isn't
  // known.
  static int bufferAge();
  // Ends the wait for the next frame, from any thread.
  static void Wake();

  static glm::ivec2 size();         // in pixels
  static glm::ivec2 displaySize();  // in pixels, of the display that shows the window
  static void FullScreen(bool fullScreen);
  static float dpi();
  static double refreshRate();

  // A rectangle of the desktop, measured from its upper left corner.
  struct Place {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
    bool operator==(const Place&) const = default;
  };
  // Moves a window completely into the free part of a display. A window that is too large shrinks and keeps its shape.
  static Place Fit(const Place& window, const Place& free);
};

}  // namespace engine
