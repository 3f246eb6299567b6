#pragma once

#include <optional>
#include <string>

namespace engine {

// Lets the player choose a picture in the desktop's own dialog. Call this on another thread, since it waits for the
// player. Empty when the player cancels, and none when the desktop has no such dialog.
std::optional<std::string> AskDesktopForPicture(const std::string& title, const std::string& folder);

}  // namespace engine
