#include "engine/render/TextureFormats.h"

#include <cstring>
#include <glm/gtc/packing.hpp>

namespace engine {

namespace {

uint8_t FromHalf(const uint8_t* half) {
  uint16_t bits;
  std::memcpy(&bits, half, sizeof(bits));
  return static_cast<uint8_t>(std::clamp(glm::unpackHalf1x16(bits), 0.0f, 1.0f) * 255.0f + 0.5f);
}

void ToHalf(uint8_t byte, uint8_t* half) {
  const uint16_t bits = glm::packHalf1x16(static_cast<float>(byte) / 255.0f);
  std::memcpy(half, &bits, sizeof(bits));
}

}  // namespace

void PackPixels(const uint8_t* rgba, size_t count, TextureFormat format, uint8_t* packed) {
  const int bytes = BytesPerPixel(format);
  if (format == TextureFormat::RGBA8) {
    std::memcpy(packed, rgba, count * 4);
    return;
  }
  for (size_t i = 0; i < count; ++i, rgba += 4, packed += bytes) {
    switch (format) {
      case TextureFormat::Alpha8:
        packed[0] = rgba[3];
        break;
      case TextureFormat::BGRA8:
        packed[0] = rgba[2];
        packed[1] = rgba[1];
        packed[2] = rgba[0];
        packed[3] = rgba[3];
        break;
      case TextureFormat::RGBAHalf:
      case TextureFormat::RGHalf:
        for (int part = 0; part < bytes / 2; ++part) ToHalf(rgba[part], packed + part * 2);
        break;
      default:
        std::memcpy(packed, rgba, bytes);
    }
  }
}

void UnpackPixels(const uint8_t* packed, size_t count, TextureFormat format, uint8_t* rgba) {
  const int bytes = BytesPerPixel(format);
  if (format == TextureFormat::RGBA8) {
    std::memcpy(rgba, packed, count * 4);
    return;
  }
  for (size_t i = 0; i < count; ++i, rgba += 4, packed += bytes) {
    rgba[0] = rgba[1] = rgba[2] = 0;
    rgba[3] = 255;
    switch (format) {
      case TextureFormat::Alpha8:
        std::memset(rgba, packed[0], 4);
        break;
      case TextureFormat::BGRA8:
        rgba[0] = packed[2];
        rgba[1] = packed[1];
        rgba[2] = packed[0];
        rgba[3] = packed[3];
        break;
      case TextureFormat::RGBAHalf:
      case TextureFormat::RGHalf:
        for (int part = 0; part < bytes / 2; ++part) rgba[part] = FromHalf(packed + part * 2);
        break;
      case TextureFormat::RGB8:  // memcpy is faster with a constant size, which matters for large photos
        std::memcpy(rgba, packed, 3);
        break;
      default:
        std::memcpy(rgba, packed, bytes);
    }
  }
}

std::vector<uint8_t> HalvePixels(const uint8_t* pixels, int width, int height, int bytesPerPixel) {
  const int halfWidth = std::max(1, width / 2), halfHeight = std::max(1, height / 2);
  const size_t length = static_cast<size_t>(width) * bytesPerPixel;
  const int right = width > 1 ? bytesPerPixel : 0;
  std::vector<uint8_t> halved(static_cast<size_t>(halfWidth) * halfHeight * bytesPerPixel);
  uint8_t* to = halved.data();
  for (int y = 0; y < halfHeight; ++y) {
    const uint8_t* above = pixels + length * y * 2;
    const uint8_t* below = height > 1 ? above + length : above;
    for (int x = 0; x < halfWidth; ++x, above += 2 * bytesPerPixel, below += 2 * bytesPerPixel) {
      for (int part = 0; part < bytesPerPixel; ++part) {
        *to++ = static_cast<uint8_t>((above[part] + above[part + right] + below[part] + below[part + right] + 2) / 4);
      }
    }
  }
  return halved;
}

std::vector<std::vector<uint8_t>> MakeMipMaps(const uint8_t* pixels, int width, int height, int bytesPerPixel) {
  std::vector<std::vector<uint8_t>> smaller;
  while (width > 1 || height > 1) {
    smaller.push_back(HalvePixels(pixels, width, height, bytesPerPixel));
    pixels = smaller.back().data();
    width = std::max(1, width / 2);
    height = std::max(1, height / 2);
  }
  return smaller;
}

void MultiplyByAlpha(uint8_t* rgba, size_t count) {
  for (size_t i = 0; i < count; ++i, rgba += 4) {
    const uint32_t alpha = rgba[3];
    if (alpha == 255) continue;
    for (int part = 0; part < 3; ++part) {
      const uint32_t product = rgba[part] * alpha + 128;
      rgba[part] = static_cast<uint8_t>((product + (product >> 8)) >> 8);
    }
  }
}

void DivideByAlpha(uint8_t* rgba, size_t count) {
  for (size_t i = 0; i < count; ++i, rgba += 4) {
    const uint32_t alpha = rgba[3];
    if (alpha == 0 || alpha == 255) continue;
    for (int part = 0; part < 3; ++part) {
      rgba[part] = static_cast<uint8_t>(std::min<uint32_t>((rgba[part] * 255 + alpha / 2) / alpha, 255));
    }
  }
}

}  // namespace engine
