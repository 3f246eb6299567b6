#pragma once

#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/render/Painter.h"

namespace engine {

class Shader;

// Values of a vertex that few meshes set and few shaders read.
struct VertexExtras {
  glm::vec2 uv3{0.0f};
  glm::vec2 uv4{0.0f};
  glm::vec3 normal{0.0f};
};

// A list that is filled again in each frame. It keeps its memory, and Add returns room for new items without
// constructing them.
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

// Triangles that are drawn together, since they have the same material and texture.
struct DrawCall {
  enum class Stencil : uint8_t { None, Inside, Outside, Write };

  const Material* material = nullptr;
  const Texture* texture = nullptr;  // replaces the material's main texture
  uint64_t look = 0;                 // a number that changes when material or texture would draw something else
  // Counts the changes of the texture. Not part of `look`, since a change may lie outside of what this call shows.
  uint32_t textureVersion = 0;
  uint32_t firstCorner = 0;
  uint32_t cornerCount = 0;
  int pass = 0;
  Stencil stencil = Stencil::None;
  bool hasExtras = false;
  bool movesVertices = false;  // the shader moves vertices, so their places on the screen are unknown

  bool operator==(const DrawCall&) const = default;
};

// The part of a picture that one camera draws.
struct DrawView {
  glm::mat4 viewProjection{1.0f};
  Rect area;  // in fractions of the picture
  Color clearColor;
  bool clearsColor = false;
  bool clearsDepth = false;
  bool clearsStencil = false;
  uint32_t firstCall = 0;
  uint32_t callCount = 0;
  Shader* replacement = nullptr;

  bool operator==(const DrawView&) const = default;
};

// Everything that the graphics device gets for one picture.
class DrawList {
 public:
  void Clear();
  DrawView& BeginView(const glm::mat4& viewProjection);
  // Returns the last call if material and texture are the same, else a new one.
  DrawCall& Continue(const Material* material, const Texture* texture, DrawCall::Stencil stencil, bool hasExtras,
                     int pass = 0);
  Painter::Room Add(DrawCall& call, size_t vertexCount, size_t cornerCount);

  // Sets `look` in all calls. Must be called before two lists are compared.
  void Finish();
  bool Equals(const DrawList& other) const;

  FrameArray<Vertex> vertices;
  FrameArray<VertexExtras> extras;  // one for each vertex, or none at all
  FrameArray<uint32_t> corners;
  FrameArray<DrawCall> calls;
  FrameArray<DrawView> views;
  // the first call after those that the loading screen hides; hidden calls aren't drawn, only prepared
  uint32_t firstSeen = 0;
};

}  // namespace engine
