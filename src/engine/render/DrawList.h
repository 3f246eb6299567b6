#pragma once

#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Painter.h"

namespace engine {

class Shader;

// Vertex values that few meshes have and few shaders read.
struct VertexExtras {
  glm::vec2 uv3{0.0f};
  glm::vec2 uv4{0.0f};
  glm::vec3 normal{0.0f};
};

// A list that is filled anew in each frame and keeps its memory, whose items needn't be made before they are written.
template <class T>
class FrameArray {
 public:
  T* Add(size_t count) {
    const size_t first = _size;
    _size += count;
    if (_size > _items.size()) _items.resize(std::max(_size, _items.size() * 2));
    return _items.data() + first;
  }
  void Clear() { _size = 0; }
  size_t size() const { return _size; }
  const T* data() const { return _items.data(); }
  T& operator[](size_t index) { return _items[index]; }
  const T& operator[](size_t index) const { return _items[index]; }

 private:
  std::vector<T> _items;
  size_t _size = 0;
};

// Triangles that differ in nothing but their places.
struct DrawCall {
  enum class Stencil : uint8_t { None, Inside, Outside, Write };

  const Material* material = nullptr;
  const Texture* texture = nullptr;  // in place of the material's
  uint64_t look = 0;                 // names all that material and texture would draw at the moment
  uint32_t textureVersion = 0;       // not a part of `look`: changes elsewhere in the texture don't show here
  uint32_t firstCorner = 0;
  uint32_t cornerCount = 0;
  int pass = 0;
  Stencil stencil = Stencil::None;
  bool hasExtras = false;
  bool movesVertices = false;  // by the shader: nobody else knows where they show

  bool operator==(const DrawCall&) const = default;
};

// What one camera does: clear, then draw.
struct DrawView {
  glm::mat4 viewProjection{1.0f};
  Rect area;  // of the target, in fractions
  Color clearColor;
  bool clearsColor = false;
  bool clearsDepth = false;
  bool clearsStencil = false;
  uint32_t firstCall = 0;
  uint32_t callCount = 0;
  Shader* replacement = nullptr;

  bool operator==(const DrawView&) const = default;
};

// All that goes to the graphics device for one picture.
class DrawList {
 public:
  void Clear();
  DrawView& BeginView(const glm::mat4& viewProjection);
  // Continues the last call when the look is the same.
  DrawCall& Continue(const Material* material, const Texture* texture, DrawCall::Stencil stencil, bool hasExtras,
                     int pass = 0);
  Painter::Room Add(DrawCall& call, size_t vertexCount, size_t cornerCount);

  // Fixes the looks, so that two lists can be compared.
  void Finish();
  bool Equals(const DrawList& other) const;

  FrameArray<Vertex> vertices;
  FrameArray<VertexExtras> extras;  // as many as vertices, or none
  FrameArray<uint32_t> corners;
  FrameArray<DrawCall> calls;
  FrameArray<DrawView> views;
  uint32_t firstSeen = 0;  // the first call that overlays don't hide; earlier ones only prepare the graphics device
};

}  // namespace engine
