#include "engine/render/Renderer.h"

#include "engine/render/Material.h"
#include "engine/render/Stage.h"
#include "engine/scene/Fields.h"

namespace engine {

void Renderer::sharedMaterial(std::shared_ptr<Material> material) {
  _ownsMaterial = false;
  _materials.assign(1, std::move(material));
}

const std::shared_ptr<Material>& Renderer::material() {
  if (!_ownsMaterial) {
    _materials.front() = (_materials.front() ? _materials.front() : Material::Standard())->Copy();
    _ownsMaterial = true;
  }
  return _materials.front();
}

void Renderer::sharedMaterials(std::vector<std::shared_ptr<Material>> materials) {
  _ownsMaterial = false;
  _materials = std::move(materials);
  if (_materials.empty()) _materials.push_back(nullptr);
}

bool Renderer::isVisible() const {
  return _seenInFrame >= 0 && _seenInFrame == Stage::Get().frame();
}

void Renderer::Fields(FieldVisitor& fields) {
  Component::Fields(fields);
  fields("material", _materials.front());
  fields("sortingOrder", _sortingOrder);
}

void Renderer::OnEnable() {
  Stage::Enter(Stage::Get().renderers, this);
}

void Renderer::OnDisable() {
  Stage::Leave(Stage::Get().renderers, this);
}

}  // namespace engine
