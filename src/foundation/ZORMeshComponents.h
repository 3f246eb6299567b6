#pragma once

#include "engine/core/Ref.h"

namespace engine {
class Collider;
class MeshFilter;
class MeshRenderer;
class SceneObject;
}  // namespace engine

namespace ZOR {

// The components that draw a card or an effect's quad, and let it be touched.
struct ZORMeshComponents {
  engine::Ref<engine::MeshRenderer> renderer;
  engine::Ref<engine::MeshFilter> filter;
  engine::Ref<engine::Collider> collider;  // may be missing

  // Gives an object a quad of its own, without a collider.
  static ZORMeshComponents AddTo(engine::SceneObject& argObject);

  enum class Materials { Shared, Copied };
  // Gives the target the mesh and the materials of the source.
  static void CopyMeshComponents(const ZORMeshComponents& argSource, const ZORMeshComponents& argTarget,
                                 Materials argMaterials);
};

}  // namespace ZOR
