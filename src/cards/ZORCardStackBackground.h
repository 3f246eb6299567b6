#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"
#include "foundation/ZORMeshComponents.h"
#include "foundation/ZORResourceDefinition.h"

namespace engine {
class Material;
}

namespace ZOR {

// A quad under the cards of a stack: the spot where they lie, or a mark on it.
class ZORCardStackBackground final : public engine::Component {
 public:
  // Empty before the first SetBackground.
  const ZORMeshComponents& meshComponents() const { return _meshComponents; }

  // The background is invisible when the material is null or has no texture.
  void SetBackground(std::shared_ptr<engine::Material> argMaterialToUse, glm::vec2 argBackgroundSize,
                     const engine::Rect& argBackgroundUVRect);

 private:
  ZORMeshComponents _meshComponents;
};

// One design of the spots under the cards. Each game decides which spot shows which of the pictures.
class ZORCardStackBackgroundDefinition : public ZORLayoutResourceDefinition<ZORResourceDimensionDefinition> {
 public:
  std::vector<std::string> backgroundAssetNames;

  std::vector<std::string> GetResourceFileNames() const override { return backgroundAssetNames; }
  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
