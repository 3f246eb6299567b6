#include "ui/framework/widgets/ZORHotSwapMeshRenderer.h"

#include "engine/render/Material.h"
#include "engine/render/MeshRenderer.h"

namespace ZOR {

ENGINE_COMPONENT(ZORHotSwapMeshRendererMaterial)
ENGINE_COMPONENT(ZORHotSwapMeshRendererSharedMaterial)

using Materials = std::vector<std::shared_ptr<engine::Material>>;

const Materials& ZORHotSwapMeshRendererMaterial::Materials() const {
  return targetMeshRenderer()->materials();
}

const Materials& ZORHotSwapMeshRendererSharedMaterial::Materials() const {
  return targetMeshRenderer()->sharedMaterials();
}

engine::Ref<engine::MeshRenderer> ZORHotSwapMeshRendererMaterialBase::targetMeshRenderer() const {
  return _targetMeshRenderer ? _targetMeshRenderer : GetComponent<engine::MeshRenderer>();
}

int32_t ZORHotSwapMeshRendererMaterialBase::GetNumMaterials() const {
  return static_cast<int32_t>(Materials().size()) - 1;
}

std::shared_ptr<engine::Material> ZORHotSwapMeshRendererMaterialBase::targetMaterial() const {
  const auto& materials = Materials();
  return materials.empty() ? nullptr : materials[std::clamp(_materialIndex, 0, GetNumMaterials())];
}

void ZORHotSwapMeshRendererMaterialBase::materialIndex(int32_t index) {
  const int32_t nearest = std::clamp(index, 0, std::max(0, GetNumMaterials()));
  if (nearest == _materialIndex) return;
  _materialIndex = nearest;
  SwapTo(currentHotSwapIndex);
}

void ZORHotSwapMeshRendererMaterialBase::SwapTo(int32_t index) {
  if (!targetMeshRenderer() || !_bank || !targetMaterial()) {
    ZORLogger::LogError(name() + " is not set up for hot swapping!");
    return;
  }
  if (!CanSwapTo(index)) return;
  targetMaterial()->mainTexture((*_bank)[index]);
  currentHotSwapIndex = index;
}

void ZORHotSwapMeshRendererMaterialBase::Fields(engine::FieldVisitor& fields) {
  ZORHotSwapper::Fields(fields);
  fields("targetMeshRenderer", _targetMeshRenderer);
  fields("materialIndex", _materialIndex);
}

}  // namespace ZOR
