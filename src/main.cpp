#include <cstdio>
#include <exception>

#include "engine/device/Window.h"
#include "engine/scene/Scenes.h"

// Opens the scene that the first argument names, or the game's.
int main(int argc, char** argv) {
  try {
    engine::Window::Open();
    if (!engine::Scenes::Load(argc > 1 ? argv[1] : "scenes/Test")) return 1;
    engine::Window::Run();
    engine::Scenes::CloseAll();
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
