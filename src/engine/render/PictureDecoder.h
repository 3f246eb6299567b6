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

// No side of a picture is longer, in pixels.
constexpr int kLongestPictureSide = 16384;
constexpr size_t kLargestPictureFile = size_t{256} << 20;

// What a PNG or JPEG file shows, in the file's own format. Files come from servers and from the player's folders, so a
// size that would exhaust the memory is refused before anything is decoded, and a broken file comes to an end. None,
// and SDL_GetError() says why, when it can't be had. May run on any thread.
Surface DecodePicture(std::string_view file);

// How large it is, as the file says, without decoding it. 0 when it doesn't.
glm::ivec2 ReadPictureSize(std::string_view file);

}  // namespace engine
