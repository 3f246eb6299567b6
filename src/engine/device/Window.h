#pragma once

#include <glm/vec2.hpp>

namespace engine {

// The program's window, on the screen or without a display (SDL_VIDEODRIVER=offscreen), and what happens to it.
class Window {
 public:
  // Runs frames until the window is closed or the system asks the program to end (SIGTERM, SIGINT). Being hidden is
  // pause, losing the keyboard is losing the focus.
  static void Run();
  // Into the task bar, from which the player brings it back.
  static void Minimize();

  // Opens it, and the graphics device behind it, if that hasn't happened yet. Throws when there is none.
  static void Open();
  // Shows what was drawn.
  static void Show();

  static glm::ivec2 size();  // in pixels
  static void Resize(glm::ivec2 size);
  static void FullScreen(bool fullScreen);
  static float dpi();
  static double refreshRate();
};

}  // namespace engine
