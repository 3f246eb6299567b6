#include "engine/scene/RecordJson.h"

namespace engine {

namespace {

Json ValueToJson(void* value, const FieldType& type) {
  switch (type.kind) {
    case FieldType::Kind::Record: {
      FieldList fields;
      fields.ReadRecord(value, type);
      return FieldsToJson(fields);
    }
    case FieldType::Kind::List: {
      Json list = Json::List();
      const size_t size = type.size(value);
      for (size_t i = 0; i < size; ++i) list.Add(ValueToJson(type.at(value, i), *type.element));
      return list;
    }
    case FieldType::Kind::Reference:
      return nullptr;  // saved data can't refer to objects of a scene
    case FieldType::Kind::Value:
      break;
  }
  switch (type.scalar) {
    case FieldType::Scalar::Bool:
      return type.number(value, 0) != 0.0f;
    case FieldType::Scalar::Whole:
      return type.whole(value);
    case FieldType::Scalar::Fraction:
      return type.fraction(value);
    case FieldType::Scalar::Text:
      break;
  }
  return type.print(value);
}

bool ValueFromJson(const Json& json, void* value, const FieldType& type) {
  switch (type.kind) {
    case FieldType::Kind::Record: {
      if (json.kind() != Json::Kind::Object) return false;
      FieldList fields;
      fields.ReadRecord(value, type);
      return FieldsFromJson(json, fields);
    }
    case FieldType::Kind::List: {
      if (json.kind() != Json::Kind::List) return false;
      type.resize(value, 0);
      type.resize(value, json.size());
      bool fits = true;
      for (size_t i = 0; i < json.size(); ++i) fits &= ValueFromJson(json[i], type.at(value, i), *type.element);
      return fits;
    }
    case FieldType::Kind::Reference:
      return false;
    case FieldType::Kind::Value:
      break;
  }
  switch (json.kind()) {
    case Json::Kind::Flag:
      return type.parse(json.AsFlag() ? "true" : "false", value);
    case Json::Kind::Whole:
      return type.parse(field_text::Print(json.AsWhole()), value);
    case Json::Kind::Fraction:
      return type.parse(field_text::Print(json.AsNumber()), value);
    case Json::Kind::Text:
      return type.parse(json.AsText(), value);
    default:
      return false;
  }
}

}  // namespace

Json FieldsToJson(const FieldList& fields) {
  Json json = Json::Object();
  for (const Field& field : fields.fields()) json.Set(field.name, ValueToJson(field.value, *field.type));
  return json;
}

bool FieldsFromJson(const Json& json, const FieldList& fields) {
  bool fits = json.kind() == Json::Kind::Object;
  for (const Field& field : fields.fields()) {
    const Json* member = json.Find(field.name);
    if (member && !member->isNull()) fits &= ValueFromJson(*member, field.value, *field.type);
  }
  return fits;
}

}  // namespace engine
