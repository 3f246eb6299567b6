#include "engine/render/Renderer.h"

#include "engine/render/Material.h"
#include "engine/render/Stage.h"
#include "engine/scene/Fields.h"

namespace engine {

void Renderer::sharedMaterial(std::shared_ptr<Material> material) {
  _ownsMaterials = false;
  _materials.assign(1, std::move(material));
}

const std::vector<std::shared_ptr<Material>>& Renderer::materials() {
  if (!std::exchange(_ownsMaterials, true)) {
    for (std::shared_ptr<Material>& one : _materials) one = Material::CopyOf(one);
  }
  return _materials;
}

void Renderer::sharedMaterials(std::vector<std::shared_ptr<Material>> materials) {
  _ownsMaterials = false;
  _materials = std::move(materials);
  if (_materials.empty()) _materials.push_back(nullptr);
}

bool Renderer::isVisible() const {
  return _seenInFrame >= 0 && _seenInFrame == Stage::Get().frame();
}

void Renderer::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("material", _materials);
  fields("sortingOrder", _sortingOrder);
}

void Renderer::OnFieldsChanged() {
  if (_materials.empty()) _materials.push_back(nullptr);
}

void Renderer::OnEnable() {
  Stage::Enter(Stage::Get().renderers, this);
}

void Renderer::OnDisable() {
  Stage::Leave(Stage::Get().renderers, this);
}

}  // namespace engine
