#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// Finds and reads the player's photos for the phone's own dialogs. These functions may run on any thread.
namespace picture_files {

// Finds the newest photos in a folder and the folders below it, the newest first.
std::vector<std::string> FindNewest(const std::string& folder, size_t count);

struct Picture {
  int width = 0, height = 0;    // 0 when the picture couldn't be read
  std::vector<uint8_t> pixels;  // red, green, blue, alpha; from the top row on
};

// Reads a photo, turns it upright and shrinks it until no side is longer than `longestSide`.
Picture Read(const std::string& path, int longestSide);
bool WritePng(const Picture& picture, const std::string& path);

}  // namespace picture_files

}  // namespace engine
