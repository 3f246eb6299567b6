#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Shader.h"
#include "engine/render/Texture.h"

namespace engine {

struct PixelBox;

// The only class that uses OpenGL. It looks after textures, programs and targets, and draws lists of triangles.
class RenderDevice {
 public:
  // Opens the window and its graphics device at the first call.
  static RenderDevice& Get();

  // Draws a list into a target, or to the screen when `target` is null. `part` limits drawing to a box, and the rest
  // stays as it was.
  void Submit(const DrawList& list, RenderTarget* target, const PixelBox* part = nullptr);
  void Clear(RenderTarget& target, const Color& color);

  // Sets the call's `look`, a number that changes when the call's material or textures would draw something else.
  static void FixLook(DrawCall& call);

  bool Build(Shader& shader, int pass);
  bool UsesExtras(Shader& shader, int pass);
  static void Free(Shader& shader);

  void Upload(Texture& texture, int x, int y, int width, int height, const void* pixels);
  static void Free(Texture& texture);
  static void Free(RenderTarget& target);
  // The texture's pixels with four bytes each. They come from its copy in memory if there is one.
  static std::vector<uint8_t> PixelsOf(const Texture& texture);
  std::vector<uint8_t> ReadPixels(const RenderTarget& target, int x, int y, int width, int height);

  int maxTextureSize() const { return _maxTextureSize; }
  bool CanDrawInto(TextureFormat format);

 private:
  RenderDevice();

  void Draw(const DrawView& view, const DrawCall& call);
  void SetValues(Shader::Pass& pass, const DrawCall& call);
  void Set(const DrawState& state);
  void Set(DrawCall::Stencil stencil);
  void Bind(int unit, Texture* texture);
  void MakeMipMaps(const Texture& texture);
  void Prepare(Texture& texture);
  void Allocate(Texture& texture, const void* pixels);
  // Draws into this target from now on, and returns its size.
  glm::ivec2 Bind(RenderTarget* target);

  uint32_t _arrays = 0;
  uint32_t _vertices = 0;
  uint32_t _extras = 0;
  uint32_t _corners = 0;
  uint32_t _white = 0;
  int _maxTextureSize = 0;

  // The last settings that the device got.
  DrawState _state;
  DrawCall::Stencil _stencil = DrawCall::Stencil::None;
  uint32_t _program = 0;
  uint32_t _bound[16] = {};
  bool _hasExtras = false;
};

}  // namespace engine
