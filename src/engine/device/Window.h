#pragma once

#include <glm/vec2.hpp>

namespace engine {

// The program's window, on the screen or without a display (SDL_VIDEODRIVER=offscreen), and what happens to it.
class Window {
 public:
  // Runs frames until the window is closed or the system asks the program to end (SIGTERM, SIGINT). A hidden window
  // pauses the game, one without the keyboard has lost the focus. While nothing moves, no frame runs until something is
  // due or happens.
  static void Run();

  // Opens it where the last game left it, and the graphics device behind it, if that hasn't happened yet. Throws when
  // there is none.
  static void Open();
  // Shows what was drawn.
  static void Show();
  // What the next picture is drawn over: 1 is the latest one, 2 that before it. 0: nobody knows.
  static int bufferAge();
  // Ends the wait for the next frame, from any thread.
  static void Wake();

  static glm::ivec2 size();         // in pixels
  static glm::ivec2 displaySize();  // of the display that it is on
  static void FullScreen(bool fullScreen);
  static float dpi();
  static double refreshRate();

  // A part of the desktop, from its upper left.
  struct Place {
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;
    bool operator==(const Place&) const = default;
  };
  // Moves a window until all of it is in the free part of a display. One that is too large shrinks in its shape.
  static Place Fit(const Place& window, const Place& free);
};

}  // namespace engine
