#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Color32.h"
#include "engine/core/EnumNames.h"

namespace engine {

enum class TextureFormat : int32_t {
  RGBA8,
  RGB8,
  RG8,
  R8,
  Alpha8,    // one byte a pixel: white with this opacity; not for render targets
  BGRA8,     // what Cairo draws; not for render targets
  RGBAHalf,  // four 16-bit fractions
  RGHalf
};
enum class WrapMode : int32_t { Repeat, Clamp, Mirror };
enum class FilterMode : int32_t { Point, Bilinear, Trilinear };

constexpr auto NamesOf(WrapMode) {
  return Names<WrapMode>({{"Repeat", WrapMode::Repeat}, {"Clamp", WrapMode::Clamp}, {"Mirror", WrapMode::Mirror}});
}
constexpr auto NamesOf(FilterMode) {
  return Names<FilterMode>(
      {{"Point", FilterMode::Point}, {"Bilinear", FilterMode::Bilinear}, {"Trilinear", FilterMode::Trilinear}});
}

struct TextureOptions {
  TextureFormat format = TextureFormat::RGBA8;
  bool mipMaps = false;
  WrapMode wrap = WrapMode::Clamp;
  FilterMode filter = FilterMode::Bilinear;
};

// Whether a texture keeps a copy of its pixels in memory that code can read and write.
enum class Pixels : uint8_t { Drop, Keep };

// A picture that can be drawn. It comes from a PNG or JPEG file (Assets::Load<Texture>("cards/back")), from the bytes
// of such a file, or from pixels. Asset files are decoded when the picture is first needed. A broken file is logged and
// draws nothing.
//
// Rows run from the bottom up, so that 0,0 is the lower left. Colours are stored multiplied by alpha, which keeps edges
// clean when a picture is scaled. The functions here take and return plain colours.
class Texture : public Asset {
 public:
  // Makes a transparent texture. Write pixels into its copy in memory, then call Apply.
  static std::shared_ptr<Texture> Create(int width, int height, const TextureOptions& options = {});
  // Decodes the bytes of a PNG or JPEG file. Null, with a logged error, when they are broken.
  static std::shared_ptr<Texture> FromImage(std::string_view bytes, const TextureOptions& options = {},
                                            Pixels pixels = Pixels::Drop);
  // Reads a picture file anywhere on the disk. Null, with a logged error, when the file is missing or broken.
  static std::shared_ptr<Texture> FromFile(const std::string& fullPath, const TextureOptions& options = {},
                                           Pixels pixels = Pixels::Drop);
  ~Texture() override;

  int width() const;
  int height() const;
  glm::vec2 size() const { return {width(), height()}; }
  const TextureOptions& options() const { return _options; }

  WrapMode wrapMode() const { return _options.wrap; }
  void wrapMode(WrapMode wrap);
  FilterMode filterMode() const { return _options.filter; }
  void filterMode(FilterMode filter);
  // Below 0 the texture looks sharper, above 0 softer. This needs mip-maps and a shader that uses BiasedPicture.
  float mipMapBias() const { return _mipMapBias; }
  void mipMapBias(float bias);

  // True if there is a copy in memory. The functions from here to Apply need the copy, and log an error without it.
  bool isReadable() const { return _readable; }
  // The copy in memory, in the texture's format, row by row without gaps.
  std::span<uint8_t> pixels();
  Color GetPixel(int x, int y) const;
  void SetPixel(int x, int y, const Color& color);
  void Fill(const Color& color);
  // Shows what was written into the copy. Pixels::Drop then frees the copy.
  void Apply(Pixels pixels = Pixels::Keep);
  // Changes the size and keeps the format. All pixels become transparent, and can be written.
  void Resize(int width, int height);

  // Changes a part of the shown picture at once, but not the copy in memory.
  void Upload(int x, int y, int width, int height, const void* pixels);

  // These functions also work without a copy in memory. When they fail, they log an error and return an empty text.
  std::string EncodeToPng() const;
  std::string EncodeToJpeg(int quality = 90) const;

  // Frees the texture's memory at once, even if somebody still holds the texture, which then draws nothing.
  virtual void Destroy();

  // Memory on the graphics device, in bytes.
  size_t memorySize() const;

 protected:
  friend class RenderDevice;
  friend class TextureFiles;

  explicit Texture(const TextureOptions& options) : _options(options) {}

  void Decode() const;  // decodes `_file` if that hasn't happened yet
  bool Decode(std::string_view bytes);
  size_t PlaceOf(int x, int y) const;
  bool CanRead(const char* what) const;

  TextureOptions _options;
  int _width = 0;
  int _height = 0;
  float _mipMapBias = 0.0f;
  std::string _file;  // file that isn't decoded yet; else empty
  std::vector<uint8_t> _pixels;
  bool _readable = false;
  bool _changed = false;  // the graphics device doesn't have the latest pixels
  bool _sampling = true;  // the graphics device doesn't have the latest wrap and filter
  uint32_t _handle = 0;   // id at the graphics device
  uint32_t _version = 0;  // changes whenever the picture changes
  int _shownWidth = 0;    // size at the graphics device
  int _shownHeight = 0;
};

// A texture that cameras and Graphics draw into. What was drawn stays until it is cleared.
class RenderTarget final : public Texture {
 public:
  enum class Depth : uint8_t { None, WithDepth };
  static std::shared_ptr<RenderTarget> Create(int width, int height, Depth depth = Depth::None,
                                              const TextureOptions& options = {});
  // Whether the graphics device can draw into this format.
  static bool IsSupported(TextureFormat format);
  ~RenderTarget() override;

  void Destroy() override;

  bool hasDepth() const { return _depth == Depth::WithDepth; }

 private:
  friend class RenderDevice;

  explicit RenderTarget(const TextureOptions& options) : Texture(options) {}

  Depth _depth = Depth::None;
  uint32_t _framebuffer = 0;  // id at the graphics device
  uint32_t _depthBuffer = 0;
};

}  // namespace engine
