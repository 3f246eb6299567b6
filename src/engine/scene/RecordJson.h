#pragma once

#include <string>
#include <string_view>

#include "engine/core/Json.h"
#include "engine/scene/Fields.h"

namespace engine {

Json FieldsToJson(const FieldList& fields);
// Members that the record doesn't have are skipped, missing ones keep their values. False when one has the wrong kind;
// the others are set all the same.
bool FieldsFromJson(const Json& json, const FieldList& fields);

// Plain records as JSON, through the same Fields function that files use: exact names in declared order.
template <class T>
Json RecordToJson(T& record) {
  return FieldsToJson(FieldList(record));
}
template <class T>
bool RecordFromJson(const Json& json, T& record) {
  return FieldsFromJson(json, FieldList(record));
}

}  // namespace engine
