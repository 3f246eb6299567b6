#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>

#include "engine/core/Color32.h"

namespace engine {

class Camera;
class DrawList;
struct DrawCall;
class Material;
class Mesh;
class Texture;

// A vertex as the graphics device gets it.
struct Vertex {
  glm::vec3 position{0.0f};
  glm::vec2 uv{0.0f};
  glm::vec2 uv2{0.0f};
  Color32 color;
};

// Renderers draw themselves by giving triangles with a material to this class. Triangles that follow each other with
// the same material and texture go to the graphics device together, even from different renderers.
//
// Without a material, the standard one is used. A given texture replaces the material's main texture.
class Painter {
 public:
  using MaterialRef = std::shared_ptr<Material>;
  using TextureRef = std::shared_ptr<Texture>;

  // The camera that is drawing; null for overlays.
  const Camera* camera() const { return _camera; }

  // Draws triangles. `placement` moves them to their place in the world.
  void Draw(const MaterialRef& material, const TextureRef& texture, std::span<const Vertex> vertices,
            std::span<const uint32_t> triangles, const glm::mat4& placement);
  // Draws a mesh whose colours are multiplied by a tint.
  void Draw(const MaterialRef& material, const Mesh& mesh, const glm::mat4& placement,
            const Color& tint = Color::White);

  // Memory into which a renderer writes its own vertices, as places in the world, and its triangles. A triangle is
  // three entries of `corners`: the indices of its vertices, where the first new vertex has the index `first`.
  struct Room {
    Vertex* vertices;
    uint32_t* corners;
    uint32_t first;
  };
  // Write all vertices and triangles before the next call.
  Room Make(const MaterialRef& material, const TextureRef& texture, size_t vertexCount, size_t cornerCount);
  // Like Make, but for `count` rectangles. The caller only writes four vertices for each: lower left, upper left, upper
  // right, lower right.
  Vertex* MakeQuads(const MaterialRef& material, const TextureRef& texture, size_t count);

  // From here on, only what lies inside or outside of the shapes of sprite masks is shown.
  enum class Mask : uint8_t { None, Inside, Outside };
  void mask(Mask mask) { _mask = mask; }
  // While a material is set here, triangles aren't shown but form the shape of a mask. The material's shader decides
  // which pixels belong to the shape.
  void shapeMask(const Material* material) { _maskMaterial = material; }
  // The pass of the material's shader that draws; 0 unless it is set.
  void pass(int pass) { _pass = pass; }

 private:
  friend class Stage;

  Painter(DrawList& list, const Camera* camera) : _list(list), _camera(camera) {}
  DrawCall& Call(const MaterialRef& material, const TextureRef& texture, bool hasExtras);

  DrawList& _list;
  const Camera* _camera;
  const Material* _maskMaterial = nullptr;
  Mask _mask = Mask::None;
  int _pass = 0;
};

}  // namespace engine
