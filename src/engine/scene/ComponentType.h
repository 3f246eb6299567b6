#pragma once

#include <string_view>

namespace engine {

class Component;

// How components of one class are made, for copying and, when registered by name, for files.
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

// Once in the source file of a component class, inside its namespace: lets scene and template files name it.
#define ENGINE_COMPONENT(TYPE)                            \
  [[maybe_unused]] static const bool kIsComponent##TYPE = \
      ::engine::ComponentType::Register(#TYPE, ::engine::ComponentType::Of<TYPE>());
