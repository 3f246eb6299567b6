#pragma once

#include "engine/render/Renderer.h"

namespace engine {

class Mesh;

// Says which mesh the MeshRenderer on the same object shows.
class MeshFilter final : public Component {
 public:
  const std::shared_ptr<Mesh>& sharedMesh() const { return _mesh; }
  void sharedMesh(std::shared_ptr<Mesh> mesh);
  // A copy of the mesh for this object alone, which is made at the first call.
  const std::shared_ptr<Mesh>& mesh();
  void mesh(std::shared_ptr<Mesh> mesh);

  void Fields(FieldVisitor& fields) override;

 private:
  std::shared_ptr<Mesh> _mesh;
  bool _ownsMesh = false;
};

class MeshRenderer final : public Renderer {
 public:
  Bounds bounds() const override;
  void Draw(Painter& painter) override;

 private:
  const Mesh* mesh() const;

  mutable Ref<MeshFilter> _filter;
};

// Shows a mesh whose vertices follow bones. Bones are transforms, which an animation can move.
class SkinnedMeshRenderer final : public Renderer {
 public:
  const std::shared_ptr<Mesh>& sharedMesh() const { return _mesh; }
  void sharedMesh(std::shared_ptr<Mesh> mesh) { _mesh = std::move(mesh); }
  const std::vector<Ref<Transform>>& bones() const { return _bones; }
  void bones(std::vector<Ref<Transform>> bones) { _bones = std::move(bones); }

  Bounds bounds() const override;
  void Draw(Painter& painter) override;
  void Fields(FieldVisitor& fields) override;

 private:
  std::shared_ptr<Mesh> _mesh;
  std::vector<Ref<Transform>> _bones;
  // These are fields so that each frame can use the same memory again.
  std::vector<glm::mat4> _placements;
  std::shared_ptr<Mesh> _posed;
};

}  // namespace engine
