/*
 * Runs a file chooser program of the desktop, trying zenity and kdialog in turn, and translates
 * its exit status into a path, an empty string or none.
 */
#include "engine/device/standins/DesktopFiles.h"

#include <algorithm>
#include <cstdlib>
#include <string_view>
#include <vector>

#include "engine/core/Text.h"
#include "engine/device/Programs.h"

namespace engine {

std::optional<std::string> AskDesktopForPicture(const std::string& title, const std::string& folder) {
  constexpr const char* kPictures = "*.jpg *.jpeg *.png *.JPG *.JPEG *.PNG";
  std::vector<std::vector<std::string>> windows = {
      {"zenity", "--file-selection", "--title=" + title, "--filename=" + folder + "/",
       std::string("--file-filter=") + kPictures},
      {"kdialog", "--title", title, "--getopenfilename", folder, kPictures},
  };
  const char* desktop = std::getenv("XDG_CURRENT_DESKTOP");
  // The variable can hold several names in one text, so this looks for KDE anywhere in it. Then
  // kdialog is tried first.
  if (desktop && std::string_view(desktop).find("KDE") != std::string_view::npos) std::ranges::reverse(windows);
  for (const auto& window : windows) {
    const auto answer = AskProgram(window);
    if (answer && answer->status == 0) return std::string(Trim(answer->output));
    // Status 1 means that the player cancelled, so the second program must not open another
    // dialog. Any other failure moves on to it.
    if (answer && answer->status == 1) return "";
  }
  return std::nullopt;
}

}  // namespace engine
