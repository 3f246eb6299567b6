#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <span>
#include <vector>

#include "engine/core/Color32.h"
#include "engine/core/Geometry.h"

namespace engine {

class Texture;

// The triangles of one graphic, in its own space. They show the graphic's main texture in its colour, until Begin says
// otherwise.
class GraphicMesh {
 public:
  struct Vertex {
    glm::vec2 position{0.0f};
    glm::vec2 uv{0.0f};
    Color32 color;
  };

  // What follows shows another texture. Own colours are not multiplied by that of the graphic, only by its alpha.
  enum class Colors : uint8_t { OfGraphic, Own };
  void Begin(std::shared_ptr<Texture> texture, Colors colors = Colors::OfGraphic);

  // `uv` in shares of the texture, the lower left corner first.
  void AddQuad(const Rect& place, const Rect& uv, Color32 color = {});
  // A convex shape.
  void AddFan(std::span<const Vertex> corners);

  void Clear();
  bool empty() const { return _triangles.empty(); }

 private:
  friend class CanvasDrawing;
  struct Part {
    std::shared_ptr<Texture> texture;
    bool hasTexture = false;  // its own, or none at all
    Colors colors = Colors::OfGraphic;
    uint32_t vertexCount = 0;
    uint32_t cornerCount = 0;
  };

  std::vector<Vertex> _vertices;
  std::vector<uint32_t> _triangles;  // corners, counted from the first vertex of the part
  std::vector<Part> _parts;
};

}  // namespace engine
