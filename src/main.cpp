#include <cstdio>
#include <exception>
#include <filesystem>
#include <span>
#include <string>
#include <system_error>
#include <vector>

#include "app/ZORLoadingScreenController.h"
#include "engine/audio/Audio.h"
#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/OnlyCopy.h"
#include "engine/device/Phone.h"
#include "engine/device/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"

// Opens the scene that an argument names, or the game's. An argument that is a link is what the game was launched with.
int main(int argc, char** argv) {
  try {
    std::string scene = "scenes/Start";
    std::vector<std::string> addresses;
    for (const std::string argument : std::span(argv, static_cast<size_t>(argc)).subspan(1)) {
      if (argument.find("://") == std::string::npos) {
        scene = argument;
      } else {
        addresses.push_back(argument);
      }
    }
    if (!engine::OnlyCopy::Begin(addresses)) {
      std::fprintf(stderr, "The game is open already.\n");
      return 0;
    }
    engine::Folders::RemoveUnfinished();
    for (const std::string& address : addresses) engine::Device::ReceiveAddress(address);
    engine::Device::UseThisMachine();
    const std::string answers = engine::Folders::Config() + "/phone.json";
    std::error_code unreadable;
    if (std::filesystem::exists(answers, unreadable)) engine::Phone::LoadAnswers(answers);

    ZOR::ZORLoadingScreenController::LoadPicturesAhead();
    engine::Window::Open();
    engine::Audio::OpenDevice();
    if (!engine::Scenes::Load(scene)) return 1;
    engine::Window::Run();
    engine::Scenes::CloseAll();
    engine::PerGameBase::ResetAll();
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
