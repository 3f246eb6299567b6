#pragma once

#include <string_view>

namespace engine {

class Component;

// Makes components of one class. Copies of objects need this, and so do files that name the class.
struct ComponentType {
  Component* (*make)();

  template <class T>
  static const ComponentType& Of() {
    static const ComponentType type{[]() -> Component* { return new T; }};
    return type;
  }

  static bool Register(std::string_view name, const ComponentType& type);
  static const ComponentType* Find(std::string_view name);
  static std::string_view NameOf(const ComponentType& type);
};

}  // namespace engine

// Lets scene and template files name a component class. This stands once in the source file of the class, inside its
// namespace.
#define ENGINE_COMPONENT(TYPE)                            \
  [[maybe_unused]] static const bool kIsComponent##TYPE = \
      ::engine::ComponentType::Register(#TYPE, ::engine::ComponentType::Of<TYPE>());
