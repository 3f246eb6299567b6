#include "engine/render/PictureDecoder.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstdint>
#include <cstring>

namespace engine {

namespace {

// So many pixels take 256 MB once they are decoded. Cameras of phones stay below this with their usual settings.
constexpr int64_t kMostPixels = int64_t{64} << 20;
// A JPEG file may refine its whole picture in several rounds. About ten are usual.
constexpr int kMostRounds = 100;

constexpr std::string_view kPngStart("\x89PNG\r\n\x1A\n\0\0\0\rIHDR", 16);
constexpr std::string_view kJpegStart("\xFF\xD8\xFF", 3);

struct Contents {
  int64_t width = 0, height = 0;
  int rounds = 1;
};

int64_t Number(std::string_view file, size_t place, size_t bytes) {
  int64_t number = 0;
  for (const char byte : file.substr(std::min(place, file.size()), bytes)) {
    number = number << 8 | static_cast<uint8_t>(byte);
  }
  return number;
}

Contents ReadPngHeader(std::string_view file) {
  return {Number(file, kPngStart.size(), 4), Number(file, kPngStart.size() + 4, 4)};
}

// A JPEG file is a row of segments. Each begins with the byte 0xFF and its kind.
Contents ReadJpegHeaders(std::string_view file) {
  Contents contents{.rounds = 0};
  size_t place = 2;
  while ((place = file.find('\xFF', place)) != std::string_view::npos) {
    place = std::min(file.find_first_not_of('\xFF', place), file.size());
    const auto kind = static_cast<uint8_t>(Number(file, place++, 1));
    const bool isFrame = kind >= 0xC0 && kind <= 0xCF && kind != 0xC4 && kind != 0xC8 && kind != 0xCC;
    // Segments of other kinds have no length: they have no content, or stand within the pixels.
    const bool hasLength = kind >= 0xC0 && (kind < 0xD0 || kind > 0xD9);
    if (isFrame && contents.width == 0) {
      contents.height = Number(file, place + 3, 2);
      contents.width = Number(file, place + 5, 2);
    }
    contents.rounds += kind == 0xDA;
    if (hasLength) place += static_cast<size_t>(Number(file, place, 2));
  }
  return contents;
}

// Hands zeros to the PNG library once the file has ended. The library doesn't notice the end, and would otherwise read
// its last data again and again.
size_t ReadOrZeros(SDL_RWops* file, void* to, size_t size, size_t count) {
  auto& memory = file->hidden.mem;
  const size_t wanted = size * count;
  const size_t taken = std::min(wanted, static_cast<size_t>(memory.stop - memory.here));
  std::memcpy(to, memory.here, taken);
  std::memset(static_cast<char*>(to) + taken, 0, wanted - taken);
  memory.here += taken;
  return size > 0 ? taken / size : 0;
}

}  // namespace

void SurfaceFreer::operator()(SDL_Surface* surface) const {
  SDL_FreeSurface(surface);
}

Surface DecodePicture(std::string_view file) {
  const bool isPng = file.starts_with(kPngStart);
  if (!isPng && !file.starts_with(kJpegStart)) {
    SDL_SetError("neither PNG nor JPEG");
    return nullptr;
  }
  const Contents contents = isPng ? ReadPngHeader(file) : ReadJpegHeaders(file);
  if (file.size() > kLargestPictureFile || contents.width > kLongestPictureSide ||
      contents.height > kLongestPictureSide || contents.width * contents.height > kMostPixels ||
      contents.rounds > kMostRounds) {
    SDL_SetError("too large");
    return nullptr;
  }
  SDL_RWops* memory = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  if (!memory) return nullptr;
  memory->read = ReadOrZeros;
  Surface surface(isPng ? IMG_LoadPNG_RW(memory) : IMG_LoadJPG_RW(memory));
  SDL_RWclose(memory);
  return surface;
}

glm::ivec2 ReadPictureSize(std::string_view file) {
  const Contents contents = file.starts_with(kPngStart)    ? ReadPngHeader(file)
                            : file.starts_with(kJpegStart) ? ReadJpegHeaders(file)
                                                           : Contents{};
  const bool isUsual = std::max(contents.width, contents.height) <= kLongestPictureSide;
  return isUsual ? glm::ivec2(contents.width, contents.height) : glm::ivec2(0);
}

}  // namespace engine
