#include <cstdio>
#include <exception>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <system_error>
#include <vector>

#include "app/ZORLoadingScreenController.h"
#include "engine/audio/Audio.h"
#include "engine/core/Heap.h"
#include "engine/core/PerGame.h"
#include "engine/device/Device.h"
#include "engine/device/OnlyCopy.h"
#include "engine/device/Phone.h"
#include "engine/device/Window.h"
#include "engine/net/Http.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"

namespace {

constexpr const char* kHelp =
    "Quarrow Solitaire: a game of patience.\n"
    "\n"
    "quarrow [LINK...]     starts it, or calls the copy that is running\n"
    "quarrow SCENE         opens another scene, such as scenes/test/Buttons\n"
    "quarrow --version\n"
    "\n"
    "Ctrl+Z, U  undo             F11, Alt+Enter  full screen\n"
    "H          hint             Enter           the gold button\n"
    "N          play menu        Esc             back\n"
    "Arrows     pages            Ctrl+Q          end\n";

constexpr double LONGEST_GOODBYE = 3.0;  // how many seconds the game may take to send its last requests

// Handles an option and returns the exit code. Returns nothing when the argument is no option.
std::optional<int> AnswerOption(const std::string& argument) {
  if (!argument.starts_with("-")) return std::nullopt;
  if (argument == "--help" || argument == "-h") return std::fputs(kHelp, stdout) < 0;
  if (argument == "--version") {
    const engine::DeviceFacts& facts = engine::Device::facts();
    return std::printf("%s %s\n", facts.appName.c_str(), facts.appVersion.c_str()) < 0;
  }
  std::fprintf(stderr, "There is no option %s. See quarrow --help.\n", argument.c_str());
  return 2;
}

}  // namespace

// Opens the scene that an argument names, or else the game's first scene. An argument that is a link launches the game
// with that link.
int main(int argc, char** argv) {
  try {
    std::string scene = "scenes/Start";
    std::vector<std::string> addresses;
    for (const std::string argument : std::span(argv, static_cast<size_t>(argc)).subspan(1)) {
      if (const auto code = AnswerOption(argument)) return *code;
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
    engine::Heap::BeginLaunch();
    engine::Folders::RemoveUnfinished();
    for (const std::string& address : addresses) engine::Device::ReceiveAddress(address);
    engine::Device::UseThisMachine();
    const std::string answers = engine::Folders::Config() + "/phone.json";
    std::error_code unreadable;
    if (std::filesystem::exists(answers, unreadable)) engine::Phone::LoadAnswers(answers);

    ZOR::ZORLoadingScreenController::LoadAhead();
    engine::Window::Open();
    engine::Audio::OpenDevice();
    if (!engine::Scenes::Load(scene)) return 1;
    engine::Window::Run();
    // Like a phone, pauses the game before it ends, and waits for the requests that the game sends while pausing.
    engine::Frame::Pause(true);
    engine::Http::Settle(LONGEST_GOODBYE);
    engine::Scenes::CloseAll();
    engine::PerGameBase::ResetAll();
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
