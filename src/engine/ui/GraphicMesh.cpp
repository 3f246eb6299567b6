#include "engine/ui/GraphicMesh.h"

#include <utility>

#include "engine/render/Texture.h"

namespace engine {

void GraphicMesh::Begin(std::shared_ptr<Texture> texture, Colors colors) {
  _parts.push_back({std::move(texture), true, colors, 0, 0});
}

void GraphicMesh::AddQuad(const Rect& place, const Rect& uv, Color32 color) {
  const Vertex corners[] = {{{place.x, place.y}, {uv.x, uv.y}, color},
                            {{place.x, place.yMax()}, {uv.x, uv.yMax()}, color},
                            {{place.xMax(), place.yMax()}, {uv.xMax(), uv.yMax()}, color},
                            {{place.xMax(), place.y}, {uv.xMax(), uv.y}, color}};
  AddFan(corners);
}

void GraphicMesh::AddFan(std::span<const Vertex> corners) {
  if (corners.size() < 3) return;
  if (_parts.empty()) _parts.emplace_back();
  Part& part = _parts.back();
  const uint32_t first = part.vertexCount;
  const auto count = static_cast<uint32_t>(corners.size());
  _vertices.insert(_vertices.end(), corners.begin(), corners.end());
  for (uint32_t i = 2; i < count; ++i) _triangles.insert(_triangles.end(), {first, first + i - 1, first + i});
  part.vertexCount += count;
  part.cornerCount += (count - 2) * 3;
}

void GraphicMesh::Clear() {
  _vertices.clear();
  _triangles.clear();
  _parts.clear();
}

}  // namespace engine
