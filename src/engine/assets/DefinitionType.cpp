#include "engine/assets/DefinitionType.h"

#include <map>
#include <string>

#include "engine/core/Log.h"

namespace engine {

namespace {

std::map<std::string, DefinitionType::Maker, std::less<>>& Makers() {
  static std::map<std::string, DefinitionType::Maker, std::less<>> makers;
  return makers;
}

}  // namespace

bool DefinitionType::Register(std::string_view name, Maker maker) {
  const bool isNew = Makers().emplace(name, maker).second;
  if (!isNew) LogError("Two definition classes are called " + std::string(name));
  return isNew;
}

std::shared_ptr<Definition> DefinitionType::Make(std::string_view name) {
  const auto found = Makers().find(name);
  return found == Makers().end() ? nullptr : found->second();
}

}  // namespace engine
