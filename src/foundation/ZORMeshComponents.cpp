#include "foundation/ZORMeshComponents.h"

#include <map>

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

ZORMeshComponents ZORMeshComponents::AddTo(engine::SceneObject& argObject) {
  ZORMeshComponents components;
  components.renderer = argObject.AddComponent<engine::MeshRenderer>();
  components.filter = argObject.AddComponent<engine::MeshFilter>();
  components.filter->sharedMesh(ZORUtil::CreateSimpleQuadMesh());
  return components;
}

void ZORMeshComponents::CopyMeshComponents(const ZORMeshComponents& argSource, const ZORMeshComponents& argTarget,
                                           Materials argMaterials) {
  std::vector<std::shared_ptr<engine::Material>> materials = argSource.renderer->sharedMaterials();
  if (argMaterials == Materials::Copied) {
    // a material that is used twice is copied once
    std::map<std::shared_ptr<engine::Material>, std::shared_ptr<engine::Material>> copies;
    for (std::shared_ptr<engine::Material>& material : materials) {
      std::shared_ptr<engine::Material>& copy = copies[material];
      if (!copy && material) copy = material->Copy();
      material = copy;
    }
  }
  argTarget.renderer->sharedMaterials(std::move(materials));

  const engine::Mesh& source = *argSource.filter->sharedMesh();
  engine::Mesh& target = *argTarget.filter->sharedMesh();
  target.vertices(source.vertices());
  target.uv(source.uv());
  target.triangles(source.triangles());
  target.normals(source.normals());
  target.RecalculateBounds();
}

}  // namespace ZOR
