#pragma once

#include <string>

namespace engine {

// The program's window on the screen, or without a display (SDL_VIDEODRIVER=offscreen), and what happens to it.
class Window {
 public:
  // Runs frames until the window is closed or the system asks the program to end (SIGTERM, SIGINT, or Quit); the
  // components' quit callbacks have run when it returns. False when no window could be opened.
  static bool Run(const std::string& title);
  // Ends Run after this frame.
  static void Quit();
};

}  // namespace engine
