#include "engine/render/ExrFile.h"

#include <cstdint>
#include <cstring>
#include <vector>

#include "engine/core/Log.h"
#include "engine/render/RenderDevice.h"
#include "engine/render/Texture.h"

namespace engine {

namespace {

constexpr uint32_t kMagic = 20000630;
constexpr uint32_t kVersion = 2;
constexpr uint32_t kFloats = 2;  // stands for a channel of 32-bit floating-point numbers
// The channels in alphabetical order, as the format asks, with their places in a pixel.
struct Channel {
  const char* name;
  size_t place;
};
constexpr Channel kChannels[] = {{"A", 3}, {"B", 2}, {"G", 1}, {"R", 0}};

template <class T>
void Add(std::string& bytes, T value) {
  char raw[sizeof(T)];
  std::memcpy(raw, &value, sizeof(T));
  bytes.append(raw, sizeof(T));
}

void AddName(std::string& bytes, const char* name) {
  bytes.append(name, std::strlen(name) + 1);
}

template <class... Values>
void AddAttribute(std::string& bytes, const char* name, const char* type, Values... values) {
  AddName(bytes, name);
  AddName(bytes, type);
  Add(bytes, static_cast<uint32_t>((sizeof(values) + ...)));
  (Add(bytes, values), ...);
}

std::string Header(int32_t width, int32_t height) {
  std::string channels;
  for (const Channel& channel : kChannels) {
    AddName(channels, channel.name);
    // The type of the channel's numbers, a flag that is off, and the steps from one stored pixel to the next in x and
    // y.
    for (const uint32_t value : {kFloats, 0u, 1u, 1u}) Add(channels, value);
  }
  channels += '\0';

  std::string header;
  Add(header, kMagic);
  Add(header, kVersion);
  AddName(header, "channels");
  AddName(header, "chlist");
  Add(header, static_cast<uint32_t>(channels.size()));
  header += channels;
  AddAttribute(header, "compression", "compression", uint8_t{0});
  AddAttribute(header, "dataWindow", "box2i", 0, 0, width - 1, height - 1);
  AddAttribute(header, "displayWindow", "box2i", 0, 0, width - 1, height - 1);
  AddAttribute(header, "lineOrder", "lineOrder", uint8_t{0});  // rows from the top
  AddAttribute(header, "pixelAspectRatio", "float", 1.0f);
  AddAttribute(header, "screenWindowCenter", "v2f", 0.0f, 0.0f);
  AddAttribute(header, "screenWindowWidth", "float", 1.0f);
  header += '\0';
  return header;
}

}  // namespace

std::string EncodeToExr(const Texture& texture) {
  // The colours stay multiplied by alpha, as the format asks.
  const std::vector<uint8_t> rgba = RenderDevice::PixelsOf(texture);
  if (rgba.empty()) {
    LogError("There is no picture to save in " + texture.name());
    return {};
  }
  const auto width = static_cast<size_t>(texture.width()), height = static_cast<size_t>(texture.height());
  const size_t lineLength = width * std::size(kChannels) * sizeof(float);
  std::string file = Header(texture.width(), texture.height());
  const size_t firstLine = file.size() + height * sizeof(uint64_t);
  for (size_t y = 0; y < height; ++y) {
    Add(file, static_cast<uint64_t>(firstLine + y * (2 * sizeof(uint32_t) + lineLength)));
  }
  for (size_t y = 0; y < height; ++y) {
    Add(file, static_cast<uint32_t>(y));
    Add(file, static_cast<uint32_t>(lineLength));
    const uint8_t* const row = &rgba[(height - 1 - y) * width * 4];
    for (const Channel& channel : kChannels) {
      for (size_t x = 0; x < width; ++x) Add(file, static_cast<float>(row[x * 4 + channel.place]) / 255.0f);
    }
  }
  return file;
}

}  // namespace engine
