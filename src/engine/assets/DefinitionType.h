#pragma once

#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/assets/Asset.h"

namespace engine {

// Makes definitions by the class name that stands in their file.
struct DefinitionType {
  using Maker = std::shared_ptr<Definition> (*)();
  static bool Register(std::string_view name, const std::type_info& type, Maker maker);
  static std::shared_ptr<Definition> Make(std::string_view name);  // null when there is no such class

  // Copies a definition, so that code can change the copy while the game runs. Objects that the fields point at are
  // shared.
  template <class T>
  static std::shared_ptr<T> Copy(const T& original) {
    return std::dynamic_pointer_cast<T>(CopyAny(original));
  }

 private:
  static std::shared_ptr<Definition> CopyAny(const Definition& original);
};

}  // namespace engine

// Lets asset files create objects of a definition class. Use this macro once in the source file of the class, inside
// its namespace.
#define ENGINE_DEFINITION(TYPE)                                                                \
  [[maybe_unused]] static const bool kIsDefinition##TYPE = ::engine::DefinitionType::Register( \
      #TYPE, typeid(TYPE), []() -> std::shared_ptr<::engine::Definition> { return ::engine::Make<TYPE>(); });
