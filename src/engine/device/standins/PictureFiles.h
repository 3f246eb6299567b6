#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// The player's photos, for the phone's own windows. All of this may run on any thread.
namespace picture_files {

// The newest ones in a folder and the folders below it, the newest first.
std::vector<std::string> FindNewest(const std::string& folder, size_t count);

struct Picture {
  int width = 0, height = 0;    // 0 when it couldn't be read
  std::vector<uint8_t> pixels;  // red, green, blue, alpha; from the top row on
};

// Upright as the camera was held, and no side longer than the limit.
Picture Read(const std::string& path, int longestSide);
bool WritePng(const Picture& picture, const std::string& path);

}  // namespace picture_files

}  // namespace engine
