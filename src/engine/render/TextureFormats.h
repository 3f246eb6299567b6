#pragma once

#include <cstddef>

#include "engine/render/Texture.h"

namespace engine {

constexpr int BytesPerPixel(TextureFormat format) {
  switch (format) {
    case TextureFormat::RGB8:
      return 3;
    case TextureFormat::RG8:
      return 2;
    case TextureFormat::R8:
    case TextureFormat::Alpha8:
      return 1;
    case TextureFormat::RGBAHalf:
      return 8;
    case TextureFormat::RGBA8:
    case TextureFormat::BGRA8:
    case TextureFormat::RGHalf:
      return 4;
  }
  return 4;
}

constexpr bool IsHalf(TextureFormat format) {
  return format == TextureFormat::RGBAHalf || format == TextureFormat::RGHalf;
}

// Converts pixels between a texture's format and four bytes of red, green, blue and alpha, with colours multiplied by
// alpha.
void PackPixels(const uint8_t* rgba, size_t count, TextureFormat format, uint8_t* packed);
void UnpackPixels(const uint8_t* packed, size_t count, TextureFormat format, uint8_t* rgba);

// Makes a picture half as wide and high, where each pixel is the mean of four. For formats with one byte for each
// channel.
std::vector<uint8_t> HalvePixels(const uint8_t* pixels, int width, int height, int bytesPerPixel);
// Makes pictures of half the size, a quarter and so on, down to a single pixel.
std::vector<std::vector<uint8_t>> MakeMipMaps(const uint8_t* pixels, int width, int height, int bytesPerPixel);

void MultiplyByAlpha(uint8_t* rgba, size_t count);
void DivideByAlpha(uint8_t* rgba, size_t count);

}  // namespace engine
