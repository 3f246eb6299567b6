#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/assets/DefinitionType.h"
#include "engine/scene/Fields.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Names of layers by their index. Unused layers have an empty name.
class LayerNames final : public Definition {
 public:
  void Fields(FieldVisitor& fields) override { fields("names", names); }
  std::vector<std::string> names;
};
ENGINE_DEFINITION(LayerNames)

namespace {

const std::vector<std::string>& Names() {
  static const std::vector<std::string> none;
  const std::shared_ptr<LayerNames> layers = Assets::Load<LayerNames>("settings/layers");
  return layers ? layers->names : none;
}

}  // namespace

int Layers::FromName(std::string_view name) {
  const std::vector<std::string>& names = Names();
  const auto found = std::find(names.begin(), names.end(), name);
  return found == names.end() || name.empty() ? -1 : static_cast<int>(found - names.begin());
}

uint32_t Layers::Mask(std::string_view name) {
  const int layer = FromName(name);
  return layer < 0 ? 0 : 1u << layer;
}

}  // namespace engine
