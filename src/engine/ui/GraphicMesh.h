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

// The triangles of a graphic on a canvas, at positions relative to the graphic. They show the graphic's main texture in
// the graphic's colour, unless Begin sets something else.
class GraphicMesh {
 public:
  struct Vertex {
    glm::vec2 position{0.0f};
    glm::vec2 uv{0.0f};
    Color32 color;
  };

  // Begins triangles with another texture. With Colors::Own, only the alpha of the graphic's colour affects these
  // triangles.
  enum class Colors : uint8_t { OfGraphic, Own };
  void Begin(std::shared_ptr<Texture> texture, Colors colors = Colors::OfGraphic);

  // Adds a rectangle. `uv` is the part of the texture to show, from 0 to 1, with 0,0 at the lower left.
  void AddQuad(const Rect& place, const Rect& uv, Color32 color = {});
  // Adds a convex shape.
  void AddFan(std::span<const Vertex> corners);

  void Clear();
  bool empty() const { return _triangles.empty(); }

 private:
  friend class CanvasDrawing;
  struct Part {
    std::shared_ptr<Texture> texture;
    bool hasTexture = false;  // uses `texture` instead of the graphic's, even if `texture` is null
    Colors colors = Colors::OfGraphic;
    uint32_t vertexCount = 0;
    uint32_t cornerCount = 0;
  };

  std::vector<Vertex> _vertices;
  std::vector<uint32_t> _triangles;  // three vertices for each triangle, counted from the first vertex of the part
  std::vector<Part> _parts;
};

}  // namespace engine
