#include "engine/render/MeshRenderer.h"

#include "engine/render/Mesh.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Transform.h"

namespace engine {

ENGINE_COMPONENT(MeshFilter)
ENGINE_COMPONENT(MeshRenderer)
ENGINE_COMPONENT(SkinnedMeshRenderer)

namespace {

void DrawLayers(Painter& painter, const Renderer& renderer, const Mesh& mesh, const glm::mat4& placement) {
  for (const std::shared_ptr<Material>& material : renderer.sharedMaterials()) painter.Draw(material, mesh, placement);
}

}  // namespace

void MeshFilter::sharedMesh(std::shared_ptr<Mesh> mesh) {
  _mesh = std::move(mesh);
  _ownsMesh = false;
}

const std::shared_ptr<Mesh>& MeshFilter::mesh() {
  if (!_ownsMesh) {
    _mesh = _mesh ? _mesh->Copy() : Mesh::Create();
    _ownsMesh = true;
  }
  return _mesh;
}

void MeshFilter::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("mesh", _mesh);
}

const Mesh* MeshRenderer::mesh() const {
  if (!_filter) _filter = GetComponent<MeshFilter>();
  return _filter ? _filter->sharedMesh().get() : nullptr;
}

Bounds MeshRenderer::bounds() const {
  const Mesh* shown = mesh();
  return (shown ? shown->bounds() : Bounds{}).Placed(transform()->localToWorld());
}

void MeshRenderer::Draw(Painter& painter) {
  if (const Mesh* shown = mesh()) DrawLayers(painter, *this, *shown, transform()->localToWorld());
}

Bounds SkinnedMeshRenderer::bounds() const {
  // The box is twice as large as the mesh, since the bones may move vertices out of it.
  Bounds box = _mesh ? _mesh->bounds() : Bounds{};
  box.extents *= 2.0f;
  return box.Placed((_bones.empty() || !_bones.front() ? transform() : _bones.front())->localToWorld());
}

void SkinnedMeshRenderer::Draw(Painter& painter) {
  if (!_mesh) return;
  const std::vector<BoneWeight>& weights = _mesh->boneWeights();
  if (_bones.empty() || weights.size() != _mesh->vertices().size()) {
    DrawLayers(painter, *this, *_mesh, transform()->localToWorld());
    return;
  }
  _placements.resize(_bones.size());
  for (size_t i = 0; i < _bones.size(); ++i) {
    const Transform* bone = _bones[i].get();
    _placements[i] = (bone ? bone : transform().get())->localToWorld();
    if (i < _mesh->bindPoses().size()) _placements[i] *= _mesh->bindPoses()[i];
  }
  if (!_posed) _posed = Mesh::Create();
  *_posed = *_mesh;
  const int last = static_cast<int>(_bones.size()) - 1;
  for (size_t i = 0; i < weights.size(); ++i) {
    glm::mat4 placement(0.0f);
    for (int part = 0; part < 4; ++part) {
      const float weight = weights[i].weights[part];
      if (weight > 0.0f) placement += _placements[std::clamp(weights[i].bones[part], 0, last)] * weight;
    }
    _posed->vertices()[i] = glm::vec3(placement * glm::vec4(_mesh->vertices()[i], 1.0f));
    if (i < _posed->normals().size()) _posed->normals()[i] = glm::mat3(placement) * _mesh->normals()[i];
  }
  DrawLayers(painter, *this, *_posed, glm::mat4(1.0f));
}

void SkinnedMeshRenderer::Fields(FieldVisitor& fields) {
  Renderer::Fields(fields);
  fields("mesh", _mesh);
  fields("bones", _bones);
}

}  // namespace engine
