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
  Alpha8,    // one byte a pixel: white of that opacity; not for render targets
  BGRA8,     // what Cairo draws; not for render targets
  RGBAHalf,  // 16-bit fractions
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

// What a texture keeps in memory besides what is drawn: nothing, or a copy that code can read and write.
enum class Pixels : uint8_t { Drop, Keep };

// A picture that can be drawn: from a PNG or JPEG file (Assets::Load<Texture>("cards/back")), from the bytes of one, or
// from pixels. Asset files are decoded when the picture is first needed. A broken one is logged and draws nothing.
//
// Rows run from the bottom up, like texture coordinates: 0,0 is the lower left. The colour channels are stored
// multiplied by alpha, which keeps edges clean when a picture is scaled; Color values here are plain.
class Texture : public Asset {
 public:
  // Clear until pixels are written into its copy in memory and applied.
  static std::shared_ptr<Texture> Create(int width, int height, const TextureOptions& options = {});
  // PNG or JPEG. Nothing, and a logged error, when the bytes are broken.
  static std::shared_ptr<Texture> FromImage(std::string_view bytes, const TextureOptions& options = {},
                                            Pixels pixels = Pixels::Drop);
  // A file anywhere on disk. Nothing, and a logged error, when it is missing or broken.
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
  // Below 0 sharper, above 0 softer, where the texture has mip-maps and the shader heeds it (BiasedPicture).
  float mipMapBias() const { return _mipMapBias; }
  void mipMapBias(float bias);

  // There is a copy in memory. The operations from here to Apply need it; without it they log an error.
  bool isReadable() const { return _readable; }
  // As they are stored, row by row without gaps.
  std::span<uint8_t> pixels();
  Color GetPixel(int x, int y) const;
  void SetPixel(int x, int y, const Color& color);
  void Fill(const Color& color);
  // Shows what was written. Dropping the copy makes the texture no longer readable.
  void Apply(Pixels pixels = Pixels::Keep);
  // New size, old format; the pixels are clear and can be written.
  void Resize(int width, int height);

  // Changes a part of what is shown, at once; a copy in memory is left as it is.
  void Upload(int x, int y, int width, int height, const void* pixels);

  // With or without the copy in memory. Empty, and a logged error, when that fails.
  std::string EncodeToPng() const;
  std::string EncodeToJpeg(int quality = 90) const;

  // Frees its memory now, whoever still holds it. It draws nothing from then on.
  virtual void Destroy();

  // What it takes on the graphics device, in bytes.
  size_t memorySize() const;

 protected:
  friend class RenderDevice;
  friend class TextureFiles;

  explicit Texture(const TextureOptions& options) : _options(options) {}

  void Decode() const;  // the file, if that is still to be done
  bool Decode(std::string_view bytes);
  size_t PlaceOf(int x, int y) const;
  bool CanRead(const char* what) const;

  TextureOptions _options;
  int _width = 0;
  int _height = 0;
  float _mipMapBias = 0.0f;
  std::string _file;  // still to be decoded
  std::vector<uint8_t> _pixels;
  bool _readable = false;
  bool _changed = false;  // pixels that the graphics device hasn't yet
  bool _sampling = true;  // the same for wrap and filter
  uint32_t _handle = 0;   // of the graphics device
  uint32_t _version = 0;  // changes with the picture
  int _shownWidth = 0;    // what the graphics device has
  int _shownHeight = 0;
};

// A texture that cameras and Graphics draw into. What was drawn stays until it is cleared.
class RenderTarget final : public Texture {
 public:
  enum class Depth : uint8_t { None, WithDepth };
  static std::shared_ptr<RenderTarget> Create(int width, int height, Depth depth = Depth::None,
                                              const TextureOptions& options = {});
  // The device can draw into this format.
  static bool IsSupported(TextureFormat format);
  ~RenderTarget() override;

  void Destroy() override;

  bool hasDepth() const { return _depth == Depth::WithDepth; }

 private:
  friend class RenderDevice;

  explicit RenderTarget(const TextureOptions& options) : Texture(options) {}

  Depth _depth = Depth::None;
  uint32_t _framebuffer = 0;  // its handle at the graphics device
  uint32_t _depthBuffer = 0;
};

}  // namespace engine
