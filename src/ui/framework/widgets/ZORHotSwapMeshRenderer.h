#pragma once

#include <memory>
#include <vector>

#include "ui/framework/widgets/ZORHotSwapper.h"

namespace engine {
class Material;
class MeshRenderer;
}  // namespace engine

namespace ZOR {

// Shows one of a bank of textures on a material of a mesh.
class ZORHotSwapMeshRendererMaterialBase : public ZORHotSwapper<ZORHotSwapTextureBank> {
 public:
  using ZORHotSwapper::SwapTo;
  void SwapTo(int32_t index) override;

  // By default the renderer on its own object.
  engine::Ref<engine::MeshRenderer> targetMeshRenderer() const;
  int32_t materialIndex() const { return _materialIndex; }
  // Within those of the renderer. The chosen one takes over the present variant.
  void materialIndex(int32_t index);

  std::shared_ptr<engine::Material> targetMaterial() const;
  int32_t GetNumMaterials() const;  // the highest index

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  virtual const std::vector<std::shared_ptr<engine::Material>>& Materials() const = 0;

 private:
  engine::Ref<engine::MeshRenderer> _targetMeshRenderer;
  int32_t _materialIndex = 0;
};

// Changes this renderer only.
class ZORHotSwapMeshRendererMaterial : public ZORHotSwapMeshRendererMaterialBase {
 protected:
  const std::vector<std::shared_ptr<engine::Material>>& Materials() const override;
};

// Changes every renderer that shares the material.
class ZORHotSwapMeshRendererSharedMaterial : public ZORHotSwapMeshRendererMaterialBase {
 protected:
  const std::vector<std::shared_ptr<engine::Material>>& Materials() const override;
};

}  // namespace ZOR
