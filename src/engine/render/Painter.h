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

// A corner of a triangle as the graphics device gets it.
struct Vertex {
  glm::vec3 position{0.0f};
  glm::vec2 uv{0.0f};
  glm::vec2 uv2{0.0f};
  Color32 color;
};

// What a renderer draws itself with: triangles, each with a material. Those that follow one another with the same
// material and texture go to the device together, however many renderers they come from.
//
// Without a material the standard one is taken. A texture, when given, takes the place of the material's main one.
class Painter {
 public:
  using MaterialRef = std::shared_ptr<Material>;
  using TextureRef = std::shared_ptr<Texture>;

  // The camera that is drawing; nobody for overlays.
  const Camera* camera() const { return _camera; }

  // Copies triangles and places them in the world.
  void Draw(const MaterialRef& material, const TextureRef& texture, std::span<const Vertex> vertices,
            std::span<const uint32_t> triangles, const glm::mat4& placement);
  // A mesh, its colours multiplied by a tint.
  void Draw(const MaterialRef& material, const Mesh& mesh, const glm::mat4& placement,
            const Color& tint = Color::White);

  // For renderers that make their triangles in place: room for vertices, in the world, and for the triangles' corners,
  // which are numbers of vertices counted from `first`. All of it must be filled before the next call.
  struct Room {
    Vertex* vertices;
    uint32_t* corners;
    uint32_t first;
  };
  Room Make(const MaterialRef& material, const TextureRef& texture, size_t vertexCount, size_t cornerCount);
  // The same for rectangles: vertices in the order lower left, upper left, upper right, lower right; their triangles
  // are filled in.
  Vertex* MakeQuads(const MaterialRef& material, const TextureRef& texture, size_t count);

  // Until it is set again, only what lies inside or outside of the shapes that sprite masks draw is shown.
  enum class Mask : uint8_t { None, Inside, Outside };
  void mask(Mask mask) { _mask = mask; }
  // While a material is set here, triangles aren't shown: they make up the shape of a mask. The material's shader
  // decides which pixels count.
  void shapeMask(const Material* material) { _maskMaterial = material; }
  // Which pass of the material's shader draws; the first unless it is set.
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
