#include "engine/scene/ComponentType.h"

#include <map>
#include <string>

#include "engine/core/Log.h"

namespace engine {

namespace {

std::map<std::string, const ComponentType*, std::less<>>& Types() {
  static std::map<std::string, const ComponentType*, std::less<>> types;
  return types;
}

}  // namespace

bool ComponentType::Register(std::string_view name, const ComponentType& type) {
  const bool isNew = Types().emplace(name, &type).second;
  if (!isNew) LogError("Two component classes are called " + std::string(name));
  return isNew;
}

const ComponentType* ComponentType::Find(std::string_view name) {
  const auto found = Types().find(name);
  return found == Types().end() ? nullptr : found->second;
}

std::string_view ComponentType::NameOf(const ComponentType& type) {
  for (const auto& [name, known] : Types()) {
    if (known == &type) return name;
  }
  return "a component";
}

}  // namespace engine
