#include "harness/SetField.h"

#include <gtest/gtest.h>

#include "engine/core/Text.h"
#include "engine/scene/Component.h"
#include "engine/scene/Fields.h"

namespace {

template <class Write>
void Set(engine::Component& owner, std::string_view name, Write write) {
  const size_t dot = name.find('.');
  engine::FieldList fields(owner);
  const engine::Field* field = fields.Find(name.substr(0, dot));
  if (field && dot != std::string_view::npos) {
    const engine::Field record = *field;
    fields.ReadRecord(record.value, *record.type);
    field = fields.Find(name.substr(dot + 1));
  }
  ASSERT_TRUE(field) << "no field is called " << name;
  EXPECT_TRUE(write(*field->type, field->value)) << name << " can't be that";
  owner.OnFieldsChanged();
}

bool Read(const engine::FieldType& type, void* value, std::string_view text) {
  if (type.kind != engine::FieldType::Kind::List) {
    return type.load ? type.load(value, std::string(text)) : type.parse && type.parse(text, value);
  }
  const std::vector<std::string> items = engine::Split(text, ", ");
  type.resize(value, items.size());
  bool isRead = true;
  for (size_t i = 0; i < items.size(); ++i) isRead = Read(*type.element, type.at(value, i), items[i]) && isRead;
  return isRead;
}

}  // namespace

void SetField(engine::Component& owner, std::string_view name, std::string_view text) {
  Set(owner, name, [text](const engine::FieldType& type, void* value) { return Read(type, value, text); });
}

void SetField(engine::Component& owner, std::string_view name, engine::Ref<engine::Object> target) {
  Set(owner, name, [&target](const engine::FieldType& type, void* value) {
    if (!type.point || !type.fits(target.get())) return false;
    type.point(value, target.get());
    return true;
  });
}
