#pragma once

#include <string>

#include "engine/scene/Fields.h"

namespace ZOR {

// A value with a name, both set by a designer.
// This game doesn't use the class.
template <class T>
struct ZORSerializableProperty {
  std::string key;
  T value{};

  void Fields(engine::FieldVisitor& fields) {
    fields("key", key);
    fields("value", value);
  }
};

using ZORSerializablePropertyString = ZORSerializableProperty<std::string>;

}  // namespace ZOR
