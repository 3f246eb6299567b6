#pragma once

#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/assets/Asset.h"

namespace engine {

// How definitions of a class are made when a file names it.
struct DefinitionType {
  using Maker = std::shared_ptr<Definition> (*)();
  static bool Register(std::string_view name, const std::type_info& type, Maker maker);
  static std::shared_ptr<Definition> Make(std::string_view name);  // null when there is none

  // A definition of one's own, with the name and the fields of another, to be changed while the game runs. What the
  // fields point at is shared.
  template <class T>
  static std::shared_ptr<T> Copy(const T& original) {
    return std::dynamic_pointer_cast<T>(CopyAny(original));
  }

 private:
  static std::shared_ptr<Definition> CopyAny(const Definition& original);
};

}  // namespace engine

// Once in the source file of a definition class, inside its namespace.
#define ENGINE_DEFINITION(TYPE)                                                                \
  [[maybe_unused]] static const bool kIsDefinition##TYPE = ::engine::DefinitionType::Register( \
      #TYPE, typeid(TYPE), []() -> std::shared_ptr<::engine::Definition> { return ::engine::Make<TYPE>(); });
