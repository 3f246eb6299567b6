#pragma once

#include <string>
#include <string_view>

#include "engine/core/Json.h"
#include "engine/scene/Fields.h"

namespace engine {

Json FieldsToJson(const FieldList& fields);
// Sets fields from a JSON object. Unknown members are skipped, and fields without a member keep their values. False
// when a member has the wrong kind; all others are still set.
bool FieldsFromJson(const Json& json, const FieldList& fields);

// Turns a plain record into JSON by its Fields function, with the same names in the same order.
template <class T>
Json RecordToJson(T& record) {
  return FieldsToJson(FieldList(record));
}
template <class T>
bool RecordFromJson(const Json& json, T& record) {
  return FieldsFromJson(json, FieldList(record));
}

}  // namespace engine
