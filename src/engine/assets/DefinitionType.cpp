#include "engine/assets/DefinitionType.h"

#include <map>
#include <string>
#include <typeindex>

#include "engine/core/Log.h"
#include "engine/scene/Fields.h"

namespace engine {

namespace {

std::map<std::string, DefinitionType::Maker, std::less<>>& Makers() {
  static std::map<std::string, DefinitionType::Maker, std::less<>> makers;
  return makers;
}

std::map<std::type_index, DefinitionType::Maker>& MakersByType() {
  static std::map<std::type_index, DefinitionType::Maker> makers;
  return makers;
}

}  // namespace

bool DefinitionType::Register(std::string_view name, const std::type_info& type, Maker maker) {
  MakersByType().emplace(type, maker);
  const bool isNew = Makers().emplace(name, maker).second;
  if (!isNew) LogError("Two definition classes are called " + std::string(name));
  return isNew;
}

std::shared_ptr<Definition> DefinitionType::Make(std::string_view name) {
  const auto found = Makers().find(name);
  return found == Makers().end() ? nullptr : found->second();
}

std::shared_ptr<Definition> DefinitionType::CopyAny(const Definition& original) {
  const std::shared_ptr<Definition> copy = MakersByType().at(typeid(original))();
  copy->name(original.name());
  const FieldList from(const_cast<Definition&>(original)), to(*copy);
  for (size_t i = 0; i < from.fields().size(); ++i) {
    const Field& field = from.fields()[i];
    field.type->copy(field.value, to.fields()[i].value);
  }
  copy->OnFieldsChanged();
  return copy;
}

}  // namespace engine
