#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Bounds.h"
#include "engine/core/Geometry.h"

namespace engine {

// The four bones that move a vertex, and how much each counts. The weights add up to 1.
struct BoneWeight {
  glm::ivec4 bones{0};
  glm::vec4 weights{1.0f, 0.0f, 0.0f, 0.0f};
};

// Triangles, read from a file or made by code. Many renderers may share a mesh. They read it in each frame, so its
// lists can be changed in place:
//
//   mesh->vertices()[0].y = 4.0f;
//
// All lists but the vertices and triangles may be empty: colours are white then, the rest 0.
//
// In files, each list is a row of plain numbers. `bones` and `weights` have four numbers for each vertex:
//
//   <Mesh vertices="0 0 0 1 0 0 0 1 0" triangles="0 1 2" uv="…" uv2="…" colors="…" normals="…" bones="…" weights="…"
//         bindPoses="…"/>
class Mesh final : public Asset {
 public:
  static std::shared_ptr<Mesh> Create(std::string name = {});
  std::shared_ptr<Mesh> Copy() const;

  std::vector<glm::vec3>& vertices() { return _vertices; }
  const std::vector<glm::vec3>& vertices() const { return _vertices; }
  void vertices(std::vector<glm::vec3> vertices) { _vertices = std::move(vertices); }
  // Three indices of vertices for each triangle. The front is where they run clockwise.
  std::vector<uint32_t>& triangles() { return _triangles; }
  const std::vector<uint32_t>& triangles() const { return _triangles; }
  void triangles(std::vector<uint32_t> triangles) { _triangles = std::move(triangles); }

  // Four sets of texture coordinates, 0 to 3.
  std::vector<glm::vec2>& uv(int set = 0) { return _uv[set]; }
  const std::vector<glm::vec2>& uv(int set = 0) const { return _uv[set]; }
  void uv(std::vector<glm::vec2> uv, int set = 0) { _uv[set] = std::move(uv); }
  std::vector<Color>& colors() { return _colors; }
  const std::vector<Color>& colors() const { return _colors; }
  void colors(std::vector<Color> colors) { _colors = std::move(colors); }
  std::vector<glm::vec3>& normals() { return _normals; }
  const std::vector<glm::vec3>& normals() const { return _normals; }
  void normals(std::vector<glm::vec3> normals) { _normals = std::move(normals); }

  // The box around the mesh. Cameras skip a mesh whose box is out of view, and sort the others by the distance of the
  // box's centre.
  const Bounds& bounds() const { return _bounds; }
  void bounds(const Bounds& bounds) { _bounds = bounds; }
  void RecalculateBounds();

  // For skinned meshes: the weights of each vertex, and for each bone the matrix from the mesh to the bone at rest.
  std::vector<BoneWeight>& boneWeights() { return _boneWeights; }
  const std::vector<BoneWeight>& boneWeights() const { return _boneWeights; }
  std::vector<glm::mat4>& bindPoses() { return _bindPoses; }
  const std::vector<glm::mat4>& bindPoses() const { return _bindPoses; }

  void Clear();

 private:
  std::vector<glm::vec3> _vertices;
  std::vector<uint32_t> _triangles;
  std::vector<glm::vec2> _uv[4];
  std::vector<Color> _colors;
  std::vector<glm::vec3> _normals;
  std::vector<BoneWeight> _boneWeights;
  std::vector<glm::mat4> _bindPoses;
  Bounds _bounds;
};

}  // namespace engine
