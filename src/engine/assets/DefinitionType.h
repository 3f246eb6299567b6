#pragma once

#include <memory>
#include <string_view>

#include "engine/assets/Asset.h"

namespace engine {

// How definitions of a class are made when a file names it.
struct DefinitionType {
  using Maker = std::shared_ptr<Definition> (*)();
  static bool Register(std::string_view name, Maker maker);
  static std::shared_ptr<Definition> Make(std::string_view name);  // null when there is none
};

}  // namespace engine

// Once in the source file of a definition class, inside its namespace.
#define ENGINE_DEFINITION(TYPE)                                                                \
  [[maybe_unused]] static const bool kIsDefinition##TYPE = ::engine::DefinitionType::Register( \
      #TYPE, []() -> std::shared_ptr<::engine::Definition> { return ::engine::Make<TYPE>(); });
