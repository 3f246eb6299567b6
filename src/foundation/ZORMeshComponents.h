#pragma once

#include "engine/core/Ref.h"

namespace engine {
class Collider;
class MeshFilter;
class MeshRenderer;
class SceneObject;
}  // namespace engine

namespace ZOR {

// What makes a card or a quad of an effect seen and touched.
struct ZORMeshComponents {
  engine::Ref<engine::MeshRenderer> renderer;
  engine::Ref<engine::MeshFilter> filter;
  engine::Ref<engine::Collider> collider;  // may be missing

  // Gives an object a quad of its own, without a collider.
  static ZORMeshComponents AddTo(engine::SceneObject& argObject);

  enum class Materials { Shared, Copied };
  // Makes one look like another.
  static void CopyMeshComponents(const ZORMeshComponents& argSource, const ZORMeshComponents& argTarget,
                                 Materials argMaterials);
};

}  // namespace ZOR
