#include "foundation/GameObjectExtensions.h"

#include "foundation/ZORLogger.h"

namespace ZOR::GameObjectExtensions {

void SetLayerRecursively(engine::SceneObject& argGO, const std::string& argNewLayer) {
  const int layer = engine::Layers::FromName(argNewLayer);
  if (layer < 0) {
    ZORLogger::LogError("Layer " + argNewLayer + " does not exist. Check or add layer.");
    return;
  }
  if (argGO.layer() == layer) return;
  argGO.layer(layer);
  for (engine::Transform* child : argGO.transform()->children()) SetLayerRecursively(*child->object(), argNewLayer);
}

void DestroyAllChildren(engine::SceneObject& argGO) {
  // A list of Refs, since destroying one child may destroy others, too.
  const std::vector<engine::Transform*> children = argGO.transform()->children();
  const std::vector<engine::Ref<engine::Transform>> all(children.begin(), children.end());
  for (const engine::Ref<engine::Transform>& child : all) {
    if (child) child->object()->Destroy();
  }
}

}  // namespace ZOR::GameObjectExtensions
