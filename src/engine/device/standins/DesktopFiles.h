#pragma once

#include <optional>
#include <string>

namespace engine {

// Lets the player choose a picture in the desktop's own window, and waits for it: not for the main thread. Empty when
// the player wants none; none when the desktop has no such window.
std::optional<std::string> AskDesktopForPicture(const std::string& title, const std::string& folder);

}  // namespace engine
