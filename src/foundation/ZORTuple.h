/*
 * Holds a pair of values that compares item by item, turns into text, shows both items to a field
 * visitor and, through the hash at the end, can be a key in unordered containers.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/core/Format.h"
#include "engine/scene/Fields.h"

namespace ZOR {

// Two values that belong together.
template <class Item1, class Item2>
struct ZORTuple {
  Item1 item1{};
  Item2 item2{};

  bool operator==(const ZORTuple&) const = default;
  std::string ToText() const { return engine::Format("[<{0}, {1}>", item1, item2); }
  void Fields(engine::FieldVisitor& fields) {
    fields("item1", item1);
    fields("item2", item2);
  }
};

using ZORIntTuple = ZORTuple<int32_t, int32_t>;

}  // namespace ZOR

template <class Item1, class Item2>
struct std::hash<ZOR::ZORTuple<Item1, Item2>> {
  // Reads the same two items that operator== compares, so equal tuples get equal hashes.
  size_t operator()(const ZOR::ZORTuple<Item1, Item2>& tuple) const {
    return std::hash<Item1>{}(tuple.item1) ^ std::hash<Item2>{}(tuple.item2);
  }
};
