#include "engine/render/Mesh.h"

namespace engine {

std::shared_ptr<Mesh> Mesh::Create(std::string name) {
  std::shared_ptr<Mesh> mesh = Make<Mesh>();
  mesh->name(std::move(name));
  return mesh;
}

std::shared_ptr<Mesh> Mesh::Copy() const {
  return Make<Mesh>(*this);
}

void Mesh::RecalculateBounds() {
  _bounds = {};
  if (_vertices.empty()) return;
  glm::vec3 min = _vertices.front(), max = min;
  for (const glm::vec3& vertex : _vertices) {
    min = glm::min(min, vertex);
    max = glm::max(max, vertex);
  }
  _bounds = Bounds::FromCorners(min, max);
}

void Mesh::Clear() {
  _vertices.clear();
  _triangles.clear();
  for (std::vector<glm::vec2>& uv : _uv) uv.clear();
  _colors.clear();
  _normals.clear();
  _boneWeights.clear();
  _bindPoses.clear();
  _bounds = {};
}

}  // namespace engine
