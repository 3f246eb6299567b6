#pragma once

#include <memory>
#include <vector>

#include "ui/framework/widgets/ZORHotSwapper.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace ZOR {

// Shows one of the textures in a bank on a mesh.
// This game doesn't use the class.
class ZORHotSwapMeshRendererMaterialBase : public ZORHotSwapper<ZORHotSwapTextureBank> {
 public:
  using ZORHotSwapper::SwapTo;
  void SwapTo(int32_t index) override;

  // By default the renderer of the same object.
  engine::Ref<engine::MeshRenderer> targetMeshRenderer() const;
  int32_t materialIndex() const { return _materialIndex; }
  // Chooses which material of the mesh shows the texture. An index that doesn't exist chooses the nearest one.
  void materialIndex(int32_t index);

  std::shared_ptr<engine::Material> targetMaterial() const;
  int32_t GetNumMaterials() const;  // the highest index, not the count

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual const std::vector<std::shared_ptr<engine::Material>>& Materials() const = 0;

 private:
  engine::Ref<engine::MeshRenderer> _targetMeshRenderer;
  int32_t _materialIndex = 0;
};

// Changes the texture on this mesh only.
class ZORHotSwapMeshRendererMaterial : public ZORHotSwapMeshRendererMaterialBase {
 protected:
  const std::vector<std::shared_ptr<engine::Material>>& Materials() const override;
};

// Changes the texture on all meshes that share the material.
class ZORHotSwapMeshRendererSharedMaterial : public ZORHotSwapMeshRendererMaterialBase {
 protected:
  const std::vector<std::shared_ptr<engine::Material>>& Materials() const override;
};

}  // namespace ZOR
