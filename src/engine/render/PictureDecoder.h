#pragma once

#include <cstddef>
#include <glm/vec2.hpp>
#include <memory>
#include <string_view>

struct SDL_Surface;

namespace engine {

struct SurfaceFreer {
  void operator()(SDL_Surface* surface) const;
};
using Surface = std::unique_ptr<SDL_Surface, SurfaceFreer>;

// Limits for pictures, in pixels and bytes.
constexpr int kLongestPictureSide = 16384;
constexpr size_t kLargestPictureFile = size_t{256} << 20;

// Decodes a PNG or JPEG file. Files come from servers and from the player's folders, so a picture that would exhaust
// the memory is refused before decoding, and a broken file does no harm. Null when that fails; SDL_GetError() gives the
// reason. This may run on any thread.
Surface DecodePicture(std::string_view file);

// Reads the size of a picture without decoding the picture. 0 when the file names no size.
glm::ivec2 ReadPictureSize(std::string_view file);

}  // namespace engine
