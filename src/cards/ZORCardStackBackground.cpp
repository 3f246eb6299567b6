#include "cards/ZORCardStackBackground.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"
#include "foundation/ZORUtil.h"

namespace ZOR {

void ZORCardStackBackground::SetBackground(std::shared_ptr<engine::Material> argMaterialToUse,
                                           glm::vec2 argBackgroundSize, const engine::Rect& argBackgroundUVRect) {
  if (!_meshComponents.renderer) _meshComponents = ZORMeshComponents::AddTo(*object());
  _meshComponents.renderer->enabled(argMaterialToUse && argMaterialToUse->mainTexture());
  if (argMaterialToUse) _meshComponents.renderer->sharedMaterial(std::move(argMaterialToUse));
  engine::Mesh& mesh = *_meshComponents.filter->sharedMesh();
  ZORUtil::SetQuadMeshSize(mesh, argBackgroundSize.x, argBackgroundSize.y);
  ZORUtil::SetQuadMeshUVs(mesh, argBackgroundUVRect);
}

void ZORCardStackBackgroundDefinition::Fields(engine::FieldVisitor& fields) {
  ZORLayoutResourceDefinition::Fields(fields);
  fields("backgroundAssetNames", backgroundAssetNames);
}

}  // namespace ZOR
