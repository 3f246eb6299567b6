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
class Painter {
 public:
  // The camera that is drawing; nobody for overlays.
  const Camera* camera() const { return _camera; }

  // Copies triangles and places them in the world. The texture, when given, takes the place of the material's main one.
  void Draw(const std::shared_ptr<Material>& material, const std::shared_ptr<Texture>& texture,
            std::span<const Vertex> vertices, std::span<const uint32_t> triangles, const glm::mat4& placement);
  // A mesh, its colours multiplied by a tint.
  void Draw(const std::shared_ptr<Material>& material, const Mesh& mesh, const glm::mat4& placement,
            const Color& tint = Color::White);

  // For those who make their triangles in place: room for vertices, in the world, and for the triangles' corners, which
  // count from the first vertex's number. Everything must be filled before the next call.
  struct Room {
    Vertex* vertices;
    uint32_t* triangles;
    uint32_t first;
  };
  Room Make(const std::shared_ptr<Material>& material, const std::shared_ptr<Texture>& texture, size_t vertexCount,
            size_t cornerCount);

  // Until it is set again, only what lies inside or outside of the shapes that sprite masks draw is shown.
  enum class Mask : uint8_t { None, Inside, Outside };
  void mask(Mask mask) { _mask = mask; }

 private:
  friend class RenderDevice;

  const Camera* _camera = nullptr;
  Mask _mask = Mask::None;
};

}  // namespace engine
